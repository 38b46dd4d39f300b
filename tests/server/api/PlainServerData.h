#pragma once

#include "server/api/IServerData.h"
#include "server/api/transport/ServerRequestManager.h"

namespace game
{
// A model that keeps of an answer only what the transport lives on: the player's id, the error and
// the static tables. It changes nothing offline.
class PlainServerData : public IServerData
{
public:
    std::optional<std::string> user_id() const override { return _userId; }
    void SetUserId(std::string id) override { _userId = std::move(id); }
    const std::optional<ServerDatas::Error>& error() const override { return _error; }
    void SetError(std::optional<ServerDatas::Error> error) override { _error = std::move(error); }
    bool ParseServerResponse(EServerMethod api, std::string_view text) override
    {
        const auto answer = platform::JsonNode::TryParse(text);
        if (!answer || !(*answer)["data"].IsObject())
            return false;
        const platform::JsonNode& data = (*answer)["data"];
        _error.reset();
        if (data.Has("error"))
            _error.emplace().DecodeFromJson(data["error"]);
        if (data["user_info"].Has("id"))
            _userId = data["user_info"]["id"].Text();
        if (data.Has("statics"))
            ServerRequestManager::Instance().ParseStaticData(data["statics"]);
        return true;
    }

    bool offlineSuccess() const override { return false; }
    std::shared_ptr<const IOfflineData> GetOfflineData() override { return nullptr; }
    void RemoveOfflineData() override {}
    void DoAfterOfflineDataUpdated() override {}

private:
    std::optional<std::string> _userId;
    std::optional<ServerDatas::Error> _error;
};
}
