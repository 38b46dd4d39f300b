/*
 * Holds what is common to the users of the account platforms: an id, a nickname, a thumbnail and a
 * player id. Serialize and Deserialize handle these four and call the protected hooks for anything
 * more, so a subclass usually overrides the hooks and leaves the public pair alone.
 */
#pragma once

#include "account/IUserInfo.h"

#include <string_view>

namespace game::QelAccount
{
class UserInfo_Base : public IUserInfo
{
public:
    // UserInfo_DiffPID writes its own node with the first three keys too, so changing one of them
    // changes both formats and makes nodes stored earlier unreadable.
    static constexpr const char* NODE_ID = "id";
    static constexpr const char* NODE_NICKNAME = "nn";
    static constexpr const char* NODE_THUMBNAIL = "tn";
    static constexpr const char* NODE_PLUMO_PLAYERID = "kpi";

    UserInfo_Base() = default;
    // Leaves the player id empty; SetPLUMO_PlayerId, Deserialize or Parse brings it later.
    UserInfo_Base(std::string id, std::string nickName, std::string thumbnail)
        : _id(std::move(id)), _nickName(std::move(nickName)), _thumbnail(std::move(thumbnail))
    {
    }

    const std::string& Id() const override { return _id; }
    const std::string& NickName() const override { return _nickName; }
    const std::string& Thumbnail() const override { return _thumbnail; }
    const std::string& PLUMO_PlayerId() const override { return _playerId; }
    void SetPLUMO_PlayerId(const std::string& id) final { _playerId = id; }

    platform::JsonNode Serialize() const override;
    bool Deserialize(const platform::JsonNode& json) override;
    bool Parse(const ITestUserData& testUserData) override;
    virtual std::string ToString() const;

protected:
    // Overridden by platforms that keep more.
    virtual void _Serialize(platform::JsonNode& json) const {}
    // The result becomes that of Deserialize, so true means that the common fields are enough.
    virtual bool _Deserialize(const platform::JsonNode& json) { return true; }

private:
    std::string _id;
    std::string _nickName;
    std::string _thumbnail;
    std::string _playerId;
};

// These two platforms know nothing more of their users.
using UserInfo_GUEST = UserInfo_Base;
using UserInfo_APPLE_LOGIN = UserInfo_Base;
}
