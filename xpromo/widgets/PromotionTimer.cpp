/*
 * Runs a countdown to an offer's end, refreshed once a second. Run stores the end and the callback
 * before it activates the object, because OnEnabled starts Co_Timer only while _timerUpdate is
 * set. The end is kept as a moment, not as seconds left, so a countdown taken up again later still
 * shows the right time.
 */
#include "xpromo/widgets/PromotionTimer.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion
{
FIELDS(PromotionTimer, time, time_debussy)

namespace
{
// The text says where the number stands, or follows it.
std::string DaysLeft(int days)
{
    const std::string text = Manager::Instance().GetUIText("DAYS_LEFT");
    // A text "days left" becomes "{0} days left", which for 3 gives "3 days left".
    return platform::Format(text.find("{0}") == text.npos ? "{0} " + text : text, days);
}
}

void PromotionTimer::Run(const SpecialOffer& offer, std::function<void()> onTimerEnd)
{
    Stop();
    const auto end = platform::DateTime::Parse(offer.ended);
    if (offer.timer != 1 || !end)
        return;
    _end_UTC_Time = *end;
    OnTimerEnd = std::move(onTimerEnd);
    _timerUpdate = true;
    GetObject().SetActive(true);
}

void PromotionTimer::Stop()
{
    _timerUpdate = false;
    GetObject().SetActive(false);
}

void PromotionTimer::OnEnabled()
{
    if (_timerUpdate)
        StartRoutine(Co_Timer());
}

platform::Routine PromotionTimer::Co_Timer()
{
    platform::TimeSpan left = _end_UTC_Time - TimeManager::GetUtcNow();
    for (; left.ticks >= 0; left = _end_UTC_Time - TimeManager::GetUtcNow())
    {
        ShowTime(left);
        co_await platform::Seconds(1);
    }
    // The loop ends on a negative span, so zero is shown instead.
    ShowTime({});
    // Cleared before the callback, or it would undo a Run made from there.
    _timerUpdate = false;
    if (const auto ended = OnTimerEnd) // The call may start another countdown.
        ended();
}

void PromotionTimer::ShowTime(platform::TimeSpan left)
{
    const bool isLastDay = left.Days() < 1;
    time->GetObject().SetActive(!isLastDay);
    time_debussy->GetObject().SetActive(isLastDay);
    if (isLastDay)
        time_debussy->text = TimeManager::GetTimeString(static_cast<int>(left.TotalSeconds()));
    else
        time->text = DaysLeft(left.Days());
}
}
