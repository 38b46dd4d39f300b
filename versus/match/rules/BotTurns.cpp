// What bots do in a tick.
#include "versus/match/rules/BlitzRoom.h"

#include <algorithm>

namespace game
{
namespace
{
// Compared with _seconds in TakeTurn. Until then a bot only settles what has been done to it.
constexpr int QUIET_SECONDS = 15; // Before the first attack.
// Both ends can be drawn: Range leaves out its upper bound, so Strike passes STRONG_HITS_TO + 1.
constexpr int STRONG_HITS_FROM = 7;
constexpr int STRONG_HITS_TO = 13;
}

// ---- Targets

int BlitzRoom::CountAimingAt(const BlitzBot& person, int64_t now) const
{
    // Counted afresh on each call, so a target given a moment ago already counts for the next bot
    // that draws.
    return static_cast<int>(std::ranges::count_if(
        _players, [&](const auto& bot)
        { return !bot->IsPerson && bot->IsAlive(now) && bot->AttackTarget == &person; }));
}

// A bot keeps its target while that one lives. The second loop comes after the first because
// AimMoreAt can only turn bots that have a target already.
void BlitzRoom::ChooseTargets(int64_t now)
{
    for (const auto& bot : _players)
        if (!bot->IsPerson && !bot->IsOut && !(bot->AttackTarget && bot->AttackTarget->IsAlive(now)))
            bot->AttackTarget = DrawTarget(*bot, now);
    for (const auto& person : _players)
        if (person->IsPerson && person->IsAlive(now))
            AimMoreAt(*person, now);
}

// None while each of the people has as many enemies as he may: the bot rests until one of those is out.
const BlitzBot* BlitzRoom::DrawTarget(const BlitzBot& bot, int64_t now)
{
    std::vector<const BlitzBot*> candidates;
    int people = 0;
    int peopleToHit = 0;
    for (const auto& player : _players)
    {
        if (player.get() == &bot || !player->IsAlive(now))
            continue;
        // With most = 2, a person at whom two living bots aim is no candidate for a third. Bots
        // have no such limit.
        const bool isHittable = !player->IsPerson || CountAimingAt(*player, now) < _targeting.most;
        people += player->IsPerson;
        peopleToHit += player->IsPerson && isHittable;
        if (isHittable)
            candidates.push_back(player.get());
    }
    // Other bots may well be candidates here, but they are not taken as a substitute while people
    // are alive and all fully beset. Without living people the bots fight among themselves.
    if (candidates.empty() || (people > 0 && peopleToHit == 0))
        return nullptr;
    return candidates[_random.Range(0, static_cast<int>(candidates.size()))];
}

void BlitzRoom::AimMoreAt(const BlitzBot& person, int64_t now)
{
    // With least = 2 and one bot aiming at him, one more is turned. Zero or less changes nothing.
    int missing = _targeting.least - CountAimingAt(person, now);
    for (const auto& bot : _players)
    {
        if (missing <= 0)
            return;
        // Only bots that aim at another bot are turned, so no other person loses an enemy. If
        // there are too few of them, he stays below the least number.
        if (bot->IsPerson || !bot->IsAlive(now) || !bot->AttackTarget || bot->AttackTarget->IsPerson)
            continue;
        bot->AttackTarget = &person;
        --missing;
    }
}

// ---- Attacks

void BlitzRoom::TakeTurn(BlitzBot& bot, int64_t now, Tick& tick)
{
    const bool strikes = bot.IsAttackable(now, _random) && bot.IsAlive(now) && _seconds >= QUIET_SECONDS;
    if (strikes && !bot.AttackTarget)
        return;
    if (strikes)
        Strike(bot, now, tick);
    SettleAttacks(bot, now, tick);
}

// Needs a target, which TakeTurn has checked.
void BlitzRoom::Strike(BlitzBot& bot, int64_t now, Tick& tick)
{
    const int type = BlitzBot::GetAttackType(_random);
    int hits = bot.GetHealCapa(_random);
    // The bot's own gain comes before the peaceful exit and before the strong roll. Two hits give
    // it 2000 ms, even if the attack then grows to 7 or more.
    bot.AddTime(hits * 1000);
    if (areBotsPeaceful)
        return;
    if (Happens(bot.GetAttackStrongRate()))
        hits = _random.Range(STRONG_HITS_FROM, STRONG_HITS_TO + 1);
    // Whole seconds since the start choose the tier of the damage: 35.9 s count as 35. The damage
    // is then kept in milliseconds, so 1.5 s become 1500.
    const auto elapsed = static_cast<int>((now - _startTm) / 1000);
    Hit(bot.AttackTarget->UserId,
        {.FromId = bot.UserId,
         .AttackType = type,
         .Damage = static_cast<int64_t>(_values.BlitzDamage(type, elapsed) * 1000),
         .Count = hits,
         .Tm = now},
        tick);
}

// A person's bombs fall on his board, and he reports what they cost him.
void BlitzRoom::Hit(std::string_view target, BlitzBot::AttackData attack, Tick& tick)
{
    // Copies what it needs first, since the attack is moved into the bot's list below.
    tick.attacks.push_back({.from = attack.FromId,
                            .target = std::string(target),
                            .blockType = attack.AttackType,
                            .count = attack.Count});
    if (BlitzBot* bot = Find(target); !bot->IsPerson)
        bot->AddAttackData(std::move(attack));
}

void BlitzRoom::SettleAttacks(BlitzBot& bot, int64_t now, Tick& tick)
{
    std::vector<BlitzBot::AttackData> due;
    // Due attacks leave the list before they are settled, so each takes effect once. Those younger
    // than 3 s stay for a later tick.
    std::erase_if(bot.AttackedList,
                  [&](const BlitzBot::AttackData& attack)
                  {
                      const bool isDue = now >= attack.Tm + MatchValues::TIME_FOR_EXPLODE_BOMB;
                      if (isDue)
                          due.push_back(attack);
                      return isDue;
                  });
    for (const BlitzBot::AttackData& attack : due)
    {
        int hits = 0;
        // Each hit is rolled for by itself. Of three hits at 1000 ms with one fended off, two
        // remain and cost 2000 ms.
        for (int i = 0; i < attack.Count; ++i)
        {
            // Only a hit that was fended off can bring a counter attack. Against a bot it waits 3
            // s again, as its time is now, and may be countered in turn.
            if (!Happens(bot.GetDefenceRate()))
                ++hits;
            else if (const BlitzBot* attacker = Find(attack.FromId);
                     !areBotsPeaceful && Happens(bot.GetCounterRate()) && attacker && attacker->IsAlive(now))
                Hit(attack.FromId,
                    {.FromId = bot.UserId,
                     .AttackType = attack.AttackType,
                     .Damage = attack.Damage,
                     .Count = 1,
                     .Tm = now},
                    tick);
        }
        if (hits == 0)
            continue;
        bot.AddTime(-attack.Damage * hits);
        bot.AddDealingData(attack.FromId, attack.Damage); // Counts one hit, however many there were.
    }
}
}
