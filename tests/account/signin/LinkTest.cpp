/*
 * Checks what becomes of a guest who signs in with a host account: the account takes over his
 * player, or brings another that he may accept or refuse. Each test starts as guest s1, and
 * LinkServer's links and calls show what happened on the server. Restart followed by Init(NONE)
 * shows what the cache and the server make of it at the next start.
 */
#include "tests/account/signin/SigningIn.h"

namespace game::QelAccount
{
using namespace testing;
using enum EAccountType;

namespace
{
class Linking : public SigningIn
{
protected:
    Linking()
    {
        // The first new player on a fresh LinkServer is s1, linked to an id made of "QEL_" and the
        // device's id. His calls are cleared, so that the lists below begin with the login.
        Init(QEL_GUEST);
        server.calls.clear();
    }

    void ExpectStillTheGuest()
    {
        EXPECT_TRUE(Account().IsGuest());
        EXPECT_EQ(Account().ServerPID(), "s1");
        EXPECT_TRUE(server.links.contains("QEL_0123456789abcdef"));
    }
};
}

TEST_F(Linking, AFreeAccountTakesTheGuestsPlace)
{
    EXPECT_TRUE(Login(PLUMO).IsSuccess);
    // "get" finds no link for 42, "add" gives it the guest's s1 and "del" removes the guest's
    // link. The order matters: "add" looks up s1 through the old link.
    EXPECT_THAT(server.calls, ElementsAre("get", "add", "del", "list"));
    EXPECT_THAT(server.links, ElementsAre(Pair("42", Pair("PLUMO", "s1"))));
    Restart();
    Init(NONE);
    EXPECT_EQ(Account().AccountType(), PLUMO);
}

TEST_F(Linking, TheGuestStaysWhereTheNextStartWouldStillTakeHimForOne)
{
    // The login can't be saved, and the next start reads this older guest cache again. His link
    // must therefore still be on the server, or he would lose his player.
    const std::string guest = *platform::Files::Read(CachePath());
    platform::Files::Remove(CachePath());
    platform::Files::MakeFolder(CachePath()); // As on a full disk, nothing can be saved.
    EXPECT_TRUE(Login(PLUMO).IsSuccess);
    platform::Files::Remove(CachePath());
    platform::Files::Write(CachePath(), guest);
    Restart();
    Init(NONE);
    ExpectStillTheGuest();
}

TEST_F(Linking, WhatAFullDiskHasRefusedIsSavedWhenHeLeaves)
{
    platform::Files::Remove(CachePath());
    platform::Files::MakeFolder(CachePath());
    EXPECT_TRUE(Login(PLUMO).IsSuccess);
    platform::Files::Remove(CachePath());
    // The path is free again, and losing the focus is enough to save the login that failed to be
    // written before.
    Await(Account().OnChangedFocus(false));
    Restart();
    Init(NONE);
    EXPECT_EQ(Account().AccountType(), PLUMO);
}

TEST_F(Linking, ThePlayerDecidesAboutAnAccountThatIsTaken)
{
    // Account 42 already belongs to another player, so the login has to ask. Cancelling keeps the
    // guest and signs the host out again.
    server.links["42"] = {"PLUMO", "other"};
    choice = EDiffPIDChoice::DIFF_PID_CANCELED;
    EXPECT_TRUE(Login(PLUMO).Is(EErrorCode::DIFF_PID_CANCELED));
    ExpectStillTheGuest();
    EXPECT_FALSE(host->IsLoggedIn());

    choice = EDiffPIDChoice::DIFF_PID_CONTINUE;
    // He agrees, but the other player's data can't be fetched; the guest must not be given up
    // before that has worked.
    server.failing = {"info"};
    EXPECT_TRUE(Login(PLUMO).Is(EErrorCode::ERROR_UNKNOWN));
    ExpectStillTheGuest();

    server.failing = {};
    // This code stands for success here: he now plays as "other".
    EXPECT_TRUE(Login(PLUMO).Is(EErrorCode::DIFF_PID_CONTINUE));
    server.failing = {"get"}; // so that the cache has to tell
    Restart();
    Init(NONE);
    EXPECT_EQ(Account().AccountType(), PLUMO);
    EXPECT_EQ(Account().ServerPID(), "other");
}

TEST_F(Linking, ACallThatFailsLinksNothing)
{
    for (const char* call : {"get", "add"})
    {
        server.failing = {call};
        EXPECT_TRUE(Login(PLUMO).Is(EErrorCode::ERROR_NETWORK));
        // The call that failed is also the last one made, so nothing is changed on the server
        // after it.
        EXPECT_EQ(server.calls.back(), call);
        ExpectStillTheGuest();
    }
}

TEST_F(Linking, AnAnswerThatComesAfterANewStartChangesNothing)
{
    server.links["42"] = {"PLUMO", "other"};
    // The choice is NONE, so the question stays open and the login can't end. It is held as a
    // task, because Await would throw.
    platform::Task<ResultData> login = Account().Login(PLUMO, false);
    Frames(60);
    ASSERT_TRUE(openQuestion);
    // The new start makes the waiting login stale. Its late answer ends it as NOT_INITIALIZED and
    // must not swap the player.
    Init(NONE);

    openQuestion(EDiffPIDChoice::DIFF_PID_CONTINUE);
    EXPECT_TRUE(Await(std::move(login)).Is(EErrorCode::NOT_INITIALIZED));
    ExpectStillTheGuest();
}
}
