/*
 * Keeps the waiting calls in one list, on an object that outlives scene loads, and goes through it
 * once a frame. The list owns the calls and the handles only hold weak pointers, so taking a call
 * off the list also ends it for its handles. While OnFrame walks the list, stopped calls become
 * null instead of being erased, which keeps the indices right; the nulls are swept out after the
 * round.
 */
#include "framework/ui/calls/DelayedCall.h"

#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/Guard.h"
#include "platform/time/Time.h"

namespace game
{
using platform::Animator;
using platform::Object;
using platform::Ref;
using platform::Skeleton;

// ---- A call

void DelayedCallObject::Stop()
{
    DelayedCall::Instance().Stop(*this);
}

void DelayedCallObject::Reset(float time, std::function<void()> onEnd)
{
    const std::shared_ptr<Call> call = _call.lock();
    if (!call)
        return;
    call->targetTime = time;
    call->elapsedTime = 0;
    call->onEnd = std::move(onEnd);
}

void WaitForAnimationComplete::SetAnim(Skeleton& anim, std::string_view aniName)
{
    // The name is copied because the wait goes on after this function has returned, when the
    // view's text may be gone.
    WaitUntil([of = Ref<Skeleton>(&anim), name = std::string(aniName)]
              { return !of || of->Playing() != name || (!of->Loops() && of->IsOver()); });
}

void WaitForAnimationComplete::SetAnim(Animator& animator)
{
    WaitUntil([of = Ref<Animator>(&animator), name = std::string(animator.Playing())]
              { return !of || of->Playing() != name || of->Progress() >= 1; });
}

void WaitForAnimationComplete::WaitUntil(std::function<bool()> isOver)
{
    if (const std::shared_ptr<Call> call = _call.lock())
        call->isOver = std::move(isOver);
}

// ---- All of them

DelayedCall& DelayedCall::Instance()
{
    static Ref<DelayedCall> instance;
    // Asked each time, so a new container is made if the last one was destroyed.
    if (!instance)
    {
        Object& container = Object::Create("DelayedCall");
        container.KeepOnSceneLoad();
        instance = &container.Add<DelayedCall>();
    }
    return *instance;
}

DelayedCallObject DelayedCall::Call(float seconds, std::function<void()> callback)
{
    return Add({.targetTime = seconds, .onEnd = std::move(callback)});
}

WaitForAnimationComplete DelayedCall::WaitComplete(Skeleton& skeleton, std::string_view animation,
                                                   std::function<void()> callback)
{
    // A call begun by a callback lands at the end of the list that OnFrame is still walking. The
    // flag keeps its condition from being asked in that same round.
    WaitForAnimationComplete wait(Add({.onEnd = std::move(callback), .isNew = _isInRound}));
    wait.SetAnim(skeleton, animation);
    return wait;
}

WaitForAnimationComplete DelayedCall::WaitComplete(Animator& animator, std::function<void()> callback)
{
    WaitForAnimationComplete wait(Add({.onEnd = std::move(callback), .isNew = _isInRound}));
    wait.SetAnim(animator);
    return wait;
}

DelayedCallObject DelayedCall::Add(DelayedCallObject::Call call)
{
    callObjList.push_back(std::make_shared<DelayedCallObject::Call>(std::move(call)));
    return DelayedCallObject(callObjList.back());
}

void DelayedCall::Stop(const DelayedCallObject& call)
{
    // The handle of a finished call locks to null. Outside a round the list holds no nulls, so
    // nothing is found; inside one, at most an empty slot is reset again.
    const CallPtr running = call._call.lock();
    if (const auto place = std::ranges::find(callObjList, running); place != callObjList.end())
    {
        if (_isInRound)
            place->reset();
        else
            callObjList.erase(place);
    }
}

void DelayedCall::Dispose()
{
    if (_isInRound)
        std::ranges::fill(callObjList, nullptr);
    else
        callObjList.clear();
}

bool DelayedCall::Advance(DelayedCallObject::Call& call)
{
    // The first look at a new call only clears the flag; isOver is not asked until the second.
    if (call.isOver)
        return !std::exchange(call.isNew, false) && call.isOver();
    // Compared before this frame's time is added. With a target of 0, the first look finds 0 > 0
    // false and adds, say, 0.02; the next finds 0.02 > 0 and the call is due.
    if (call.elapsedTime > call.targetTime)
        return true;
    call.elapsedTime += platform::Time::Delta();
    return false;
}

// Calls that a callback starts are looked at in the same round.
void DelayedCall::OnFrame()
{
    _isInRound = true;
    for (size_t i = 0; i < callObjList.size(); ++i)
    {
        // A copy of the pointer, because the callback may stop this call or add others, which can
        // move the list's storage.
        const CallPtr call = callObjList[i];
        if (!call || !Advance(*call))
            continue;
        // Moved out first, so that a Reset from inside the callback can't replace the function
        // that is running.
        if (const std::function<void()> onEnd = std::move(call->onEnd))
            platform::Guarded(onEnd.target_type(), onEnd);
        callObjList[i].reset();
    }
    _isInRound = false;
    std::erase(callObjList, nullptr);
}
}
