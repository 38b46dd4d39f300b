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

DelayedCall& DelayedCall::Instance()
{
    static Ref<DelayedCall> instance;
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

DelayedCallObject DelayedCall::WaitComplete(Skeleton& skeleton, std::string_view animation,
                                            std::function<void()> callback)
{
    const auto isOver = [of = Ref<Skeleton>(&skeleton), name = std::string(animation)]
    { return !of || of->Playing() != name || (!of->Loops() && of->IsOver()); };
    return Add({.isOver = isOver, .onEnd = std::move(callback), .isNew = _isInRound});
}

DelayedCallObject DelayedCall::WaitComplete(Animator& animator, std::function<void()> callback)
{
    const auto isOver = [of = Ref<Animator>(&animator), name = std::string(animator.Playing())]
    { return !of || of->Playing() != name || of->Progress() >= 1; };
    return Add({.isOver = isOver, .onEnd = std::move(callback), .isNew = _isInRound});
}

DelayedCallObject DelayedCall::Add(DelayedCallObject::Call call)
{
    callObjList.push_back(std::make_shared<DelayedCallObject::Call>(std::move(call)));
    return DelayedCallObject(callObjList.back());
}

void DelayedCallObject::Stop()
{
    DelayedCall::Instance().Stop(*this);
}

void DelayedCall::Stop(const DelayedCallObject& call)
{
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
    if (call.isOver)
        return !std::exchange(call.isNew, false) && call.isOver();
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
        const CallPtr call = callObjList[i];
        if (!call || !Advance(*call))
            continue;
        if (call->onEnd)
            platform::Guarded(call->onEnd.target_type(), call->onEnd);
        callObjList[i].reset();
    }
    _isInRound = false;
    std::erase(callObjList, nullptr);
}
}
