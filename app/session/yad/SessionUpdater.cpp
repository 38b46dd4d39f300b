/*
 * Measures play time between Start and Stop and keeps the results as a list in a JSON cache file,
 * one file per key, user and deploy. Init must succeed first: it builds the file's name and loads
 * the earlier records, and without it Start does nothing. Stop then appends a record and saves the
 * list. The two stored times link the calls, since Start compares the clock with the last stop to
 * choose between a new session and the continuation of the old one.
 */
#include "app/session/yad/SessionUpdater.h"

#include "framework/core/files/LocalCache.h"
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game::QELYAD
{
using platform::JsonNode;
using platform::Log;

namespace
{
constexpr int MOST_RECORDED = 100; // Nothing in the game takes them away.

// Empty if there is none.
std::string_view FaultOf(const JsonNode& file, std::string_view typeKey)
{
    if (file.Size() == 0)
        return "Token is null or empty.";
    if (!file.Has(typeKey))
        return "failed to parse json.";
    return file[typeKey].Items().empty() ? "json array is null or empty." : "";
}
}

bool SessionUpdater::Init(const std::string& typeKey, const Settings& settings)
{
    if (typeKey.empty() || settings.userId.empty())
    {
        Log::Error("[SessionUpdater.Init] Wrong typeKey or user-id.");
        return false;
    }
    if (!settings.clock)
    {
        Log::Error("[SessionUpdater.Init] onGetUnixTimeStamp is null.");
        return false;
    }
    // The checks above come first, so a refused Init leaves the flag unset and can be tried again.
    // A repeated Init keeps the first settings until Release.
    if (std::exchange(_isInited, true))
        return true;

    _settings = settings;
    _typeKey = typeKey;
    _dataCacheKey = platform::Format("YAD_SESSION_{0}_{1}_{2}", typeKey, settings.userId, settings.deploy);
    LoadCacheData();
    return true;
}

void SessionUpdater::Start()
{
    if (!_isInited || std::exchange(_isStarted, true))
        return;
    // With a coolTime of 1800, a start at 10000 and a stop at 15000 record 5000. A start at 16000
    // comes after a break of 1000, so that record is taken back and _timeAtStart stays 10000. A
    // stop at 20000 then records 10000, break included.
    if (const double now = _settings.clock(); now - _timeAtStop >= _settings.coolTime)
        _timeAtStart = now;
    else if (!_datas.empty())
    {
        _datas.pop_back();
        SaveCacheData();
    }
}

void SessionUpdater::Stop()
{
    if (!std::exchange(_isStarted, false))
        return;
    _timeAtStop = _settings.clock();
    _datas.push_back({.Session = _timeAtStop - _timeAtStart, .UnixTimeStamp = _timeAtStop});
    // Drops from the front, where the oldest are: of 101 records the first goes.
    if (std::ssize(_datas) > MOST_RECORDED)
        _datas.erase(_datas.begin(), _datas.end() - MOST_RECORDED);
    SaveCacheData();
}

void SessionUpdater::LoadCacheData()
{
    LocalCacheApp& cache = LocalCache::Instance().App;
    if (!cache.IsInited() || !platform::Files::Exists(cache.GetFullPath(_dataCacheKey)))
        return;
    const JsonNode file = cache.LoadJson(_dataCacheKey, UseEncrypt()).value_or(JsonNode());
    if (const std::string_view fault = FaultOf(file, _typeKey); !fault.empty())
    {
        Log::Warning(platform::Format("[YadSessionUpdater.LoadCacheData] {0} remove file.", fault));
        cache.RemoveFile(_dataCacheKey);
        return;
    }
    for (const JsonNode& node : file[_typeKey].Items())
    {
        // An entry that can't be parsed is skipped, and the others are still loaded.
        if (SessionData data; data.TryParse(node))
            _datas.push_back(data);
    }
}

void SessionUpdater::SaveCacheData() const
{
    LocalCacheApp& cache = LocalCache::Instance().App;
    if (!cache.IsInited() || _datas.empty())
        return;
    JsonNode sessions = JsonNode::Array();
    for (const SessionData& data : _datas)
        data.Serialize(sessions);
    cache.SaveJson(_dataCacheKey, JsonNode::Object().Set(_typeKey, std::move(sessions)), UseEncrypt());
}
}
