#pragma once

#include "events/icons/EventIcon.h"

namespace game
{
// It counts down the player's own days, not the event's.
class OfferOpenPackage final : public EventIcon
{
public:
    OfferOpenPackage() : EventIcon(ESideUIType::OPENPACKAGE) {}

    void OnFirstFrame() override;
    void OnEnterLobby() override;
    void OnNewSecond() override;
    void SetUI() override { OnNewSecond(); }
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Skeleton> ANI_Box;
};
}
