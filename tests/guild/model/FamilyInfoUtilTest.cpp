/*
 * Drives the guild functions against a fake server and a filled data model, then checks the
 * requests sent, the answers given to callers and the state left behind. The fixture makes user 7
 * eligible for guilds, and a test adds a membership or money where it needs them. Requests finish
 * over frames, so a test sets the server's answer, calls the function, runs some frames and then
 * looks. The results land in the shared model and in the lists of FamilyInfoUtil, which later
 * calls replace or clear.
 */
#include "guild/model/FamilyInfoUtil.h"
#include "framework/core/files/UserConfig.h"
#include "guild/model/GuildSettings.h"
#include "native/reminders/PushNotificationController.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "shell/bars/AttrHelper.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"

namespace game
{
namespace
{
using ServerDatas::FamilyInfo;
using testing::ElementsAre;
using testing::IsEmpty;

class FamilyInfoUtilTest : public ModelFixture
{
protected:
    // User 7 stands exactly on the threshold: his stage 12 equals the unlock level 12. The policy
    // flag counts as his consent, and requesting the page fails without it.
    FamilyInfoUtilTest()
    {
        UserConfig::Instance().Init();
        SetSystem("familly_unlock_level", "12");
        FillModel(R"(user_info: {id: 7}, stage_info: {current_stage: 12},
                     user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "True"}])");
    }

    // User 7 becomes an ordinary member of guild 5, whose master is user 8, so leaving it is not a
    // master's departure.
    void BeMember()
    {
        FillModel(R"(family_info: {id: 5, name: Owls, master_user_id: 8},
                     family_member_info_list: [{user_id: 7, family_info_id: 5}, {user_id: 8, family_info_id: 5}])");
    }
    // The methods of all calls so far, with those of a batch in brackets.
    Texts Calls() const
    {
        Texts methods;
        for (const auto& call : server.calls)
        {
            std::string text(ServerCall::Of(call.method).Path());
            if (call.method == EServerMethod::BATCH)
            {
                // The paths of a batch are appended to its own, so a batch stays one element of
                // the result however many calls it carries.
                for (const auto& entry : call.Entries())
                    text += " " + ServerCall::Of(entry.method).Path();
            }
            methods.push_back(text);
        }
        return methods;
    }
    // Collects the outcomes in the order in which they arrive. Comparing the whole list also shows
    // that no caller was answered twice.
    auto Answered()
    {
        return [this](bool success) { answers.push_back(success); };
    }
    Texts Names(const auto& guilds) const
    {
        Texts names;
        for (const auto& guild : guilds)
            names.push_back(guild->name());
        return names;
    }

    FakeGameServer server;
    std::vector<bool> answers;
};

// Leaves twice, first refused and then accepted. Listeners hear of both outcomes, but the model
// gives up the guild on the second one alone.
TEST_F(FamilyInfoUtilTest, AGuildIsForgottenOnlyOnceItWasLeft)
{
    BeMember();
    std::vector<bool> heard;
    FamilyInfoUtil::OnLeaveFamily().Subscribe(
        [&](bool left)
        {
            // This holds on success too, so the event has to be raised before the guild and its
            // members are cleared from the model.
            EXPECT_TRUE(FamilyInfoUtil::meMemberInfo()); // Who hears of it may still look at the guild.
            heard.push_back(left);
        });
    server.answer = [](const auto&) { return FakeGameServer::Failure(404); };
    FamilyInfoUtil::LeaveFamily(Answered());
    Frames(10);
    EXPECT_TRUE(model().family_info()->hasFamily());
    EXPECT_EQ(model().family_member_info_list().Count(), 2U);
    // A refused departure ends there: no request for recommendations follows it.
    EXPECT_EQ(server.calls.size(), 1U);

    // The recommendations are no reason to tell him that he is still a member.
    server.answer = [](const auto& call)
    { return call.method == EServerMethod::BATCH ? FakeGameServer::Failure(404) : "{}"; };
    // The departure itself succeeds here and just the batch after it fails. The caller must still
    // hear true, as the server no longer counts him as a member.
    FamilyInfoUtil::LeaveFamily(Answered());
    Frames(10);
    EXPECT_FALSE(model().family_info()->hasFamily());
    EXPECT_EQ(model().family_member_info_list().Count(), 0U);
    EXPECT_FALSE(FamilyInfoUtil::meMemberInfo());
    EXPECT_THAT(heard, ElementsAre(false, true));
    EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(FamilyInfoUtilTest, ARefusedFoundingIsAFailure)
{
    AttrHelper::Instance()->Initialize();
    // 500 covers the founding cost of 100, so the request gets as far as the server and the
    // refusal is the server's own.
    FillModel("adventure_user_attr: {cash: 500}");
    Frames(2);
    server.answer = [](const auto&) { return FakeGameServer::Failure(404); };
    FamilyInfoUtil::CreateFamilyInfo("Owls", {.desc = "Hoot", .reqStage = 20, .badge = 3}, Answered());
    Frames(10);
    EXPECT_THAT(answers, ElementsAre(false));
    ASSERT_FALSE(server.calls.empty());
    // The type was left out of the options, so type=1 is the default. The text also fixes the
    // order in which the parameters are sent.
    EXPECT_EQ(
        server.calls[0].ToText(),
        "familymanagement/family/create user_id=7 name=Owls desc=Hoot badge=3 type=1 req_user_stage=20");
}

TEST_F(FamilyInfoUtilTest, NothingIsFoundedAgainstTheRules)
{
    AttrHelper::Instance()->Initialize();
    // One coin short of the cost. The last pair below has an acceptable name and description, so
    // money alone can refuse it.
    FillModel("adventure_user_attr: {cash: 99}");
    Frames(2);
    for (const auto& [name, desc] : {std::pair(std::string(17, 'a'), std::string("Hoot")),
                                     {"Owls", std::string(41, 'a')},
                                     {"Owls", "Hoot"}}) // Founding costs 100.
        FamilyInfoUtil::CreateFamilyInfo(name, {.desc = desc}, Answered());
    Frames(10);
    // A founding refused on the phone still answers its caller, once per attempt, and sends
    // nothing.
    EXPECT_THAT(answers, ElementsAre(false, false, false));
    EXPECT_THAT(server.calls, IsEmpty());
}

TEST_F(FamilyInfoUtilTest, WhoJoinsGetsThePageAndAttendsFromTheNextDayOn)
{
    // The next day begins at midnight of those days, nine hours ahead of UTC. Here it also crosses
    // into a new month and year, which a plain day plus one would get wrong.
    model().timeSimulator().SetServerTime(ServerTime::FromUtc({2025, 12, 31, 10})); // 19:00 in its own days
    FamilyInfo guild;
    guild.DecodeFromJson(Json("{id: 5, type: 2}"));
    FamilyInfoUtil::JoinFamily(guild, Answered());
    Frames(10);
    EXPECT_THAT(answers, ElementsAre(true));
    // Joining is followed by a single batch that loads the whole page, and the caller is answered
    // once for both requests together.
    EXPECT_THAT(Calls(), ElementsAre("familymanagement/join/family",
                                     "batch familyinfo/get/my/family/infos familyinfo/get/my/family/member "
                                     "familyinfo/get/all/ranking rtmessage/get/messages userflag"));
    EXPECT_EQ(UserConfig::Instance().GetKey(PushNotificationController::FAM_ATTEND_TIME),
              platform::DateTime(2026, 1, 1).UnixMilliseconds());
}

TEST_F(FamilyInfoUtilTest, ThePageIsAskedForOncePerCoolDown)
{
    // 60000 milliseconds is far longer than the frames run here, so the cool-down cannot end by
    // itself during the test.
    FillTable("systems",
              "{key: req_page_info_cooltime_msec, value: 60000}, {key: familly_unlock_level, value: 12}");
    const auto ask = [&]
    {
        FamilyInfoUtil::RequestFamilyInfoBatch(*model().family_info(), Answered());
        Frames(10);
    };
    server.answer = [](const auto&) { return FakeGameServer::Failure(404); };
    ask();
    server.answer = [](const auto&) { return "{}"; };
    ask(); // After a failure it asks at once.
    // Within the cool-down nothing is sent, yet the caller hears true, because the page he has is
    // recent enough. The count therefore stays at two calls for three requests.
    ask();
    EXPECT_EQ(server.calls.size(), 2U);
    FamilyInfoUtil::ForgetLastBatch();
    ask();
    EXPECT_EQ(server.calls.size(), 3U);
    EXPECT_THAT(answers, ElementsAre(false, true, true, true));

    FillModel("user_flag_list: []"); // He hasn't agreed to the rules.
    // Without this the cool-down could explain the missing call. The answer false tells the two
    // cases apart, as a cool-down answers true.
    FamilyInfoUtil::ForgetLastBatch();
    ask();
    EXPECT_EQ(server.calls.size(), 3U);
    EXPECT_FALSE(answers.back());
}

// The page comes back without a guild for somebody the model still holds as a member. That must
// count as leaving, and a second request then fetches recommendations.
TEST_F(FamilyInfoUtilTest, WhoWasExpelledGetsRecommendations)
{
    BeMember();
    int leaves = 0;
    FamilyInfoUtil::OnLeaveFamily().Subscribe([&](bool) { ++leaves; });
    server.answer = [](const auto& call)
    {
        // The batch for the page has several entries. The later request for recommendations has no
        // more than one, which is how the two are told apart.
        return call.Entries().size() > 1 ? R"({"family_info": {}, "family_member_info_list": []})"
                                         : R"({"family_filter_result": {"family_info_ids": "7"},
                                               "family_info_set": {"7": {"id": "7", "name": "Foxes"}}})";
    };
    FamilyInfoUtil::RequestFamilyInfoBatch(*model().family_info(), Answered());
    // Twice the usual frames, because the second request starts after the first has been answered.
    Frames(20);
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_THAT(Names(FamilyInfoUtil::recommendFamilyList()), ElementsAre("Foxes"));
    EXPECT_FALSE(FamilyInfoUtil::meMemberInfo());
    // The listener is told once, although two answers were processed.
    EXPECT_EQ(leaves, 1);
}

// The list of ids decides the order and the set supplies the data. Id 99 has no data and is left
// out, while a level that is not a number does not cost guild 8 its place.
TEST_F(FamilyInfoUtilTest, GuildsAreListedAsTheServerNamesThem)
{
    server.answer = [](const auto&)
    {
        return R"({"family_filter_result": {"family_info_ids": "12,99,7,8"},
                   "family_info_set": {"7": {"id": "7", "name": "Low", "level": "3"},
                                       "8": {"id": "8", "name": "Odd", "level": "x"},
                                       "12": {"id": "12", "name": "High", "level": "10"}}})";
    };
    FamilyInfoUtil::SearchFamily("o", Answered());
    Frames(10);
    EXPECT_THAT(Names(FamilyInfoUtil::searchFamilyList()), ElementsAre("High", "Low", "Odd"));

    // He has no guild, so the same answer now fills the recommendations instead of the search
    // results.
    FamilyInfoUtil::RequestFamilyInfoBatch(*model().family_info(), Answered());
    Frames(10);
    EXPECT_THAT(Names(FamilyInfoUtil::recommendFamilyList()), ElementsAre("High", "Low", "Odd"));

    server.answer = [](const auto&) { return FakeGameServer::Failure(404); };
    FamilyInfoUtil::SearchFamily("x", Answered());
    Frames(10);
    // A failed search clears the earlier finds, so they are not taken for matches of the new text.
    EXPECT_THAT(FamilyInfoUtil::searchFamilyList(), IsEmpty());
}

// An answer only adds to the members of all guilds that the game has seen.
TEST_F(FamilyInfoUtilTest, WhoHasLeftAGuildIsNoLongerShownInIt)
{
    FillModel(
        "family_member_info_set: {1: {user_id: 1, family_info_id: 5}, 2: {user_id: 2, family_info_id: 5}, "
        "3: {user_id: 3, family_info_id: 6}}");
    server.answer = [](const auto&)
    { return R"({"family_member_info_set": {"2": {"user_id": "2", "family_info_id": "5"}}})"; };
    // Just guild 5 is asked about. Member 1 is missing from its answer and goes, member 2 is
    // confirmed, and member 3 stays because guild 6 was not part of the question.
    FamilyInfoUtil::GetOtherFamily(5, Answered());
    Frames(10);
    EXPECT_FALSE(model().family_member_info_set().ContainsKey("1"));
    EXPECT_TRUE(model().family_member_info_set().ContainsKey("2"));
    EXPECT_TRUE(model().family_member_info_set().ContainsKey("3"));
}

TEST_F(FamilyInfoUtilTest, TheNextPlayerStartsWithoutTheLastOnesGuild)
{
    BeMember();
    FillModel(R"(user_flag_list: [{key: family_leave, value: 99}, {key: family_stand_by, value: "3,4"}])");
    EXPECT_THAT(FamilyInfoUtil::joinRequestFamily(), ElementsAre("3", "4"));
    // Membership, cool time and pending requests all belong to the session, so ending it must
    // leave none of them to whoever signs in next.
    platform::Globals::EndSession();
    EXPECT_FALSE(FamilyInfoUtil::meMemberInfo());
    EXPECT_EQ(FamilyInfoUtil::familyJoinCoolTime(), "");
    EXPECT_THAT(FamilyInfoUtil::joinRequestFamily(), IsEmpty());
}

TEST_F(FamilyInfoUtilTest, TenLinesAMinute)
{
    // Seconds before the colon, number of lines after it.
    FamilyInfoUtil::SetMessageLimit("60:10");
    for (int i = 0; i < 10; ++i)
        EXPECT_EQ(FamilyInfoUtil::CheckMessageLimit(), 0) << i;
    clock->Advance(45.5);
    // 60 - 45.5 leaves 14.5 seconds, reported as the whole number 14. Zero means that a line may
    // be sent, so the result is both the verdict and the waiting time.
    EXPECT_EQ(FamilyInfoUtil::CheckMessageLimit(), 14);
    clock->Advance(14.5);
    // Exactly 60 seconds after the first lines the limit is lifted. The refused attempt in between
    // did not prolong the wait.
    EXPECT_EQ(FamilyInfoUtil::CheckMessageLimit(), 0);
}
}
}
