#include "server/model/time/TimeSimulator.h"

#include "platform/time/Clock.h"
#include "server/model/QelServerModel.h"
#include "server/records/base/Readings.h"

using namespace platform;

namespace game
{
bool TimeSimulator::Start()
{
    return _updater.Start([this] { Step(); });
}

void TimeSimulator::Restart()
{
    Stop();
    Start();
}

void TimeSimulator::Step()
{
    if (_model.stm() == 0)
    {
        Log::Error("[SERVER_HEART] not initialed ServerModel");
        return;
    }
    const double passed = Clock::Current().Seconds() - _model.stmArrived();
    serverTime = ServerDatas::TimeAtMilliseconds(_model.stm() + passed * 1000);
}
}
