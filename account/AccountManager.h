#pragma once

#include "account/EAccountType.h"
#include "account/EDiffPIDChoice.h"
#include "account/IUserInfo.h"
#include "account/InitParam.h"
#include "account/ResultData.h"
#include "account/friends/IFriendInfo.h"
#include "platform/time/Task.h"

namespace game
{
namespace QelAccount
{
class IPlatformHelper;
class YAD;
}

// Who is signed in, on which platform, and which player of the game server that makes him. It shows
// nothing itself. Of Init, Login and Logout only one runs at a time.
class AccountManager
{
public:
    class MaginotLine;
    using ResultData = QelAccount::ResultData;
    using Done = std::function<void(const ResultData& result)>; // May be null.
    // The game asks the player, and answers once.
    using ShowAccountBtnDelegate = std::function<void(std::function<void(EAccountType)> answer)>;
    using ShowAlertDiffAccount = std::function<void(const QelAccount::IUserInfo& other,
                                                    std::function<void(QelAccount::EDiffPIDChoice)> answer)>;

    static AccountManager& Instance();
    ~AccountManager();

    // Signs in as the last time, or asks how to. It also succeeds where the platform wants to see the
    // player first: he is then still signed out, and Login follows.
    platform::Task<QelAccount::PlatformInitResult> Init(std::optional<QelAccount::InitParam> initParam,
                                                        ShowAccountBtnDelegate onShowAccountBtns,
                                                        ShowAlertDiffAccount onShowAlertDiffAccount);
    void Release();

    // While signed in another way, this links the platform to the same player. It ends with
    // DIFF_PID_CONTINUE when he has become another one. `useMaginotLine` lets the login cache stand in
    // for what can't be reached.
    platform::Task<ResultData> Login(EAccountType type, bool useMaginotLine);
    void Login(EAccountType type, const Done& doneCallback);
    // Always succeeds: the player is forgotten, whatever the platform says.
    platform::Task<> Logout();
    void Logout(const Done& doneCallback);

    platform::Task<ResultData> OnChangedFocus(bool isFocus);
    void OnChangedFocus(bool isFocus, const Done& doneCallback);

    // ---- Friends on the platform
    platform::Task<ResultData> LoadFriends();
    platform::Task<ResultData> SendInviteMessage(std::string templatId, std::string receiverId);
    void SendInviteMessage(const std::string& templatId, const std::string& receiverId,
                           const Done& doneCallback);
    const QelAccount::IFriendInfo* GetFriend(std::string_view id) const; // May be null.
    QelAccount::FriendList AppFriendsEnumerator() const;                 // Friends who play this game.
    QelAccount::FriendList NoAppFriendsEnumerator() const;               // Friends who can be invited.

    // ---- The account
    bool IsInited() const { return _isInited; }
    bool IsLoggedIn() const;
    EAccountType AccountType() const;
    bool IsGuest() const { return AccountType() == EAccountType::QEL_GUEST; }
    QelAccount::IUserInfo* UserInfo() const; // May be null.
    std::string ServerPID() const;           // The game server's player id. Empty while there is none.
    bool IsEditorMode() const { return _initParam && _initParam->IsEditorMode; }
    bool IsTestUser() const;
    bool IsAvailableAppleLogin() const;

private:
    using HelperPtr = std::shared_ptr<QelAccount::IPlatformHelper>;

    AccountManager();
    static void LogFailure(const ResultData& result, std::string_view withoutMessage = {});

    // ---- Helpers
    static bool IsItSupportedAccountType(EAccountType type);
    static bool IsOfHost(EAccountType type);
    static HelperPtr AllocHelper(EAccountType type);
    platform::Task<HelperPtr> InitHelper(EAccountType type, bool isNeeded = false) const;
    HelperPtr InitHelperWithMaginotLine() const;
    platform::Task<HelperPtr> SetUpHelper(EAccountType type, bool useMaginotLine) const;
    bool ValidMaginotLine(EAccountType type) const;
    bool IsSkippedTarget(EAccountType type) const;
    bool IsKnownError(int32_t platformErrorCode) const;

    // ---- Steps of Init and Login
    bool InitYAD(ShowAlertDiffAccount onShowAlertDiffAccount);
    bool TryInitWith_ServerPIDTestUser();
    EAccountType TakeKnownType();
    platform::Task<ResultData> StartAs(EAccountType type);
    platform::Task<ResultData> ConnectAtStart(HelperPtr helper);
    platform::Task<ResultData> SignIn(HelperPtr helper, bool useMaginotLine) const;
    platform::Task<ResultData> Link(HelperPtr helper, bool useMaginotLine);
    bool GoOnWithMaginotLine(const ResultData& refusal, EAccountType type, bool useMaginotLine) const;

    // ---- What the host platform knows the player by
    bool TryAssignPlumoMemberKey(const HelperPtr& helper) const;
    platform::Task<> TryAssignPlumoPlayerId(HelperPtr helper) const;
    platform::Task<std::string> TryGetPlumoGuestPlayerId() const;

    // Whoever waits for the helper or the link holds it meanwhile, since Release may come in between.
    HelperPtr _helper;
    std::shared_ptr<QelAccount::YAD> _yad;
    std::unique_ptr<MaginotLine> _maginotLine; // Always there. Loaded from Init to Release.
    std::optional<QelAccount::InitParam> _initParam;
    bool _isFirstTimeLoginType = true; // The next Init may take the type from the cache.
    bool _isInited = false;
};
}
