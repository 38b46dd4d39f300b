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
    int most = 1; // From then on no other bot takes him as its target.
};

// The numbers that balance a game against others, out of the table `systems`. The game and its servers read
// them alike; what the player's own talents and boosts add is in BlitzStatic.
class MatchValues
{
public:
    // The value of a key, or the fallback for a missing one.
    using Lookup = std::function<std::string(std::string_view key, std::string_view fallback)>;
    explicit MatchValues(const Lookup& systems);

    // Milliseconds until an attack on a bot takes effect.
    static constexpr int TIME_FOR_EXPLODE_BOMB = 3000;

    // ---- Seconds that a bomb costs, by the block that has sent it and the seconds played
    float BlitzDamage(int blockType, int playSeconds) const;
    float BlitzCounterDamage(int blockType, int playSeconds) const;

    // ---- Seconds that are won
    // For making a special block, whose kind is 1 to 5.
    float BlitzAddSecond(float playSeconds, int specialKind) const;
    // For a share in a knock-out. The largest has the rank 1.
    float RoyalKoBonusTime(int contributionRank) const;

    // ---- Bombs
    float RoyalBombInitialTime(int playersLeft) const;              // The seconds of a fuse.
    int RoyalBombBonusTime(int place) const;                        // More seconds for who is behind.
    static int RoyalBombCreateOffset(int playersLeft) { return 1; } // Bombs for each attack.

    // ---- Bots
    static std::array<float, 7> RoyalPlayBotRate(int grade);    // Shares of the levels 1 to 7.
    static int RoyalAILevelToGrade(int level);                  // The league grade that others see.
    int RoyalBotTargetingLevelCondition(int leagueScore) const; // 1 to 7
    BotTargeting RoyalBotTargetingRule(int targetingLevel) const;

protected:
    using List = std::vector<float>;
    // By the seconds played: from the start, from 30, 40, 50 and 60 on.
    using Tiers = std::array<List, 5>;

    // Reads "5:2:1", or the fallback if the text has fewer values.
    static List Parse(const std::string& text, size_t count, std::string_view fallback);

private:
    static constexpr size_t TARGETING_LEVELS = 7;
    static float OfTier(const Tiers& tiers, int blockType, int playSeconds);

    Tiers _blitzDamage;
    Tiers _blitzCounterDamage;
    Tiers _blitzAddSecond;
    List _royalKoBonusTimes;
    List _royalBombInitialTime;
    std::vector<std::pair<int, int>> _royalBombBonusTimes; // From which place on, and how many seconds.
    std::vector<int> _royalBotTargetingLevelCondition;
    std::vector<BotTargeting> _royalBotTargetingRule;
};
}
