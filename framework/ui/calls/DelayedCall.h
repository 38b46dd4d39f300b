#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace platform
{
class Animator;
class Skeleton;
}

namespace game
{
// A call that waits. Copies mean the same one; letting go of it doesn't stop it.
class DelayedCallObject
{
public:
    DelayedCallObject() = default;

    void Stop();

    // ---- Given by the interface, not used by the game
    bool IsEnd() const { return _call.expired(); } // True once it was called or stopped.
    // Begins the wait anew if it isn't over.
    void Reset(float time, std::function<void()> onEnd);

protected:
    friend class DelayedCall;
    struct Call
    {
        float targetTime = 0;
        float elapsedTime = 0;
        std::function<bool()> isOver{}; // Counts in place of the time.
        std::function<void()> onEnd;
        bool isNew = false; // Begun inside this round, to be looked at from the next on.
    };
    explicit DelayedCallObject(std::weak_ptr<Call> call) : _call(std::move(call)) {}

    std::weak_ptr<Call> _call;
};

// A call that waits for an animation in place of a time. One that is destroyed counts as over.
// Given by the interface, not used by the game.
class WaitForAnimationComplete final : public DelayedCallObject
{
public:
    WaitForAnimationComplete() = default;

    // Waits until that animation no longer plays on the first track, or stands at its end.
    void SetAnim(platform::Skeleton& anim, std::string_view aniName);
    // Waits until the clip that plays now is over, or another one has followed.
    void SetAnim(platform::Animator& animator);

private:
    friend class DelayedCall;
    explicit WaitForAnimationComplete(const DelayedCallObject& call) : DelayedCallObject(call) {}

    void WaitUntil(std::function<bool()> isOver);
};

// Runs a callback later: after frame time, in a later frame, or when an animation is over. It belongs
// to no object, so the callback has to check what it uses.
//
//     _hint = DelayedCall::Instance().Call(3, [this] { ShowHint(); });
//     _hint.Stop();
class DelayedCall final : public QELBehaviour
{
public:
    static DelayedCall& Instance();

    // Calls back in the first round in which more than the time had passed before it.
    DelayedCallObject Call(float seconds, std::function<void()> callback);
    DelayedCallObject CallOneFrame(std::function<void()> callback) { return Call(0, std::move(callback)); }
    void Stop(const DelayedCallObject& call);

    void OnFrame() override;

    // ---- Given by the interface, not used by the game
    WaitForAnimationComplete WaitComplete(platform::Skeleton& skeleton, std::string_view animation,
                                          std::function<void()> callback);
    WaitForAnimationComplete WaitComplete(platform::Animator& animator, std::function<void()> callback);
    void Dispose(); // Stops all calls.

private:
    using CallPtr = std::shared_ptr<DelayedCallObject::Call>;

    DelayedCallObject Add(DelayedCallObject::Call call);
    static bool Advance(DelayedCallObject::Call& call); // True when its time has come.

    std::vector<CallPtr> callObjList;
    bool _isInRound = false;
};
}
