/*
 * Checks what a player signed in at the host platform can do: load friends, invite them, pass on
 * changes of focus and tell the game server who his friends are. OnHost signs him in with a
 * ScriptedHost, whose result and unanswered fields steer the replies and whose asked list shows
 * what reached it. The last test puts a FakeGameServer beside it and follows the friends through
 * FriendManager and its files.
 */
#include "account/friends/FriendManager.h"
#include "server/records/friends/Friend.h"
#include "tests/account/signin/SigningIn.h"
#include "tests/server/FakeGameServer.h"

namespace game::QelAccount
{
using namespace testing;

namespace
{
class OnHost : public SigningIn
{
protected:
    OnHost()
    {
        // Account 1 plays the game and can be invited too, so a test can see that he is listed
        // once. The guest has no account profile and turns up in neither list.
        host->playing = {ScriptedHost::Account(1), HostPlayer{"g", HostGuestProfile{"guest"}}};
        host->invitable = {{.serviceUserId = 1},
                           {.serviceUserId = 2, .nickname = "Al\U0001F600"},
                           {.serviceUserId = 3, .isAllowedMessage = false}};
        // One more than 300, so a second page has to be asked for at offset 300. The host gives
        // the same three profiles there, which would double them if they weren't told apart by id.
        host->invitableCount = 301;
        StartWithHostAccount();
        // Forgets the requests of the sign-in, so that a test's list begins with its own.
        host->asked.clear();
    }

    static std::string Ids(const FriendList& friends)
    {
        std::string ids;
        for (const FriendPtr& info : friends)
            ids += info->Id();
        return ids;
    }
};
}

TEST_F(OnHost, FriendsComePageByPageAndEachOnce)
{
    EXPECT_TRUE(Await(Account().LoadFriends()).IsSuccess);
    EXPECT_THAT(host->asked, ElementsAre("friends", "page 0", "page 300"));
    // Friend 1 is in both of the host's lists and counts as one who plays; 2 and 3 remain for the
    // other list.
    EXPECT_EQ(Ids(Account().AppFriendsEnumerator()), "1");
    EXPECT_EQ(Ids(Account().NoAppFriendsEnumerator()), "23");
    // The emoji at the end of the host's nickname is dropped.
    EXPECT_EQ(Account().GetFriend("2")->Nickname(), "Al");
}

TEST_F(OnHost, FriendsWhoCannotBeLoadedAreThoseOfTheLastTime)
{
    Await(Account().LoadFriends());
    // The second load fails at the host, yet reports success and keeps the lists of the first.
    host->result = HostResult{HostCode::NOT_MESSENGER_USER};
    EXPECT_TRUE(Await(Account().LoadFriends()).IsSuccess);
    EXPECT_EQ(Ids(Account().NoAppFriendsEnumerator()), "23");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(OnHost, AHostThatKeepsSilentAfterARestartLeavesHimTheFriendsOfThisAccount)
{
    // Each round loads and saves friends as p42, restarts, and signs in while the host is silent
    // about friends. As p42 he gets "23" back; as p43 he gets none, for the saved list belongs to
    // another account.
    for (const auto& [account, friends] : {std::pair("p42", "23"), {"p43", ""}})
    {
        host->unanswered = "";
        StartWithHostAccount();
        Await(Account().LoadFriends());
        Restart();
        host->unanswered = "friends";
        // The account's user id stays 42 in both rounds; only playerId differs, so that is what
        // tells the saved lists apart.
        host->player = ScriptedHost::Account();
        host->player->playerId = account;
        ASSERT_TRUE(Init(EAccountType::PLUMO).IsSuccess);
        Await(Account().LoadFriends());
        EXPECT_EQ(Ids(Account().NoAppFriendsEnumerator()), friends) << account;
    }
}

TEST_F(OnHost, FriendsOfANewSignInAreUnknownWhileTheHostDoesNotNameThem)
{
    // Nothing has been loaded before, so there is no earlier list to fall back on and the silence
    // is an error. Silence about the first page alone is not: the friends who play are known by
    // then.
    host->unanswered = "friends";
    EXPECT_TRUE(Await(Account().LoadFriends()).Is(EErrorCode::ERROR_PLATFORM));
    host->unanswered = "page 0";
    EXPECT_TRUE(Await(Account().LoadFriends()).IsSuccess);
    EXPECT_EQ(Ids(Account().AppFriendsEnumerator()), "1");
    host->result = HostResult{HostCode::NOT_MESSENGER_USER};
    EXPECT_TRUE(Await(Account().LoadFriends()).IsSuccess) << "he has none";
}

TEST_F(OnHost, OnlyAFriendWhoTakesMessagesIsInvited)
{
    Await(Account().LoadFriends());
    host->asked.clear();
    // Nobody has the id 9, and friend 3 takes no messages. Both are turned down before the host is
    // asked, as the single entry in asked shows.
    EXPECT_TRUE(Await(Account().SendInviteMessage("t", "9")).Is(EErrorCode::BAD_REQUEST));
    EXPECT_TRUE(Await(Account().SendInviteMessage("t", "3")).Is(EErrorCode::INVALID_PARAMETER));
    EXPECT_FALSE(Await(Account().SendInviteMessage("t", "2")).HasError());
    EXPECT_THAT(host->asked, ElementsAre("invite 2 t"));

    // Now the host gives no result at all, which counts as a platform error and not as an
    // invitation sent.
    host->result = std::nullopt;
    EXPECT_TRUE(Await(Account().SendInviteMessage("t", "2")).Is(EErrorCode::ERROR_PLATFORM));
}

TEST_F(OnHost, ChangesOfFocusReachTheKitAtMostOnceASecond)
{
    Account().OnChangedFocus(true, {});
    Frames(1, 1.02);
    // The loss of focus is overtaken by its return after a frame of 0.01, so the kit hears of two
    // resumes and no pause.
    Account().OnChangedFocus(false, {});
    Frames(1, 0.01);
    host->result = HostResult{401};
    EXPECT_TRUE(Await(Account().OnChangedFocus(true)).Is(EErrorCode::EXPIRED_TOKEN));
    EXPECT_THAT(host->asked, ElementsAre("resume", "resume"));
}

TEST_F(OnHost, TheServerHearsOfFriendsWhoPlayAndTellsWhoTheyAre)
{
    FakeGameServer game;
    // Friend 1 of the platform is the player s8 on the server, and s8 is user 8. The checks below
    // follow this chain in both directions.
    game.answer = [](const FakeGameServer::Call& call)
    {
        return call.method == EServerMethod::YAD_SERVER_PID
                   ? R"({"server_platform_info_set": {"1": {"server_pid": "s8"}}})"
                   : R"({"friend_set": {"s8": {"user_id": "8"}}})";
    };
    FillModel("user_info: {id: 7}");
    FriendManager& friends = FriendManager::Instance();
    // No friends are loaded yet, so the first call truncates the server's list instead of sending
    // one.
    EXPECT_TRUE(Await(friends.UpdateFriends()));
    EXPECT_EQ(game.calls.at(0).method, EServerMethod::FRIEND_TRUNCATE);

    Await(Account().LoadFriends());
    friends.Initialize(7, 0, false);
    EXPECT_TRUE(Await(friends.UpdateFriends()));
    EXPECT_EQ(game.calls.at(2)["friend_list"], "1");
    EXPECT_THAT(game.calls.at(3).ToText(), EndsWith("platform=PLUMO platform_ids=1"));

    friends.SaveAsFiles();
    for (const char* file : {"0e934554d9149ef409f78bcea61930ce", "9ad18d1c3eec6e10226f8f2d113c7bb7"})
        EXPECT_TRUE(platform::Files::Exists(platform::Paths::PersistentData() + "/" + file));
    // Memory is emptied, so what comes back can only be from the files. User 8 finds nothing in
    // them and user 7 finds his friends again: they are kept per user.
    friends.Forget();
    friends.Initialize(8, 0, false);
    EXPECT_EQ(friends.CachedFriends.Size(), 0u);
    friends.Initialize(7, 0, false);
    EXPECT_EQ(friends.CachedPlatformIds["s8"], "1");
    ASSERT_TRUE(friends.CachedFriends.Contains("s8"));
    EXPECT_EQ(friends.CachedFriends["s8"]->user_id(), "8");

    const IFriendInfo* known = Account().GetFriend("1");
    EXPECT_EQ(friends.FindOnPlatform("8"), known);
    EXPECT_EQ(friends.FindOnPlatform("9"), nullptr);
    // Files the same friend under his platform id instead of his server pid; the search has to
    // find him either way.
    friends.CachedFriends.Set("1", friends.CachedFriends["s8"]);
    friends.CachedFriends.Remove("s8");
    EXPECT_EQ(friends.FindOnPlatform("8"), known);
}
}
