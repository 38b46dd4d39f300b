/*
 * Builds the helper for an account type and decides when the login cache replaces a live platform.
 * SetUpHelper chooses between InitHelper, which starts the platform, and
 * InitHelperWithMaginotLine, which only restores saved data; both get their object from
 * AllocHelper. Two further steps fill in the member key and the player id of the host platform,
 * from the cache where possible. Nothing here changes _helper: the new helper is returned, and
 * Init or Login puts it in place.
 */
#include "account/AccountLog.h"
#include "account/AccountManager.h"
#include "account/helpers/PlatformHelper_APPLE_LOGIN.h"
#include "account/helpers/PlatformHelper_GUEST.h"
#include "account/host/PlatformHelper_PLUMO_GUEST.h"
#include "account/link/MaginotLine.h"
#include "account/users/UserInfo_PLUMO.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/device/Log.h"
#include "server/status/ServerStatusChecker.h"

namespace game
{
using namespace QelAccount;
using platform::Log;
using platform::Task;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
// Why the cache can't tell a member key. The log shows the number.
enum class KeyLoss
{
    NONE = 0,
    OTHER_TYPE = 3,
    NOT_LOADED = 200,
    NO_TYPE = 201,
    NO_SERVER_PID = 202,
    NO_HELPER = 203,
};

// The first gap found decides the code, so the order matters: an unloaded cache gives 200 even
// though its other values may be missing too. A complete cache of a QEL_GUEST gives 3, and so does
// one of a PLUMO_GUEST, since only PLUMO passes.
KeyLoss WhyNoMemberKey(const AccountManager::MaginotLine& cache)
{
    if (!cache.IsInited())
        return KeyLoss::NOT_LOADED;
    if (cache.LastLoggedInType() == EAccountType::NONE)
        return KeyLoss::NO_TYPE;
    if (cache.ServerPID().empty())
        return KeyLoss::NO_SERVER_PID;
    if (cache.LastLoggedInHelper().IsNone())
        return KeyLoss::NO_HELPER;
    return cache.LastLoggedInType() == EAccountType::PLUMO ? KeyLoss::NONE : KeyLoss::OTHER_TYPE;
}
}

// Accepts the same four types that AllocHelper can build, so a new platform has to be added in
// both places. NONE, LINE and FACEBOOK are refused.
bool AccountManager::IsItSupportedAccountType(EAccountType type)
{
    return type == EAccountType::QEL_GUEST || type == EAccountType::APPLE_LOGIN || IsOfHost(type);
}

bool AccountManager::IsOfHost(EAccountType type)
{
    return type == EAccountType::PLUMO || type == EAccountType::PLUMO_GUEST;
}

AccountManager::HelperPtr AccountManager::AllocHelper(EAccountType type)
{
    switch (type)
    {
    case EAccountType::QEL_GUEST:
        return std::make_shared<PlatformHelper_GUEST>();
    case EAccountType::PLUMO:
        return std::make_shared<PlatformHelper_PLUMO>();
    case EAccountType::PLUMO_GUEST:
        return std::make_shared<PlatformHelper_PLUMO_GUEST>();
    case EAccountType::APPLE_LOGIN:
        return std::make_shared<PlatformHelper_APPLE_LOGIN>();
    default:
        Log::Error(platform::Format("[QelAccount.AllocHelper] Not supported AccountType. {0}", type));
        return nullptr;
    }
}

// Returns a helper only if its Init succeeded, else null with the reason logged. `isNeeded` tells
// the platform whether the caller has nothing to fall back on.
Task<AccountManager::HelperPtr> AccountManager::InitHelper(EAccountType type, bool isNeeded) const
{
    const HelperPtr helper = AllocHelper(type);
    if (!helper)
    {
        Log::Error("[QelAccount.InitHelper] Failed to alloc PlatformHelper.");
        co_return nullptr;
    }
    // IsPlatformNeeded differs from call to call, so it is set in a copy and the shared parameters
    // stay as Init received them.
    InitParam initParam = *_initParam;
    initParam.IsPlatformNeeded = isNeeded;
    const ResultData result = co_await helper->Init(std::move(initParam));
    if (result.IsSuccess)
        co_return helper;
    LogFailure(result, "[QelAccount.InitHelper] Failed to init PlatformHelper.");
    co_return nullptr;
}

// The platform itself isn't started: the helper gets its state from the cache alone. The caller
// has to check with ValidMaginotLine first that the cache is of the wanted type.
AccountManager::HelperPtr AccountManager::InitHelperWithMaginotLine() const
{
    HelperPtr helper = AllocHelper(_maginotLine->LastLoggedInType());
    if (helper && helper->Deserialize(_maginotLine->LastLoggedInHelper()))
        return helper;
    Log::Error(helper ? "[QelAccount.InitHelperWithMaginotLine] Failed to deserialize helper."
                      : "[QelAccount.InitHelperWithMaginotLine] Failed to alloc PlatformHelper.");
    return nullptr;
}

// The cache stands in for a platform that is on the skip list or doesn't start.
Task<AccountManager::HelperPtr> AccountManager::SetUpHelper(EAccountType type, bool useMaginotLine) const
{
    Verbose("Manager", "Init", "Try init helper.");
    // With PLUMO in the cache and PLUMO asked for, hasCache is true and the platform starts as not
    // needed. With APPLE_LOGIN asked for it is false, the platform is needed, and a failure gives
    // null. The skip list is consulted only when there is a cache, so a skipped platform without
    // one is still started.
    const bool hasCache = useMaginotLine && ValidMaginotLine(type);
    if (hasCache && IsSkippedTarget(type))
        Verbose("Manager", "Init", "Is Skipped Target. type:{0}", type);
    else if (const HelperPtr helper = co_await InitHelper(type, !hasCache))
        co_return helper;
    co_return hasCache ? InitHelperWithMaginotLine() : nullptr;
}

// The type has to match as well, because cached data of one platform can't fill the helper of
// another. The verbose line shows which condition failed.
bool AccountManager::ValidMaginotLine(EAccountType type) const
{
    if (_maginotLine->HasCachedData() && _maginotLine->LastLoggedInType() == type)
        return true;
    Verbose("Manager", "ValidMaginotLine", "IsInited: {0}, HasCachedData: {1}, same type: {2}",
            _maginotLine->IsInited(), _maginotLine->HasCachedData(),
            _maginotLine->LastLoggedInType() == type);
    return false;
}

bool AccountManager::IsSkippedTarget(EAccountType type) const
{
    return _initParam && ServerStatusChecker::Instance().IsSkip(type, _initParam->DeviceUniqueId);
}

// True means that no key is missing or that it has been recovered. On false StartAs signs the
// player out, while Login goes on regardless.
bool AccountManager::TryAssignPlumoMemberKey(const HelperPtr& helper) const
{
    auto* host = dynamic_cast<PlatformHelper_PLUMO*>(helper.get());
    // In the editor, and for a helper that isn't a PlatformHelper_PLUMO, there is no key to look
    // after.
    if (_initParam->PlatformType == EPlatformType::Editor || !host)
        return true;
    const auto* user = dynamic_cast<const UserInfo_PLUMO*>(host->UserInfo());
    if (!user)
    {
        Log::Error("[QelAccount.TryAssignPlumoMemberKey] not found userinfo.");
        return false;
    }
    if (!IsNullOrEmpty(user->MemberKey()))
        return true;

    // The user has no key of his own, so the last login has to supply it. Only a complete PLUMO
    // cache may do so; otherwise the code in the log tells what was lacking.
    const KeyLoss loss = WhyNoMemberKey(*_maginotLine);
    if (loss == KeyLoss::NONE)
        return host->TryAssignMemberKey(_maginotLine->LastLoggedInHelper());
    Log::Error(
        platform::Format(R"([QelAccount.TryAssignPlumoMemberKey] Failed to Recover "MemberKey". code: {0})",
                         static_cast<int>(loss)));
    return false;
}

// Every player needs an id on the host platform. Who has no account there gets one as its guest, once.
Task<> AccountManager::TryAssignPlumoPlayerId(HelperPtr helper) const
{
    if (!helper->UserInfo() || !IsNullOrEmpty(helper->UserInfo()->PLUMO_PlayerId()) ||
        IsOfHost(helper->AccountType()))
        co_return;
    // The cache comes first, since asking the host means signing in a guest there and out again.
    std::string id = _maginotLine->LastLoggedInPlumoPlayerId();
    if (IsNullOrEmpty(id))
        id = co_await TryGetPlumoGuestPlayerId();
    // The user is fetched again because he may have gone during the wait. If the guest sign-in
    // failed the id is empty, and a later call passes the check at the top and tries again.
    if (IUserInfo* user = helper->UserInfo())
        user->SetPLUMO_PlayerId(id);
}

// Uses a helper of its own that never gets into _helper, so the account of the player isn't
// touched. Each failure gives an empty id.
Task<std::string> AccountManager::TryGetPlumoGuestPlayerId() const
{
    const HelperPtr guest = co_await InitHelper(EAccountType::PLUMO_GUEST);
    if (!guest || !(co_await guest->Login()).IsSuccess)
        co_return "";
    // The id is copied before the sign-out, which may drop the user that it belongs to.
    const std::string id = guest->UserInfo()->PLUMO_PlayerId();
    co_await guest->Logout();
    co_return id;
}
}
