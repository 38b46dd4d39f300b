/*
 * Takes the server's answers into the components and carries the server's time along.
 * ParseServerResponse reads the time, has Apply hand each named part of the data to its reader,
 * and only then marks the records as known and publishes their events. Store and Restore turn the
 * components and the time into JSON and back.
 */
#include "server/model/QelServerModel.h"

#include "platform/time/Clock.h"
#include "platform/time/MessageBus.h"
#include "platform/time/PhoneTime.h"
#include "server/api/transport/ServerRequestManager.h"

using namespace platform;

namespace game
{
using Key = EServerModelUpdateEventKey;

namespace
{
constexpr const char* TIME_KEY = "_stm";
constexpr const char* DATA_KEY = "data";
constexpr const char* ERROR_KEY = "error";
constexpr const char* UPDATED_KEY = "updated";
}

void QelServerModel::Clear()
{
    _updatingModelKeysOnClient.clear();
    ClearComponents();
}

// ---- Answers

bool QelServerModel::ParseServerResponse(EServerMethod api, std::string_view text)
{
    const std::optional<JsonNode> answer = JsonNode::TryParse(text);
    if (!answer || !answer->Has(DATA_KEY))
        return false;
    if (const double time = (*answer)[TIME_KEY].Double(); time != 0)
        SetStm(time);
    _latestUpdatedUtc = PhoneTime::Now().Utc();

    const JsonNode& data = (*answer)[DATA_KEY];
    // The time has been taken by now, but the last error stays if there is no data object.
    if (!data.IsObject())
        return false;
    _error.reset();
    const std::vector<Key> told = Apply(data);
    // All are marked before the first event, so a listener to one record finds the others known
    // too.
    for (const Key key : told)
        Learn(key);
    for (const Key key : told)
        MessageBus::Send(key);
    return true;
}

// Gives the keys that have an event.
std::vector<Key> QelServerModel::Apply(const JsonNode& data)
{
    std::vector<Key> handled;
    for (const auto& [name, value] : data.Members())
    {
        // A name without a key is skipped, unless it is the error.
        const std::optional<Key> key = EnumValue<Key>(name);
        if (name == ERROR_KEY)
            ReadError(value);
        else if (key == Key::statics)
            ServerRequestManager::Instance().ParseStaticData(value);
        else if (key)
            ParseComponent(*key, value);
        if (key)
            handled.push_back(*key);
    }
    return handled;
}

void QelServerModel::ReadError(const JsonNode& value)
{
    _error = ServerDatas::Error{.msg = value.Text()};
    _error->DecodeFromJson(value);
}

// ---- The server's time

void QelServerModel::SetStm(double milliseconds)
{
    // A repeated time is no newer, so it keeps the moment of its first arrival.
    if (milliseconds != _stm)
        _stmArrived = Clock::Current().Seconds();
    _stm = milliseconds;
}

void QelServerModel::InitStmAtLocal()
{
    const DateTime now = PhoneTime::Now().Utc();
    const bool hasAnswer = _latestUpdatedUtc != DateTime::MIN && _stm != 0;
    // With 1,000,000 told at 12:00:00, a call at 12:00:05 gives 1,005,000. Without an answer the
    // device's own time has to do.
    SetStm(hasAnswer ? _stm + (now - _latestUpdatedUtc).TotalMilliseconds() : now.UnixMilliseconds());
    _latestUpdatedUtc = now; // Else the same time would be added again.
}

// ---- For the file of the whole model

JsonNode QelServerModel::Store() const
{
    JsonNode stored = JsonNode::Object();
    stored.Set(TIME_KEY, _stm);
    stored.Set(UPDATED_KEY, _latestUpdatedUtc.Ticks());
    stored.Set(DATA_KEY, StoreComponents());
    return stored;
}

void QelServerModel::Restore(const JsonNode& stored)
{
    SetStm(stored[TIME_KEY].Double());
    _latestUpdatedUtc = DateTime::FromTicks(stored[UPDATED_KEY].Long());
    // Other records ask who the player is.
    ParseComponent(Key::user_info, stored[DATA_KEY][EnumName(Key::user_info)]);
    // The keys that come back are dropped, so restoring neither calls Learn nor sends their events
    // here.
    Apply(stored[DATA_KEY]);
}
}
