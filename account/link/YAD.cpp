/*
 * Links platform accounts to a player's server PID. Connect either finds or makes the PID of the
 * first account, or adds a further account to the PID it has. Ask turns the server's callbacks
 * into awaited yes or no, while the data itself is read from the server model afterwards. If a
 * further account belongs to another PID, the player is asked, and his choice goes back to the
 * caller as an error code. Init has to come first, and since Release may happen during a wait,
 * several steps test _isInited again.
 */
#include "account/link/YAD.h"

#include "account/AccountLog.h"
#include "account/users/UserInfo_DiffPID.h"
#include "framework/core/waits/Answer.h"
#include "platform/device/Log.h"
#include "server/api/IQelServerBase.h"
#include "server/api/calls/Surely.h"
#include "server/records/identity/IQelAppServerModel_YadPlatform.h"

namespace game::QelAccount
{
using platform::EnumName;
using platform::Log;
using platform::Task;
using Calls = IQelServerBase;

namespace
{
ResultData NetworkFailure(const char* message)
{
    return ResultData::Failure(EErrorCode::ERROR_NETWORK, message);
}

// Both choices travel as failures with the other PID attached, so the caller can act on them.
// NONE, which stands for a failed request or a missing alert, ends as ERROR_UNKNOWN without a PID.
YAD::AddPlatformResult ResultOf(EDiffPIDChoice choice, const std::string& otherPID)
{
    if (choice == EDiffPIDChoice::DIFF_PID_CONTINUE)
        return {ResultData::Failure(EErrorCode::DIFF_PID_CONTINUE, "diff pid. user want continue"), otherPID};
    if (choice == EDiffPIDChoice::DIFF_PID_CANCELED)
        return {ResultData::Failure(EErrorCode::DIFF_PID_CANCELED, "diff pid. user want canceled"), otherPID};
    Log::Error(platform::Format("YAD::Connect()->Unexpected Choice:{0}", choice));
    return ResultData::Failure(EErrorCode::ERROR_UNKNOWN, "");
}
}

// The texts are taken by reference, so the task should be awaited in the same expression that
// makes them.
template <class Call, class... Texts>
Task<bool> YAD::Ask(Call call, const Texts&... texts) const
{
    const auto send = [&](const request::Callback& done)
    {
        // After Release there is no server to call, so the waiting caller gets false at once.
        if (!_isInited)
            return done(false);
        (_initParam.Server->*call)(request::Surely(done), texts...);
    };
    return AwaitGame<bool>(send);
}

bool YAD::Init(const InitParam& initParam, AccountManager::ShowAlertDiffAccount onShowAlertDiffAccount)
{
    if (!initParam.Server || !initParam.ServerModel)
    {
        Log::Error("[QelAccount.YAD.Init] InitParam is null.");
        return false;
    }
    _initParam = initParam;
    _onShowAlertDiffAccount = std::move(onShowAlertDiffAccount);
    _isInited = true;
    return true;
}

void YAD::Release()
{
    _initParam = {};
    _isInited = false;
    _serverPID.clear();
}

Task<YAD::AddPlatformResult> YAD::Connect(EAccountType accountType, std::string id,
                                          std::function<bool()> onLinked)
{
    if (!_isInited)
    {
        co_return ResultData::Failure(
            EErrorCode::NOT_INITIALIZED,
            R"([QelAccount.YAD.Connect] The "YAD" has not been initialized. Please initialize it first)");
    }
    Verbose("YAD", "Connect", "Begin. accountType: {0}, id: {1}", accountType, Masked(id));
    const AddPlatformResult result = IsConnected()
                                         ? co_await ConnectAnother(accountType, id, std::move(onLinked))
                                         : AddPlatformResult(co_await ConnectFirst(accountType, id));
    Verbose("YAD", "Connect", "End. {0}", result.ToString());
    co_return result;
}

Task<> YAD::RefreshPID(std::string serverPid)
{
    // Set before the list is requested, because UpdatePlatformList asks by this PID.
    _serverPID = std::move(serverPid);
    return UpdatePlatformList();
}

IQelServerModelBase::YadPlatformView YAD::GetYadPlatform(EAccountType accountType,
                                                         const std::string& id) const
{
    if (!_isInited)
        return nullptr;
    auto link = _initParam.ServerModel->GetYadPlatform(EnumName(accountType), id);
    // A link to another PID is logged but still returned: ConnectAnother compares the PIDs itself,
    // and _TryAddPlatform needs to find it.
    if (link && IsConnected() && link->ServerPId() != _serverPID)
        Verbose("YAD", "GetYadPlatform", "End. diff ServerPID");
    return link;
}

std::string YAD::ToString() const
{
    return platform::Format(
        "_initParam: [{0}], _onShowAlertDiffAccount: {1}, IsInited: {2}, IsConnected: {3}, ServerPID: {4}",
        _initParam.ToString(), _onShowAlertDiffAccount != nullptr, _isInited, IsConnected(), _serverPID);
}

Task<ResultData> YAD::ConnectFirst(EAccountType accountType, std::string id)
{
    Verbose("YAD", "Connect", "first connect proc.");
    // Older links go first, so that a link found after the request comes from the server's answer.
    _initParam.ServerModel->ClearServerPlatformInfoSet();
    if (!co_await Ask(&Calls::YadGetPlatform, EnumName(accountType), id))
        co_return NetworkFailure("Api Failed");
    // The account is known to the server, so its PID is taken over and the rest of its links are
    // loaded. Otherwise a new PID is made below.
    if (const auto known = GetYadPlatform(accountType, id))
    {
        co_await RefreshPID(known->ServerPId());
        co_return ResultData::Success();
    }

    if (!co_await Ask(&Calls::YadNewPlatform, EnumName(accountType), id, _initParam.Country))
        co_return NetworkFailure("Api Failed");
    const auto made = GetYadPlatform(accountType, id);
    // The request succeeded but brought no link, so there is no PID to connect to.
    if (!made)
        co_return NetworkFailure("Response Failed");
    _serverPID = made->ServerPId();
    co_return ResultData::Success();
}

Task<YAD::AddPlatformResult> YAD::ConnectAnother(EAccountType accountType, std::string id,
                                                 std::function<bool()> onLinked)
{
    Verbose("YAD", "Connect", "IsConnected proc.");
    const auto known = GetYadPlatform(accountType, id);
    // With our PID "A", a link to "A" needs no request to add it. A link to "B", or none, goes on
    // to _TryAddPlatform, which asks the server.
    const bool isLinked = known && known->ServerPId() == _serverPID;
    if (!isLinked)
    {
        const AddPlatformResult added = co_await _TryAddPlatform(accountType, id);
        // Returns before onLinked, so neither the guest link nor the platform list is touched
        // while the account belongs to another PID.
        if (added.Is(EErrorCode::DIFF_PID_CHOICE))
            co_return ResultOf(co_await ProcDiffAccount(accountType, id, added.ServerPID), added.ServerPID);
        if (!added.IsSuccess)
            co_return added;
    }
    // A missing callback counts as remembered. If onLinked returns false, the guest link stays, so
    // the player keeps that way in. After a Release during the waits the callback isn't called.
    const bool isRemembered = !onLinked || !_isInited || onLinked();
    if (isRemembered && accountType != EAccountType::QEL_GUEST)
        co_await TryRemoveGuestPlatform();
    if (!isLinked)
        co_await UpdatePlatformList();
    co_return ResultData::Success();
}

Task<YAD::AddPlatformResult> YAD::_TryAddPlatform(EAccountType accountType, std::string id) const
{
    Verbose("YAD", "Connect", "try add platform.");
    // Without an answer nobody knows whether the account is free.
    if (!co_await Ask(&Calls::YadGetPlatform, EnumName(accountType), id))
        co_return NetworkFailure("Api failed");
    // The request went through, so a link found now means the account is taken; its PID goes along
    // for the player's choice.
    if (const auto taken = GetYadPlatform(accountType, id))
        co_return AddPlatformResult(ResultData::Failure(EErrorCode::DIFF_PID_CHOICE, ""), taken->ServerPId());

    const AccountManager& old = AccountManager::Instance(); // It takes the new account on only after this.
    // Empty if nobody is signed in; the server gets it together with the old account's type.
    const std::string oldId = old.UserInfo() ? old.UserInfo()->Id() : "";
    if (!co_await Ask(&Calls::YadAddPlatform, EnumName(accountType), id, _initParam.Country,
                      EnumName(old.AccountType()), oldId))
        co_return NetworkFailure("Api failed");
    co_return AddPlatformResult(ResultData::Success(), _serverPID);
}

Task<EDiffPIDChoice> YAD::ProcDiffAccount(EAccountType accountType, std::string id,
                                          std::string serverPID) const
{
    if (!co_await Ask(&Calls::YadGetUserInfo, EnumName(accountType), id))
    {
        Log::Error("[QelAccount.YAD.ProcDiffAccount[ API Failed");
        co_return EDiffPIDChoice::NONE;
    }
    // Tested after the wait, since Release may have come in between.
    if (!_isInited || !_onShowAlertDiffAccount)
        co_return EDiffPIDChoice::NONE;
    // Lives in this coroutine until the player has answered, so the alert can show it meanwhile.
    const UserInfo_DiffPID other(accountType, id, "", "", serverPID);
    co_return co_await AwaitPlayer<EDiffPIDChoice>([&](const auto& answer)
                                                   { _onShowAlertDiffAccount(other, answer); });
}

Task<> YAD::TryRemoveGuestPlatform() const
{
    if (!_isInited)
        co_return;
    Verbose("YAD", "Connect", "clear guest account.");
    const std::string_view guest = EnumName(EAccountType::QEL_GUEST);
    for (const auto& [id, link] : _initParam.ServerModel->YadPlatformsEnumerator())
    {
        if (!link || link->Platform() != guest)
            continue;
        // The answer is ignored: a guest link that couldn't be deleted doesn't undo the new link,
        // and Connect still succeeds.
        co_await Ask(&Calls::YadDelGuest, guest, link->PlatformId());
        // The model may change during the wait, so the loop ends here rather than step on through
        // it. One guest link at most is removed per call.
        break;
    }
}

Task<> YAD::UpdatePlatformList() const
{
    if (!_isInited)
        co_return;
    Verbose("YAD", "Connect", "update platform list");
    // Emptied first, so that links of a former PID don't stay beside those of the current one.
    _initParam.ServerModel->ClearServerPlatformInfoSet();
    co_await Ask(&Calls::YadGetPlatformsByServerPID, _serverPID);
}
}
