// Starting, clearing and losing stages.
#include "framework/core/settings/QelBuildSettings.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/stages/Stage.h"
#include "server/statics/story/Episode.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::Episode;
using game::ServerStatics::Stage;

// Follows a player through the stages: he stakes a heart, then clears the stage or loses it, and
// moves on. Clear stores the result but leaves his current stage alone; MoveOn raises it and needs
// that result to be there. The flag isHeartAtStake links the staking to the clear or loss that
// settles it. The star counts that ShowProgress answers with are counted afresh from the stored
// results.
constexpr int MOST_STARS = 3;
// RewardClear picks from these by the difficulty of the stage, so their order matters.
constexpr std::string_view CLEAR_REWARDS[] = {game::ESystem::STAGE_CLEAR_REWARD_NORMAL,
                                              game::ESystem::STAGE_CLEAR_REWARD_HARD,
                                              game::ESystem::STAGE_CLEAR_REWARD_VERY_HARD};

// Who has cleared the last stage stays in the last episode.
int EpisodeOf(const Tables& tables, int stage)
{
    // The rows may come in any order, as the highest number wins. With episodes starting at 1, 21
    // and 41, stage 25 is in the second. It stays 0 if none starts early enough.
    int number = 0;
    for (const Episode& episode : tables.Rows<Episode>("episode"))
        if (episode.start_stage <= stage)
            number = std::max(number, episode.episode_num);
    return number;
}

void StakeHeart(Call& call)
{
    // The hearts are spent now, not when the stage is lost. The flag only remembers that a clear
    // has one to give back.
    call.books.SpendHearts(call.Me(), call.Number("count", 1));
    call.Me().isHeartAtStake = true;
    ShowGoods(call);
}

void ShowResult(Call& call, const std::pair<const std::string, Player::Result>& result)
{
    const auto& [stage, best] = result;
    call.AnswerInSet("stage_set", stage,
                     Record({{"stage_num", stage}, {"star_cnt", best.stars}, {"score", best.score}}));
}

void Clear(Call& call)
{
    Player& me = call.Me();
    // He can clear an earlier stage again, but none beyond his current one.
    const auto stage = call.tables.Get<Stage>("stage", call.Number("stage", 1, me.stage), "stage_id");
    const JsonNode told = call.Json("attr_set");
    const int stars = StarsTold(told);

    const auto [entry, isFirst] = me.results.try_emplace(std::to_string(stage.stage_id));
    Player::Result& best = entry->second;
    // The guild gets only the stars that are new: 3 after a best of 2 adds 1, and 1 after that
    // adds nothing.
    if (me.guild != 0)
        call.books.guilds.WeekOf(me).stars += std::max(stars - best.stars, 0);
    // A phone that has missed the answer tells of the same clear again.
    const bool isKnown = !isFirst && best.stars == stars && best.score == told["score"].Long();
    // Has to follow the two steps above, which compare with the old best. Stars and score are kept
    // apart: 3 stars with 100 points, then 1 star with 500, leave 3 stars and 500.
    best = {.stars = std::max(best.stars, stars), .score = std::max(best.score, told["score"].Long())};
    if (isFirst)
        call.books.guilds.TellOfClear(me, stage.stage_id);
    RewardClear(call, stage, isFirst);
    if (!isKnown)
        EarnPoints(call);
    ShowResult(call, *entry);
    ShowProgress(call);
}

// Play sends "force" too, but in batches. By a call of its own a tester goes wherever he likes.
bool IsJump(const Call& call)
{
    return !call.Asked().isInBatch && call.Flag("force") && !game::QelBuildSettings::IsService();
}

// On the way forward he is taken to have cleared what he skips.
void Jump(Call& call)
{
    Player& me = call.Me();
    const auto stages = call.tables.Rows<Stage>("stage");
    const auto last = std::ranges::max_element(stages, {}, &Stage::stage_id);
    // One past the last stage is where somebody stands who has cleared them all.
    const int64_t target = call.Number("stage", 1, last->stage_id + 1);
    // From stage 5 to 8 this fills in 5, 6 and 7. On the way back it does nothing, and his results
    // stay.
    for (int64_t skipped = me.stage; skipped < target; ++skipped)
    {
        // A stage that he has really cleared keeps its own result.
        const auto [entry, isNew] =
            me.results.try_emplace(std::to_string(skipped), Player::Result{.stars = MOST_STARS});
        if (isNew)
            ShowResult(call, *entry);
    }
    // Compared before the stage is set below. A jump to where he is keeps the old time, which the
    // races use to tell who was there at their start.
    if (me.stage != target)
        me.stageReached = call.now.time;
    me.stage = static_cast<int>(target);
    ShowProgress(call);
}

// The player moves on by one stage at a time, and never back.
void MoveOn(Call& call)
{
    if (IsJump(call))
        return Jump(call);
    Player& me = call.Me();
    // Asking again for a stage that he has reached changes nothing but still gets the progress, so
    // a repeated call doesn't move him twice.
    if (call.Number("stage", 1, me.stage + 1) > me.stage)
    {
        Require(me.results.contains(std::to_string(me.stage)), "he has not cleared the stage before");
        ++me.stage;
        me.stageReached = call.now.time;
    }
    ShowProgress(call);
}

const Handlers STAGES{
    {STAGE_INFO, ShowProgress}, {USERATTR_HEART_DECR, StakeHeart}, {STAGE_ATTR_SET, Clear},
    {STAGE_INFO_SET, MoveOn},   {STAGE_FAIL, LoseStake},
};
}

void LoseStake(Call& call)
{
    // Nothing is taken here, for StakeHeart has already spent it. The clear flag just rules out
    // its return.
    call.Me().isHeartAtStake = false;
    ShowGoods(call);
}

int StarsTold(const JsonNode& attributes)
{
    const int stars = attributes["star_cnt"].Int();
    // No stars at all is a valid count, but it has to be told: a missing star_cnt is refused.
    Require(attributes.Has("star_cnt") && stars >= 0 && stars <= MOST_STARS, "star_cnt is no count of stars");
    return stars;
}

void RewardClear(Call& call, const Stage& stage, bool isFirst)
{
    Player& me = call.Me();
    // Resets the flag as it reads it, so that one stake brings back one heart, even if the clear
    // is told twice.
    if (std::exchange(me.isHeartAtStake, false))
        ++me.hearts;
    // A difficulty outside the list takes the nearest reward: 5 pays as 2, and -1 as 0.
    const int difficulty = std::clamp<int>(stage.difficulty, 0, std::size(CLEAR_REWARDS) - 1);
    call.Reward(isFirst ? call.tables.Text(CLEAR_REWARDS[difficulty]) : "");
}

void ShowProgress(Call& call)
{
    const Player& me = call.Me();
    JsonNode info =
        Record({{"current_stage", me.stage}, {"current_episode", EpisodeOf(call.tables, me.stage)}});
    // Each stage counts only under its exact number of stars: one with 3 adds to star3_cnt alone,
    // and one with 0 to none.
    for (int stars = 1; stars <= MOST_STARS; ++stars)
    {
        const auto hasSoMany = [stars](const auto& entry) { return entry.second.stars == stars; };
        const std::string number = std::to_string(stars);
        const auto inLeague = me.leagueClears.find(number);
        info.Set("star" + number + "_cnt", std::ranges::count_if(me.results, hasSoMany));
        info.Set("etc_star" + number + "_cnt", inLeague == me.leagueClears.end() ? 0 : inLeague->second);
    }
    call.Answer("stage_info", std::move(info));
}
}
