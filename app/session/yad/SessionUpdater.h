#pragma once

#include "app/session/yad/SessionData.h"
#include "framework/core/settings/BuildEnums.h"

#include <functional>
#include <vector>

namespace game::QELYAD
{
// Records a player's latest sessions of one kind in the local cache. A short stop doesn't end a session.
class SessionUpdater
{
public:
    struct Settings
    {
        game::EDeploy deploy = game::EDeploy::DEV;
        std::string userId;
        double coolTime = 0; // A shorter stop doesn't end a session. In the clock's unit.
        std::function<double()> clock;
    };

    // False, with an error in the log, without a key, a player or a clock.
    bool Init(const std::string& typeKey, const Settings& settings);
    void Release() { *this = {}; }

    void Start();
    void Stop();

private:
    bool UseEncrypt() const { return _settings.deploy > game::EDeploy::DEV_STABLE; }
    void LoadCacheData();
    void SaveCacheData() const;

    Settings _settings;
    std::string _typeKey;
    std::string _dataCacheKey;
    std::vector<SessionData> _datas;
    double _timeAtStart = 0;
    double _timeAtStop = 0;
    bool _isInited = false;
    bool _isStarted = false;
};
}
