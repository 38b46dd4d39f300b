#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/ui/rewards/RewardData.h"

namespace platform
{
class Animator;
class Canvas;
class Label;
}

namespace game
{
class PopupEventAttend;

// A day of the seven, and its gifts. The last one has three, and takes two places.
class EventAttendItem final : public QELBehaviour
{
public:
    // Days begin with 0.
    void SetUI(PopupEventAttend& popup, int day, const std::vector<RewardData>& rewards);
    void SetIdle(int daysAhead); // Below 0 for a day that was rewarded.
    void PlayStart();            // The day has become the next one.
    void PlayComplete();         // The stamp comes down.
    void PlayStamp();            // Called by its clip just before the stamp lands.
    void OnComplete();           // Called by its clip when it is stamped.

private:
    static void ShowGift(const platform::Object& place, const RewardData& reward);
    void Raise(int above);

    platform::Ref<platform::Label> TXT_Day;
    std::vector<platform::Ref<platform::Object>> OBJ_Item;
    platform::Ref<platform::Animator> _animator;
    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<PopupEventAttend> _popup;
};
}
