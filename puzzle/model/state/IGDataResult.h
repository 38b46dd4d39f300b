#pragma once

#include "puzzle/model/containers/ValueStore.h"
#include "puzzle/model/state/IGData.h"

#include <map>
#include <string>
#include <string_view>

namespace game
{
// What has come of the game so far: written by the rules, read by the HUD, the result screens, the
// lobby and the logs.
struct IGData::Result
{
private:
    static constexpr ValueStore& _values = _game->result.values;

public:
    static constexpr StoredValue<float> PlayTime{_values, "PlayTime"}; // seconds
    static constexpr StoredValue<float> RoyalPlayTime{_values, "RoyalPlayTime"};
    static constexpr StoredValue<int> RoyalLeftTime{_values, "BlitzLeftTime"};
    // "none", "clear", "fail", "quit" or "retry".
    static constexpr StoredValue<std::string> ResultType{_values, "ResultType"};
    static constexpr StoredValue<int> StageNumber{_values, "StageNumber"};
    static constexpr StoredValue<int> StarCount{_values, "StarCount"};
    static constexpr StoredValue<int> Score{_values, "Score"};
    static constexpr StoredValue<int> ContinueCount{_values, "ContinueCount"};

    static constexpr StoredValue<int> InitialTurn{_values, "InitialTurn"};
    static constexpr StoredValue<int> RemainTurn{_values, "RemainTurn"};
    static constexpr StoredValue<int> UsedTurn{_values, "UsedTurn"};
    // The turns that are left for swaps.
    static constexpr StoredValue<int> PrivateTurn{_values, "PrivateTurn"};

    static constexpr StoredValue<int> OutgameItemSpent{_values, "OutgameItemSpent"};
    static constexpr StoredValue<int> IngameItemSpent{_values, "ItemSpent"};
    static constexpr StoredValue<int> CashSpent{_values, "CashSpent"};
    static constexpr StoredValue<int> TicketSpent{_values, "TicketSpent"};

    static constexpr StoredValue<int> CoinTotal{_values, "Coin"};
    static constexpr StoredValue<int> CoinFromBonusBlock{_values, "CoinFromSpecialBlock"};
    static constexpr StoredValue<int> CoinFromScore{_values, "CoinFromScore"};
    static constexpr StoredValue<int> BonusScoreFromCostume{_values, "BonusScoreFromCostume"};

    static constexpr StoredValue<int> TimeMission_e{_values, "TimeMission_e"};
    static constexpr StoredValue<int> TimeMission_n{_values, "TimeMission_n"};
    static constexpr StoredValue<int> TimeMission_h{_values, "TimeMission_h"};
    static constexpr StoredValue<int> BubbleMakeableCount{_values, "BubbleMakeableCount"};
    static constexpr StoredValue<int> BubbleMakedCount{_values, "BubbleMakedCount"};
    static constexpr StoredValue<bool> TestMode{_values, "TestMode"};

    // Keyed by reward type.
    static constexpr std::map<int, int>& Rewards = _game->result.rewards;

    // Values without a property, such as what is left of each mission target.
    template <class T = int>
    static T Get(std::string_view key)
    {
        return _values.Get<T>(key);
    }
    template <class T = int>
    static bool Has(std::string_view key)
    {
        return _values.Has<T>(key);
    }
    template <class T = int>
    static void Set(std::string_view key, T value)
    {
        _values.Set<T>(key, std::move(value));
    }

    static void Clear() { _game->result = {}; }
    // The stars that the score, and a bonus still to come, are worth on the installed stage.
    static void UpdateStarCount(int bonus = 0);
    // Adds up the rewards that the server granted for the clear.
    static void ParseClearReward();

    // ---- Given by the interface, not used by the game
    static int CalcCostumeScore() { return 0; }
};

// What is kept from one attempt at a stage to the next: "stage_difficulty" (int), "stage_group" (text).
struct IGData::NonClearInfo
{
    template <class T>
    static T Get(std::string_view key)
    {
        return _values.Get<T>(key);
    }
    template <class T>
    static bool Has(std::string_view key)
    {
        return _values.Has<T>(key);
    }
    template <class T>
    static void Set(std::string_view key, T value)
    {
        _values.Set<T>(key, std::move(value));
    }

private:
    static constexpr ValueStore& _values = _kept->values;
};
}
