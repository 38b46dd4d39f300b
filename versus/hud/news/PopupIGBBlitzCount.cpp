/*
 * Lets one skeleton clip run the whole countdown. PrevOpen subscribes to the clip's events and its
 * end, then starts the routine that plays it; the events bring the sounds, and the end closes the
 * popup.
 */
#include "versus/hud/news/PopupIGBBlitzCount.h"

#include "framework/core/log/SDebug.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::SkeletonEnd;
using platform::SkeletonEvent;

FIELDS(PopupIGBBlitzCount, _animation)
TEMPLATE(PopupIGBBlitzCount, "Prefab/Popup/Blitz/PopupIGBBlitzCount")

PopupIGBBlitzCount::PopupIGBBlitzCount()
{
    _isDimmed = false; // The game behind it is dimmed already.
}

void PopupIGBBlitzCount::PrevOpen()
{
    // Both subscriptions come before Play, so that no event of the clip is missed.
    _animation->Events().Subscribe(*this, [this](const SkeletonEvent& event) { HandleEvent(event.name); });
    _animation->Ends().Subscribe(*this, [this](const SkeletonEnd&) { Exit(); });
    StartRoutine(Co_CountAnimation());
}

platform::Routine PopupIGBBlitzCount::Co_CountAnimation()
{
    co_await platform::EndOfFrame();
    _animation->Play("start", false);
    PlaySfx("sfx_royal_start_count_number");
}

// The last number has been heard when the third event comes: that is the start.
void PopupIGBBlitzCount::HandleEvent(std::string_view event)
{
    constexpr int NUMBERS = 2;
    if (event != "sound")
        return;
    // The first number sounds with the start of the clip, not here. Events 0 and 1 repeat that
    // sound, and event 2 gives the final one. The index isn't set back, so one popup counts down
    // once.
    PlaySfx(_countIndex < NUMBERS ? "sfx_royal_start_count_number" : "sfx_royal_start_count");
    SDebug::LogWarning(platform::Format("[PopupIGBBlitzCount] CountIndex: {0}", _countIndex));
    ++_countIndex;
}
}
