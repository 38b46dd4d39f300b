/*
 * Checks how logins, devices, deletion, profiles, rankings and gifts between friends behave, by
 * calling the server as one or two phones and reading the answers. Most tests begin with the
 * fixture's phone, signed in as the guest "guest", and some link a PLUMO login to it. Change edits
 * the player's books directly, and Pass moves the clock to where a term ends. The status in an
 * answer is "1" for an account in use, "6" while its deletion is pending and "9" for a banned one.
 */
#include "standin/people/People.h"
#include "standin/server/books/Ledger.h"
#include "tests/standin/server/ServerTest.h"

namespace
{
class AccountTest : public ServerTest
{
protected:
    // Names the guest login as the old one, so it only fits a phone that is signed in as "guest".
    JsonNode LinkHost(const std::string& hostId)
    {
        return phone.Call("yad/platform/add", {{"platform", "PLUMO"},
                                               {"platform_id", hostId},
                                               {"platform_old", "QEL_GUEST"},
                                               {"platform_id_old", "guest"}});
    }
    JsonNode RemoveGuest()
    {
        return phone.Call("yad/guest/del", {{"platform", "QEL_GUEST"}, {"platform_id", "guest"}});
    }
    // Reads the account and leaves it as it is. The call init/re, by contrast, claims the account
    // for the calling device and can take a deletion back.
    JsonNode Init() { return phone.Call("init", {{"platform_id", phone.pid}})["user_info"]; }
};

TEST_F(AccountTest, AGuestLinksAFreeLoginAndThenMovesToAnotherDevice)
{
    // The guest login is still the only one, and removing it would leave the account without any.
    // After the link below the same call succeeds.
    EXPECT_EQ(ErrorOf(RemoveGuest()), Refusal::BAD_REQUEST);
    // This login already belongs to one of the made-up people.
    EXPECT_EQ(ErrorOf(LinkHost(std::string(standin::People()[0].hostId))), Refusal::BAD_REQUEST);
    EXPECT_EQ(ErrorOf(LinkHost("mine")), 0);
    EXPECT_EQ(ErrorOf(RemoveGuest()), 0);
    const JsonNode logins = phone.Call("yad/platform/list", {{"server_pid", phone.pid}})["yad_platform_list"];
    ASSERT_EQ(logins.Size(), 1u);
    EXPECT_EQ(logins[0]["platform_id"].Text(), "mine");

    Caller tablet(server.Url(), "tablet");
    // Signing in finds the account but doesn't move it: the device is still the phone, and the
    // tablet's calls are refused until init/re. From then on the phone is the one refused.
    EXPECT_EQ(tablet.SignIn("PLUMO", "mine")["user_info"]["device_id"].Text(), "phone");
    EXPECT_EQ(tablet.userId, phone.userId);
    EXPECT_EQ(ErrorOf(tablet.Call("stage/info")), Refusal::OTHER_DEVICE);
    EXPECT_EQ(tablet.Call("init/re", {{"platform_id", tablet.pid}})["user_info"]["device_id"].Text(),
              "tablet");
    EXPECT_EQ(ErrorOf(tablet.Call("stage/info")), 0);
    EXPECT_EQ(ErrorOf(phone.Call("stage/info")), Refusal::OTHER_DEVICE);
}

TEST_F(AccountTest, ADeletionCanBeTakenBackForAWeek)
{
    const std::string first = phone.userId;
    // Needs a linked login, because a mere guest is deleted at once and has no week to wait.
    LinkHost("mine");
    phone.Call("register/un", {{"platform_id", phone.pid}});
    Pass(6 * DAY);
    EXPECT_EQ(Init()["status"].Text(), "6");
    phone.Call("init/re", {{"platform_id", phone.pid}});
    // Twelve days after the request, so the deletion has been cancelled and not just put off.
    Pass(6 * DAY);
    EXPECT_EQ(Init()["status"].Text(), "1");

    phone.Call("register/un", {{"platform_id", phone.pid}});
    // The week ends at exactly seven days. The same login then opens a new account.
    Pass(7 * DAY);
    EXPECT_EQ(phone.SignIn("PLUMO", "mine")["user_info"]["status"].Text(), "1");
    EXPECT_NE(phone.userId, first);
}

TEST_F(AccountTest, MovingToAnotherDeviceTakesNoDeletionBack)
{
    LinkHost("mine");
    phone.Call("register/un", {{"platform_id", phone.pid}});
    Caller tablet(server.Url(), "tablet");
    EXPECT_EQ(tablet.SignIn("PLUMO", "mine")["user_info"]["status"].Text(), "6");
    // The first init/re comes from a new device and only moves the account. The second comes from
    // the device that already has it and takes the deletion back.
    for (const char* status : {"6", "1"}) // He says that he plays here, and then that he keeps his account.
    {
        const JsonNode user = tablet.Call("init/re", {{"platform_id", tablet.pid}})["user_info"];
        EXPECT_EQ(user["device_id"].Text(), "tablet");
        EXPECT_EQ(user["status"].Text(), status);
    }
}

TEST_F(AccountTest, AGuestStartsOverAtOnceHoweverOftenHeAsks)
{
    const std::string first = phone.userId;
    // The second request meets an account that is already gone, and must still count as a success.
    for (int time = 0; time < 2; ++time)
        EXPECT_EQ(ErrorOf(phone.Call("register/un", {{"platform_id", phone.pid}})), 0);
    EXPECT_EQ(phone.SignIn("QEL_GUEST", "guest")["user_info"]["status"].Text(), "1");
    EXPECT_NE(phone.userId, first);
}

TEST_F(AccountTest, ABannedPlayerIsToldSoAndCanDoNothing)
{
    Change([](Player& player) { player.status = Player::BANNED; });
    EXPECT_EQ(ErrorOf(phone.Call("init/re", {{"platform_id", phone.pid}})), Refusal::BANNED);
    EXPECT_EQ(ErrorOf(phone.Call("apayment/daily/reward")), Refusal::BANNED);
    // Init still answers a banned player, so that he can learn his status.
    EXPECT_EQ(Init()["status"].Text(), "9");
}

TEST_F(AccountTest, OthersSeeNeitherAHiddenPictureNorTheAge)
{
    // The quote and the dashes in the nickname have to come back unchanged. An img_visible of 0
    // hides the picture from others, while the player's own profile keeps it.
    phone.Call("aprofile/update", {{"name", "n"},
                                   {"nickname", "곰돌이'; --"},
                                   {"img_url", "https://host.example.com/me.png"},
                                   {"img_visible", "0"},
                                   {"gender", "0"},
                                   {"flag", "0"}});
    const JsonNode own = phone.Call("userprofile/update/age", {{"age", "30"}})["adventure_user_profile"];
    EXPECT_EQ(own["age"].Int(), 30);
    EXPECT_TRUE(own.Has("img_url"));

    // Nobody has the id 999. It is left out of the answer and doesn't spoil the rest.
    const JsonNode seen =
        phone.Call("aprofile/multi", {{"user_ids", "999," + phone.userId}})["adventure_user_profile_set"];
    ASSERT_EQ(seen.Size(), 1u);
    EXPECT_EQ(seen[0]["nickname"].Text(), "곰돌이'; --");
    EXPECT_FALSE(seen[0].Has("img_url") || seen[0].Has("age"));
}

TEST_F(AccountTest, WhoseNameCannotBeShownIsCalledAGuest)
{
    const std::string guest = "Guest" + phone.userId;
    // Nothing, single Korean letters, a symbol or Cyrillic give way to "Guest" and the id. Chinese
    // characters mixed with Latin letters stay as they are.
    const std::pair<std::string, std::string> NAMES[]{
        {"", guest}, {"ㅇㅇ", guest}, {"♥", guest}, {"Ольга", guest}, {"田中Sakura", "田中Sakura"}};
    for (const auto& [name, seen] : NAMES)
    {
        Change([&](Player& player) { player.profile.name = name; });
        const JsonNode profiles = phone.Call("aprofile/multi", {{"user_ids", phone.userId}});
        EXPECT_EQ(profiles["adventure_user_profile_set"][phone.userId]["name"].Text(), seen);
        // The books have to arrive at the same name as the server's answer.
        EXPECT_EQ(Books().ShownName(), seen);
    }
}

TEST_F(AccountTest, RankingsHoldTheMadeUpPeopleAndFollowThePlayer)
{
    const standin::Person& first = standin::People().front();
    const standin::Person& idle = standin::People().back();
    phone.Call("friend/list/set",
               {{"friend_list", std::string(first.hostId) + ',' + std::string(idle.hostId)}});
    EXPECT_EQ(phone.Call("ranking/get/all/friend/ranking")["friend_ranking_info_set"].Size(), 2u);

    // The last case ties the player with the first person.
    for (const int stage : {1, 9, first.stage})
    {
        Change([stage](Player& player) { player.SkipTo(stage); });
        const JsonNode ranking = phone.Call("ranking/get/all/user/stage/ranking");
        const int rank = ranking["user_ranking_info"]["rank"].Int();
        // Who stands on the same stage goes before the player. With 4 people at his stage or
        // beyond he is fifth.
        EXPECT_EQ(rank - 1,
                  std::ranges::count_if(standin::People(), [&](auto& one) { return one.stage >= stage; }));
        // Compares addresses: the entry at his rank and the entry under his id must be one and the
        // same node.
        EXPECT_EQ(&ranking["ranking_info_set"][rank - 1], &ranking["ranking_info_set"][phone.userId]);
    }
}

TEST_F(AccountTest, InOlderBooksTheMadeUpPeopleCatchUp)
{
    const standin::Person& first = standin::People().front();
    const standin::Ledger::Login login{standin::Ledger::Login::HOST, std::string(first.hostId)};
    const std::string folder = home + "/older";
    {
        standin::Ledger ledger(folder);
        Player person = ledger.Find(ledger.OwnerOf(login)).value();
        // Makes the books look as if they were written when this person was only at stage 5.
        // Opening them again has to bring him to his present stage.
        person.stage = 5;
        ledger.Save(person);
    }
    standin::Ledger ledger(folder);
    EXPECT_EQ(ledger.Find(ledger.OwnerOf(login))->stage, first.stage);
}

TEST_F(AccountTest, AFriendGetsOneHeartADay)
{
    Caller other(server.Url(), "other");
    other.SignIn("PLUMO", "pal");
    const platform::HttpForm gift{{"receiver_id", other.userId}, {"m_type", "1"}};
    // Refused because the two aren't friends yet.
    EXPECT_EQ(ErrorOf(phone.Call("message/send", gift)), Refusal::BAD_REQUEST);
    phone.Call("friend/list/set", {{"friend_list", "pal"}});
    Change([](Player& player) { player.profile.nickname = "Hazel"; });
    EXPECT_EQ(ErrorOf(phone.Call("message/send", gift)), 0);
    EXPECT_EQ(ErrorOf(phone.Call("message/send", gift)), Refusal::ALREADY_RECEIVED);
    Pass(DAY);
    EXPECT_EQ(ErrorOf(phone.Call("message/send", gift)), 0);

    // Two hearts and the welcome. The welcome is message 1, so the first heart is message 2.
    EXPECT_EQ(other.Call("message/stat")["message_stat"]["unread_cnt"].Int(), 3);
    const JsonNode listed = other.Call("message/list", {{"reset_stat", "True"}});
    EXPECT_EQ(listed["message_set"]["2"]["sender"].Text(), phone.userId);
    EXPECT_EQ(listed["message_stat"]["unread_cnt"].Int(), 0);
    // The sender is a guest and is gone at once, yet his message must still show his name.
    phone.Call("register/un", {{"platform_id", phone.pid}});
    const JsonNode later = other.Call("message/list", {{"reset_stat", "True"}});
    EXPECT_EQ(later["adventure_user_profile_set"][phone.userId]["name"].Text(), "Hazel");
    Pass(8 * DAY);
    EXPECT_EQ(other.Call("message/stat")["message_stat"]["total_cnt"].Int(), 1); // The welcome lasts longer.
}
}
