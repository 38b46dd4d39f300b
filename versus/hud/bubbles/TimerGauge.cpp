/*
 * Shows a time as the fill of the ring in front and glides to each new value. SetTime first brings
 * the right minute's ring forward, then notes where the fill is and where it should go; OnFrame
 * blends between the two and rests once the second is over.
 */
#include "versus/hud/bubbles/TimerGauge.h"

#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"
#include "platform/ui/Picture.h"
#include "versus/hud/bubbles/EnemyStatus.h"
#include "versus/match/BlitzManager.h"

#include <algorithm>
#include <cmath>

namespace game
{
using platform::Picture;

FIELDS(TimerGauge, IMG_Timer, _normalTimerImage, _struggleTimerImage, _dangerTimerImage)

namespace
{
constexpr int MINUTE = 60;
}

int TimerGauge::GetTimerGaugeIndex(int seconds)
{
    // Rounds up, with 1 as the least: 60 gives 1, 61 gives 2, and 0 or less gives 1.
    return std::max(1, (seconds + MINUTE - 1) / MINUTE);
}

Picture& TimerGauge::GetNewTimerGauge(int minute) const
{
    // Minutes count from 1 and rings from 0: with three rings, minute 4 takes the first again.
    // There must be at least one ring.
    return *IMG_Timer[(minute - 1) % IMG_Timer.size()];
}

void TimerGauge::InitTimeGauge()
{
    for (const auto& ring : IMG_Timer)
        ring->SetFillAmount(0);
    _minute = 1;
    GetNewTimerGauge(1).SetFillAmount(1);
    GetNewTimerGauge(1).GetObject().SetAsLastSibling();
    _CurrentTimerRatio = _TargetTimerRatio = 1;
    _UpdateTime = UpdateDuration;
}

int TimerGauge::SetTime(int seconds)
{
    const bool isCountdown = BlitzManager::Instance().GameState() == EGameState::COUNTDOWN;
    if (isCountdown)
        seconds = std::clamp(seconds, 0, MINUTE);
    ShowMinute(GetTimerGaugeIndex(seconds));
    ShowUrgency(seconds);

    // Starts from the fill now shown, so a call in mid-glide makes no jump; below one second the
    // ring is emptied at once.
    _CurrentTimerRatio = seconds < 1 ? 0 : GetNewTimerGauge(_minute).FillAmount();
    // 75 seconds lie in minute 2, so the target is (75 - 60) / 60 = 0.25.
    _TargetTimerRatio = static_cast<float>(seconds - (_minute - 1) * MINUTE) / MINUTE;
    _UpdateTime = 0;
    return seconds;
}

// Minute by minute, so that no ring in between stays as it was.
void TimerGauge::ShowMinute(int minute)
{
    while (_minute != minute)
    {
        const bool grows = _minute < minute;
        // Going from 1 to 3, rings 1 and 2 are left full and ring 3 comes forward empty. Going
        // down, each ring left is emptied and the next comes forward full.
        GetNewTimerGauge(_minute).SetFillAmount(grows ? 1 : 0);
        _minute += grows ? 1 : -1;
        Picture& front = GetNewTimerGauge(_minute);
        front.SetFillAmount(grows ? 0 : 1);
        front.GetObject().SetAsLastSibling();
    }
}

void TimerGauge::ShowUrgency(int seconds)
{
    const EnemyStatus status = StatusAt(seconds);
    const bool isDanger = status == EnemyStatus::DANGER;
    const bool isStruggle = status == EnemyStatus::STRUGGLE;
    // Only the first ring changes its picture; it is the one in front during the last minute.
    IMG_Timer.front()->sprite = isDanger     ? _dangerTimerImage
                                : isStruggle ? _struggleTimerImage
                                             : _normalTimerImage;
}

void TimerGauge::OnFrame()
{
    if (_UpdateTime >= UpdateDuration)
        return;
    _UpdateTime = std::min(_UpdateTime + platform::Time::SmoothDelta(), UpdateDuration);
    // The elapsed time serves directly as the blend's fraction, which holds only while
    // UpdateDuration is 1.
    GetNewTimerGauge(_minute).SetFillAmount(std::lerp(_CurrentTimerRatio, _TargetTimerRatio, _UpdateTime));
}
}
