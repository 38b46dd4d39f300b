#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "shell/pages/PictureGuide.h"

namespace platform
{
class Label;
}

namespace game
{
// What a guild is, in seven pictures. Three tabs lead to the first, the second and the fifth.
class PopupImageGuide final : public PictureGuide
{
public:
    static constexpr int GUIDE_MAX_COUNT = 7;

    PopupImageGuide() : PictureGuide(GUIDE_MAX_COUNT) {}

private:
    void AddPage(platform::Object& content, int number) override;
    std::vector<Tab> Tabs() const override;
    void ShowTab(const Tab& tab, bool isSelected) override;
    void ShowNumber(const std::string& text) override;
    platform::Sprite Arrow(bool leadsOn) const override { return _arrowSprite.at(leadsOn ? 1 : 0); }

    platform::Ref<platform::Object> OBJ_L_Tab; // Each tab has a Text, a TextDim and a Button.
    platform::Ref<platform::Object> OBJ_M_Tab;
    platform::Ref<platform::Object> OBJ_R_Tab;
    platform::Ref<platform::Label> TXT_Number;
    // The arrow at the end of the pages, and the one where there are more.
    std::vector<platform::Sprite> _arrowSprite;
};
}
