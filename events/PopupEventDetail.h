#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// How an event goes, in its words and with its icon. What the opener doesn't give stays as the template has
// it.
class PopupEventDetail final : public QelPopup
{
public:
    static constexpr std::string_view KEY_ICON_SPRITE = "KEY_ICON_SPRITE";
    static constexpr std::string_view KEY_EVENT_DECS = "KEY_EVENT_DECS"; // A text.

    void PrevOpen() override;
    void PressDimmedExit() override {}

private:
    platform::Ref<platform::Picture> IMG_EventIcon;
    platform::Ref<platform::Label> TXT_Desc;
};
}
