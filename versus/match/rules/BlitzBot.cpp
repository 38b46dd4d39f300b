/*
 * Gives a bot its name, its level and the pace and rates that go with it, and decides for any
 * player whether he has finished. SetLevel starts the first pause between attacks, and
 * IsAttackable starts a new one whenever it says yes. CalculateUserState stores the time it is
 * given, from which RemainTime counts, and ToBlitzUserData makes a finish final in IsOut.
 */
#include "versus/match/rules/BlitzBot.h"

#include "platform/data/Format.h"
#include "versus/match/rules/BlitzConfig.h"
#include "versus/match/rules/MatchValues.h"

#include <algorithm>
#include <cmath>

namespace game
{
struct BlitzBot::Skill
{
    int level;
    int shortestInterval; // milliseconds between two attacks
    int longestInterval;
    int leastHits; // Each hit of an attack wins him a second.
    int mostHits;
    float defence;
    float counter;
    float strongAttack;
};

const BlitzBot::Skill& BlitzBot::SkillOfLevel() const
{
    // Rows are found by their level, not by position. Level 1 and any level outside 2 to 7 get
    // BEGINNER.
    static constexpr Skill SKILLS[] = {
        {2, 5000, 9000, 1, 2, 0.55f, 0.75f, 0.05f}, {3, 4000, 8000, 1, 3, 0.6f, 0.75f, 0.1f},
        {4, 4000, 6000, 2, 3, 0.7f, 0.76f, 0.15f},  {5, 4000, 5000, 2, 3, 0.75f, 0.78f, 0.2f},
        {6, 3000, 5000, 2, 4, 0.8f, 0.8f, 0.25f},   {7, 3000, 5000, 2, 4, 0.8f, 0.8f, 0.25f},
    };
    static constexpr Skill BEGINNER = {1, 12000, 20000, 1, 1, 0.25f, 0.5f, 0};
    const auto* skill = std::ranges::find(SKILLS, Level, &Skill::level);
    return skill == std::end(SKILLS) ? BEGINNER : *skill;
}

BlitzBot BlitzBot::Make(int slot, int level, int64_t now, platform::Generator& random)
{
    BlitzBot bot;
    bot.UserId = platform::Format("bot_{0}t{1}@{2}", slot + 1, slot, level);
    bot.ImageUrl = platform::Format("{0}{1:00}", BlitzConfig::BOT_PROFILE_PREFIX, slot + 1);
    // The name is at first the portrait's key, "profile_bot_03" for slot 2, which
    // OfflineSocket::AddBot turns into a text.
    bot.Name = bot.ImageUrl;
    bot.SetLevel(level, now, random);
    return bot;
}

// Adds up the rates until they pass a draw from 0 to 99. With rates 0.3, 0.5 and 0.2, a draw of 75
// is not below 30 but below 80, so the level is 2. If the sum falls short of the draw, the last
// level is taken.
int BlitzBot::DrawLevel(int leagueGrade, platform::Generator& random)
{
    const int draw = random.Range(0, 100);
    float chance = 0;
    int level = 0;
    for (const float rate : MatchValues::RoyalPlayBotRate(leagueGrade))
    {
        ++level;
        chance += rate * 100;
        if (draw < std::lround(chance)) // Sums of such rates are hardly ever whole numbers.
            return level;
    }
    return level;
}

void BlitzBot::SetLevel(int level, int64_t now, platform::Generator& random)
{
    Level = level;
    _attackableTime = now + GetHealInterval(random);
}

bool BlitzBot::IsAttackable(int64_t now, platform::Generator& random)
{
    if (now < _attackableTime)
        return false;
    _attackableTime = now + GetHealInterval(random);
    return true;
}

BlitzBot::EState BlitzBot::CalculateUserState(int64_t now)
{
    if (now > 0)
        LastServerTm = now;
    // With EndTm at 61000, he is finished at 60000 but still playing at 59999. A now of 0 judges
    // by the time stored before.
    return IsOut || EndTm - LastServerTm <= 1000 ? EState::finished : EState::playing;
}

WSBlitzGameData::UserDataPtr BlitzBot::ToBlitzUserData(int64_t now)
{
    constexpr int GRADE = 99;
    const EState state = CalculateUserState(now);
    // Telling the players is what puts him out, so a clock at its end changes nothing until then.
    IsOut = state == EState::finished;
    auto user = std::make_shared<WSBlitzGameData::UserData>(UserId, GRADE, 0, state, 0, EndTm);
    user->SetServerTM(now);
    return user;
}

void BlitzBot::AddDealingData(const std::string& attackerId, int64_t damage)
{
    DealingData[attackerId] += damage;
}

int BlitzBot::GetHealInterval(platform::Generator& random) const
{
    // Range leaves out its upper bound, so 1 is added to make the longest interval possible.
    return random.Range(SkillOfLevel().shortestInterval, SkillOfLevel().longestInterval + 1);
}

int BlitzBot::GetHealCapa(platform::Generator& random) const
{
    return random.Range(SkillOfLevel().leastHits, SkillOfLevel().mostHits + 1);
}

float BlitzBot::GetDefenceRate() const
{
    return SkillOfLevel().defence;
}

float BlitzBot::GetCounterRate() const
{
    return SkillOfLevel().counter;
}

float BlitzBot::GetAttackStrongRate() const
{
    return SkillOfLevel().strongAttack;
}
}
