/*
 * Keeps a record of each request under way, shared by the map and the caller's HttpCall, until it
 * is answered, canceled or out of time. Start makes the record and passes the request to
 * HttpWorker. Receive only stores the answer, and Run later hands it out through Finish. Canceling
 * and running out of time go through GiveUp, which makes up an answer with an error and ends in
 * the same Finish.
 */
#include "platform/net/HttpClient.h"

#include "platform/net/HttpWorker.h"
#include "platform/net/Url.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Ref.h"
#include "platform/scene/World.h"
#include "platform/time/Time.h"

namespace platform
{
namespace
{
void TakeDetour(HttpRequest& request)
{
    const std::optional<Url> url = Url::Parse(request.url);
    if (std::optional<std::string> detour = url ? NetRules::Detour(*url) : std::nullopt)
    {
        request.url = std::move(*detour);
        // The address now leads elsewhere, so the header carries the host that was asked for.
        request.headers.Add("Host", url->host);
    }
}
}

struct HttpCall::State
{
    uint64_t id = 0;
    int32_t sentInFrame = Time::Frame();
    std::optional<HttpAnswer> received; // Kept until it is handed out.
    bool isDone = false;
    HttpAnswer answer;
    HttpClient::Callback callback;
    double framesEnd = 0; // The game time at which it is given up; 0 for never.

    bool endsByStall = false; // Then whatever arrives puts that time off.
    // Held jointly with the worker, so the count outlives this record if needed. Atomic, since
    // requests are served on another thread.
    const std::shared_ptr<std::atomic<int64_t>> arrivals = std::make_shared<std::atomic<int64_t>>();
    int64_t seenArrivals = 0;

    bool HasMore()
    {
        // Read once, so that an arrival between comparing and storing isn't missed. With 3 seen
        // and 5 arrived this returns true and remembers 5; the next call returns false unless more
        // has come.
        const int64_t count = *arrivals;
        return std::exchange(seenArrivals, count) != count;
    }
    void PutEndOff() { framesEnd = Time::Now() + HttpRequest::STALL_SECONDS; }
};

bool HttpCall::IsDone() const
{
    return _state && _state->isDone;
}

const HttpAnswer& HttpCall::Answer() const
{
    return _state->answer;
}

void HttpCall::Cancel()
{
    if (!_state || _state->isDone)
        return;
    // Dropped first, because GiveUp ends in Finish, which would call it.
    _state->callback = nullptr;
    World::Current().System<HttpClient>().GiveUp(_state->id, "Canceled", false);
}

HttpCall HttpClient::Send(HttpRequest request, Callback callback)
{
    return World::Current().System<HttpClient>().Start(std::move(request), std::move(callback));
}

HttpCall HttpClient::Send(HttpRequest request, const Mortal& owner, Callback callback)
{
    return Send(std::move(request), WhileAlive(&owner, std::move(callback)));
}

size_t HttpClient::CountUnderWay()
{
    return World::Current().System<HttpClient>()._calls.size();
}

bool HttpClient::IsUnderWay(uint64_t id)
{
    return World::Current().System<HttpClient>()._calls.contains(id);
}

size_t HttpClient::CountOnWire()
{
    return HttpWorker::Current().CountOpen();
}

void HttpClient::TimeOutByFrames()
{
    World::Current().System<HttpClient>()._timesOutByFrames = true;
}

HttpCall HttpClient::Start(HttpRequest request, Callback callback)
{
    auto state = std::make_shared<HttpCall::State>();
    state->callback = std::move(callback);
    request.timeoutByFrames |= _timesOutByFrames;
    const bool hasTimeOut = request.timeout.count() > 0;
    // Without a timeout, a request timed by frames is given up only after STALL_SECONDS in which
    // nothing arrived. One that reads files gets no such limit. With a timeout of 30 s, a request
    // sent at game time 100 ends at 130, whatever arrives.
    state->endsByStall = request.timeoutByFrames && !hasTimeOut && !request.readsFiles;
    if (state->endsByStall)
        state->PutEndOff();
    else if (request.timeoutByFrames && hasTimeOut)
        state->framesEnd = Time::Now() + std::chrono::duration<double>(request.timeout).count();
    state->id = HttpWorker::Current().NewId();
    if (_timesOutByFrames)
        request.headers.Add(CALL, std::to_string(state->id));
    TakeDetour(request);
    HttpWorker::Current().Start(state->id, std::move(request), state->arrivals);
    _calls.emplace(state->id, state);
    return HttpCall(state);
}

HttpClient::~HttpClient()
{
    for (const auto& [id, state] : _calls)
    {
        HttpWorker::Current().Cancel(id);
        // Whoever still holds the call finds it done, though no answer was filled in.
        state->isDone = true;
        state->callback = nullptr; // The callback may own whoever holds the call.
    }
}

// What a tap has sent may be answered before its frame has got here. That answer waits: else the pace of
// the threads would decide how the game goes on.
void HttpClient::Run()
{
    // Collected first, because callbacks may send or cancel requests and so change _calls while it
    // is walked.
    std::vector<std::shared_ptr<HttpCall::State>> due;
    for (const auto& [id, state] : _calls)
    {
        if (state->endsByStall && state->HasMore())
            state->PutEndOff();
        const bool isLate = state->framesEnd > 0 && Time::Now() >= state->framesEnd;
        // An answer that is here goes before a time that is up: it is handed out even if late, and
        // never replaced by a timeout while it waits for the next frame.
        if (state->received ? state->sentInFrame != Time::Frame() : isLate)
            due.push_back(state);
    }
    for (const auto& state : due)
    {
        if (state->received)
            Finish(state->id, std::move(*state->received));
        else
            GiveUp(state->id, "No answer in time", true);
    }
}

void HttpClient::Receive(uint64_t id, HttpAnswer answer)
{
    // An answer whose call has already been canceled or given up finds no record and is dropped.
    if (const auto call = _calls.find(id); call != _calls.end())
        call->second->received = std::move(answer);
}

void HttpClient::GiveUp(uint64_t id, std::string reason, bool timedOut)
{
    HttpWorker::Current().Cancel(id);
    HttpAnswer answer;
    answer.error = std::move(reason);
    answer.timedOut = timedOut;
    Finish(id, std::move(answer));
}

void HttpClient::Finish(uint64_t id, HttpAnswer answer)
{
    // Out of the map before the callback runs, so the call no longer counts as under way there and
    // can't be finished twice.
    const auto call = _calls.extract(id);
    if (!call) // It was canceled meanwhile.
        return;
    const std::shared_ptr<HttpCall::State> state = call.mapped();
    state->answer = std::move(answer);
    state->isDone = true;
    // Taken out of the record, so that what it captured is let go afterwards. A callback that
    // holds its own HttpCall would otherwise keep the record alive, and the record the callback.
    if (const Callback callback = std::exchange(state->callback, nullptr))
        Guarded(callback.target_type(), [&] { callback(state->answer); });
}
}
