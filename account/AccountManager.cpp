/*
 * Holds the current platform helper, the link to the game server and the login cache, and answers
 * questions about the account from them. Calls that wait for a platform keep their own copy of the
 * helper, because Release can empty the members meanwhile. The callback overloads run the same
 * coroutines through Report. A successful friend load is saved to the cache and a logout clears
 * it, so the next Init starts from that state.
 */
#include "account/AccountManager.h"

#include "account/AccountLog.h"
#include "account/helpers/PlatformHelper_APPLE_LOGIN.h"
#include "account/host/HostCode.h"
#include "account/link/MaginotLine.h"
#include "account/link/YAD.h"
#include "account/testusers/ITestUserData.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

namespace game
{
using namespace QelAccount;
using platform::Log;
using platform::Task;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
ResultData NoHelper()
{
    return ResultData::Failure(EErrorCode::NOT_INITIALIZED, "[QelAccount] No platform has been chosen.");
}

// The callers drop the returned task, so `done` is taken by value: the coroutine keeps its own
// copy after the caller's reference has gone.
Task<> Report(Task<ResultData> operation, AccountManager::Done done)
{
    const ResultData result = co_await std::move(operation);
    if (done)
        done(result);
}

// Gives an operation without a result the form that Report expects, which lets Logout share the
// callback path.
Task<ResultData> AsSuccess(Task<> operation)
{
    co_await std::move(operation);
    co_return ResultData::Success();
}
}

// The constructor is private. The lambda is written inside a member function and so may call it on
// behalf of Global.
AccountManager& AccountManager::Instance()
{
    // The next title has to know how the last player signed in.
    static platform::Global<AccountManager> instance([] { return AccountManager(); });
    return *instance;
}

AccountManager::AccountManager() : _maginotLine(std::make_unique<MaginotLine>())
{
    QelPluginLogger::RegisterColor(PLUGIN_NAME, "#55ff88");
}

AccountManager::~AccountManager() = default;

// Link and helper are taken out of their members before their own Release runs, so a coroutine
// that compares its copy with the member sees the change. _initParam and _isFirstTimeLoginType are
// left alone and carry over to the next Init.
void AccountManager::Release()
{
    _maginotLine->Release();
    if (const std::shared_ptr<YAD> yad = std::exchange(_yad, nullptr))
        yad->Release();
    if (const HelperPtr helper = std::exchange(_helper, nullptr))
        helper->Release();
    _isInited = false;
}

void AccountManager::Login(EAccountType type, const Done& doneCallback)
{
    Report(Login(type, false), doneCallback);
}

// The helper stays in _helper after the sign-out, so AccountType() still names the platform and a
// Login of the same type can reuse it.
Task<> AccountManager::Logout()
{
    if (_yad)
        _yad->Logout();
    if (const HelperPtr helper = _helper)
        co_await helper->Logout();
    // Release may have run during the wait above, and then there is no loaded cache to clear.
    if (_maginotLine->IsInited())
        _maginotLine->ClearCache();
}

void AccountManager::Logout(const Done& doneCallback)
{
    Report(AsSuccess(Logout()), doneCallback);
}

Task<ResultData> AccountManager::OnChangedFocus(bool isFocus)
{
    const HelperPtr helper = _helper;
    if (!helper)
        co_return NoHelper();
    // Pending changes are written when the focus is lost, since a mobile system may end an app in
    // the background without further notice.
    if (!isFocus && _maginotLine->IsUnsaved())
        _maginotLine->Save(*_yad, *helper);
    co_return co_await helper->OnChangedFocus(isFocus);
}

void AccountManager::OnChangedFocus(bool isFocus, const Done& doneCallback)
{
    Report(OnChangedFocus(isFocus), doneCallback);
}

Task<ResultData> AccountManager::LoadFriends()
{
    const HelperPtr helper = _helper;
    if (!helper)
        co_return NoHelper();
    const ResultData result = co_await helper->LoadFriends();
    // Another helper, or none, means that the player has changed during the wait. His friends must
    // not be saved under the new account.
    if (helper != _helper)
        co_return NoHelper();
    if (result.IsSuccess)
    {
        _maginotLine->Save(*_yad, *helper);
        co_return result;
    }

    // A failure may come without details. The log line then says "UNKNOWN" instead of reading an
    // empty optional.
    const ErrorData error = result.Error.value_or(ErrorData{.Message = "UNKNOWN"});
    const std::string line = platform::Format(
        "[QelAccount.LoadFriends] Failed to load friends. code: {0}, msg: {1}", error.Code, error.Message);
    const bool hasNone = IsKnownError(error.PlatformErrorCode);
    hasNone ? Log::Warning(line) : Log::Error(line);
    // DeserializeFriend works on the helper itself and runs only when the cache is of the current
    // account type. It comes before the test of hasNone, so cached friends are restored for a
    // known error too.
    const bool areCached = _maginotLine->LastLoggedInType() == AccountType() &&
                           helper->DeserializeFriend(_maginotLine->LastLoggedInHelper());
    // The cache of a new sign-in holds no friends yet, which doesn't mean that he has none.
    if (areCached || hasNone || !helper->AppFriendsEnumerator().empty())
        co_return ResultData::Success();
    LogFailure(result);
    co_return result;
}

Task<ResultData> AccountManager::SendInviteMessage(std::string templatId, std::string receiverId)
{
    const HelperPtr helper = _helper;
    if (!helper)
        co_return NoHelper();
    const ResultData result =
        co_await helper->SendMessage(EMessageType::Invite, std::move(templatId), std::move(receiverId));
    LogFailure(result);
    co_return result;
}

// The strings are copied into the coroutine's parameters at the call, so the caller's need not
// outlive it.
void AccountManager::SendInviteMessage(const std::string& templatId, const std::string& receiverId,
                                       const Done& doneCallback)
{
    Report(SendInviteMessage(templatId, receiverId), doneCallback);
}

// _isInited is set only with a helper in place, so it guards the dereference here and in the two
// friend lists below.
const IFriendInfo* AccountManager::GetFriend(std::string_view id) const
{
    return _isInited ? _helper->GetFriend(id) : nullptr;
}

FriendList AccountManager::AppFriendsEnumerator() const
{
    return _isInited ? _helper->AppFriendsEnumerator() : FriendList();
}

FriendList AccountManager::NoAppFriendsEnumerator() const
{
    return _isInited ? _helper->NoAppFriendsEnumerator() : FriendList();
}

// Goes by _helper and not by _isInited, because StartAs sets the helper first and may wait for a
// sign-out before it sets the flag.
bool AccountManager::IsLoggedIn() const
{
    return _helper && _helper->IsLoggedIn();
}

EAccountType AccountManager::AccountType() const
{
    return _helper ? _helper->AccountType() : EAccountType::NONE;
}

IUserInfo* AccountManager::UserInfo() const
{
    return _helper ? _helper->UserInfo() : nullptr;
}

std::string AccountManager::ServerPID() const
{
    return _yad ? _yad->ServerPID() : "";
}

// One of the two ids is enough. An enabled QEL_GUEST with a PlatformID but no ServerPID counts as
// a test user, yet takes the normal start in Init.
bool AccountManager::IsTestUser() const
{
    // IsEditorMode() is false without _initParam, so the dereference happens only when there is
    // one.
    const ITestUserData* user = IsEditorMode() ? _initParam->TestUserData : nullptr;
    return user && user->Enabled() && user->AccountType() != EAccountType::NONE &&
           !(IsNullOrEmpty(user->ServerPID()) && IsNullOrEmpty(user->PlatformID()));
}

bool AccountManager::IsAvailableAppleLogin() const
{
    return _initParam && _initParam->PlatformType == EPlatformType::iOS &&
           PlatformHelper_APPLE_LOGIN::IsSystemNewEnough();
}

// The code is compared only for the two account types of the host, since another platform may use
// the same number for something else.
bool AccountManager::IsKnownError(int32_t platformErrorCode) const
{
    return IsOfHost(AccountType()) && platformErrorCode == HostCode::NOT_MESSENGER_USER;
}

// The message of the result goes before `withoutMessage`. With neither of them nothing is logged.
void AccountManager::LogFailure(const ResultData& result, std::string_view withoutMessage)
{
    if (result.IsSuccess)
        return;
    if (result.Error && !IsNullOrEmpty(result.Error->Message))
        Log::Error(result.Error->Message);
    else if (!withoutMessage.empty())
        Log::Error(withoutMessage);
}
}
