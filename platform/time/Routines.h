#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/time/Routine.h"

namespace platform
{
// Resumes all running routines once a frame, in the order in which they were started.
class Routines final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::ROUTINES;

    ~Routines() override;

    // Runs at once to the first wait.
    RoutineHandle Start(Routine routine, Behaviour& owner);
    void StopAllOf(const Behaviour& owner);
    // `name` as the function is called: "Co_Open".
    void StopByName(const Behaviour& owner, std::string_view name);

    void Run() override;
    void RunEndOfFrame();
    // Frees the coroutines of stopped runs. Called once a frame, when none of them executes.
    void FreeStopped();
    int Count() const { return static_cast<int>(_active.size()); }

private:
    std::vector<RoutineRun*> _active; // In start order.
    std::vector<RoutineRun*> _over;
};

// One started routine with all that it awaits inside. Runs are used again and never freed,
// so a handle can always be asked.
class RoutineRun
{
public:
    bool Is(uint32_t generation) const { return _generation == generation && !_ended; }
    bool EndedThisFrame(uint32_t generation) const;
    RoutineHandle Handle() { return {this, _generation}; }
    void NotifyAtEnd(RoutineHandle waiter) { _waiters.push_back(waiter); }
    void WaitForEndOfFrame() { _waitsForEndOfFrame = true; }
    void Stop();

private:
    friend class Routines;
    friend class Routine::promise_type;

    void Begin(Routine routine, Behaviour& owner);
    void Resume(); // Goes on to the next wait or to the end.
    void Finish();
    void End();
    void Free();

    Routine _root;
    Routine::Handle _current; // The innermost routine, the one that waits.
    Wait* _wait = nullptr;
    Behaviour* _owner = nullptr;
    uint32_t _generation = 1;
    int32_t _endFrame = 0;
    bool _ended = true;
    bool _executes = false;
    bool _waitsForEndOfFrame = false;
    std::vector<RoutineHandle> _waiters;
};
}
