#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace platform
{
class Picture;
}

namespace game
{
// A player's clock: rings that lie over each other, one for each minute. The one in front runs down, and
// those behind it are full. After the last ring the first one takes its turn again.
class TimerGauge final : public QELBehaviour
{
public:
    void InitTimeGauge(); // Shows a full minute.
    // Runs to that time within a second. While the game counts down to its start it never shows more than a
    // minute; the answer is the time that it shows.
    int SetTime(int seconds);

    void OnFrame() override;

private:
    static int GetTimerGaugeIndex(int seconds); // Which minute it is, from 1 on.
    platform::Picture& GetNewTimerGauge(int minute) const;
    void ShowMinute(int minute);
    void ShowUrgency(int seconds);

    std::vector<platform::Ref<platform::Picture>> IMG_Timer;
    platform::Sprite _normalTimerImage;
    platform::Sprite _struggleTimerImage;
    platform::Sprite _dangerTimerImage;

    static constexpr float UpdateDuration = 1;
    int _minute = 1; // The one whose ring is in front.
    float _CurrentTimerRatio = 1;
    float _TargetTimerRatio = 1;
    float _UpdateTime = UpdateDuration; // Seconds since it set out for the target ratio.
};
}
