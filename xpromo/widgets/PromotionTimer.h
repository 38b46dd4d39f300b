#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/DateTime.h"
#include "xpromo/statics/SpecialOffer.h"

#include <functional>

namespace platform
{
class Label;
}

namespace game::CrossPromotion
{
// Counts down to the end of an offer, in days and then by the clock. Its object shows only for offers that
// have an end.
class PromotionTimer final : public QELBehaviour
{
public:
    // `onTimerEnd` hears once that the end has passed.
    void Run(const SpecialOffer& offer, std::function<void()> onTimerEnd);
    void Stop();

    void OnEnabled() override; // Goes on with the countdown after it was hidden.

private:
    platform::Routine Co_Timer();
    void ShowTime(platform::TimeSpan left);

    platform::Ref<platform::Label> time;
    platform::Ref<platform::Label> time_debussy; // Shown on the last day.

    platform::DateTime _end_UTC_Time;
    std::function<void()> OnTimerEnd;
    bool _timerUpdate = false; // Whether the countdown runs.
};
}
