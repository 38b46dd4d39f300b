#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game
{
// How many bots aim at one person.
struct BotTargeting
{
    int least = 0;
    int most = 1; // from then on no other takes him as its target
};

// The numbers that balance a game against others, out of the table `systems`. The game and its servers read
// them alike; what the player's own talents and boosts add is in BlitzStatic.
class MatchValues
{
public:
    // The value of a key, or the fallback for a missing one.
    using Lookup = std::function<std::string(std::string_view key, std::string_view fallback)>;
    explicit MatchValues(const Lookup& systems);

    static constexpr int TIME_FOR_EXPLODE_BOMB = 3000; // milliseconds until an attack on a bot takes effect

    // ---- Seconds that a bomb costs, by the block that has sent it and the seconds played
    float BlitzDamage(int blockType, int playSeconds) const;
    float BlitzCounterDamage(int blockType, int playSeconds) const;

    // ---- Seconds that are won
    float BlitzAddSecond(float playSeconds, int specialKind) const; // by making a special block, 1 to 5
    float RoyalKoBonusTime(int contributionRank) const; // for a share in a knock-out, by its size from 1

    // ---- Bombs
    float RoyalBombInitialTime(int playersLeft) const;              // the seconds of a fuse
    int RoyalBombBonusTime(int place) const;                        // the seconds on top for who is behind
    static int RoyalBombCreateOffset(int playersLeft) { return 1; } // bombs for each attack

    // ---- Bots
    static std::array<float, 7> RoyalPlayBotRate(int grade);    // shares of the levels 1 to 7
    static int RoyalAILevelToGrade(int level);                  // the league grade that others see
    int RoyalBotTargetingLevelCondition(int leagueScore) const; // 1 to 7
    BotTargeting RoyalBotTargetingRule(int targetingLevel) const;

protected:
    using List = std::vector<float>;
    // By the seconds played: from the start, from 30, 40, 50 and 60 on.
    using Tiers = std::array<List, 5>;

    // "5:2:1"; the fallback if it has fewer values.
    static List Parse(const std::string& text, size_t count, std::string_view fallback);

private:
    static constexpr size_t TARGETING_LEVELS = 7;
    static float OfTier(const Tiers& tiers, int blockType, int playSeconds);

    Tiers _blitzDamage;
    Tiers _blitzCounterDamage;
    Tiers _blitzAddSecond;
    List _royalKoBonusTimes;
    List _royalBombInitialTime;
    std::vector<std::pair<int, int>> _royalBombBonusTimes; // from which place on, and the seconds
    std::vector<int> _royalBotTargetingLevelCondition;
    std::vector<BotTargeting> _royalBotTargetingRule;
};
}
