#pragma once

#include "account/friends/FriendBook.h"
#include "account/testusers/ITestUserData.h"
#include "account/testusers/QelTestUserFriend.h"

namespace game::QelAccount
{
// The test user of `resources/TestData/TestUser.json`, a file that a developer writes for himself.
class QelTestUser : public ITestUserData
{
public:
    static constexpr std::string_view SettingsAssetName = "TestData/TestUser";

    bool Enabled() const override { return enabled; }
    const std::string& ServerPID() const override { return server_pid; }
    const std::string& PlatformID() const override { return platform_id; }
    const std::string& NickName() const override { return nickname; }
    const std::string& Thumbnail() const override { return thumbnail; }
    const std::string& PLUMO_PlayerId() const override { return plumo_player_id; }
    EAccountType AccountType() const override { return account_type; }
    FriendList AllFriends() const override { return Book().All(); }
    FriendList AppFriends() const override { return Book().Those(true); }
    FriendList NoAppFriends() const override { return Book().Those(false); }

    bool enabled = false;
    EAccountType account_type = EAccountType::NONE;
    int deploy = 0;
    std::string server_pid;
    std::string platform_id;
    std::string nickname;
    std::string thumbnail;
    std::vector<QelTestUserFriend> friends;
    std::string plumo_player_id;

    JSON_FIELDS(enabled, account_type, deploy, server_pid, platform_id, nickname, thumbnail, friends,
                plumo_player_id)

    // ---- Given by the interface, not used by the game
    // Without the file the first call gives none, and later ones a user who isn't enabled.
    static QelTestUser* Instance();

private:
    FriendBook Book() const;
};
}
