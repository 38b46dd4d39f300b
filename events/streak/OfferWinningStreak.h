#pragma once

#include "events/icons/EventIcon.h"
#include "framework/ui/calls/WaitForSignal.h"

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
    OfferWinningStreak() : EventIcon(ESideUIType::WINNINGSTREAK) {}

    void OnCreated() override;
    void SetUI() override;
    void OnButtonEvent(platform::Button& button) override;
    platform::Routine OnLobbyAnimation() override;

private:
    void PlayIdle();

    platform::Ref<platform::Skeleton> ANI_WinningStreak;
    WaitForSignal _wait;
};
}
