/*
 * Answers the account code's requests to the host platform from fields that a test sets. Requests
 * go through Note, which records them in asked and picks the reply, and the callback runs before
 * the request returns. Login and Logout also change the current player, which IsLoggedIn and
 * CurrentPlayer report.
 */
#pragma once

#include "account/host/HostKit.h"

namespace game::QelAccount
{
// A host platform with one account, 42. It writes down what it is asked, and answers at once.
class ScriptedHost final : public HostKit
{
public:
    // The playerId stays "p42" whatever id is given; a test that wants another player has to
    // change it afterwards.
    static HostPlayer Account(int64_t id = 42) { return {"p42", HostAccountProfile{id, "Bo", "bo.png"}}; }

    std::optional<HostPlayer> player;
    std::string memberKey = "key42";
    // An empty result means that the host gave none, which is different from a result with an
    // error code.
    Result result = HostResult(); // of every request but the start
    std::string unanswered;       // This request gets no result.
    std::vector<HostPlayer> playing;
    std::vector<HostAccountProfile> invitable; // on every page
    int invitableCount = 0;
    std::vector<std::string> asked;
    Configuration configuration;

    void Configure(const Configuration& given) override { configuration = given; }
    void SetLanguageCode(const std::string&) override {}
    void SetCountryCode(const std::string&) override {}
    void Start(const Answered<Started>& answered) override { answered({Note("start"), IsLoggedIn()}); }
    void Resume(const Answered<Result>& answered) override { answered(Note("resume")); }
    void Pause(const Answered<Result>& answered) override { answered(Note("pause")); }
    void Login(IdpCode idpCode, const Answered<Result>& answered) override
    {
        // Only a scripted success signs a player in, so after a failed login the one before stays.
        // Any code but GUEST gives account 42.
        if (result && result->IsSuccess())
            player = idpCode == IdpCode::GUEST ? HostPlayer{"g1", HostGuestProfile{"guest"}} : Account();
        answered(Note("login"));
    }
    void Logout(const Answered<Result>& answered) override
    {
        // An unanswered logout leaves him signed in; with an answer he is signed out, even if the
        // result is an error.
        if (unanswered != "logout")
            player.reset();
        answered(Note("logout"));
    }
    bool IsLoggedIn() const override { return player.has_value(); }
    std::optional<HostPlayer> CurrentPlayer() const override { return player; }
    std::string MemberKey() const override { return memberKey; }

    void LoadFriendPlayers(const Answered<Players>& answered) override
    {
        // The list goes along whatever the result is, so the caller has to look at the result
        // before using it.
        answered({Note("friends"), playing});
    }
    void LoadInvitableFriendProfiles(int, int offset, int, const Answered<Page>& answered) override
    {
        // The offset goes into the record, so a test can see which pages were asked for, and can
        // silence one by name, such as "page 0".
        answered({Note("page " + std::to_string(offset)), invitableCount, invitable});
    }
    void SendNewInviteMessage(const HostAccountProfile& receiver, const std::string& templateId,
                              const Arguments&, const Answered<Result>& answered) override
    {
        // Friend 2 and template "t" give "invite 2 t".
        answered(Note("invite " + std::to_string(receiver.serviceUserId) + " " + templateId));
    }
    void SendNewGameMessage(const HostAccountProfile&, const std::string&, const Arguments&,
                            const Answered<Result>& answered) override
    {
        answered(Note("message"));
    }

private:
    Result Note(std::string request)
    {
        asked.push_back(std::move(request));
        // The comparison uses the stored text, since request has been moved from. A request that
        // gets no result is still on record.
        return asked.back() == unanswered ? std::nullopt : result;
    }
};
}
