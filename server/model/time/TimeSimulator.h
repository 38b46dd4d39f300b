#pragma once

#include "framework/core/time/ServerTime.h"

namespace game
{
class QelServerModel;

// The server's clock between its answers: the time of the last one, plus what has passed since. Setting the
// device's clock doesn't move it.
class TimeSimulator
{
public:
    explicit TimeSimulator(const QelServerModel& model) : _model(model) {}

    // Worked out for whoever asks, so that nobody who comes back from another app reads the time of leaving.
    ServerTime serverTime() const;
    void SetServerTime(ServerTime time) { _stoppedAt = time; } // Sets a clock that doesn't run.
    int GMT() const { return _gmt; } // By how many hours the server's days begin before those of UTC.
    void SetGMT(int hours) { _gmt = hours; }

    bool Start(); // False if it runs already.
    void Stop();
    void Restart();

private:
    const QelServerModel& _model;
    ServerTime _stoppedAt;
    bool _isRunning = false;
    int _gmt = 9;
};
}
