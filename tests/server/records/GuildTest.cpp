/*
 * Checks what the guild records work out from their raw fields and from the rest of the model, and
 * what they pass on to the pages. A test fills tables or the model, decodes a record and reads its
 * derived values, while the pages are a port that merely stores what it was last told. Several
 * results depend on state left by earlier steps, such as a guild name already looked up or the
 * latest message, so steps within a test can't be reordered freely.
 */
#include "realtime/chat/ChatMessageModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/guild/LuckyBagFamilyInfo.h"
#include "server/records/guild/UserFamilyShopData.h"
#include "server/records/mail/AdventureMessage.h"
#include "server/records/ports/GuildRecordsPort.h"
#include "server/records/rankings/RankingInfo.h"
#include "server/records/rankings/UserRankingInfo.h"
#include "tests/server/ModelFixture.h"

using namespace platform;
using testing::ElementsAre;

namespace game::ServerDatas
{
namespace
{
struct Pages : GuildRecordsPort
{
    void SetFamilyJoinCoolTime(const std::string& time) override { coolTime = time; }
    void SetJoinRequestFamily(std::vector<std::string> ids) override { requests = std::move(ids); }
    void SetMeMemberInfo(RecordPtr<FamilyMemberInfo> member) override { me = std::move(member); }

    std::string coolTime;
    std::vector<std::string> requests;
    RecordPtr<FamilyMemberInfo> me;
};

class GuildTest : public ModelFixture
{
protected:
    // pages is declared further down, but members are initialized before this body runs, so the
    // port gets a finished object.
    GuildTest() { GuildRecordsPort::Use(pages); }

    const std::shared_ptr<Pages> pages = std::make_shared<Pages>();
};

TEST_F(GuildTest, AGuildReadsItsNumbersAndForgetsThemWhenLeft)
{
    FillTable("family_level", "{level: 3, max_member_cnt: 25}");
    const auto numbers = [](const FamilyInfo& guild)
    {
        return Format("{0} level {1}, {2}/{3}, type {4}", guild.hasFamily(), guild.Level(),
                      guild.CurrentMemberCount(), guild.MaxMemberCount(), static_cast<int>(guild.JoinType()));
    };
    // More places left than the level allows gives 0 members, not 25 - 30 = -5. An id of 0 means
    // no guild.
    EXPECT_EQ(numbers(*Decode<FamilyInfo>("{id: 0, level: 3, left_member_cnt: 30, type: PRIVATE}")),
              "False level 3, 0/25, type 1");
    FillModel("family_info: {id: 12, level: 3, left_member_cnt: 5, type: 2, master_user_id: 9}");
    EXPECT_EQ(numbers(*model().family_info()), "True level 3, 20/25, type 2");

    // Leaving resets level, count and type but not the master, and publishes nothing. The table
    // has no row for level 1, and the maximum comes out as 30.
    model().family_info()->SetEmpty();
    EXPECT_EQ(numbers(*model().family_info()), "False level 1, 30/30, type 1");
    EXPECT_EQ(model().family_info()->master_user_id(), "9");
    EXPECT_THAT(changes, testing::IsEmpty());
}

TEST_F(GuildTest, AGuildExpiresCountedFromItsFirstDecoding)
{
    RunServerClock();
    EXPECT_TRUE(Decode<FamilyInfo>("{id: 1}")->IsExpired());
    SetSystem("server_model_cache_update_interval_mins", "10");
    // The text carries the moment of the first decoding, so reading it again doesn't start the 600
    // s anew.
    const std::string kept = Decode<FamilyInfo>("{id: 1}")->EncodeAsJson().ToText();
    clock->Advance(599);
    const auto again = Decode<FamilyInfo>(kept);
    EXPECT_FALSE(again->IsExpired());
    clock->Advance(1);
    EXPECT_TRUE(again->IsExpired());
}

TEST_F(GuildTest, ThePagesLearnOfThePlayersMembershipAndApplications)
{
    using enum FamilyMemberInfo::EMemberType;
    RunServerClock();
    // Member types are matched by case, so sub_master falls back to MEMBER. The clock stands at
    // 12:00 UTC on January 1, 2026, and the attendance dated December 31 still counts as today.
    FillModel(R"(user_info: {id: 7},
                 family_member_info_list: [{user_id: 7, member_type: SUB_MASTER, attended: "2025-12-31 22:00:00"},
                                           {user_id: 8, member_type: sub_master}],
                 user_flag_list: [{key: family_stand_by, value: "3,4,"}, {key: family_leave, value: 99}])");
    ASSERT_EQ(pages->me, model().family_member_info_list()[0]);
    EXPECT_EQ(pages->me->MemberType(), SUB_MASTER);
    EXPECT_TRUE(pages->me->IsAttendToday());
    EXPECT_TRUE(pages->me->IsExpired());
    EXPECT_EQ(model().family_member_info_list()[1]->MemberType(), MEMBER);
    EXPECT_FALSE(model().family_member_info_list()[1]->IsAttendToday());
    // The comma at the end of the flag yields an empty third entry.
    EXPECT_THAT(pages->requests, ElementsAre("3", "4", ""));

    // A flag without a value empties the requests and leaves the cool time alone.
    FillModel("user_flag: {key: family_stand_by}");
    EXPECT_THAT(pages->requests, testing::IsEmpty());
    EXPECT_EQ(pages->coolTime, "99");
}

TEST_F(GuildTest, RankingsKeepTheGuildAsTheyFirstFoundIt)
{
    RankingInfo other;
    other.SetUserId("8");
    // The text null doesn't replace the 8, whose guild 3 is found below.
    other.SetUserId("null");
    UserRankingInfo own;
    FillModel("family_member_info_set: {8: {family_info_id: 3}}");
    EXPECT_FALSE(other.FamilyInfoData());
    EXPECT_FALSE(own.FamilyInfoData());

    for (const char* name : {"Owls", "Foxes"})
    {
        FillModel(Format("family_info_set: {{3: {{name: {0}}}}}, family_info: {{id: 4, name: {0}}}", name));
        // The first pass finds Owls and keeps it, whereas the failed searches above weren't kept.
        // In the second pass the model says Foxes, but the rankings still answer Owls.
        EXPECT_EQ(other.FamilyInfoData().value().name, "Owls");
        EXPECT_EQ(own.FamilyInfoData().value().name, "Owls");
    }
    model().family_info()->SetEmpty();
    EXPECT_FALSE(own.FamilyInfoData());
}

TEST_F(GuildTest, TheLuckyBagIsEncodedAsItIsRead)
{
    EXPECT_EQ(
        Decode<LuckyBagFamilyInfo>("{count: 3, lucky_coin: abc, shared: false}")->EncodeAsJson().ToText(),
        R"({"lucky_coin":"0","count":"3","shared":""})");
}

TEST_F(GuildTest, TheShopRenewsTwiceADay)
{
    EXPECT_EQ(UserFamilyShopData().GetLeftTime().ticks, -1);
    for (const auto& [time, hoursLeft] :
         {std::pair{"10:30", 0.5}, {"11:00", 10}, {"21:00", 14}, {"23:30", 11.5}})
    {
        SetLocalServerTime(*DateTime::Parse(std::string("2021-03-10 ") + time));
        // Renewals fall at 11:00 and 21:00. On the stroke the next one counts, so at 21:00 it is
        // 14 hours off.
        EXPECT_EQ(Decode<UserFamilyShopData>("{}")->GetLeftTime().TotalHours(), hoursLeft) << time;
    }

    FillTable("family_shop", "{id: 1}, {id: 5}");
    const auto shop = Decode<UserFamilyShopData>(R"({bought_slot: "3,5,12"})");
    // Slots are compared whole, so the 12 doesn't make 1 bought. The 2 isn't in the table and
    // counts as bought.
    EXPECT_TRUE(shop->IsBuy(5));
    EXPECT_FALSE(shop->IsBuy(1));
    EXPECT_TRUE(shop->IsBuy(2));
}

TEST_F(GuildTest, AKeptMessageBecomesALineOfTheChat)
{
    FillModel("adventure_user_profile_set: {8: {nickname: Bo}}");
    const auto message =
        Decode<AdventureMessage>("{m_id: 4, created: 500, message_key: k, sender_id: 8, completed: TRUE, "
                                 "responses: 2, value: none, limit_res_cnt: 5}");
    const auto line = message->ToChatMessageModel();
    EXPECT_EQ(Format("{0} {1} {2} {3} {4}", line->m_id(), line->created(), line->key(), line->senderName(),
                     line->completed()),
              "4 500 k Bo True");
    EXPECT_EQ(line->content(), Text(R"({limit_res_cnt: "5", responses: "2"})"));

    // An older message is ignored, while one of the same time, 500, takes the place.
    AdventureMessage::SetLatestMessage(Decode<AdventureMessage>("{created: 499}"));
    EXPECT_EQ(AdventureMessage::GetLatestMessage(), message);
    AdventureMessage::SetLatestMessage(Decode<AdventureMessage>("{created: 500}"));
    EXPECT_NE(AdventureMessage::GetLatestMessage(), message);
}
}
}
