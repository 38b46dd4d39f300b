#pragma once

#include "platform/time/RunningTime.h"
#include "platform/time/Subject.h"
#include "server/model/time/Ticker.h"
#include "server/records/base/RecordPtr.h"

namespace game
{
class ServerModel;
namespace ServerDatas
{
struct AdventureUserAttr;
}

// Hearts grow back on the client. The server only keeps their count and the time of its last change; once
// a second this works out how many have come since, writes that into the record and tells the server.
class HeartSimulator : public std::enable_shared_from_this<HeartSimulator>
{
public:
    explicit HeartSimulator(ServerModel& model) : _model(model) {}

    int64_t maxHeartByTime = 0; // Hearts grow back up to this count.

    int64_t HeartCount() const { return _heartCount.Get(); }
    int NextHeartRemainSeconds() const { return _nextHeartRemainSeconds.Get(); } // 0 while they are full
    int GetRemainTimeUntilMax() const;                                           // seconds
    const platform::Stream<int>& nextHeartRemainSecondsObserable() const { return _nextHeartRemainSeconds; }

    bool Start(); // False if it runs already.
    void Stop();
    void Restart();
    // Makes one step now. None is made while a call to the server is under way.
    void CallSimulateUpdater();

    // So many hearts of a full stock are being spent: they count as gone, and the next one begins to grow,
    // before the server has answered.
    void SetFakeValue(int64_t value);

    // ---- Given by the interface, not used by the game
    const platform::Stream<int64_t>& heartCountObserable() const { return _heartCount; }

private:
    using Attr = ServerDatas::RecordPtr<ServerDatas::AdventureUserAttr>;

    // The latest growth that the server was told of.
    struct Told
    {
        double changed; // As heart_last_changed.
        platform::RunningTime at;
    };

    void ReadRules();
    double SecondsSinceChange(const Attr& attr) const;
    int64_t Regenerate(const Attr& attr, int64_t count);
    int SecondsToNext(const Attr& attr) const;

    ServerModel& _model;
    Ticker _updater;
    platform::Value<int64_t> _heartCount;
    platform::Value<int> _nextHeartRemainSeconds;
    double _heartInterval = 0; // Seconds a heart takes; at 0 none grows back.
    int64_t _fakeValue = 0;
    Attr _fakedRecord; // The fake value holds until an answer replaces this record.
    std::optional<Told> _told;
};
}
