/*
 * Plays an iPhone whose Apple account does what the test says, and signs in with it through the
 * AccountManager. ApplePhone is handed in through param as the native extension; its status and
 * agrees fields steer the next login or start. The link server and the cache come from SigningIn.
 */
#include "native/IMorvelantNativeExtension.h"
#include "platform/device/DeviceInfo.h"
#include "tests/account/signin/SigningIn.h"

namespace game::QelAccount
{
using namespace QelNativeExtention;
using EAccountType::APPLE_LOGIN;

namespace
{
// It is the extension and its account data in one, so a status set by a test or a login is what
// the AccountManager reads next. The overrides are private, as they are called through the
// interfaces.
class ApplePhone final : public IMorvelantNativeExtension, IAppleAccountData
{
public:
    EAppleAccountStatus status = EAppleAccountStatus::CredentialNotFound;
    bool agrees = true;

private:
    std::string StatusDetailMessage() const override { return "detail"; }
    std::string Id() const override { return "apple7"; }
    std::string Email() const override { return ""; }
    std::string UserFullName() const override { return "Ann Lee"; }
    EAppleAccountStatus Status() const override { return status; }

    const IDeviceData* DeviceData() const override { return nullptr; }
    const IAppleAccountData* AppleAccountData() const override { return this; }
    void Initialize(Done, const std::string&, EPlatformType) override {}
    std::string GetNetworkStatus() const override { return "WIFI"; }
    void GetNetworkStatus(Answered<std::string>) override {}
    void CancelLocalNotificationAll(Done) override {}
    void InitAppleAccount(Done done) override { done(true); }
    void LoginAppleAccount(Done done, const std::string&) override
    {
        // A refusal leaves the status as it was and reports failure; only consent makes it
        // LoggedIn.
        if (agrees)
            status = EAppleAccountStatus::LoggedIn;
        done(agrees);
    }
    void LogoutAppleAccount(Done done) override { done(true); }
};

class WithApple : public SigningIn
{
protected:
    WithApple()
    {
        // Set before a test calls Init. 13.0 is a system on which the Apple login is available; a
        // test that needs an older one overwrites it.
        platform::DeviceInfo::Current().os = "iOS 13.0";
        param.PlatformType = EPlatformType::iOS;
        // The phone belongs to the fixture, so the pointer holds for as long as the test runs.
        param.GetQelNativeExtension = [this] { return &phone; };
    }

    ApplePhone phone;
};
}

TEST_F(WithApple, ThePlayerSignsInUntilAppleRevokesIt)
{
    EXPECT_FALSE(Init(APPLE_LOGIN).HasError());
    EXPECT_TRUE(Account().IsAvailableAppleLogin());
    // The refusal comes first, to show that a cancelled login doesn't stand in the way of the next
    // one.
    phone.agrees = false;
    EXPECT_TRUE(Login(APPLE_LOGIN).Is(EErrorCode::CANCELED));
    phone.agrees = true;
    EXPECT_TRUE(Login(APPLE_LOGIN).IsSuccess);
    EXPECT_EQ(Account().UserInfo()->NickName(), "Ann Lee");
    // The link is filed under the Apple user's id, not under his name.
    EXPECT_EQ(server.links.at("apple7").first, "APPLE_LOGIN");

    // Apple's withdrawal shows at the next start: Init succeeds, reports the token as expired and
    // deletes the login cache, so the player isn't taken for signed in again.
    phone.status = EAppleAccountStatus::Revoked;
    const PlatformInitResult result = Init(EAccountType::NONE);
    EXPECT_TRUE(result.IsSuccess && result.IsExpiredToken());
    EXPECT_FALSE(platform::Files::Exists(CachePath()));
}

TEST_F(WithApple, AnOldSystemCannot)
{
    // Replaces the 13.0 of the constructor. The start itself succeeds; the login is refused as
    // NOT_AUTHORIZED, although the phone would agree.
    platform::DeviceInfo::Current().os = "iOS 12.4";
    EXPECT_TRUE(Init(APPLE_LOGIN).IsSuccess);
    EXPECT_FALSE(Account().IsAvailableAppleLogin());
    EXPECT_TRUE(Login(APPLE_LOGIN).Is(EErrorCode::NOT_AUTHORIZED));
}
}
