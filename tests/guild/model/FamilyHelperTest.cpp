/*
 * Checks what is worked out from the server's records about members, attendance, badges and lines
 * that ask for an answer. Each test fills the records it needs, and some set the clock or a table
 * too, before they call the static functions of FamilyHelper. The player is user 7, so a record or
 * line of 7 is his own.
 */
#include "guild/model/FamilyHelper.h"
#include "realtime/chat/ChatMessageModel.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "tests/server/ModelFixture.h"

namespace game
{
namespace
{
using testing::ElementsAre;

class FamilyHelperTest : public ModelFixture
{
protected:
    FamilyHelperTest() { FillModel("user_info: {id: 7}"); }

    // Keeps the order, so the tests check the ranking along with the choice.
    static Texts Ids(const FamilyHelper::Members& members)
    {
        Texts ids;
        for (const auto& member : members)
            ids.push_back(member->user_id());
        return ids;
    }
};

TEST_F(FamilyHelperTest, TheBestComeFirstAndOfEqualsTheNewest)
{
    // By stage, 7 and 1 share 120 and 7 is the newer. By w_contrib, 2 leads with 10, and among the
    // three with 9 the one without a date comes last. By w_star, the "x" of 7 is no number and
    // ranks below 5.
    FillModel(R"(family_member_info_list: [
        {user_id: 1, w_contrib: 9, w_star: 5, current_stage: 120, created: "2025-01-01"},
        {user_id: 2, w_contrib: 10, w_star: 5, current_stage: 95},
        {user_id: 7, w_contrib: 9, w_star: x, current_stage: 120, created: "2025-06-01"},
        {user_id: 4, w_contrib: 9, w_star: 5, current_stage: 95}])");
    EXPECT_THAT(Ids(FamilyHelper::GetSortedFamilyInfoList()), ElementsAre("7", "1", "2", "4"));
    EXPECT_THAT(Ids(FamilyHelper::GetCpRankingList()), ElementsAre("2", "7", "1", "4"));
    EXPECT_THAT(Ids(FamilyHelper::GetClearRankingList()), ElementsAre("1", "2", "4", "7"));
    EXPECT_EQ(FamilyHelper::GetUsetCPRankData()->user_id(), "7");
    // 120 + 95 + 120 + 95.
    EXPECT_EQ(FamilyHelper::GetFamilyTotalStage(FamilyHelper::GetCpRankingList()), 430);
}

TEST_F(FamilyHelperTest, AttendanceGoesByTheServersDays)
{
    SetLocalServerTime({2026, 1, 1, 21});
    clock->utcTicks += platform::TimeSpan::TICKS_PER_DAY; // His phone's clock is wrong.
    // Today begins at midnight: 23:59:59 is too early for user 1, and 00:00:00 counts for 2 and 7.
    // The other list goes by yesterday_attended alone, from yesterday's midnight on, so 1 isn't in
    // it although he attended yesterday, and 3 is in it with a time of today.
    FillModel(R"(family_member_info_list: [
        {user_id: 1, attended: "2025-12-31 23:59:59", yesterday_attended: "2025-12-30 23:59:59"},
        {user_id: 2, attended: "2026-01-01 00:00:00", yesterday_attended: "2025-12-31 00:00:00"},
        {user_id: 3, attended: "2026-01-01 08:00:00", yesterday_attended: "2026-01-01 07:00:00"},
        {user_id: 7, attended: "2026-01-01 00:00:00", yesterday_attended: "", created: "2025-12-31 23:59:59"}])");
    EXPECT_THAT(Ids(FamilyHelper::GetTodayAttendMembers()), ElementsAre("3", "2", "7"));
    EXPECT_THAT(Ids(FamilyHelper::GetYesterdayAttendMembers()), ElementsAre("3", "2"));
    EXPECT_TRUE(FamilyHelper::IsMeTodayAttend());
    EXPECT_FALSE(FamilyHelper::IsMeYesterDayAttend());
    // He joined 21 hours ago, but on the day before. Calendar days count, not 24 hours.
    EXPECT_TRUE(FamilyHelper::IsJoinedAfterOneDay());
    FillModel(R"(family_member_info_list: [{user_id: 7, created: "2026-01-01 00:00:00"}])");
    EXPECT_FALSE(FamilyHelper::IsMeTodayAttend());
    EXPECT_FALSE(FamilyHelper::IsJoinedAfterOneDay());
}

// His record has come before midnight.
TEST_F(FamilyHelperTest, ALuckyBagIsForWhoCameTheDayBeforeAndGoesAtMidnight)
{
    // Five minutes past midnight. What the record calls attended was today when it came and is
    // yesterday now, and that has to give him a share in today's bag. The bag of 23:50 is gone,
    // though he had come the day before that too.
    SetLocalServerTime({2026, 1, 2, 0, 5});
    FillModel(R"(family_member_info_list: [
        {user_id: 7, attended: "2026-01-01 21:00:00", yesterday_attended: "2025-12-31 21:00:00"}])");
    const auto hasShareInBagOf = [](const platform::DateTime& time)
    {
        ChatMessageModel bag(EChatMsgID::FAMILY_POCKET_MESSAGE);
        bag.SetCreated(static_cast<int64_t>(ServerTime::FromCalendar(time).UnixMilliseconds()));
        return FamilyHelper::HasShareIn(bag);
    };
    EXPECT_TRUE(hasShareInBagOf({2026, 1, 2, 0, 1}));
    EXPECT_FALSE(hasShareInBagOf({2026, 1, 1, 23, 50}));
}

TEST_F(FamilyHelperTest, SomeBadgesHaveToBeOwned)
{
    FillModel("adventure_item_set: {13001: {count: 1}, 13002: {count: 0}}");
    // Both edges of the range that has to be owned: 13000 and 13998 are in it, 12999 and 13999 are
    // free. An item with a count of 0 is as good as none.
    for (const auto& [badge, isEnabled] : {std::pair{12999, true},
                                           {13000, false},
                                           {13001, true},
                                           {13002, false},
                                           {13998, false},
                                           {13999, true}})
        EXPECT_EQ(FamilyHelper::IsEnableBadge(badge), isEnabled) << badge;
}

TEST_F(FamilyHelperTest, OnlyLinesThatStillTakeAnAnswerAreCounted)
{
    FillModel("adventure_response_history_set: {answered: {}}");
    const auto line = [](const char* key, const char* sender, const char* content)
    {
        const auto message = std::make_shared<ChatMessageModel>(11);
        message->SetKey(key).SetSenderInfo(sender, "Bo").SetContent(content);
        return message;
    };
    // The list has one line, so the count is 1 if it still takes an answer and 0 if not.
    const auto count = [&](const auto& message) { return FamilyHelper::GetRewardMessageCnt({message}); };
    // A limit of -1 is no limit, so 500 answers don't close it. With a limit of 3, two answers
    // leave room and three don't.
    EXPECT_EQ(count(line("a", "8", R"({"limit_res_cnt": "-1", "responses": "500"})")), 1);
    EXPECT_EQ(count(line("b", "8", R"({"limit_res_cnt": "3", "responses": "2"})")), 1);
    EXPECT_EQ(count(line("c", "8", R"({"limit_res_cnt": "3", "responses": "3"})")), 0);
    EXPECT_EQ(count(line("d", "7", R"({"limit_res_cnt": "3"})")), 0); // His own line.
    EXPECT_EQ(count(line("answered", "8", R"({"limit_res_cnt": "3"})")), 0);
    // Not JSON, as a member may write anything. It has to count as nothing and not break the
    // count.
    EXPECT_EQ(count(line("e", "8", "hello {")), 0);
    // The same content that would count in a line of kind 11. The kind decides, so nobody can make
    // a request by typing one.
    const auto written = line("g", "8", R"({"limit_res_cnt": "3"})");
    written->SetMessageId(EChatMsgID::GEN_MESSAGE);
    EXPECT_EQ(count(written), 0) << "a member has written that";
    const auto luckyBag = line("h", "8", R"({"limit_res_cnt": "3"})");
    luckyBag->SetMessageId(EChatMsgID::FAMILY_POCKET_MESSAGE);
    EXPECT_EQ(count(luckyBag), 0) << "he wasn't there yesterday";
    // With this row for kind 11 the sender must still be in the guild. The lines of 8 counted
    // before without any list of members; now "f" counts only once 8 is in it.
    FillTable("chat_msg", "{id: 11, no_member: 0}");
    EXPECT_EQ(count(line("f", "8", R"({"limit_res_cnt": "3"})")), 0) << "he has left";
    FillModel("family_member_info_list: [{user_id: 8}]");
    EXPECT_EQ(count(line("f", "8", R"({"limit_res_cnt": "3"})")), 1);
}
}
}
