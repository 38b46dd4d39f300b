#pragma once

#include "account/helpers/PlatformHelper_Base.h"

namespace game::QelAccount
{
// A player who is known by his device alone. He is signed in from the start, and can't sign out.
class PlatformHelper_GUEST final : public PlatformHelper_Base
{
public:
    EAccountType AccountType() const override { return EAccountType::QEL_GUEST; }

private:
    bool _IsLoggedIn() const override;
    platform::Task<ResultData> _Init() override;
    platform::Task<ResultData> _Login() override;
    platform::Task<ResultData> _Logout() override;
    platform::Task<ResultData> _SendMessage(EMessageType type, std::string templateId,
                                            std::string friendId) override;
    platform::Task<ResultData> _LoadFriends() override;
};
}
