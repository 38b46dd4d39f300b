/*
 * Turns the balancing texts of a lookup into tables once, in the constructor, and afterwards only
 * picks numbers from them. A text with too few values gives way to a built-in one, so that the
 * getters may index without checking the size again. Most getters clamp their argument, so that
 * one out of range gets the nearest entry. The times of the blitz clock lie in five tiers by
 * seconds played, and damage and gains draw the borders between these differently.
 */
#include "versus/match/rules/MatchValues.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"

#include <algorithm>

namespace game
{
using QelExtensionMethod::ToInt;

namespace
{
// Endings of the keys, in the order of the tiers. OfTier and BlitzAddSecond compute indices into
// the same order.
constexpr std::array<std::string_view, 5> TIER_NAMES = {"", "_30", "_40", "_50", "_60"};

// The pieces are views, so the text must outlive them. That is why the constructor keeps its texts
// in named strings before it loops over their pieces.
std::vector<std::string_view> Pieces(std::string_view text, char separator)
{
    return StringHelper::Split(text, separator);
}

// The two halves of "21:3"; the second is 0 where there is none.
std::pair<int, int> ParsePair(std::string_view text, char separator)
{
    const auto halves = Pieces(text, separator);
    return {ToInt(halves.front()), halves.size() > 1 ? ToInt(halves[1]) : 0};
}

// "0-1:2-3" gives {0, 1} and {2, 3}. An entry that is not exactly two parts, such as "2", becomes
// {0, 1}.
std::vector<BotTargeting> ParseTargeting(const std::string& text)
{
    std::vector<BotTargeting> rules;
    for (const std::string_view entry : Pieces(text, ':'))
    {
        const bool isPair = Pieces(entry, '-').size() == 2;
        const auto [least, most] = isPair ? ParsePair(entry, '-') : std::pair(0, 1);
        rules.push_back({least, most});
    }
    return rules;
}
}

MatchValues::List MatchValues::Parse(const std::string& text, size_t count, std::string_view fallback)
{
    List values;
    for (const std::string_view piece : Pieces(text, ':'))
        values.push_back(QelExtensionMethod::ToFloat(piece));
    // The fallback is parsed with a count of 0, which any size meets, so this calls itself once at
    // most. Surplus values are kept.
    return values.size() >= count ? values : Parse(std::string(fallback), 0, {});
}

MatchValues::MatchValues(const Lookup& systems)
{
    // The fallback serves twice: the lookup returns it for a missing key, and Parse takes it when
    // the text found is too short.
    const auto read = [&](const std::string& key, size_t count, std::string_view fallback)
    { return Parse(systems(key, fallback), count, fallback); };

    // One row for each tier, one value for each kind of special block. In second 35, kind 2 wins 2
    // s by the second row.
    constexpr std::array<std::string_view, 5> WON = {"2:3:4:5:6", "1:2:3:4:5", "0.5:1:2:3:4",
                                                     "0.25:0.5:1:2:3", "0.1:0.25:0.5:1:2"};
    for (size_t tier = 0; tier < TIER_NAMES.size(); ++tier)
    {
        const std::string name(TIER_NAMES[tier]);
        _blitzDamage[tier] = read("blitz_attack_reduction_time" + name, 1, "1:1:1:1");
        _blitzCounterDamage[tier] = read("blitz_counterattack_reduction_time" + name, 1, "1:1:1:1");
        _blitzAddSecond[tier] = read("blitz_timer" + name, 5, WON[tier]);
    }
    _royalKoBonusTimes = read("blitz_ko_bonus_time", 3, "15:10:5");
    // Four values are required, since RoyalBombInitialTime reads up to index 3 without clamping.
    _royalBombInitialTime = read("test_royal_bomb_explode_time", 4, "6:5:5:4");

    const std::string bonuses = systems("blitz_bomb_bonus_time", "21:3,11:2");
    for (const std::string_view pair : Pieces(bonuses, ','))
        _royalBombBonusTimes.push_back(ParsePair(pair, ':'));

    const std::string levels =
        systems("royal_bot_targeting_level_condition", "0:990:1020:1050:1080:1110:1110");
    for (const std::string_view score : Pieces(levels, ':'))
        _royalBotTargetingLevelCondition.push_back(ToInt(score));

    constexpr std::string_view RULES = "0-1:1-1:1-2:1-2:1-3:2-3:2-3";
    _royalBotTargetingRule = ParseTargeting(systems("royal_bot_targeting_rule", RULES));
    // A rule with fewer than seven levels is replaced as a whole, not filled up, because
    // RoyalBotTargetingRule reads up to the seventh entry.
    if (_royalBotTargetingRule.size() < TARGETING_LEVELS)
        _royalBotTargetingRule = ParseTargeting(std::string(RULES));
}

float MatchValues::OfTier(const Tiers& tiers, int blockType, int playSeconds)
{
    // Whole tens choose the tier: 29 s give 0, 30 s give 1, and from 60 s on it is 4.
    const List& values = tiers[std::clamp(playSeconds / 10 - 2, 0, 4)];
    // Types below 0 read the first value, and those past the end the last. The list has at least
    // one, as the constructor asks for it.
    return values[std::clamp<int>(blockType, 0, std::ssize(values) - 1)];
}

float MatchValues::BlitzDamage(int blockType, int playSeconds) const
{
    return OfTier(_blitzDamage, blockType, playSeconds);
}

float MatchValues::BlitzCounterDamage(int blockType, int playSeconds) const
{
    return OfTier(_blitzCounterDamage, blockType, playSeconds);
}

float MatchValues::BlitzAddSecond(float playSeconds, int specialKind) const
{
    constexpr std::array<float, 4> ENDS = {30, 40, 50, 60}; // These seconds still belong to the tier before.
    // Finds the first end not below the time: 30 gives tier 0, 30.5 gives tier 1, and above 60 it
    // is tier 4.
    const auto tier = std::ranges::lower_bound(ENDS, playSeconds) - ENDS.begin();
    const List& values = _blitzAddSecond[tier];
    return values[std::clamp<int>(specialKind - 1, 0, std::ssize(values) - 1)];
}

float MatchValues::RoyalKoBonusTime(int contributionRank) const
{
    // Ranks after the third get the third value.
    return _royalKoBonusTimes[std::clamp(contributionRank - 1, 0, 2)];
}

float MatchValues::RoyalBombInitialTime(int playersLeft) const
{
    constexpr std::array<int, 3> MORE_THAN = {15, 10, 5};
    // The limits must descend, as the first one exceeded decides: 16 players give entry 0, 15 give
    // entry 1, and 5 or fewer pass them all and give entry 3.
    const auto entry = std::ranges::find_if(MORE_THAN, [&](int count) { return playersLeft > count; });
    return _royalBombInitialTime[entry - MORE_THAN.begin()];
}

int MatchValues::RoyalBombBonusTime(int place) const
{
    // The first pair whose place is reached wins, so the text must list the highest place first.
    // By "21:3,11:2", place 25 gets 3 s, place 15 gets 2 s and place 5 none.
    const auto found =
        std::ranges::find_if(_royalBombBonusTimes, [&](const auto& pair) { return pair.first <= place; });
    return found == _royalBombBonusTimes.end() ? 0 : found->second;
}

std::array<float, 7> MatchValues::RoyalPlayBotRate(int grade)
{
    struct Row
    {
        int upTo;
        std::array<float, 7> rates;
    };
    constexpr Row ROWS[] = {
        {0, {1, 0, 0, 0, 0, 0, 0}},
        {1, {0.3f, 0.5f, 0.2f, 0, 0, 0, 0}},
        {2, {0.2f, 0.5f, 0.3f, 0, 0, 0, 0}},
        {3, {0, 0.5f, 0.5f, 0, 0, 0, 0}},
        {4, {0, 0.4f, 0.5f, 0.1f, 0, 0, 0}},
        {5, {0, 0.3f, 0.5f, 0.2f, 0, 0, 0}},
        {6, {0, 0.2f, 0.5f, 0.3f, 0.1f}},
        {9, {0, 0, 0.35f, 0.5f, 0.15f, 0, 0}},
        {12, {0, 0, 0.1f, 0.25f, 0.5f, 0.1f}},
        {15, {0, 0, 0, 0.1f, 0.25f, 0.5f, 0.15f}},
        {16, {0, 0, 0, 0, 0.25f, 0.6f, 0.15f}},
        {17, {0, 0, 0, 0, 0.15f, 0.55f, 0.3f}},
    };
    // The rows must ascend by upTo. Grade 8 takes the row of 9, grade 0 and below the first, and
    // grades above 17 the shares given here.
    const auto row = std::ranges::find_if(ROWS, [&](const Row& each) { return grade <= each.upTo; });
    return row == std::end(ROWS) ? std::array<float, 7>{0, 0, 0, 0, 0, 0.4f, 0.6f} : row->rates;
}

int MatchValues::RoyalAILevelToGrade(int level)
{
    // Levels 2 to 7 give the grades 2, 5, 8, 11, 14 and 17; any other level gives 1.
    return level >= 2 && level <= 7 ? 3 * level - 4 : 1;
}

int MatchValues::RoyalBotTargetingLevelCondition(int leagueScore) const
{
    const auto& scores = _royalBotTargetingLevelCondition;
    // Searches from the top, so that the highest level reached counts. By the fallback a score of
    // 1060 gives level 4, and 1110 gives 7 at once, as levels 6 and 7 share that condition. The
    // first entry is never compared, since level 1 needs nothing.
    for (int level = static_cast<int>(scores.size()); level > 1; --level)
    {
        if (leagueScore >= scores[level - 1])
            return std::min<int>(level, TARGETING_LEVELS);
    }
    return 1;
}

BotTargeting MatchValues::RoyalBotTargetingRule(int targetingLevel) const
{
    return _royalBotTargetingRule[std::clamp<int>(targetingLevel, 1, TARGETING_LEVELS) - 1];
}
}
