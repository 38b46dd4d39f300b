#pragma once

#include "account/host/HostKit.h"

namespace standin
{
// The host platform's kit. Three accounts are at home on this device, and all have the same friends. It
// answers at once, unless the player has to choose.
class HostPlatform : public game::QelAccount::HostKit
{
public:
    using Profile = game::QelAccount::HostAccountProfile;

    void Configure(const Configuration& given) override { configuration = given; }
    void SetLanguageCode(const std::string& code) override { languageCode = code; }
    void SetCountryCode(const std::string& code) override { countryCode = code; }

    void Start(const Answered<Started>& answered) override;
    void Resume(const Answered<Result>& answered) override;
    void Pause(const Answered<Result>& answered) override;
    void Login(IdpCode idpCode, const Answered<Result>& answered) override;
    void Logout(const Answered<Result>& answered) override;
    bool IsLoggedIn() const override { return _player.has_value(); }
    std::optional<game::QelAccount::HostPlayer> CurrentPlayer() const override { return _player; }
    std::string MemberKey() const override;

    void LoadFriendPlayers(const Answered<Players>& answered) override;
    void LoadInvitableFriendProfiles(int recommendLimit, int offset, int limit,
                                     const Answered<Page>& answered) override;
    void SendNewInviteMessage(const Profile& receiver, const std::string& templateId,
                              const Arguments& arguments, const Answered<Result>& answered) override;
    void SendNewGameMessage(const Profile& receiver, const std::string& templateId,
                            const Arguments& arguments, const Answered<Result>& answered) override;

    // What the game has set.
    Configuration configuration;
    std::string languageCode;
    std::string countryCode;

private:
    void SetSession(std::string_view session);

    std::optional<game::QelAccount::HostPlayer> _player;
};
}
