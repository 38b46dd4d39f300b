/*
 * Drives the account service through whole starts of the app and checks who is signed in
 * afterwards. A test signs in through Init or Login, often calls Restart to begin a new run that
 * still finds the cache file, and then signs in again. The ServerPID tells which player came back,
 * while the calls recorded by the host platform and the server tell what it took. Those records
 * are cleared where later calls alone matter.
 */
#include "account/testusers/QelTestUser.h"
#include "account/users/UserInfo_PLUMO.h"
#include "framework/core/log/QelPluginLogger.h"
#include "platform/data/Codecs.h"
#include "tests/account/signin/SigningIn.h"

#include <filesystem>

namespace game::QelAccount
{
using namespace testing;
using enum EAccountType;

TEST_F(SigningIn, AGuestIsAskedOnceAndKeepsHisPlayer)
{
    EXPECT_TRUE(Init(QEL_GUEST).IsSuccess);
    EXPECT_TRUE(wasAsked);
    EXPECT_EQ(Account().UserInfo()->Id(), "QEL_0123456789abcdef");
    EXPECT_THAT(server.calls, ElementsAre("get", "new"));
    EXPECT_THAT(host->asked, ElementsAre("start", "login", "logout"));
    using std::filesystem::perms;
    // Compares for equality and not for a mask, so a cache file that the group or others may read
    // fails here too.
    EXPECT_EQ(std::filesystem::status(CachePath()).permissions(), perms::owner_read | perms::owner_write);

    Restart();
    server.calls.clear();
    host->asked.clear();
    // Asks for PLUMO, yet the guest of the first run comes back out of the cache: nobody is asked,
    // the host platform is left alone, and the server is read but makes no new player.
    EXPECT_TRUE(Init(PLUMO).IsSuccess);
    EXPECT_FALSE(wasAsked);
    EXPECT_TRUE(Account().IsGuest());
    EXPECT_EQ(Account().ServerPID(), "s1");
    EXPECT_EQ(Account().UserInfo()->PLUMO_PlayerId(), "g1");
    EXPECT_THAT(server.calls, ElementsAre("get", "list"));
    EXPECT_THAT(host->asked, IsEmpty());
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(SigningIn, WhatCannotBeDoneIsRefused)
{
    // Empty callbacks are refused before anything is set up, so the next two calls still find an
    // account that is not initialized.
    EXPECT_TRUE(Await(Account().Init(param, {}, {})).Is(EErrorCode::INVALID_PARAMETER));
    EXPECT_TRUE(Login(PLUMO).Is(EErrorCode::NOT_INITIALIZED));
    EXPECT_TRUE(Await(Account().LoadFriends()).Is(EErrorCode::NOT_INITIALIZED));
    EXPECT_TRUE(Init(LINE).Is(EErrorCode::NOT_SUPPORTED_ACCOUNT_TYPE));
    // Needed so that the refusal below is about the type NONE and not about a missing Init.
    Init(QEL_GUEST);
    EXPECT_TRUE(Login(NONE).Is(EErrorCode::NOT_SUPPORTED_ACCOUNT_TYPE));
}

TEST_F(SigningIn, WithoutTheServerOnlyTheSameKindOfAccountGetsTheCachedPlayer)
{
    StartWithHostAccount();
    server.failing = {"get"};
    Restart();
    Init(NONE);
    EXPECT_EQ(Account().ServerPID(), "s1");

    host->player.reset();
    // With no player on the host and no answer from the server, the cached player of the host
    // account is not handed out.
    Init(NONE);
    ASSERT_FALSE(Account().IsLoggedIn());
    const auto cached = platform::Files::Read(CachePath());
    EXPECT_TRUE(Init(QEL_GUEST).IsSuccess);
    EXPECT_TRUE(wasAsked);
    EXPECT_TRUE(Account().IsLoggedIn());
    // The guest gets in without the server but has no ServerPID, and the cache must still hold the
    // host account's player, unchanged.
    EXPECT_EQ(Account().ServerPID(), "");
    EXPECT_EQ(platform::Files::Read(CachePath()), cached);
}

TEST_F(SigningIn, TheCacheStandsInForAPlatformThatFailsButNotForOneThatWasCanceled)
{
    StartWithHostAccount();
    Restart();
    host->player.reset();
    Init(NONE);

    host->result = HostResult{HostCode::USER_CANCELED};
    EXPECT_TRUE(Login(PLUMO, true).Is(EErrorCode::CANCELED));
    host->result = HostResult{9000};
    // The same failing code is used twice, so the second argument of Login decides whether the
    // cache may stand in. After a cancel, even true does not help.
    EXPECT_TRUE(Login(PLUMO, false).Is(EErrorCode::NOT_AUTHORIZED));
    EXPECT_TRUE(Login(PLUMO, true).IsSuccess);
    EXPECT_EQ(Account().UserInfo()->NickName(), "Bo");
    EXPECT_EQ(Account().ServerPID(), "s1");
    EXPECT_FALSE(Await(Account().SendInviteMessage("t", "7")).IsSuccess);
}

TEST_F(SigningIn, ADamagedCacheMeansThatThePlayerIsAsked)
{
    // One flaw in each: an act_type of 9, a helper that is not an object, no server_pid, and text
    // that is not Base64. Getting s1 and not s9 shows that nothing is taken over from a cache that
    // is partly readable.
    for (const std::string& content :
         {platform::EncodeBase64(R"({"server_pid": "s9", "act_type": 9, "helper": {}})"),
          platform::EncodeBase64(R"({"server_pid": "s9", "act_type": 1, "helper": 5})"),
          platform::EncodeBase64(R"({"act_type": 1, "helper": {}})"), std::string("{not base64}")})
    {
        Init(QEL_GUEST);
        platform::Files::Write(CachePath(), content);
        Restart();
        EXPECT_TRUE(Init(QEL_GUEST).IsSuccess);
        EXPECT_TRUE(wasAsked) << content;
        EXPECT_EQ(Account().ServerPID(), "s1");
    }
}

TEST_F(SigningIn, AMissingMemberKeyComesFromTheCacheOrEndsTheSession)
{
    StartWithHostAccount();
    host->memberKey = "";
    Restart();
    Init(NONE);
    // The cast to a reference throws std::bad_cast for another kind of user, so the type is
    // checked along with the key.
    EXPECT_EQ(dynamic_cast<UserInfo_PLUMO&>(*Account().UserInfo()).MemberKey(), "key42");

    // With the cache gone there is no key to fall back on. Init still reports success but leaves
    // nobody signed in.
    platform::Files::Remove(CachePath());
    Restart();
    EXPECT_TRUE(Init(PLUMO).IsSuccess);
    EXPECT_FALSE(Account().IsLoggedIn());
}

TEST_F(SigningIn, TheLogNeverLearnsTheMemberKeyOrTheSecret)
{
    std::string log;
    const int listener = platform::Log::Listen([&](const platform::LogLine& line) { log += line.message; });
    QelPluginLogger::SetEnable(true);
    QelPluginLogger::SetPlatformType(EPlatformType::Android);
    param.PlumoAppSecret = "hush";
    StartWithHostAccount();
    // The listener holds a reference to the local string, so it must be removed before the test
    // returns.
    platform::Log::StopListening(listener);

    // Shows that the secret did reach the host. Together with the masked MemberKey line it keeps
    // the two Not matchers from passing merely because nothing was set or logged.
    EXPECT_EQ(host->configuration.appSecret, "hush");
    EXPECT_THAT(log, AllOf(HasSubstr("MemberKey: ***"), Not(HasSubstr("key42")), Not(HasSubstr("hush"))));
}

TEST_F(SigningIn, SigningOutSucceedsAlsoForAGuest)
{
    Init(QEL_GUEST);
    bool succeeded = false;
    // The result is read right after the call, so this logout has to answer before it returns.
    Account().Logout([&](const ResultData& result) { succeeded = result.IsSuccess; });
    EXPECT_TRUE(succeeded);
    EXPECT_EQ(Account().ServerPID(), "");
    EXPECT_FALSE(platform::Files::Exists(CachePath()));
}

TEST_F(SigningIn, AHostThatHasMissedASignOutDoesNotSignHimInAgain)
{
    // The unanswered sign-out must be remembered both within the same run and across a restart,
    // hence the two rounds.
    for (const bool startsAnew : {false, true})
    {
        StartWithHostAccount();
        host->unanswered = "logout";
        Account().Logout({});
        host->unanswered = "";
        if (startsAnew)
            Restart();
        EXPECT_TRUE(Init(PLUMO).IsSuccess);
        EXPECT_FALSE(Account().IsLoggedIn()) << startsAnew;
        // An explicit Login settles the pending sign-out, so the next start may sign the player in
        // by itself again.
        EXPECT_TRUE(Login(PLUMO).IsSuccess);
        Restart();
        Init(NONE);
        EXPECT_TRUE(Account().IsLoggedIn()) << "he has signed in since";
    }
}

TEST_F(SigningIn, InTheEditorUsersAreMadeUp)
{
    param.IsEditorMode = true;
    Init(PLUMO);
    EXPECT_TRUE(Login(PLUMO).IsSuccess);
    EXPECT_EQ(Account().UserInfo()->Id(), "E_PLUMO_0123456789abcdef");
    EXPECT_EQ(Account().UserInfo()->PLUMO_PlayerId(), "EDT_0123456789ab");
    EXPECT_THAT(*platform::Files::Read(CachePath()), HasSubstr(R"("act_type":2)"));

    EXPECT_EQ(QelTestUser::Instance(), nullptr);
    QelTestUser& user = *QelTestUser::Instance();
    // Friend a is marked as an app friend and lands in the first list; b lacks the mark and lands
    // in the other.
    FromNode(
        platform::JsonNode::ParseRelaxed(R"({enabled: true, account_type: 2, server_pid: s77, platform_id: t,
                                                  friends: [{user_id: a, is_app_friend: true}, {user_id: b}]})"),
        user);
    param.TestUserData = &user;
    server.calls.clear();
    Init(NONE);
    EXPECT_EQ(Account().ServerPID(), "s77");
    EXPECT_EQ(Account().AppFriendsEnumerator().at(0)->Id(), "a");
    EXPECT_TRUE(Account().NoAppFriendsEnumerator().at(0)->AllowedMessage());
    EXPECT_THAT(server.calls, IsEmpty());
    // The host's record is not cleared in this test, so this covers the PLUMO login above as well.
    EXPECT_THAT(host->asked, IsEmpty());
}
}
