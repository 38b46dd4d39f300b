#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
// Explains the star chest. Parameters: "titleText", "text", and "isArrive", which hides the star.
class PopupStarArriveInfo final : public QelPopup
{
public:
    static void OpenStarBoxInfo(const std::function<void()>& inYesCallback, const std::string& InText);

    void PrevOpen() override;

private:
    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Info;
    platform::Ref<platform::Object> IMG_Star;
};
}
