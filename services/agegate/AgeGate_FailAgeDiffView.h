#pragma once

#include "services/agegate/AgeGate_BaseView.h"

#include <functional>

namespace game
{
// Tells that the guardian is too near to the player in age.
class AgeGate_FailAgeDiffView final : public AgeGate_BaseView
{
public:
    void SetView(std::function<void()> closed) { _onClosedCallback = std::move(closed); }
    bool OnBackButton() override;

    void OnCreated() override;

private:
    platform::Ref<platform::Label> FADV_TXT_Message;
    platform::Ref<platform::Label> FADV_TXT_OkCaption;
    platform::Ref<platform::Button> FADV_BTN_Ok;

    std::function<void()> _onClosedCallback;
};
}
