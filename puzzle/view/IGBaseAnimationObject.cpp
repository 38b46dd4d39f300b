/*
 * Plays rows of clips on an object through its Effector and answers how long they take. A play
 * call first checks that the object is active, then stops the row that is running and starts a new
 * routine, so a newer call wins over an older one. Animator rows and skeleton rows share that one
 * routine handle and replace each other. Lengths and event times are read from the clip the
 * Effector is on at that moment, so ask after playing.
 */
#include "puzzle/view/IGBaseAnimationObject.h"

#include "framework/ui/effects/Effector.h"
#include "platform/data/Numbers.h"
#include "platform/device/Log.h"
#include "platform/motion/Animator.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/view/IGAssetBundleManager.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

FIELDS(IGBaseAnimationObject)

namespace
{
constexpr std::string_view SORTING_ORDER_ENTRY = "SetSortingOrder:";
}

game::Effector& IGBaseAnimationObject::Effector() const
{
    // Looks for an Effector on the object before adding one and keeps the result, so this never
    // returns null and later calls skip the search.
    if (!_effector)
        _effector = GetComponent<game::Effector>();
    if (!_effector)
        _effector = &GetObject().Add<game::Effector>();
    return *_effector;
}

void IGBaseAnimationObject::OnCreated()
{
    IGBaseObject::OnCreated();
    Effector();
}

void IGBaseAnimationObject::Clear()
{
    // Routines stop first, so that no waiting row plays its next clip after the rebind.
    StopRoutines();
    _rendererAlpha = 1;
    Effector().Rebind();
}

// ---- Playing

bool IGBaseAnimationObject::CanPlay(const ClipNames& names) const
{
    if (IsActive())
        return true;
    std::string joined;
    for (const std::string& name : names)
        joined += (joined.empty() ? "" : ",") + name;
    platform::Log::Error(platform::ClassName(typeid(*this)) + "은 비활성 상태이므로 PlayAnimation(" + joined +
                         ")을 처리할수 없습니다!");
    return false;
}

void IGBaseAnimationObject::PlayAnimation(std::initializer_list<std::string_view> names)
{
    PlayAnimations(ClipNames(names.begin(), names.end()));
}

void IGBaseAnimationObject::PlayAnimations(ClipNames names)
{
    if (!CanPlay(names))
        return;
    _animationCoroutine.Stop();
    // The routine gets its own strings, as it outlives this call and whatever the caller's views
    // point to.
    _animationCoroutine = StartRoutine(Co_PlayAnimation(std::move(names)));
}

std::string IGBaseAnimationObject::SortingOrderEntry(int order)
{
    return std::string(SORTING_ORDER_ENTRY) + std::to_string(order);
}

Routine IGBaseAnimationObject::Co_PlayAnimation(ClipNames names)
{
    for (const std::string& name : names)
    {
        // An entry of this form is an order, not a clip, and takes no time. In hit,
        // SetSortingOrder:5, idle, the order becomes 5 when hit has ended, just before idle
        // starts. An unreadable number counts as 0.
        if (name.starts_with(SORTING_ORDER_ENTRY))
        {
            SetSortingOrder(platform::ParseNumber<int>(name.substr(SORTING_ORDER_ENTRY.size())).value_or(0));
            continue;
        }
        Effector().PlayAnimation(name);
        // Compares addresses, not texts, so a row that repeats a clip still waits between the two.
        // The last entry isn't waited for.
        if (&name != &names.back())
            co_await Seconds(GetCurrentAnimatorLength());
    }
}

void IGBaseAnimationObject::PlayRealAnimation(std::string_view name)
{
    // Skips the check for an active object and leaves a running row going, which may play its next
    // clip over this one.
    Effector().PlayRealAnimation(name);
}

void IGBaseAnimationObject::PlaySpineAnimation(std::initializer_list<std::string_view> names)
{
    ClipNames row(names.begin(), names.end());
    if (!CanPlay(row))
        return;
    _animationCoroutine.Stop();
    _animationCoroutine = StartRoutine(Co_PlaySpinAnimation(std::move(row)));
}

Routine IGBaseAnimationObject::Co_PlaySpinAnimation(ClipNames names)
{
    // Unlike an Animator row, this also waits out the last clip.
    for (const std::string& name : names)
        co_await Co_PlaySpineAnimation(name, {});
}

Routine IGBaseAnimationObject::Co_PlaySpineAnimation(std::string name, std::function<void()> callback)
{
    Effector().PlaySpineAnimation(name);
    co_await Seconds(GetCurrentSpineLength());
    if (callback)
        callback();
}

// ---- Times

ClipTimes IGBaseAnimationObject::CurrentTimes() const
{
    return {.trigger = GetCurrentAnimatorEventLength(ClipTimes::TRIGGER_EVENT),
            .complete = GetCurrentAnimatorEventLength(ClipTimes::COMPLETE_EVENT),
            .length = GetCurrentAnimatorLength()};
}

float IGBaseAnimationObject::GetAnimatorLength(std::initializer_list<std::string_view> names) const
{
    float length = 0;
    // Adds the lengths up as if played in a row: 0.5 and 1.2 seconds give 1.7, and no names give
    // 0.
    for (const std::string_view name : names)
        length += Effector().GetAnimatorLength(name);
    return length;
}

float IGBaseAnimationObject::GetCurrentAnimatorLength() const
{
    return Effector().GetAnimatorLength();
}

float IGBaseAnimationObject::GetCurrentAnimatorEventLength(std::string_view eventName) const
{
    const platform::Animator* animator = GetAnimator();
    // Without an Animator the time is 0, so CurrentTimes then reports trigger and complete at
    // once.
    return animator ? animator->Clips().EventTime(Effector().AnimatorAnimationName(), eventName) : 0;
}

float IGBaseAnimationObject::GetCurrentSpineLength() const
{
    return Effector().GetSpineLength();
}

std::string_view IGBaseAnimationObject::GetCurrentAnimatorClipName() const
{
    return Effector().GetCurrentAnimatorClipName();
}

platform::Animator* IGBaseAnimationObject::GetAnimator() const
{
    return Effector().GetAnimator();
}

// ---- Looks

void IGBaseAnimationObject::SetAlpha(float alpha)
{
    _rendererAlpha = alpha;
    Effector().SetAlpha(alpha);
}

void IGBaseAnimationObject::SetRendererSprite(std::string_view rendererName, const platform::Sprite& sprite)
{
    Effector().SetRendererSprite(rendererName, sprite);
}

void IGBaseAnimationObject::SetRendererSprite(std::string_view rendererName, std::string_view spriteName)
{
    SetRendererSprite(rendererName, IGAssetBundleManager::it().GetSprite(spriteName));
}
}
