/*
 * Checks two rules of the guild on a filled model, without a screen: what a member may do to
 * another, and what keeps the player from joining. Both take the player's own side from the model
 * and the other side as an argument. The tests change the model step by step, and what an earlier
 * step has filled in stays until it is replaced, so their order matters.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "guild/members/JoinRule.h"
#include "guild/model/MemberRights.h"
#include "platform/data/Format.h"
#include "server/records/guild/FamilyInfo.h"
#include "tests/server/ModelFixture.h"

namespace game
{
namespace
{
class GuildRulesTest : public ModelFixture
{
protected:
    GuildRulesTest()
    {
        // Equal to his stage of 12, which is just enough. The guild below asks for 12 as well, so
        // stage 11 fails both.
        SetSystem("familly_unlock_level", "12");
        FillModel(R"(user_info: {id: 7}, stage_info: {current_stage: 12},
                     user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "true"}])");
    }

    // Without texts, the key stands for its own.
    static std::string Obstacle(int members = 3)
    {
        return ObstacleToJoining(*Decode<ServerDatas::FamilyInfo>("{id: 5, req_user_stage: 12}"), members);
    }
};

TEST_F(GuildRulesTest, EachRankHasItsRights)
{
    struct Case
    {
        const char* own;
        const char* other;
        const char* rights;
    };
    // Rights go down the ranks only: a deputy may expel a member but not another deputy, and the
    // master has to demote a deputy before he can expel him. Without a rank of his own there are
    // no rights.
    for (const Case& c : {Case{"MASTER", "SUB_MASTER", "demote "},
                          {"MASTER", "MEMBER", "expel promote "},
                          {"SUB_MASTER", "MEMBER", "expel "},
                          {"SUB_MASTER", "SUB_MASTER", ""},
                          {"SUB_MASTER", "MASTER", ""},
                          {"MEMBER", "MEMBER", ""},
                          {"", "MEMBER", ""}})
    {
        FillModel(platform::Format(
            "family_info: {{id: 5}}, family_member_info_list: [{{user_id: 7, family_info_id: 5, "
            "member_type: \"{0}\"}}]",
            c.own));
        // Builds the other member anew for each question. Rank alone isn't enough: the same rank
        // in guild 6, or the player's own id, has to give nothing.
        const auto rights = [&](int user, int guild)
        {
            const MemberRights over =
                MemberRights::Over(*Decode<ServerDatas::FamilyMemberInfo>(platform::Format(
                    "{{user_id: {0}, family_info_id: {1}, member_type: {2}}}", user, guild, c.other)));
            return std::string(over.mayExpel ? "expel " : "") + (over.mayPromote ? "promote " : "") +
                   (over.mayDemote ? "demote " : "");
        };
        EXPECT_EQ(rights(8, 5), c.rights) << c.own << " over " << c.other;
        EXPECT_EQ(rights(8, 6), "") << "of another guild";
        EXPECT_EQ(rights(7, 5), "") << "himself";
    }
}

TEST_F(GuildRulesTest, TheFirstObstacleIsTold)
{
    model().timeSimulator().SetServerTime(ServerTime::FromUnixSeconds(1'767'225'600));
    EXPECT_EQ(Obstacle(), "");
    EXPECT_EQ(Obstacle(30), "E_LEFT_MEMBER_CNT_IS_ZERO");
    const char* agreed = R"({key: FAM_OPERATIONAL_POLICY, value: "true"})";
    // The list is replaced as a whole, so the consent has to be in it each time, and the flag set
    // before is gone.
    const auto flag = [&](const char* key, const char* value)
    {
        FillModel(
            platform::Format(R"(user_flag_list: [{0}, {{key: {1}, value: "{2}"}}])", agreed, key, value));
    };
    // The guilds he waits for, with commas between them. Guild 5 is the second.
    flag("family_stand_by", "4,5");
    EXPECT_EQ(Obstacle(), "FAMILY_JOIN_WATING");
    for (const char* until : {"1767225601", "1767225601000"}) // Seconds or milliseconds
    {
        flag("family_leave", until);
        EXPECT_EQ(Obstacle(), "FAMILY_NOT_JOIN_TIME") << until;
    }
    // The very second the ban ends he may join again. One second more, as above, still holds him
    // back.
    for (const char* until : {"1767225600", "1767225600000"})
    {
        flag("family_leave", until);
        EXPECT_EQ(Obstacle(), "") << until;
    }

    // From here on the stage stays too low, so each further answer also shows which obstacle is
    // told before it: a missing consent comes before a guild of his own, and that before the stage
    // the guild asks for.
    FillModel("stage_info: {current_stage: 11}");
    EXPECT_EQ(Obstacle(), "TOAST_TEXT_FAMILY_ALERT_5");
    SetSystem("familly_unlock_level", "2");
    EXPECT_EQ(Obstacle(), "TOAST_TEXT_FAMILY_ALERT_7");
    FillModel("family_info: {id: 5}");
    EXPECT_EQ(Obstacle(), "TOAST_TEXT_JOIN_OF_MYFAMILY");
    FillModel("family_info: {id: 6}");
    EXPECT_EQ(Obstacle(), "TOAST_TEXT_FAMILY_ALERT_4");
    FillModel("user_flag_list: []");
    EXPECT_EQ(Obstacle(), "TOAST_TEXT_FAMILY_ALERT_6");
}
}
}
