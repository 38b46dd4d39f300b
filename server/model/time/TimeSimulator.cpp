/*
 * Reckons the server's time from the last stm and the seconds that Clock has counted since it
 * arrived, or gives a held time while stopped or without an stm.
 */
#include "server/model/time/TimeSimulator.h"

#include "platform/device/Log.h"
#include "platform/time/Clock.h"
#include "server/model/QelServerModel.h"

using namespace platform;

namespace game
{
ServerTime TimeSimulator::serverTime() const
{
    if (!_isRunning || _model.stm() == 0)
        return _stoppedAt;
    const double passed = Clock::Current().Seconds() - _model.stmArrived();
    // An stm of 1000000 that arrived at second 20 reads as 1002500 at second 22.5.
    return ServerTime::FromUnixMilliseconds(_model.stm() + passed * 1000);
}

bool TimeSimulator::Start()
{
    if (_isRunning)
        return false;
    if (_model.stm() == 0)
        Log::Error("[SERVER_HEART] not initialed ServerModel");
    return _isRunning = true;
}

void TimeSimulator::Stop()
{
    // Must come before the flag is cleared, or serverTime() would return the old held time.
    _stoppedAt = serverTime();
    _isRunning = false;
}

void TimeSimulator::Restart()
{
    Stop();
    Start();
}
}
