/*
 * Plays a match on the end times of its players: whatever one wins or loses moves his EndTm. After
 * Start or Continue, Play is called for each second. It reports and rewards the knock-outs it
 * finds marked, lets the bots act, and ends with Tell, which marks those whose time is up. A
 * knock-out found by Tell therefore counts in the next Play. Moves such as AttackBot or
 * ExplodeBomb can come between ticks and pass over a target who is out.
 */
#include "versus/match/rules/BlitzRoom.h"

#include "versus/match/rules/BlitzConfig.h"
#include "versus/match/rules/RemainFive.h"

#include <algorithm>
#include <ranges>

namespace game
{
BlitzRoom::BlitzRoom(const MatchValues& values, platform::Generator& random, BotTargeting targeting)
    : _values(values), _random(random), _targeting(targeting)
{
}

BlitzBot& BlitzRoom::Add(BlitzBot player)
{
    // A known id gives back the player who is there, and the new record is dropped.
    if (BlitzBot* known = Find(player.UserId))
        return *known;
    return *_players.emplace_back(std::make_unique<BlitzBot>(std::move(player)));
}

BlitzBot* BlitzRoom::Find(std::string_view id) const
{
    const auto found = std::ranges::find(_players, id, [](const auto& player) -> std::string_view
                                         { return player->UserId; });
    return found == _players.end() ? nullptr : found->get();
}

int BlitzRoom::PlayingCount() const
{
    return static_cast<int>(
        std::ranges::count(_players, false, [](const auto& player) { return player->IsOut; }));
}

bool BlitzRoom::IsOver() const
{
    return PlayingCount() <= 1;
}

// Bots win and lose whole seconds only. Without a head start of their own, many would end at the very same
// hundredth, as no people do.
void BlitzRoom::Start(int64_t now)
{
    // With now at 1000000, a person ends at 1065000 and a bot somewhere from there to 1065999.
    for (const auto& player : _players)
        player->EndTm =
            now + BlitzConfig::ROYAL_START_TIME * 1000 + (player->IsPerson ? 0 : _random.Range(0, 1000));
    Continue(now, now);
}

void BlitzRoom::Continue(int64_t startTm, int64_t now)
{
    _startTm = startTm;
    // Whole seconds played so far: 12500 milliseconds give 12, from which Play counts on.
    _seconds = static_cast<int>((now - startTm) / 1000);
    for (const auto& player : _players)
    {
        player->IsOut = player->CalculateUserState(now) == BlitzBot::EState::finished;
        // Who is out at this point counts as reported, so the next Play does not announce him.
        if (player->IsOut)
            _reported.insert(player.get());
    }
    // Counted after the marks are set, or the first Play would pay the survivors for old
    // knock-outs.
    _aliveUserCount = PlayingCount();
}

BlitzRoom::Tick BlitzRoom::Play(int64_t now)
{
    ++_seconds;
    Tick tick;
    // This and the rewards read the marks that the last Tell or a Leave has set, so they come
    // before this tick's Tell sets new ones.
    ReportKnockOuts(tick);
    RewardSurvivors(tick);
    ChooseTargets(now);
    for (const auto& player : _players)
        if (!player->IsPerson && !player->IsOut && !areBotsIdle)
            TakeTurn(*player, now, tick);
    tick.users = Tell(now);
    return tick;
}

std::vector<WSBlitzGameData::UserDataPtr> BlitzRoom::Tell(int64_t now)
{
    // Has to come first, because the records below copy EndTm and make each finish final.
    PartEnds(now);
    std::vector<WSBlitzGameData::UserDataPtr> users;
    for (const bool isPerson : {true, false})
        for (const auto& player : _players)
            if (player->IsPerson == isPerson)
                users.push_back(player->ToBlitzUserData(now));
    return users;
}

// A bomb can cost more than the time that is left. Whoever plays until then still comes before those who were
// out already, for they may have reported their places. And no two end within the same hundredth of a second,
// since the ranking shows no less.
void BlitzRoom::PartEnds(int64_t now)
{
    constexpr int64_t A_HUNDREDTH = 10;
    int64_t lastEnd = 0;
    std::vector<BlitzBot*> playing;
    for (const auto& player : _players | std::views::reverse) // Of equals, the first to come is ahead.
    {
        if (player->IsOut)
            lastEnd = std::max(lastEnd, player->EndTm);
        else
            playing.push_back(player.get());
    }
    // The sort is stable and the list runs backwards, so of two equal ends the later comer is
    // handled first. If both end at 50000, now is 49500 and the last end was 49000, he keeps 50000
    // and the earlier comer gets 50010, a place ahead.
    std::ranges::stable_sort(playing, {}, &BlitzBot::EndTm);
    for (BlitzBot* player : playing)
    {
        player->EndTm = std::max(player->EndTm, lastEnd + A_HUNDREDTH);
        // Only a finished player moves the limit on; those with time left may still share an end.
        if (player->CalculateUserState(now) == BlitzBot::EState::finished)
            lastEnd = player->EndTm;
    }
}

void BlitzRoom::ReportKnockOuts(Tick& tick)
{
    // The insert succeeds once for each player, so nobody is reported twice, though he stays out.
    for (const auto& player : _players)
        if (player->IsOut && _reported.insert(player.get()).second)
            tick.knockedOut.push_back(player.get());
}

// Whoever plays on wins a second for each who is out since the last tick, and more when the players left are
// told.
void BlitzRoom::RewardSurvivors(Tick& tick)
{
    constexpr int REMAIN_FIVE_SECONDS = 7; // The notice promises 5.
    const int playing = PlayingCount();
    const int before = std::exchange(_aliveUserCount, playing);
    tick.isRemainFive = IsRemainFive(before, playing, static_cast<int>(_players.size()) - 1);
    // If the count falls from 8 to 6, each survivor wins 2 seconds, or 9 when the notice comes in
    // the same tick.
    const int seconds = before - playing + (tick.isRemainFive ? REMAIN_FIVE_SECONDS : 0);
    for (const auto& player : _players)
        if (!player->IsOut)
            player->AddTime(seconds * 1000);
}

void BlitzRoom::ShiftClocks(int64_t milliseconds)
{
    // An end of 0 is a clock that has not started and must stay 0. Those who are out move too,
    // which keeps their distance to the others in the ranking.
    for (const auto& player : _players)
        player->EndTm += player->EndTm > 0 ? milliseconds : 0;
}

BlitzBot* BlitzRoom::FindPlaying(std::string_view id) const
{
    BlitzBot* player = Find(id);
    return player && !player->IsOut ? player : nullptr;
}

void BlitzRoom::AttackBot(const std::string& from, std::string_view target, int blockType, int count,
                          int64_t now)
{
    BlitzBot* bot = FindPlaying(target);
    const BlitzBot* attacker = FindPlaying(from);
    if (!bot || !attacker)
        return;
    // Seconds become milliseconds before the attacker's bonus is added: 3.5 seconds and a bonus of
    // 750 make 4250. The attack is only queued here, and no time is taken yet.
    const auto damage = static_cast<int64_t>(_values.BlitzDamage(blockType, 0) * 1000) + attacker->BombBonus;
    bot->AddAttackData(
        {.FromId = from, .AttackType = blockType, .Damage = damage, .Count = count, .Tm = now});
}

void BlitzRoom::CreateSpecialBlock(std::string_view id, int specialKind)
{
    AddTime(id,
            static_cast<int64_t>(_values.BlitzAddSecond(static_cast<float>(_seconds), specialKind) * 1000));
}

void BlitzRoom::AddTime(std::string_view id, int64_t milliseconds)
{
    if (BlitzBot* player = FindPlaying(id))
        player->AddTime(milliseconds);
}

void BlitzRoom::ExplodeBomb(std::string_view id, const std::string& from, int64_t milliseconds)
{
    BlitzBot* player = FindPlaying(id);
    if (!player)
        return;
    // Find, not FindPlaying, so the bomb of an attacker who is out by now still brings his bonus
    // and is booked to him. If the attacker is not found, the plain time is taken and nothing is
    // booked.
    if (const BlitzBot* attacker = Find(from))
    {
        milliseconds += attacker->BombBonus;
        player->AddDealingData(from, milliseconds);
    }
    player->AddTime(-milliseconds);
}

void BlitzRoom::Leave(std::string_view id)
{
    BlitzBot* player = FindPlaying(id);
    if (!player)
        return;
    // His clock stops at the time of which the players were last told. Marking him as out at once
    // keeps PartEnds from moving that end, and the next Play reports him.
    player->EndTm = player->LastServerTm;
    player->IsOut = true;
}

std::vector<const BlitzBot*> BlitzRoom::Ranking() const
{
    std::vector<const BlitzBot*> ranking;
    for (const auto& player : _players)
        ranking.push_back(player.get());
    // The latest end comes first; equal ends stay in the order of joining, as in PartEnds.
    std::ranges::stable_sort(ranking, std::greater{}, &BlitzBot::EndTm);
    return ranking;
}
}
