#include "versus/match/rules/BlitzBot.h"

#include "platform/data/Format.h"
#include "versus/match/rules/BlitzConfig.h"
#include "versus/match/rules/MatchValues.h"

namespace game
{
BlitzBot BlitzBot::Make(int slot, int level, int64_t now, platform::Generator& random)
{
    BlitzBot bot;
    bot.UserId = platform::Format("bot_{0}t{1}@{2}", slot + 1, slot, level);
    bot.ImageUrl = platform::Format("{0}{1:00}", BlitzConfig::BOT_PROFILE_PREFIX, slot + 1);
    bot.Name = bot.ImageUrl;
    bot.SetLevel(level, now, random);
    return bot;
}

int BlitzBot::DrawLevel(int leagueGrade, platform::Generator& random)
{
    const int draw = random.Range(0, 100);
    float chance = 0;
    int level = 0;
    for (const float rate : MatchValues::RoyalPlayBotRate(leagueGrade))
    {
        ++level;
        chance += rate * 100;
        if (static_cast<float>(draw) < chance)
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
    return EndTm - LastServerTm <= 1000 ? EState::finished : EState::playing;
}

WSBlitzGameData::UserDataPtr BlitzBot::ToBlitzUserData(int64_t now)
{
    constexpr int GRADE = 99;
    const EState state = CalculateUserState(now);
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
    return random.Range(12000, 20001);
}

int BlitzBot::GetHealCapa(platform::Generator& random) const
{
    return 1;
}

float BlitzBot::GetDefenceRate() const
{
    return 0.25f;
}

float BlitzBot::GetCounterRate() const
{
    return 0.5f;
}

float BlitzBot::GetAttackStrongRate() const
{
    return 0;
}
}
