// Who damaged whom, and the friendly games that the guild hears of.
#include "realtime/ports/ContributionPort.h"
#include "realtime/records/guild/WSCreateGameData.h"
#include "realtime/records/guild/WSShoutFriendlyStatusUpdate.h"
#include "realtime/records/versus/WSShoutUpdateUserStatus.h"
#include "tests/realtime/records/Payloads.h"
#include "tests/server/ModelFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace game
{
namespace
{
// The fixture is the contribution port itself, so a test sets talent and boost as plain members
// and the next record that is read sees them.
class StatusRecordsTest : public ModelFixture, ContributionPort
{
protected:
    StatusRecordsTest()
    {
        // The deleter is empty because the port is the fixture, which the test framework destroys.
        ContributionPort::Use({static_cast<ContributionPort*>(this), [](auto*) {}});
        FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}, "
                  "adventure_user_profile_set: {8: {id: 8, nickname: Bo}}");
    }

    // Who was damaged, and by whom; "refused" for no record.
    static Texts DamagesOf(const std::string& damages)
    {
        // Wraps the damages in an otherwise complete update, so that a refusal can only come from
        // them.
        const auto status = WSShoutUpdateUserStatus::Create(
            PayloadOf("{m_type: UPDATED_USER_STATUS, damages: " + damages + "}"));
        if (!status)
            return {"refused"};
        Texts texts;
        for (const auto& damage : status->GetDamages())
        {
            // One text for each damaged player, followed by his attackers: [8, {9: 300}] becomes
            // "8: 9=300".
            texts.push_back(damage.UserId + ":");
            for (const auto& [attacker, dealt] : damage.DealingData)
                texts.back() += platform::Format(" {0}={1}", attacker, dealt);
        }
        return texts;
    }

    Talent talent;
    // Empty means that the boost is off. The port then reports it as not enabled, with a value of
    // 0.
    std::optional<float> boost;

private:
    Talent AdditionalContributePoint() const override { return talent; }
    bool IsRoyalBoostEnable() const override { return boost.has_value(); }
    float BoostValue() const override { return boost.value_or(0); }
};

TEST_F(StatusRecordsTest, WhoIsKnockedOut)
{
    // The bonus_target is a number and not a list. It reads as empty and doesn't cost the record
    // its other fields.
    const auto status = WSShoutUpdateUserStatus::Create(
        PayloadOf("{m_type: UPDATED_USER_STATUS, tm: 5, finish_target: [8, bot_1t0@3], bonus_target: 8}"));
    ASSERT_TRUE(status);
    EXPECT_EQ(status->tm, 5);
    // Ids come out as texts, whether they were sent as numbers or as texts.
    EXPECT_THAT(status->GetFinishTarget(), ElementsAre("8", "bot_1t0@3"));
    EXPECT_THAT(status->GetBonusTarget(), IsEmpty());
    EXPECT_THAT(status->GetDamages(), IsEmpty());
    EXPECT_FALSE(WSShoutUpdateUserStatus::Create(PayloadOf("{m_type: UPDATED, finish_target: [8]}")));
}

TEST_F(StatusRecordsTest, DamagesCountOnlyAsAWhole)
{
    // An entry without an id or without attackers is skipped, a damage that is no number counts as
    // 0, and elements after the second are ignored.
    EXPECT_THAT(DamagesOf("[[8, {9: 300, 10: much}], [9, {}], [null, {8: 1}], [10, {8: \"4000\"}, more]]"),
                ElementsAre("8: 9=300 10=0", "10: 8=4000"));
    // An entry of the wrong shape refuses the whole record, even if a sound one stands before it
    // as in the first case.
    for (const char* damages : {"[[8, {9: 300}], soon]", "[[8]]", "[[8, 300]]", "[[]]"})
        EXPECT_THAT(DamagesOf(damages), ElementsAre("refused")) << damages;
}

TEST_F(StatusRecordsTest, TalentAndBoostAddToTheOwnDamageOnly)
{
    // At level 0 the talent adds nothing, whatever its value.
    talent = {.level = 0, .value = 0.5f};
    EXPECT_THAT(DamagesOf("[[8, {7: 300, 9: 300}]]"), ElementsAre("8: 7=300 9=300"));
    talent.level = 2;
    // The value of 0.5 adds 500 to the player's own damage: 300 + 500 = 800. The attacker 9 keeps
    // his 300.
    EXPECT_THAT(DamagesOf("[[8, {7: 300, 9: 300}]]"), ElementsAre("8: 7=800 9=300"));
    boost = 0.05f;
    // The boost of 0.05 adds another 50 to the talent's 500: 300 + 500 + 50 = 850.
    EXPECT_THAT(DamagesOf("[[8, {7: 300}]]"), ElementsAre("8: 7=850"));
    // Talent and boost are still on, and the sum stops at the largest 64-bit number instead of
    // wrapping round.
    EXPECT_THAT(DamagesOf("[[8, {7: 9223372036854775807}]]"), ElementsAre("8: 7=9223372036854775807"));
}

TEST_F(StatusRecordsTest, AFriendlyGameIsOneLineOfTheChat)
{
    const auto update = WSShoutFriendlyStatusUpdate::Create(
        PayloadOf("{m_type: FRIENDLY_MATCH_STATUS, user_count: 3, tm: 5000, status: WAITING, game_id: "
                  "\"game:1\", owner: 8}"));
    ASSERT_TRUE(update);
    // The game id serves as the key, so later updates of the same game can find the same line.
    const auto line = update->ParseToChatMessage();
    EXPECT_EQ(line->m_id(), 15);
    EXPECT_EQ(line->key(), "game:1");
    // Here tm is taken as it is, in contrast to an opened game, whose tm is multiplied by 1000.
    EXPECT_EQ(line->created(), 5000);
    // Id and name are joined for the check, and both are "8": the owner's id is used as the name
    // although his profile says Bo.
    EXPECT_EQ(line->senderId() + line->senderName(), "88");
    EXPECT_EQ(Text(line->content()), Text("{status: WAITING, user_count: \"3\"}"));

    // Only the type is needed. A status of "none" is read as an empty text.
    const auto blank =
        WSShoutFriendlyStatusUpdate::Create(PayloadOf("{m_type: FRIENDLY_MATCH_STATUS, status: none}"));
    ASSERT_TRUE(blank);
    EXPECT_EQ(blank->status, "");
    EXPECT_FALSE(
        WSShoutFriendlyStatusUpdate::Create(PayloadOf("{m_type: CREATE_GAME, game_id: g, owner: 8}")));
}

TEST_F(StatusRecordsTest, AnOpenedGameIsReadLiveAndFromTheHistory)
{
    // The live form does without a readable tm, the stored form doesn't. An owner "null" counts as
    // missing, and the type has to match in case.
    const struct
    {
        const char* game;
        bool isLive;
        bool isStored;
    } CASES[] = {
        {"{m_type: CREATE_GAME, game_id: g, owner: 8, tm: 60}", true, true},
        {"{m_type: CREATE_GAME, game_id: g, owner: 8}", true, false},
        {"{m_type: CREATE_GAME, game_id: g, owner: 8, tm: soon}", true, false},
        {"{m_type: CREATE_GAME, game_id: g, owner: \"null\", tm: 60}", false, false},
        {"{m_type: CREATE_GAME, owner: 8, tm: 60}", false, false},
        {"{m_type: create_game, game_id: g, owner: 8, tm: 60}", false, false},
    };
    for (const auto& [game, isLive, isStored] : CASES)
    {
        EXPECT_EQ(WSCreateGameData::Create(PayloadOf(game)).has_value(), isLive) << game;
        EXPECT_EQ(WSCreateGameData::Create(Json(game)).has_value(), isStored) << game;
    }

    auto game = WSCreateGameData().SetGameId("g").SetOwner("8").SetTm(60);
    EXPECT_FALSE(game.IsMyGame());
    const auto line = game.ParseToChatMessage();
    EXPECT_EQ(line->m_id(), 10003);
    // Key and name in one text: "g" and "Bo", the name coming from the owner's profile.
    EXPECT_EQ(line->key() + line->senderName(), "gBo");
    // The tm of an opened game is in seconds and a line's created in milliseconds, so 60 becomes
    // 60,000.
    EXPECT_EQ(line->created(), 60'000);
    EXPECT_EQ(line->content(), game.ToMessage());
    EXPECT_EQ(Text(game.ToMessage()), Text("{game_id: g, m_type: CREATE_GAME, owner: \"8\", tm: \"60\"}"));
    // A time beyond the calendar is held at its last year, so that a huge tm can't break the
    // conversion.
    EXPECT_EQ(game.SetTm(INT64_MAX).dt.Utc().Year(), 9999) << "whatever a server sends";
}
}
}
