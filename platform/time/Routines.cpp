/*
 * Runs coroutines from a pool of RoutineRun objects. Start takes one and resumes it to its first
 * wait, which SuspendOn notes; Run and RunEndOfFrame then resume those whose wait is over. Ending
 * a run only marks it, since its code may still be executing. FreeStopped later destroys the
 * coroutine and raises the generation, which makes old handles void before the run is used again.
 */
#include "platform/time/Routines.h"

#include "platform/scene/Behaviour.h"
#include "platform/scene/Guard.h"
#include "platform/time/TaskRun.h"

#include <deque>

namespace platform
{
namespace
{
std::deque<RoutineRun>& AllRuns()
{
    // A deque, for its elements stay in place as it grows, and handles and lists point to them.
    static std::deque<RoutineRun> runs;
    return runs;
}

std::vector<RoutineRun*>& FreeRuns()
{
    static std::vector<RoutineRun*> runs;
    return runs;
}

RoutineRun& TakeRun()
{
    auto& free = FreeRuns();
    if (free.empty())
        return AllRuns().emplace_back();
    RoutineRun& run = *free.back();
    free.pop_back();
    return run;
}

// "Routine game::Door::Co_Open(int)" is called "Co_Open".
bool IsCalled(std::string_view function, std::string_view name)
{
    // The name may also occur earlier, as the start of another: in "Routine
    // Co_OpenDoor::Co_Open(int)" the first hit is followed by "D", the second by "(".
    for (size_t at = function.find(name); at != function.npos; at = function.find(name, at + 1))
    {
        const size_t end = at + name.size();
        const bool begins = at == 0 || function[at - 1] == ':' || function[at - 1] == ' ';
        if (begins && end < function.size() && function[end] == '(')
            return true;
    }
    return false;
}
}

void Routine::promise_type::SuspendOn(Wait& wait)
{
    _run->_wait = &wait;
}

std::coroutine_handle<> Routine::promise_type::Enter(Handle inner)
{
    // After a routine has stopped its own run, what it awaits must not begin. The empty coroutine
    // leads back to Resume.
    if (_run->_ended)
        return std::noop_coroutine();
    inner.promise()._run = _run;
    inner.promise()._outer = Handle::from_promise(*this);
    _run->_current = inner;
    return inner;
}

std::coroutine_handle<> Routine::promise_type::Leave() noexcept
{
    // The outermost routine has nobody to return to, and in a stopped run the outer one must not
    // go on.
    if (!_outer || _run->_ended)
        return std::noop_coroutine();
    _run->_current = _outer;
    return _outer;
}

void RunEnd::await_suspend(Routine::Handle waiting)
{
    waiting.promise().SuspendOn(*this);
    _run._run->NotifyAtEnd(waiting.promise().Run().Handle());
}

bool RunEnd::Ready()
{
    // Finish resumes the waiters itself, but Stop does not. Those of a stopped run are left to
    // Routines::Run, and not in the frame of the stop.
    return !_run.IsRunning() && !_run._run->EndedThisFrame(_run._generation);
}

void EndOfFrame::await_suspend(Routine::Handle waiting)
{
    waiting.promise().SuspendOn(*this);
    waiting.promise().Run().WaitForEndOfFrame();
}

bool RoutineHandle::IsRunning() const
{
    return _run && _run->Is(_generation);
}

void RoutineHandle::Stop()
{
    if (IsRunning())
        _run->Stop();
}

bool RoutineRun::EndedThisFrame(uint32_t generation) const
{
    return _generation == generation && _endFrame == Time::Frame();
}

void RoutineRun::Begin(Routine routine, Behaviour& owner)
{
    _root = std::move(routine);
    _current = _root._frame;
    _current.promise()._run = this;
    _owner = &owner;
    ++_owner->_routines;
    _ended = false;
    Resume();
}

void RoutineRun::Resume()
{
    const TaskRun::Scope noRun;
    // The old wait lives in the coroutine's frame and may be gone once that goes on. The next wait
    // sets it anew.
    _wait = nullptr;
    _waitsForEndOfFrame = false;
    _executes = true;
    _current.resume();
    _executes = false;
    if (!_current.done())
        return;
    // In a run that has stopped itself this may be an inner routine, whose error nobody will take.
    LogThrown(_current.promise()._error, _current.promise().Function());
    // A run that stopped itself has been through End already, and a second time would count the
    // owner's routines down twice.
    if (!_ended)
        Finish();
}

void RoutineRun::Finish()
{
    End();

    // The list may grow again while its members run.
    const std::vector<RoutineHandle> waiters = std::move(_waiters);
    _waiters.clear();
    for (RoutineHandle waiter : waiters)
    {
        // A waiter resumed before this one may have stopped it.
        if (waiter.IsRunning())
            waiter._run->Resume();
    }
}

void RoutineRun::Stop()
{
    End();
}

void RoutineRun::End()
{
    _ended = true;
    _endFrame = Time::Frame();
    --_owner->_routines;
}

void RoutineRun::Free()
{
    // Destroys the outermost coroutine, and with it the inner ones that its frame holds. The run
    // joins the free list only after that, so a routine started by a dying local cannot get this
    // run.
    _root = {};
    _waiters.clear();
    ++_generation;
    FreeRuns().push_back(this);
}

Routines::~Routines()
{
    for (RoutineRun* run : _active)
    {
        if (!run->_ended)
            run->Stop();
    }
    FreeStopped();
}

RoutineHandle Routines::Start(Routine routine, Behaviour& owner)
{
    if (!routine._frame)
        return {};
    RoutineRun& run = TakeRun();
    const RoutineHandle handle = run.Handle();
    // Listed before it runs, so that routines it starts stand after it.
    _active.push_back(&run);
    run.Begin(std::move(routine), owner);
    return handle;
}

void Routines::StopAllOf(const Behaviour& owner)
{
    for (size_t i = 0; i < _active.size() && owner._routines > 0; ++i)
    {
        if (_active[i]->_owner == &owner && !_active[i]->_ended)
            _active[i]->Stop();
    }
}

void Routines::StopByName(const Behaviour& owner, std::string_view name)
{
    for (size_t i = 0; i < _active.size() && owner._routines > 0; ++i)
    {
        RoutineRun& run = *_active[i];
        // Only the routine that was started counts, not those it awaits.
        if (run._owner == &owner && !run._ended && IsCalled(run._root._frame.promise().Function(), name))
            run.Stop();
    }
}

void Routines::Run()
{
    // Routines started meanwhile have had their turn in this frame.
    const size_t count = _active.size();
    // Goes by index, for a resumed routine may start others and so make the list move in memory.
    for (size_t i = 0; i < count; ++i)
    {
        RoutineRun& run = *_active[i];
        // EndOfFrame is ready at any time, so without its flag it would go on here, before the
        // frame is drawn.
        const bool isOver = !run._ended && run._wait && !run._waitsForEndOfFrame && run._wait->IsOver();
        if (isOver && !run._ended) // Its condition may have stopped it.
            run.Resume();
    }
}

void Routines::RunEndOfFrame()
{
    const size_t count = _active.size();
    for (size_t i = 0; i < count; ++i)
    {
        if (!_active[i]->_ended && _active[i]->_waitsForEndOfFrame)
            _active[i]->Resume();
    }
}

void Routines::FreeStopped()
{
    std::erase_if(_active,
                  [this](RoutineRun* run)
                  {
                      // One that still executes stays listed until a later call, for its frame is
                      // in use.
                      const bool over = run->_ended && !run->_executes;
                      if (over)
                          _over.push_back(run);
                      return over;
                  });
    // What a coroutine's locals do as they go may start or stop others.
    for (RoutineRun* run : _over)
        run->Free();
    _over.clear();
}
}
