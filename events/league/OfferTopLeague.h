#pragma once

#include "events/icons/EventIcon.h"
#include "server/statics/events/EEventID.h"

namespace platform
{
class Skeleton;
}

namespace game
{
class PopupTopLeague;

// The icon of the top league. When a season is over and the player's reward waits, it opens the league's
// popup by itself, which pays him.
class OfferTopLeague final : public EventIcon
{
public:
    OfferTopLeague() : EventIcon(ESideUIType::TOPLEAGUE, EEventID::TOP_LEAGUE) {}

    void OnCreated() override;
    void OnFrame() override { CheckSeasonEnd(); }
    void OnEnterLobby() override { _isInLobby = true; }
    void OnLeaveLobby() override { _isInLobby = false; }
    void OnButtonEvent(platform::Button& button) override;

private:
    void CheckSeasonEnd();
    void LoadGroup(int64_t season, const std::function<void()>& failed);
    void ShowGroup();

    platform::Ref<platform::Skeleton> ANI_Box;
    platform::Ref<PopupTopLeague> _popupTopLeague;
    bool _rewardCheck = false;
    bool _isInLobby = false;
};
}
