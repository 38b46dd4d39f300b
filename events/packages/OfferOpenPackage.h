#pragma once

#include "events/icons/EventIcon.h"
#include "server/statics/events/EEventID.h"

namespace game
{
// It counts down the player's own days, not the event's.
class OfferOpenPackage final : public EventIcon
{
public:
    OfferOpenPackage() : EventIcon(ESideUIType::OPENPACKAGE, EEventID::OPEN_PACKAGE) {}

    void OnFirstFrame() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void CountDown() override;

    platform::Ref<platform::Skeleton> ANI_Box;
};
}
