#pragma once

#include "account/helpers/PlatformHelper_Base.h"
#include "account/host/HostKit.h"
#include "account/host/Timer.h"

namespace game::QelAccount
{
// Signs in with an account of the host platform, through its kit.
class PlatformHelper_PLUMO : public PlatformHelper_Base
{
public:
    EAccountType AccountType() const override { return EAccountType::PLUMO; }

    // The kit doesn't always tell the key. `json` is the helper's record in the login cache.
    bool TryAssignMemberKey(const platform::JsonNode& json);

protected:
    std::optional<HostPlayer> SignedInPlayer() const;
    platform::Task<ResultData> _Login(HostKit::IdpCode idpCode);

    bool _IsLoggedIn() const override;
    platform::Task<ResultData> _Init() override;
    platform::Task<ResultData> _Login() override;
    platform::Task<ResultData> _Logout() override;
    platform::Task<ResultData> _SendMessage(EMessageType type, std::string templateId,
                                            std::string friendId) override;
    platform::Task<ResultData> _LoadFriends() override;
    platform::Task<ResultData> _OnChangedFocus(bool isFocus) override;

private:
    static constexpr int RECOMMENT_LIMIT = 10;
    static constexpr int NO_APP_FRIEND_REQUEST_LIMIT = 300; // The number of friends on one page.

    static EErrorCode TryParse_AuthMangerError(int32_t code);
    static ResultData ResultOf(const HostKit::Result& result,
                               EErrorCode failure = EErrorCode::ERROR_PLATFORM);
    static ResultData NotLoggedIn();

    std::unique_ptr<IUserInfo> NewUser() const override;
    std::unique_ptr<IFriendInfo> NewFriend() const override;
    void Configure() const;
    bool SetUserInfo(); // False while the kit has no player with a profile.
    platform::Task<ResultData> _LoadAppFriends();
    platform::Task<ResultData> _LoadNoAppFriends();

    // Changes of focus that follow faster don't reach the kit.
    Timer _tokenRefreshTimer{1000};
    bool _hasStarted = false; // False if the player didn't wait for the kit.
};
}
