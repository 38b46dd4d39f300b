#pragma once

#include "server/api/ServerError.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace game
{
enum class EServerMethod : int;
class IOfflineData;

// The client's model as the transport sees it.
class IServerData
{
public:
    virtual ~IServerData() = default;

    // None until an answer has named the player.
    virtual std::optional<std::string> user_id() const = 0;
    virtual void SetUserId(std::string id) = 0;

    // The error of the last answer, or the transport's own.
    virtual const std::optional<ServerDatas::Error>& error() const = 0;
    virtual void SetError(std::optional<ServerDatas::Error> error) = 0;

    // False unless the text is a JSON object whose "data" is an object. Otherwise it applies that, takes
    // its "error" or none, and hands its "statics" to QelServerRequestManager::ParseStaticData.
    virtual bool ParseServerResponse(EServerMethod api, std::string_view text) = 0;

    // ---- For the two calls that upload what was changed offline
    virtual bool offlineSuccess() const = 0;                          // The last "success" that came.
    virtual std::shared_ptr<const IOfflineData> GetOfflineData() = 0; // May be null.
    virtual void RemoveOfflineData() = 0;
    virtual void DoAfterOfflineDataUpdated() = 0;
};
}
