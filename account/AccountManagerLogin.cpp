/*
 * Signs the player in on a platform and links that account to his player on the game server. Login
 * chooses the helper, SignIn gets the platform's consent, and Link connects to the server and
 * settles what happens if the account belongs to another player. The new helper replaces _helper
 * at the very end, so a failure or a refusal before that leaves the manager with the old one. With
 * `useMaginotLine` the cache may stand in for the platform or the server, if it is of the same
 * account type.
 */
#include "account/AccountManager.h"
#include "account/helpers/IPlatformHelper.h"
#include "account/link/MaginotLine.h"
#include "account/link/YAD.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game
{
using namespace QelAccount;
using platform::Format;
using platform::Log;
using platform::Task;

namespace
{
ResultData NotInited()
{
    return ResultData::Failure(
        EErrorCode::NOT_INITIALIZED,
        R"([QelAccount.Login] The "AccountManager" has not been initialized. Please initialize it first.)");
}

ResultData NotSupported(EAccountType type)
{
    return ResultData::Failure(EErrorCode::NOT_SUPPORTED_ACCOUNT_TYPE,
                               Format(R"([QelAccount.Login] {0} EAccountType. type: "{1}")",
                                      type == EAccountType::NONE ? "Wrong" : "Not supported", type));
}
}

// The current helper stays in place until the new one is signed in and linked.
Task<ResultData> AccountManager::Login(EAccountType type, bool useMaginotLine)
{
    if (!_isInited)
        co_return NotInited();
    if (!IsItSupportedAccountType(type))
        co_return NotSupported(type);
    // Already signed in this way: nothing is linked again, and only a missing host player id is
    // filled in.
    if (IsLoggedIn() && AccountType() == type)
    {
        co_await TryAssignPlumoPlayerId(_helper);
        co_return ResultData::Success();
    }

    const std::shared_ptr<YAD> yad = _yad;
    HelperPtr helper = _helper;
    // A QEL_GUEST who logs in with PLUMO gets a new helper. If the start ended signed out as
    // PLUMO, its helper is there already and is used again.
    if (AccountType() != type)
        helper = co_await SetUpHelper(type, useMaginotLine);
    if (!helper)
    {
        co_return ResultData::Failure(EErrorCode::NOT_AUTHORIZED,
                                      Format("[AccountManager.Login] Failed to login. type: {0}", type));
    }
    const ResultData signedIn = co_await SignIn(helper, useMaginotLine);
    if (!signedIn.IsSuccess)
        co_return signedIn;
    if (yad != _yad) // The game has gone back to its title meanwhile.
        co_return NotInited();
    // The answer is ignored: unlike at the start, a missing key doesn't undo the sign-in.
    TryAssignPlumoMemberKey(helper);
    co_return co_await Link(helper, useMaginotLine);
}

Task<ResultData> AccountManager::SignIn(HelperPtr helper, bool useMaginotLine) const
{
    // A helper may come back from SetUpHelper with its session restored, and then the player
    // needn't be bothered.
    if (helper->IsLoggedIn() && helper->UserInfo())
        co_return ResultData::Success();
    const ResultData result = co_await helper->Login();
    // A cancel is the player's own decision, so the cache must not sign him in against it.
    if (result.IsSuccess || result.Is(EErrorCode::CANCELED))
        co_return result;

    // Deserialize changes the helper and therefore comes last, after the cache is known to be
    // allowed and of this type.
    if (!useMaginotLine || !ValidMaginotLine(helper->AccountType()) ||
        !helper->Deserialize(_maginotLine->LastLoggedInHelper()))
    {
        co_return ResultData::Failure(EErrorCode::NOT_AUTHORIZED,
                                      "[QelAccount.Login] Failed to login Helper. not use MaginotLine");
    }
    Log::Error("[QelAccount.Login] Failed to login Helper. but used MaginotLine");
    co_return ResultData::Success();
}

Task<ResultData> AccountManager::Link(HelperPtr helper, bool useMaginotLine)
{
    const std::shared_ptr<YAD> yad = _yad;
    // Kept for the sign-out below, since _helper may change during the waits.
    const HelperPtr old = _helper;
    // A start that still took him for the guest, once the server has dropped that, would begin a new game.
    const auto remember = [&]
    {
        _isFirstTimeLoginType = true;
        return _maginotLine->Save(*yad, *helper);
    };
    // `remember` refers to local variables of this coroutine, so Connect may call it only while
    // Link is still running.
    const YAD::AddPlatformResult link =
        co_await yad->Connect(helper->AccountType(), helper->UserInfo()->Id(), remember);
    if (yad != _yad)
        co_return NotInited();

    // The player stays who he is: the new platform is signed out again and _helper hasn't been
    // touched.
    if (link.Is(EErrorCode::DIFF_PID_CANCELED))
    {
        co_await helper->Logout();
        co_return link;
    }
    if (link.Is(EErrorCode::DIFF_PID_CONTINUE))
    {
        // On a repeated login of the same type old and new are one helper, and a sign-out would
        // end the session just begun.
        if (old != helper)
            co_await old->Logout();
        co_await yad->RefreshPID(link.ServerPID);
        // Cleared before the host player id is looked up below, so that the id of the former
        // player isn't taken over from the cache.
        _maginotLine->ClearCache();
    }
    else if (!link.IsSuccess && !GoOnWithMaginotLine(link, helper->AccountType(), useMaginotLine))
        co_return link;

    co_await TryAssignPlumoPlayerId(helper);
    if (yad != _yad)
        co_return NotInited();
    // From here on the new account is the current one. It is saved at once, now with the host
    // player id.
    _helper = helper;
    remember();
    // Connect's answer goes back as it came, so the game sees DIFF_PID_CONTINUE and learns that
    // the player is another one, although the login is complete.
    co_return link;
}

// What was known at the last login stands in for the answer of a service that can't be reached.
bool AccountManager::GoOnWithMaginotLine(const ResultData& refusal, EAccountType type,
                                         bool useMaginotLine) const
{
    // A refusal while the link is connected is unexpected. It is logged with its code, and the
    // decision below is made as usual.
    if (_yad->IsConnected())
        Log::Error(
            Format("[QelAccount.Login] Unexpected type In DiffPID()-> type : {0}", refusal.Error->Code));
    if (!useMaginotLine || !ValidMaginotLine(type))
    {
        LogFailure(refusal, "[QelAccount.Login] Failed to Connect YAD. not use MaginotLine");
        return false;
    }
    Log::Error("[QelAccount.Login] Failed to Connect YAD. but used MaginotLine");
    // Gives the link the player id of the last login. ValidMaginotLine has made sure that it
    // belongs to the same account type.
    _yad->SetWithMaginotLine(_maginotLine->ServerPID());
    return true;
}
}
