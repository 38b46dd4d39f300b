#pragma once

#include "account/EAccountType.h"
#include "platform/time/Task.h"
#include "server/status/PlatformSkipController.h"

#include <functional>
#include <string>

namespace game
{
// Tells which outside services are switched off for this device, by a list that each start-up fetches.
// Until one has come, none is.
class ServerStatusChecker
{
public:
    static ServerStatusChecker& Instance();

    // False if the list can't be had; the last one holds then. The phone tells its country only after the
    // list has come, so it is asked for with each question.
    platform::Task<bool> InitAsync(EDeploy deploy, EOSKey osKey, std::function<std::string()> country,
                                   std::string appName);

    bool IsSkip(ESkipPlatformType type, const std::string& deviceId) const;
    bool IsSkip(EAccountType type, const std::string& deviceId) const; // Guests and Apple are never skipped.

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }

private:
    PlatformSkipController _platformSkip;
    PlatformSkipController::Asker _app;
    std::function<std::string()> _country;
    bool _isInited = false;
};
}
