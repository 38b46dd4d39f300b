/*
 * Gives tests a signed-in player without a login. The constructor fills in the test user's fields,
 * AddHostFriend adds to the friends he reports, and SignIn starts the AccountManager with him in
 * the editor's mode.
 */
#pragma once

#include "account/AccountManager.h"
#include "account/friends/FriendInfo_PLUMO.h"
#include "account/testusers/QelTestUser.h"
#include "framework/core/files/LocalCache.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"

namespace game
{
// Signs in at once as the player "s5", without a platform or a server. It has to outlive the test's calls.
class MadeUpUser final : public QelAccount::QelTestUser
{
public:
    explicit MadeUpUser(EAccountType type)
    {
        enabled = true;
        account_type = type;
        server_pid = "s5";
    }

    // As the login cache stores him.
    void AddHostFriend(std::string_view json)
    {
        // The text goes through the record's own Deserialize, so a test has to write the fields as
        // that expects them.
        const auto info = std::make_shared<QelAccount::FriendInfo_PLUMO>();
        info->Deserialize(platform::JsonNode::ParseRelaxed(json));
        _hostFriends.push_back(info);
    }
    QelAccount::FriendList AllFriends() const override { return _hostFriends; }

    QelAccount::IUserInfo& SignIn() const
    {
        // A cache that a test has already set up stays as it is.
        if (!LocalCache::Instance().App.IsInited())
            LocalCache::Instance().Init("app", EPlatformType::Editor, EDeploy::DEV);
        const QelAccount::InitParam param{.IsEditorMode = true,
                                          .TestUserData = this,
                                          .Server = &Server::Instance(),
                                          .ServerModel = &ServerModel::Instance()};
        // The task isn't awaited and UserInfo is read on the next line, so the sign-in has to be
        // done when Init returns. The callback for picking an account type does nothing.
        AccountManager::Instance().Init(param, [](const auto&) {}, {});
        return *AccountManager::Instance().UserInfo();
    }

private:
    QelAccount::FriendList _hostFriends;
};
}
