/*
 * Times how the server model takes in one very large answer. LargeAnswer puts together five sets
 * of numbered entries, which Many makes from a template each, and turns them into text before the
 * loop. The loop then hands the same text to the model, so reading the text and filling the model
 * are both measured. The sizes of two sets show at the end whether the answer arrived.
 */
#include "platform/scene/World.h"
#include "server/model/ServerModel.h"

#include <benchmark/benchmark.h>

namespace game
{
namespace
{
using platform::Format;
using platform::JsonNode;
constexpr int FRIENDS = 500;
constexpr int STAGES = 2000;

// So many of the entry, each with its number in place of {0}.
JsonNode Many(int count, std::string_view entry)
{
    JsonNode set = JsonNode::Object();
    // The keys count from 1, but the number inside an entry starts at 100,001, so it has six
    // digits throughout. {1} stands for 190 letters x, and a template without it leaves them out.
    // Doubled braces come out as single ones, and the relaxed parser takes keys without quotes.
    for (int number = 1; number <= count; ++number)
        set.Set(std::to_string(number),
                JsonNode::ParseRelaxed(Format(entry, 100'000 + number, std::string(190, 'x'))));
    return set;
}

// What a player with many friends gets at his login: a megabyte.
std::string LargeAnswer()
{
    JsonNode data = JsonNode::Object();
    data.Set(
        "stage_set",
        Many(STAGES, R"({{season: 1, score: {0}, play_time: 95, star_cnt: 3, cl_rwd_normal: 1, cl_rwd_hard: 0,
        cl_rwd_very_hard: 0, bonus_stage_reward_level: 0, stage_num: {0}}})"));
    data.Set(
        "friend_set",
        Many(FRIENDS, R"({{user_id: {0}, inv_cv: 1, invite_cnt: 2, player_id: "player-{0}", platform_id: {0},
        invite_send_time: 1615388400000, heart_gift_send_time: 1615388400000, heart_request_send_time: 1615388400000,
        user_data: {{sess_tm: 1615388400, msg_blocked: 1, gift_bogo_cv: 0, bogo_cv: 0, attend_type: 1, invite_count: 3, push_disabled: 0}}}})"));
    data.Set(
        "friend_stage_set",
        Many(FRIENDS, R"({{user_id: {0}, season: 1, current_stage: 812, current_episode: 41, star1_cnt: 100,
        star2_cnt: 200, star3_cnt: 500, star4_cnt: 0, star5_cnt: 0}})"));
    data.Set(
        "friend_ranking_info_set",
        Many(FRIENDS, "{{stage: 812, top_league_stage: 0, updated: 1615388400000, family_info_id: {0}}}"));
    // The long filler goes into two addresses of each profile: 500 * 2 * 190 makes 190,000 bytes
    // of the answer.
    data.Set(
        "adventure_user_profile_set",
        Many(FRIENDS, R"({{id: {0}, name: "player-{0}", nickname: "Friend {0}", custom_ids: "10002,12002",
        img_url: "https://pictures.example/{1}", img_url_ex: "https://pictures.example/large/{1}", img_visible: 1, changed_cnt: 0,
        gender: 1, etc: 0, flag: 0, age: 30, birthday: "1991-03-10", age_updated: "2021-03-10 15:00:00"}})"));
    return R"({"_stm": 1615388400000, "data": )" + data.ToText() + "}";
}

// The aim is one frame, 16 ms. Each round also drops the records of the one before.
void ApplyLargeAnswer(benchmark::State& state)
{
    const platform::World world;
    ServerModel& model = ServerModel::Instance();
    const std::string answer = LargeAnswer();
    for (auto _ : state)
        model.ParseServerResponse({}, answer);
    // Checked once, after the last round. Every round brings the same 2000 stages and 500 friends,
    // so the expected counts don't depend on the number of rounds.
    if (model.stage_set().Count() != STAGES || model.friend_set().Count() != FRIENDS)
        state.SkipWithError("the answer wasn't applied");
    state.counters["answer bytes"] = static_cast<double>(answer.size());
}
BENCHMARK(ApplyLargeAnswer)->Unit(benchmark::kMillisecond);
}
}
