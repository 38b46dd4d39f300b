/*
 * Shows the winning streak in the lobby as an animated icon, with an idle clip for each count and
 * a change clip for each growth. OnCreated subscribes once to the ends of clips. When a change
 * ends, that handler goes back to the idle clip and signals OnLobbyAnimation, which is waiting for
 * it.
 */
#include "events/streak/OfferWinningStreak.h"

#include "assets/sound/SoundManager.h"
#include "events/streak/PopupWinningStreak.h"
#include "events/streak/WinningHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using platform::Format;

FIELDS(OfferWinningStreak, ANI_WinningStreak)

void OfferWinningStreak::OnCreated()
{
    EventIcon::OnCreated();
    ANI_WinningStreak->Ends().Subscribe(*this,
                                        [this](const platform::SkeletonEnd& end)
                                        {
                                            // Without this check, the end of an idle clip would
                                            // release the wait, too.
                                            if (!end.clip.starts_with("change"))
                                                return;
                                            PlayIdle();
                                            _wait.Signal();
                                        });
    PlayIdle();
}

void OfferWinningStreak::OnButtonEvent(platform::Button&)
{
    PopupManager::Instance().ShowUnlessOpen<PopupWinningStreak>();
}

void OfferWinningStreak::PlayIdle()
{
    // A streak of five wins still plays idle3.
    const int wins = std::clamp(WinningHelper::GetWinCnt(), 0, WinningHelper::MAX_WIN_COUNT);
    ANI_WinningStreak->Play(Format("idle{0}", wins), true);
}

platform::Routine OfferWinningStreak::OnLobbyAnimation()
{
    constexpr float LONGEST = 3; // seconds
    const int wins = WinningHelper::GetWinCnt();
    // Growing from 1 to 2 plays change1. A count that hasn't grown, or a fourth win, just idles.
    if (WinningHelper::GetPrevCnt() >= wins || wins > WinningHelper::MAX_WIN_COUNT)
    {
        PlayIdle();
        co_return;
    }
    // A signal left over from an earlier change would otherwise end the wait below at once.
    _wait.Reset();
    SoundManager::Instance().Play(Format("sfx_winning streak_{0}", wins));
    ANI_WinningStreak->Play(Format("change{0}", wins - 1), false);
    co_await _wait.Wait(LONGEST);
}
}
