/*
 * Holds the phone's answer about the Apple account and hands it out through IAppleAccountData. The
 * getters read the optional data object through Data(), so an answer without one yields empty
 * texts and the status Unknown. A later login doesn't come as a new answer of this type: Set
 * copies its result in here.
 */
#pragma once

#include "native/IAppleAccountData.h"
#include "native/messages/QelNativeResults.h"

namespace game
{
namespace NativeData
{
struct AppleAccount
{
    EAppleAccountStatus status = EAppleAccountStatus::Unknown;
    std::string detail_msg;
    std::string id;
    std::string email;
    std::string user_full_name;
    JSON_FIELDS(status, detail_msg, id, email, user_full_name)
};
}

// The answer to INIT_APPLE_ACCOUNT.
class QelNativeAppleAccountData final : public QelNativeResult<NativeData::AppleAccount>,
                                        public QelNativeExtention::IAppleAccountData
{
public:
    std::string StatusDetailMessage() const override { return Data().detail_msg; }
    std::string Id() const override { return Data().id; }
    std::string Email() const override { return Data().email; }
    std::string UserFullName() const override { return Data().user_full_name; }
    EAppleAccountStatus Status() const override
    {
        // A number without a name in the enum reads as Unknown, too.
        return KnownOr(Data().status, EAppleAccountStatus::Unknown);
    }

    void Set(const QelNativeResult_LoginAppleAccount& login)
    {
        // Begins with a fresh account, so that a failed login leaves no id or email of an earlier
        // one behind.
        NativeData::AppleAccount& account = data.emplace();
        account.status =
            login.HasError() ? EAppleAccountStatus::ImpossibleLogin : EAppleAccountStatus::LoggedIn;
        if (login.HasError())
            return;
        account.id = login.Id();
        account.email = login.Email();
        account.user_full_name = login.UserFullName();
    }
};
}
