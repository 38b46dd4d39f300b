#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Asks whether to quit the app.
class PopupAppExit final : public QelPopup
{
public:
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Button> BTN_center;
    platform::Ref<platform::Button> BTN_exit;
};
}
