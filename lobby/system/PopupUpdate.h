#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
// Tells that the next stage needs a newer app, or isn't there yet.
class PopupUpdate final : public QelPopup
{
public:
    static constexpr std::string_view KEY_TYPE = "type"; // An EType.

    enum class EType
    {
        UPDATE,
        COMING_SOON,
    };

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_BtnText;
    platform::Ref<platform::Label> TXT_Comment;
    platform::Ref<platform::Button> BTN_center;
    platform::Ref<platform::Button> BTN_exit;
    platform::Ref<platform::Object> SPINE_update;
    platform::Ref<platform::Object> SPINE_comingSoon;
};
}
