/*
 * Splits an account helper into public operations, which are final here, and protected hooks that
 * a platform overrides, as Login and _Login. A hook leaves what it learns in the shared members:
 * the user in _userInfo, friends in _friends. The getters then answer from these members without
 * asking the platform. Test users and the editor's user get their data through separate private
 * methods.
 */
#pragma once

#include "account/friends/FriendBook.h"
#include "account/helpers/IPlatformHelper.h"

namespace game::QelAccount
{
// Keeps the user and his friends, and decides for each operation whether the platform is asked at all. It
// isn't for a helper from the login cache, for a test user, or in editor mode.
class PlatformHelper_Base : public IPlatformHelper
{
public:
    bool IsInited() const final { return _isInited; }
    bool IsLoggedIn() const final;
    IUserInfo* UserInfo() const final { return _userInfo.get(); }
    const std::optional<PlatformInitResult>& InitResult() const final { return _initResult; }
    bool UseMaginotLine() const { return _useMaginotLine; }
    bool IsTestUser() const { return _isTestUser; }

    platform::Task<ResultData> Init(InitParam initParam) final; // The helper is inited also after a failure.
    void Release() final;
    platform::Task<ResultData> Login() final;
    platform::Task<ResultData> Logout() final;
    platform::Task<ResultData> LoadFriends() final;
    platform::Task<ResultData> OnChangedFocus(bool isFocus) final;
    platform::Task<ResultData> SendMessage(EMessageType type, std::string templateId,
                                           std::string friendId) final;

    FriendList AppFriendsEnumerator() const final { return _friends.Those(true); }
    FriendList NoAppFriendsEnumerator() const final { return _friends.Those(false); }
    const IFriendInfo* GetFriend(std::string_view id) const final { return _friends.Find(id); }

    std::optional<platform::JsonNode> Serialize() const final;
    bool Deserialize(const platform::JsonNode& json) final;
    bool DeserializeFriend(const platform::JsonNode& json) final;
    bool Parse(const ITestUserData* testUserData) final;

protected:
    static constexpr const char* NODE_USER_INFO = "user_info";
    static constexpr const char* NODE_FRIENDS = "friends";

    // ---- Empty records of the platform's own kinds
    virtual std::unique_ptr<IUserInfo> NewUser() const;
    // Not pure, unlike the platform's work below: PLUMO overrides both to get its own kinds of
    // record, while GUEST overrides neither.
    virtual std::unique_ptr<IFriendInfo> NewFriend() const;

    // ---- The platform's own work
    virtual bool _IsLoggedIn() const = 0;
    virtual platform::Task<ResultData> _Init() = 0;
    virtual platform::Task<ResultData> _Login() = 0;
    virtual platform::Task<ResultData> _Logout() = 0;
    virtual platform::Task<ResultData> _SendMessage(EMessageType type, std::string templateId,
                                                    std::string friendId) = 0;
    virtual platform::Task<ResultData> _LoadFriends() = 0;
    // GUEST leaves this as it is; PLUMO overrides it to resume or pause the kit's session.
    virtual platform::Task<ResultData> _OnChangedFocus(bool isFocus);

    // Read by the hooks, so it has to be filled before _Init runs: GUEST makes its id from it, and
    // PLUMO configures the kit with it.
    InitParam _initParam;
    // Owned here. A new sign-in replaces the whole record, so a pointer from UserInfo() mustn't be
    // kept across one.
    std::unique_ptr<IUserInfo> _userInfo;
    std::optional<PlatformInitResult> _initResult;
    FriendBook _friends;

private:
    bool IsMadeUp() const { return _isTestUser || _isEditorMode; }
    bool TakeUser(const ITestUserData& data);
    void TakeEditorUser();
    void AppendTestUserFriends(const ITestUserData& data);

    bool _isInited = false;
    bool _useMaginotLine = false;
    bool _isEditorMode = false;
    bool _isTestUser = false;
};
}
