#pragma once

#include "events/icons/EventIcon.h"
#include "server/statics/events/EEventID.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// The icon of the star collector. Once the event is over and the player's reward waits, it opens the popup.
class OfferStarCollector final : public EventIcon
{
public:
    OfferStarCollector() : EventIcon(ESideUIType::STAR_COLLECTOR, EEventID::STAR_COLLECTOR) {}

    void OnCreated() override;
    void OnNewSecond() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Skeleton> ANI_Star;
};
}
