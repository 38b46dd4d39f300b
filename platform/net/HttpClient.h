#pragma once

#include "platform/net/HttpRequest.h"
#include "platform/scene/FrameSystem.h"
#include "platform/time/Wait.h"

#include <functional>
#include <map>
#include <memory>

namespace platform
{
class Mortal;

// A request under way. Copies mean the same one, and letting go of it doesn't cancel it.
//
//   const HttpAnswer answer = co_await HttpClient::Send(HttpRequest::Get(url, 30s));
class HttpCall
{
public:
    HttpCall() = default;

    bool IsDone() const;
    // Only has an answer once it is done.
    const HttpAnswer& Answer() const;
    // Its callback isn't called; whoever awaits it goes on, without an answer.
    void Cancel();

    auto operator co_await() const;

private:
    friend class HttpClient;
    struct State;
    explicit HttpCall(std::shared_ptr<State> state) : _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

class HttpWait final : public Wait
{
public:
    explicit HttpWait(HttpCall call) : _call(std::move(call)) {}
    bool await_ready() const { return _call.IsDone(); }
    bool Ready() override { return _call.IsDone(); }
    HttpAnswer await_resume() const { return _call.Answer(); }

private:
    HttpCall _call;
};

inline auto HttpCall::operator co_await() const
{
    return HttpWait(*this);
}

// Sends requests on a thread of its own, any number at once. Answers reach the main thread early in
// a later frame than that of their request; within a frame, the oldest request's comes first.
class HttpClient final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::ANSWERS;
    using Callback = std::function<void(const HttpAnswer&)>;

    static HttpCall Send(HttpRequest request, Callback callback = {});
    // Nobody is called once the owner is destroyed. The request itself goes on.
    static HttpCall Send(HttpRequest request, const Mortal& owner, Callback callback);
    // Counts those that were sent and whose end has not reached the main thread yet.
    static size_t CountUnderWay();
    static bool IsUnderWay(uint64_t id);

    // Leaves out those whose answer is here, and only waits for the next frame.
    static size_t CountOnWire();
    static bool IsIdle() { return CountOnWire() == 0; }

    // For a world whose time isn't the real one: from now on every request has `timeoutByFrames`, and names
    // itself in the header CALL, so that a server of tests can ask whether it is still under way.
    static void TimeOutByFrames();
    static constexpr const char* CALL = "X-Call";

    ~HttpClient() override; // Cancels what is under way.
    void Run() override;    // Hands out the answers, and ends the calls whose frame time is up.

private:
    friend class HttpCall;
    friend class HttpWorker;

    HttpCall Start(HttpRequest request, Callback callback);
    void Receive(uint64_t id, HttpAnswer answer);
    void GiveUp(uint64_t id, std::string reason, bool timedOut);
    void Finish(uint64_t id, HttpAnswer answer);

    std::map<uint64_t, std::shared_ptr<HttpCall::State>> _calls; // Those under way, the oldest first.
    bool _timesOutByFrames = false;
};
}
