#pragma once

#include "platform/data/JsonNode.h"
#include "puzzle/model/state/IGData.h"

#include <cstdint>
#include <string>

namespace game
{
// What the game is at.
struct IGData::State
{
    static constexpr uint32_t CLEAR_GAME = 1;
    static constexpr uint32_t SKIP_BONUS_TIME = 2;
    static constexpr uint32_t BONUS_TIME = 4;
    static constexpr uint32_t SELECT_IG_ITEM = 8; // The player picks a target for an item.
    static constexpr uint32_t SELECT_SKILL = 16;  // The player picks a target for a skill.
    static constexpr uint32_t FAIL_GAME = 32;

    static void AddState(uint32_t bits) { _game->state.Add(bits); }
    static bool HasState(uint32_t bits) { return _game->state.Has(bits); }
    // Does nothing unless all of them are set.
    static void RemoveState(uint32_t bits)
    {
        if (HasState(bits))
            _game->state.Remove(bits);
    }
    static void Clear() { _game->state.Clear(); }
    // Does the HUD react to touches?
    static bool IsTouchableToUI()
    {
        return !_game->state.Contains(SELECT_IG_ITEM | SELECT_SKILL | CLEAR_GAME);
    }
};

// The passive items that were chosen for this game, by item id.
struct IGData::Item : StaticList<_game->passiveItems>
{
};

// What the player brings onto the board: special blocks, and items that stand there as pieces.
struct IGData::InputSpecialBlock
{
    static void Add(uint8_t block) { Blocks::Add(block); }
    static void AddItem(int item) { Items::Add(item); }
    // 0 beyond the end
    static uint8_t Get(int position) { return Blocks::Get(position); }
    static int GetItem(int position) { return Items::Get(position); }
    static bool Contains(uint8_t block) { return Blocks::Contains(block); }
    static bool ContainsItem(int item) { return Items::Contains(item); }
    static int BlockCount() { return Blocks::Count(); }
    static int ItemCount() { return Items::Count(); }
    static int AllCount() { return BlockCount() + ItemCount(); }
    static void Clear()
    {
        Blocks::Clear();
        Items::Clear();
    }

private:
    using Blocks = StaticList<_game->specialBlocks>;
    using Items = StaticList<_game->itemsOnBoard>;
};

// The cells on which something is about to be spawned.
struct IGData::SpawnInfo : StaticList<_game->announcedSpawns>
{
};

// How spawns are balanced; set by a panel for testers and kept until it sets something else.
struct IGData::SpawnBalanceInfo
{
    static constexpr int& Count = _kept->spawnBalance.count;
    static constexpr int& Probability = _kept->spawnBalance.probability; // percent
    // Run lengths, separated by slashes.
    static constexpr std::string& PatternInfo = _kept->spawnBalance.patternInfo;

    static void Clear() { _kept->spawnBalance = {}; }
};

// The player's record of the installed stage.
struct IGData::Stage
{
    static bool IsReplayStage();
    static int GetStageSetStarCount();
    // The number by which the player knows the running stage: in the top league its place there.
    static int GetShownNumber();
};

// Stage logs that wait for the next batch of server calls.
struct IGData::Analytics
{
    // How the service build tells of a failed stage. 0: by a call of its own, and only tries are logged.
    // 1: by the log. Any other value: both ways.
    static int LogSetting();
    static void SendLogsStats(const std::string& type, int stageNumber, const platform::JsonNode& log);
    // Hands over all that wait.
    static void RequestModels(platform::JsonNode& calls);
};
}
