/*
 * Declares the lobby icon that ties the streak's event to its place at the side, and keeps the
 * signal that links the end of a clip to the lobby's routine.
 */
#pragma once

#include "events/icons/EventIcon.h"
#include "framework/ui/calls/WaitForSignal.h"
#include "server/statics/events/EEventID.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// The icon of the winning streak, which grows with it.
class OfferWinningStreak final : public EventIcon
{
public:
    OfferWinningStreak() : EventIcon(ESideUIType::WINNINGSTREAK, EEventID::WINNING_STREAK) {}

    void OnCreated() override;
    void OnButtonEvent(platform::Button& button) override;
    platform::Routine OnLobbyAnimation() override;

private:
    void PlayIdle();

    platform::Ref<platform::Skeleton> ANI_WinningStreak;
    // Reset before a change clip plays, and signalled when it ends.
    WaitForSignal _wait;
};
}
