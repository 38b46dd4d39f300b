// What rooms say of their games, as it comes and as it is refused.
#include "realtime/records/WSShout.h"
#include "realtime/records/versus/WSBattleData.h"
#include "tests/realtime/records/Payloads.h"
#include "tests/server/ModelFixture.h"

using testing::ElementsAre;

namespace game
{
namespace
{
using UserData = WSBlitzGameData::UserData;
using EState = UserData::EState;

class VersusRecordsTest : public ModelFixture
{
protected:
    // Makes 7 the player, which is what GetMyData and IsMe go by.
    VersusRecordsTest() { FillModel("user_info: {id: 7}"); }

    // What each player of the game is known by.
    static Texts Players(const WSBlitzGameData& game)
    {
        Texts players;
        // The last column is ServerTM, which each player takes from the tm of the game and not
        // from his own state_tm.
        for (const auto& user : game.GetUsers())
            players.push_back(platform::Format("{0} {1} {2} {3} {4} {5}", user->id, user->grade, user->score,
                                               platform::EnumName(user->state), user->until_tm,
                                               user->ServerTM));
        return players;
    }
};

TEST_F(VersusRecordsTest, ActionsInAGame)
{
    // An empty text for read means that the action is refused, which happens without a user_id or
    // with a type that isn't spelled exactly. Other fields are lenient: a value that is no number
    // and a missing count become 0, and a target "null" becomes empty, which shows as two spaces.
    const struct
    {
        const char* payload;
        const char* read; // Type, who, target, value, count, emoji.
    } CASES[] = {
        {"{type: attack, user_id: 8, target: \"7\", value: -3, count: 2}", "attack 8 7 -3 2 "},
        {"{type: attack, user_id: \"8\", target: \"null\", value: \"3\"}", "attack 8  3 0 "},
        {"{type: emoji, user_id: 8, chat_value: smile, name: Bo}", "emoji 8  0 0 smile"},
        {"{type: attack_point, user_id: 8, value: 5000}", "attack_point 8  5000 0 "},
        {"{type: bomb_explosion, user_id: 8, value: soon}", "bomb_explosion 8  0 0 "},
        {"{type: add_block, user_id: 8, value: 12}", "add_block 8  12 0 "},
        {"{type: ATTACK, user_id: 8}", ""},
        {"{type: attack, target: 7}", ""},
        {"{type: attack, user_id: None}", ""},
        {"{user_id: 8}", ""},
    };
    for (const auto& [payload, read] : CASES)
    {
        const auto action = WSBattleData::Create(PayloadOf(payload));
        const std::string text =
            action ? platform::Format("{0} {1} {2} {3} {4} {5}", action->type, action->user_id,
                                      action->target, action->value, action->count, action->chat_value)
                   : "";
        EXPECT_EQ(text, read) << payload;
    }
}

TEST_F(VersusRecordsTest, AShoutIsWhatItsTypeSays)
{
    const struct
    {
        const char* payload;
        // This is the index in the variant, so reordering the alternatives of WSShout changes
        // these numbers. No value means that the shout is refused.
        std::optional<size_t> kind; // Its place among the shouts.
    } CASES[] = {
        {"{m_type: READY_GAME}", 7},
        {"{m_type: ready_game}", {}},
        {"{m_type: START_GAME, name: n, body: b, tm: 0}", 8},
        {"{m_type: FINISHING_GAME, name: n, body: b, tm: \"5\"}", 8},
        {"{m_type: TYPE_TEMP_REMAIN_FIVE_TIMES, name: n, body: \"5\", tm: 5}", {}},
        {"{m_type: RUNNING_GAME, name: n, body: b}", {}},
        {"{m_type: RUNNING_GAME, name: \"null\", body: b, tm: 5}", {}},
        {"{m_type: USER_LOADING, name: n, body: b, tm: 5}", 9},
        {"{m_type: START_LOADING, name: n, body: b, tm: -5}", {}},
        {"{m_type: START_LOADING, name: n, tm: 5}", {}},
        {"{m_type: FINISH_GAME, name: n, body: b, tm: 5}", 10},
        {"{m_type: FINISH_GAME, body: b, tm: 5}", {}},
        {"{name: n, body: b, tm: 5}", {}},
    };
    for (const auto& [payload, kind] : CASES)
    {
        // Only a shout that was read has an index. READY_GAME gets by with its type, while the
        // kinds 8 to 10 also need name, body and tm. A tm of 0 passes and one of -5 doesn't.
        const std::optional<WSShout> shout = ReadShout(PayloadOf(payload));
        EXPECT_EQ(shout ? std::optional(shout->index()) : std::nullopt, kind) << payload;
    }
}

TEST_F(VersusRecordsTest, ARoomCountsDownAndLoads)
{
    const auto ready = WSBlitzReadyData::Create(PayloadOf("{m_type: READY_GAME, left_tm: 12, tm: 5}"));
    ASSERT_TRUE(ready);
    EXPECT_EQ(ready->left_tm, 12);
    EXPECT_EQ(ready->tm, 5);

    // The user 8 is sent both as a text and as a number. Ids are compared as texts, so he is kept
    // once, at his first place.
    const auto loading = WSBlitzLoadingData::Create(
        PayloadOf("{m_type: USER_LOADING, name: n, body: b, tm: 5, loading_users: [\"8\", 7, 8]}"));
    ASSERT_TRUE(loading);
    EXPECT_THAT(loading->loading_users, ElementsAre("8", "7"));
}

TEST_F(VersusRecordsTest, ARunningGameKeepsItsSoundPlayers)
{
    // Unsound users are dropped one by one without refusing the game: 9 for his grade of 0, 10 for
    // the capital in his state, 11 without until_tm, 12 for an unknown state, 13 without state_tm,
    // and 14 for not being an object. The ranked list then adds only players not yet known, so 15
    // joins, while 7 keeps the grade 3 and the state from users.
    const auto game = WSBlitzGameData::Create(PayloadOf(R"({
        m_type: RUNNING_GAME, name: n, body: b, tm: 1000, tick: 4,
        users: [
            {id: 7, grade: 3, score: 250, until_tm: 70000, state: playing, state_tm: 900},
            {id: "bot_3t2@5", grade: "99", until_tm: "60000", state: finished, state_tm: "0"},
            {id: 9, grade: 0, until_tm: 1, state: playing, state_tm: 1},
            {id: 10, grade: 1, until_tm: 1, state: Playing, state_tm: 1},
            {id: 11, grade: 1, state: playing, state_tm: 1},
            {id: 12, grade: 1, until_tm: 1, state: none, state_tm: 1},
            {id: 13, grade: 1, until_tm: 1, state: playing},
            14
        ],
        ranked: [
            {id: 7, grade: 5, until_tm: 1, state: leave, state_tm: 1},
            {id: 15, grade: 5, until_tm: 1, state: leave, state_tm: 1}
        ]})"));
    ASSERT_TRUE(game);
    EXPECT_EQ(game->tick, 4);
    // The bot has no score and gets 0. His grade and until_tm were sent as texts and are read as
    // numbers.
    EXPECT_THAT(Players(*game), ElementsAre("7 3 250 playing 70000 1000",
                                            "bot_3t2@5 99 0 finished 60000 1000", "15 5 0 leave 1 1000"));
    ASSERT_TRUE(game->GetMyData());
    EXPECT_TRUE(game->GetMyData()->IsMe());
    EXPECT_TRUE(game->GetUserData("bot_3t2@5")->IsAI());
    // A dropped player can't be looked up either.
    EXPECT_FALSE(game->GetUserData("9"));
}

TEST_F(VersusRecordsTest, WhoHasDroppedOutStaysOut)
{
    // The fifth number is the state's time and the last one until_tm, in milliseconds.
    UserData player("8", 1, 0, EState::playing, 5, 60'000);
    // An update with another id is refused, so a player can't take over somebody else's state.
    EXPECT_FALSE(player.UpdateUserData(UserData("9", 1, 0, EState::leave, 6, 1)));
    EXPECT_TRUE(player.UpdateUserData(UserData("8", 2, 30, EState::play_again, 6, 70'000)));
    // The state play_again counts as playing.
    EXPECT_TRUE(player.IsPlaying());
    EXPECT_EQ(player.until_tm, 70'000);

    // Leaving is final: the update after it is newer and says playing, yet it is refused, and the
    // limit stays at the leave time of 65,000 ms, or 65 seconds.
    player.SetLeaveTime(65'000);
    EXPECT_FALSE(player.UpdateUserData(UserData("8", 2, 30, EState::playing, 7, 80'000)));
    EXPECT_TRUE(player.IsFinished());
    EXPECT_EQ(player.limit_dt(), ServerTime::FromUnixSeconds(65));
    // The limit is held within the calendar, at the year 9999, instead of overflowing.
    player.SetUntilTm(INT64_MAX);
    EXPECT_EQ(player.limit_dt().Utc().Year(), 9999) << "whatever a server sends";
}

TEST_F(VersusRecordsTest, APlayerAsJson)
{
    const auto player = UserData::CreateFromJson(
        Json("{id: 8, score: \"30\", until_tm: 60000, state: playing, state_tm: 5}"));
    ASSERT_TRUE(player);
    // Only id, score and until_tm are written, all as texts. State and state_tm are left out, so
    // this output alone can't be read back by CreateFromJson.
    EXPECT_EQ(player->ToJSON().ToText(), Text("{id: \"8\", score: \"30\", until_tm: \"60000\"}"));
    // Stricter than the users of a running game: a missing score refuses the player. A missing
    // grade is allowed, as above, but not one that is no number.
    for (const char* json : {"{id: 8, until_tm: 6, state: playing, state_tm: 5}",
                             "{id: 8, score: 1, until_tm: 6, state: playing, state_tm: 5, grade: high}",
                             "{id: 8, score: 1, until_tm: 6, state: Playing, state_tm: 5}",
                             "{score: 1, until_tm: 6, state: playing, state_tm: 5}"})
        EXPECT_FALSE(UserData::CreateFromJson(Json(json))) << json;
}

TEST_F(VersusRecordsTest, TheFinalRanking)
{
    // The player is named by uid here, so the row with id is dropped. So are the rank 0 and the
    // second row of 8. A grade of 0 is no reason to drop a row, unlike in a running game.
    const auto finish = WSBlitzGameFinish::Create(PayloadOf(R"({
        m_type: FINISH_GAME, name: n, body: b, tm: 5,
        ranked: [
            {uid: 8, grade: 0, until_tm: 90, rank: 1},
            {id: 9, grade: 1, until_tm: 80, rank: 2},
            {uid: 10, grade: 1, until_tm: 70, rank: 0},
            {uid: 8, grade: 1, until_tm: 60, rank: 4},
            {uid: 7, grade: 1, until_tm: 50, rank: 5}
        ]})"));
    ASSERT_TRUE(finish);
    Texts rows;
    for (const auto& row : finish->GetRank())
        rows.push_back(platform::Format("{0} {1} {2}", row.rank, row.id, row.until_tm));
    // The ranks stay as they were sent, and the dropped rows leave a gap between 1 and 5.
    EXPECT_THAT(rows, ElementsAre("1 8 90", "5 7 50"));
}
}
}
