#pragma once

#include "platform/data/DateTime.h"
#include "server/model/time/Ticker.h"

namespace game
{
class QelServerModel;

// The server's clock between its answers: their time, plus what has passed since. Setting the device's
// clock doesn't move it. It is brought up to date once a second.
class TimeSimulator
{
public:
    explicit TimeSimulator(const QelServerModel& model) : _model(model) {}

    platform::DateTime serverTime; // DateTime::MIN until the first step
    platform::DateTime localServerTime() const { return serverTime + platform::TimeSpan::FromHours(_gmt); }
    double serverTimeToUnix() const { return serverTime.UnixSeconds(); }
    int GMT() const { return _gmt; }
    void SetGMT(int hours) { _gmt = hours; }

    bool Start(); // false if it runs already
    void Stop() { _updater.Stop(); }
    void Restart();

private:
    void Step();

    const QelServerModel& _model;
    Ticker _updater;
    int _gmt = 9;
};
}
