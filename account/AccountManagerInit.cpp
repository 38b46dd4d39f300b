/*
 * Starts the account anew and, where possible, signs the last player in without asking. Init drops
 * the old state, creates the link, loads the cache and then tries a test user, the cached type and
 * the player's answer, in that order. StartAs brings up the helper for the type, and
 * ConnectAtStart ties a signed-in player to the game server. A player who is signed out at the end
 * is a success too: Login follows. The waits can overlap with Release, so StartAs compares its
 * copy of the link with the member.
 */
#include "account/AccountLog.h"
#include "account/AccountManager.h"
#include "account/helpers/IPlatformHelper.h"
#include "account/link/MaginotLine.h"
#include "account/link/YAD.h"
#include "account/testusers/ITestUserData.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/Answer.h"
#include "platform/device/Log.h"

namespace game
{
using namespace QelAccount;
using platform::Format;
using platform::Log;
using platform::Task;

Task<PlatformInitResult> AccountManager::Init(std::optional<InitParam> initParam,
                                              ShowAccountBtnDelegate onShowAccountBtns,
                                              ShowAlertDiffAccount onShowAlertDiffAccount)
{
    // Checked before Release, so a refused call leaves the running account as it is.
    if (!initParam || !onShowAccountBtns)
        co_return ResultData::Failure(EErrorCode::INVALID_PARAMETER, "[QelAccount.Init] initParam is null.");
    // Makes a repeated Init possible: a coroutine of the earlier start finds another link in _yad
    // and gives up.
    Release();
    _initParam = std::move(initParam);
    if (!InitYAD(std::move(onShowAlertDiffAccount)))
        co_return ResultData::Failure(EErrorCode::NOT_INITIALIZED,
                                      "[QelAccount.Init] Failed to initialize YAD.");
    // Has to come before the test user, who is saved into the cache, and before TakeKnownType,
    // which reads it.
    _maginotLine->Init(_initParam->IsEditorMode);
    if (TryInitWith_ServerPIDTestUser())
        co_return ResultData::Success();

    EAccountType type = TakeKnownType();
    if (type == EAccountType::NONE)
    {
        Verbose("Manager", "Init", "ask what use for account type.");
        type = co_await AwaitPlayer<EAccountType>(onShowAccountBtns);
        Verbose("Manager", "Init", "answer type: {0}", type);
        // Checks the player's answer alone. A cached type that has no helper, such as LINE, fails
        // later in StartAs.
        if (!IsItSupportedAccountType(type))
        {
            co_return ResultData::Failure(
                EErrorCode::NOT_SUPPORTED_ACCOUNT_TYPE,
                Format(R"([QelAccount.Init] Not supported AccountType. type: "{0}")", type));
        }
    }
    const ResultData result = co_await StartAs(type);
    Verbose("Manager", "Init", "End.");
    co_return result;
}

// After a failure _yad still holds the new object, but without a helper _isInited stays false and
// Login refuses.
bool AccountManager::InitYAD(ShowAlertDiffAccount onShowAlertDiffAccount)
{
    _yad = std::make_shared<YAD>();
    if (_yad->Init(*_initParam, std::move(onShowAlertDiffAccount)))
        return true;
    Log::Error("[QelAccount.InitYAD] Failed to init YAD.");
    return false;
}

// Signs in from the test data alone, with neither a platform start nor a connection to the server.
// False isn't the end of Init: the normal start goes on, and TakeKnownType then returns the type
// of a valid test user.
bool AccountManager::TryInitWith_ServerPIDTestUser()
{
    const ITestUserData* user = _initParam->TestUserData;
    // `user` may be null here. IsTestUser() comes first and rules that out before the id is read.
    if (!IsTestUser() || QelExtensionMethod::IsNullOrEmpty(user->ServerPID()))
    {
        Verbose("Manager", "TestUser_PROC", "End. invalid tester.");
        return false;
    }
    // A wrong type in the test data leaves as an exception and not as a failed result.
    if (!IsItSupportedAccountType(user->AccountType()))
        throw std::invalid_argument(Format("A test user can't be of the type {0}.", user->AccountType()));

    const HelperPtr helper = AllocHelper(user->AccountType());
    if (!helper || !helper->Parse(user))
    {
        Log::Error(helper ? "[QelAccount.TestUser_PROC] Failed to Parse."
                          : "[QelAccount.TestUser_PROC] Failed to allocate PlatformHelper.");
        return false;
    }
    // The link has to know the player id before Save is given link and helper.
    _yad->SetWithMaginotLine(user->ServerPID());
    _helper = helper;
    _maginotLine->Save(*_yad, *_helper);
    _isInited = true;
    return true;
}

// The cache is trusted once: after a start that ended signed out, the player is asked.
EAccountType AccountManager::TakeKnownType()
{
    // The flag is used up even if a test user decides. With PLUMO cached the first Init takes
    // PLUMO; if that ends signed out, the next one gets NONE and asks. ConnectAtStart and a login
    // that is linked set the flag again.
    const bool trustsCache = std::exchange(_isFirstTimeLoginType, false);
    Verbose("Manager", "Init", "LastLoggedInType: {0}", _maginotLine->LastLoggedInType());
    if (IsTestUser())
        return _initParam->TestUserData->AccountType();
    return trustsCache ? _maginotLine->LastLoggedInType() : EAccountType::NONE;
}

Task<ResultData> AccountManager::StartAs(EAccountType type)
{
    const std::shared_ptr<YAD> yad = _yad;
    const HelperPtr helper = co_await SetUpHelper(type, true);
    // A different link means that Release or another Init came during the wait, and this helper
    // must not replace the newer one.
    if (!helper || !yad || yad != _yad)
    {
        co_return ResultData::Failure(
            EErrorCode::NOT_INITIALIZED,
            ValidMaginotLine(type) ? "[QelAccount.Init] Failed to Initialize helper with MaginotLine." : "");
    }
    // Set before the sign-out below, because Logout works on _helper.
    _helper = helper;
    // A host that has missed a sign-out would sign the last player in again, whoever plays now.
    const bool isForgotten = IsOfHost(type) && _maginotLine->IsSignedOut();
    // The key is looked for only if the player is signed in and not to be forgotten. Whoever can't
    // get his key back is signed out and has to log in again.
    if (helper->IsLoggedIn() && (isForgotten || !TryAssignPlumoMemberKey(helper)))
        co_await Logout();
    // Release may have emptied _helper while Logout was waiting. The manager then stays
    // uninitialized.
    _isInited = _helper != nullptr;

    Verbose("Manager", "Init", "is loggedin: {0}", helper->IsLoggedIn());
    if (helper->IsLoggedIn())
        co_return co_await ConnectAtStart(helper);
    // Signed out is a normal outcome unless the token has expired. In that case the cache is
    // cleared and the helper's own result goes to the caller, while Login is already possible
    // because _isInited is set.
    if (!helper->InitResult() || !helper->InitResult()->IsExpiredToken())
        co_return ResultData::Success();
    _maginotLine->ClearCache();
    co_return *helper->InitResult();
}

Task<ResultData> AccountManager::ConnectAtStart(HelperPtr helper)
{
    const std::shared_ptr<YAD> yad = _yad;
    if (!yad || !helper->UserInfo())
    {
        Log::Error("[QelAccount.Init] _yad is null or userInfo is null");
        co_return ResultData::Failure(EErrorCode::ERROR_UNKNOWN, "_yad is null or userInfo is null", -1);
    }
    // An unreachable server doesn't stop the start: the player id of the last login stands in,
    // provided that it was made with the same account type.
    if (!(co_await yad->Connect(helper->AccountType(), helper->UserInfo()->Id())).IsSuccess)
    {
        Log::Error("[QelAccount.Init] Failed to initialize YAD. - use MaginotLine");
        // Else the cached player belongs to another account.
        if (_maginotLine->LastLoggedInType() == helper->AccountType())
            yad->SetWithMaginotLine(_maginotLine->ServerPID());
    }
    // This start found a signed-in player, so the next Init may take his type from the cache
    // again.
    _isFirstTimeLoginType = true;
    co_await TryAssignPlumoPlayerId(helper);

    // Checked again after the waits. Without a sign-in or a connection the older cache is kept and
    // not overwritten.
    if (helper->IsLoggedIn() && yad->IsConnected())
    {
        Verbose("Manager", "Init", "save maginotline. begin");
        // They aren't loaded yet, and the host may not name them this time.
        if (_maginotLine->IsOf(*helper))
            helper->DeserializeFriend(_maginotLine->LastLoggedInHelper());
        _maginotLine->Save(*yad, *helper);
    }
    Verbose("Manager", "Init", "{0}", yad->ToString());
    co_return ResultData::Success();
}
}
