/*
 * Checks what a friend's record derives from the account, the settings and the server's clock: his
 * status, the waits between messages, his stored form and the expiry of an invitation. The fixture
 * fills the intervals, starts the server's clock and signs in a player with two host friends, bo
 * and shy. The tests then decode records against that state. Waits are measured on the server's
 * clock, so setting the phone's doesn't change them.
 */
#include "server/records/friends/Friend.h"
#include "account/friends/FriendManager.h"
#include "server/records/friends/AdventureInvitedFriend.h"
#include "server/records/player/UserData.h"
#include "tests/account/MadeUpUser.h"
#include "tests/server/ModelFixture.h"

using namespace platform;

namespace game::ServerDatas
{
namespace
{
using Action = Friend::MessageAction;

class FriendTest : public ModelFixture
{
protected:
    FriendTest()
    {
        FillTable("systems",
                  R"({key: heart_gift_interval, value: 60}, {key: heart_request_interval, value: 10},
                                {key: invite_friend_interval, value: 30}, {key: sleep_user_interval, value: 100})");
        RunServerClock();
        user.AddHostFriend(R"({id: bo, nn: Bo, tn: bo.png, am: true, ap: true})");
        user.AddHostFriend(R"({id: shy, nn: Shy, tn: shy.png, am: false, ap: true})");
        user.SignIn();
    }

    MadeUpUser user{EAccountType::PLUMO};
};

TEST_F(FriendTest, HisStatusIsTheFirstThatFits)
{
    using enum Friend::Status;
    // It is second 1767268800.
    const std::pair<const char*, Friend::Status> CASES[]{
        {"{user_id: 1}", BLOCKED},
        {"{user_id: 1, platform_id: stranger}", BLOCKED},
        {"{user_id: 1, platform_id: shy}", BLOCKED},
        {"{user_id: 1, platform_id: bo, user_data: {msg_blocked: 0}}", BLOCKED},
        {"{user_id: null, platform_id: bo}", INVITE},
        {"{platform_id: bo, invite_send_time: 1767267000000}", INVITE},
        {"{platform_id: bo, invite_send_time: 1767267000001}", INVITE_DONE},
        {"{user_id: 1, platform_id: bo, user_data: {msg_blocked: 1, sess_tm: 1767262799}}", SLEEP},
        {"{user_id: 1, platform_id: bo, user_data: {msg_blocked: 1, sess_tm: 1767262800}}", NORMAL},
        {"{user_id: 1, platform_id: bo, user_data: {msg_blocked: 1}}", NORMAL},
        {"{user_id: 1, platform_id: bo, user_data: null}", NORMAL},
    };
    // The intervals count minutes here. After exactly 30 an invitation may be sent again, and one
    // sent a millisecond later may not. Sleep begins only beyond its 100 minutes: a session 6001 s
    // old is SLEEP, one of 6000 s is NORMAL.
    for (const auto& [json, status] : CASES)
        EXPECT_EQ(Decode<Friend>(json)->FriendStatus(), status) << json;
    EXPECT_EQ(Decode<Friend>("{platform_id: bo}")->NickName(), "Bo");
    EXPECT_EQ(Decode<Friend>("{platform_id: stranger}")->NickName(), "UNKNOWN_USER");
}

TEST_F(FriendTest, WhatWasSentHasItsOwnWaitOnTheServersClock)
{
    FillModel("friend_set: {bo: {invite_cnt: none}}");
    const auto bo = FriendManager::Instance().CachedFriends["bo"];
    // Each action keeps its own time, so this gift leaves requests available.
    bo->SetMessageSendTime(Action::GIFT_HEART);
    clock->utcTicks -= TimeSpan::TICKS_PER_DAY; // He has set his phone.
    clock->Advance(20 * 60);
    EXPECT_EQ(bo->GetRemainCoolTime(Action::GIFT_HEART), TimeSpan::FromMinutes(40));
    EXPECT_TRUE(bo->IsAvailable(Action::REQUEST_HEART));
    EXPECT_TRUE(bo->IsAvailable(Action::NONE));

    // Twenty minutes on, 1767268800 + 1200 gives the invitation's time below. The unreadable count
    // is taken as 0 and grows to 1.
    bo->SetMessageSendTime(Action::INVITE_FRIEND);
    EXPECT_EQ(bo->EncodeAsJson().ToText(),
              Text(R"({inv_cv: "1", invite_cnt: "1", invite_send_time: "1767270000000",
                                                    heart_gift_send_time: "1767268800000"})"));
    EXPECT_THAT(changes, testing::IsEmpty());
}

TEST_F(FriendTest, HisUserDataIsStoredButNotEncoded)
{
    const auto bo = Decode<Friend>("{platform_id: bo, inv_cv: none, user_data: {push_disabled: 1}}");
    EXPECT_EQ(bo->EncodeAsJson().ToText(), Text("{platform_id: bo}"));
    Friend stored;
    // ToNode keeps the user_data that EncodeAsJson leaves out, so a record that is to be stored
    // whole must go through ToNode.
    stored.FromNode(bo->ToNode());
    EXPECT_TRUE(stored.userData->IsPushDisabled());
}

TEST_F(FriendTest, AnInvitationExpires)
{
    // Here the interval of 30 counts seconds: 29 have passed now, and the thirtieth ends the
    // invitation. Without a readable interval it doesn't expire.
    const auto invited = Decode<AdventureInvitedFriend>("{invited: 1767268771}");
    EXPECT_FALSE(invited->IsExpired());
    clock->Advance(1);
    EXPECT_TRUE(invited->IsExpired());
    SetSystem("invite_friend_interval", "none");
    EXPECT_FALSE(invited->IsExpired());
}
}
}
