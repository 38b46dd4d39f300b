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
    void OnEnterLobby() override;
    void OnLeaveLobby() override { _isEnterLobby = false; }
    void OnNewSecond() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    static bool IsRewardWaiting(); // the event is over, and he hasn't been paid

    platform::Ref<platform::Skeleton> ANI_Star;
    bool _isRewared = false; // he has been reminded of it since he came
    bool _isEnterLobby = false;
};
}
