#pragma once

#include "account/helpers/PlatformHelper_Base.h"

namespace game::QelNativeExtention
{
class IAppleAccountData;
}

namespace game::QelAccount
{
// Signs in with an Apple account, through the phone's plugin, which also keeps who is signed in.
class PlatformHelper_APPLE_LOGIN final : public PlatformHelper_Base
{
public:
    static bool IsSystemNewEnough();

    EAccountType AccountType() const override { return EAccountType::APPLE_LOGIN; }

private:
    bool _IsLoggedIn() const override;
    platform::Task<ResultData> _Init() override;
    platform::Task<ResultData> _Login() override;
    platform::Task<ResultData> _Logout() override;
    platform::Task<ResultData> _SendMessage(EMessageType type, std::string templateId,
                                            std::string friendId) override;
    platform::Task<ResultData> _LoadFriends() override;

    platform::Task<ResultData> AskStatus();
    QelNativeExtention::IMorvelantNativeExtension* Phone() const; // Null on a system that is too old.
    const QelNativeExtention::IAppleAccountData* Account() const;
    void SetUserInfo();

    decltype(InitParam::GetQelNativeExtension) _onGetQelNativeExtention;
};
}
