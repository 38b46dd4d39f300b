#include "server/model/time/HeartSimulator.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/api/transport/ServerRequestManager.h"
#include "server/model/ServerModel.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/records/ports/DisplayedAttrPort.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

namespace game
{
using platform::RunningTime;
using platform::TimeSpan;
using QelExtensionMethod::ToInt;
using ServerStatics::Systems;

namespace
{
// A server that goes by newer rules doesn't count a heart that has grown here. Until the same one is told
// again, its answer stands.
constexpr TimeSpan PAUSE{TimeSpan::TICKS_PER_MINUTE};

int WholeSeconds(double seconds)
{
    return seconds > 0 ? static_cast<int>(std::min<double>(seconds, INT32_MAX)) : 0;
}
}

bool HeartSimulator::Start()
{
    return _updater.Start([this] { CallSimulateUpdater(); });
}

void HeartSimulator::Stop()
{
    _updater.Stop();
    _told.reset(); // The next player has hearts of his own.
}

void HeartSimulator::Restart()
{
    Stop();
    Start();
}

void HeartSimulator::ReadRules()
{
    _heartInterval = Systems::GetValue(ESystem::HEART_CHARGE_TIMER, 0.0);
    maxHeartByTime = std::max(Systems::GetValue(ESystem::HEART_CHARGE_MAX, 0),
                              ToInt(_model.adventure_user_attr()->heart_max()));
}

void HeartSimulator::CallSimulateUpdater()
{
    if (_updater.IsRunning()) // Any answer may have brought others.
        ReadRules();
    const Attr attr = _model.adventure_user_attr();
    if (ServerRequestManager::Instance().IsWaitingForServerResponse() || attr->heart_last_changed() == 0)
        return;
    const auto kept = shared_from_this(); // A listener may make the model begin anew.
    if (attr != _fakedRecord)
        _fakeValue = 0;

    const int64_t count = Regenerate(attr, attr->heart() - _fakeValue);
    const int remain = count < maxHeartByTime ? SecondsToNext(attr) : 0;
    _heartCount.Set(count);
    _nextHeartRemainSeconds.Set(remain);
}

// Gives the count with the hearts that have grown back. The record takes both it and the time of the last
// of them, and the counter shows it, so a sync that fails changes nothing here. The next one makes up for it.
int64_t HeartSimulator::Regenerate(const Attr& attr, int64_t count)
{
    const double elapsed = SecondsSinceChange(attr);
    if (count >= maxHeartByTime || !(_heartInterval > 0) || elapsed <= _heartInterval)
        return count;
    const int64_t missing = maxHeartByTime - std::max<int64_t>(count, INT32_MIN);
    const double grown = std::min(std::floor(elapsed / _heartInterval), static_cast<double>(missing));
    const int64_t newCount = count + static_cast<int64_t>(grown);
    const double changed =
        ServerTime::FromUnixMilliseconds(attr->heart_last_changed() + grown * _heartInterval * 1000)
            .UnixMilliseconds();
    if (_told && changed <= _told->changed && _told->at.Age() < PAUSE)
        return count;
    _told = {.changed = changed, .at = RunningTime::Now()};

    const int64_t toTell = std::min(newCount + std::exchange(_fakeValue, 0), maxHeartByTime);
    attr->set_heart(newCount);
    DisplayedAttrPort::Current().SetAttr(DisplayedAttrPort::EAttrType::Heart, newCount);
    attr->set_heart_last_changed(changed);
    Server::Instance().userAttr_heart_sync(request::Unseen(), toTell, static_cast<int64_t>(changed));
    return newCount;
}

int HeartSimulator::SecondsToNext(const Attr& attr) const
{
    return _heartInterval > 0
               ? WholeSeconds(std::trunc(_heartInterval) - std::trunc(SecondsSinceChange(attr)))
               : 0;
}

double HeartSimulator::SecondsSinceChange(const Attr& attr) const
{
    return (_model.serverTime() - ServerTime::FromUnixMilliseconds(attr->heart_last_changed()))
        .TotalSeconds();
}

void HeartSimulator::SetFakeValue(int64_t value)
{
    if (HeartCount() != maxHeartByTime)
        return;
    _fakeValue = value;
    _fakedRecord = _model.adventure_user_attr();
    _fakedRecord->set_heart_last_changed(_model.serverTime().UnixMilliseconds());
    CallSimulateUpdater();
}

int HeartSimulator::GetRemainTimeUntilMax() const
{
    const Attr attr = _model.adventure_user_attr();
    if (attr->heart() >= maxHeartByTime)
        return 0;
    const double missing = static_cast<double>(maxHeartByTime) - static_cast<double>(attr->heart());
    return WholeSeconds(_heartInterval * missing - SecondsSinceChange(attr));
}
}
