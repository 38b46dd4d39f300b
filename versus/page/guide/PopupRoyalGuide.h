#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "shell/pages/PictureGuide.h"

namespace platform
{
class Label;
}

namespace game
{
// How games against others are played. Three tabs lead to the arena, to time and to attacks.
class PopupRoyalGuide final : public PictureGuide
{
public:
    static constexpr int GUIDE_MAX_COUNT = 11;

    PopupRoyalGuide() : PictureGuide(GUIDE_MAX_COUNT) {}

private:
    static constexpr int ROYAL_PAGE_NUMBER = 0;
    static constexpr int TIME_PAGE_NUMBER = 2;
    static constexpr int ATTACK_PAGE_NAMBER = 5;

    void AddPage(platform::Object& content, int number) override;
    std::vector<Tab> Tabs() const override;
    void ShowTab(const Tab& tab, bool isSelected) override;
    void ShowNumber(const std::string& text) override;
    platform::Sprite Arrow(bool leadsOn) const override { return SPR_Button.at(leadsOn ? 0 : 1); }

    // Each has the looks On and Off.
    platform::Ref<platform::Button> BTN_Royal;
    platform::Ref<platform::Button> BTN_Time;
    platform::Ref<platform::Button> BTN_Attack;
    platform::Ref<platform::Label> TXT_PageNum;
    std::vector<platform::Sprite> SPR_Button; // The arrow where there are more pages, and the one at the end.
};
}
