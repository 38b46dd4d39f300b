#pragma once

#include "platform/data/JsonNode.h"
#include "platform/scene/Vec.h"
#include "puzzle/model/Rectangle.h"
#include "puzzle/model/containers/BitFlags.h"
#include "puzzle/model/containers/ValueStore.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game
{
// What IGData keeps, sorted by how long it lives. All of it ends with the player's session at the latest.

struct StageData;
struct ViewData;

// What has come of the game so far.
struct GameResult
{
    ValueStore values = AtStart();
    std::map<int, int> rewards;

private:
    static ValueStore AtStart();
};

// All that belongs to one game. The next begins with a new one of these, so nothing of the last is left.
struct OneGame
{
    std::shared_ptr<StageData> stage;
    int viewNumber = 0;
    std::vector<int> spawnableIndices;
    std::vector<int> announcedSpawns;
    std::vector<Rectangle> areas;
    BitFlags state;
    GameResult result;

    // ---- What the player brings along
    std::vector<int> passiveItems;
    std::vector<uint8_t> specialBlocks;
    std::vector<int> itemsOnBoard;
};

// What the installed stage says of its board. It stays after the game, until the next stage is installed.
struct InstalledBoard
{
    platform::Vec2 leftTop; // The world cell in the window's top left corner.
    int offsetX = 0;        // pixels
    int offsetY = 0;
    int missionMode = 0;
    bool isExpand = false;
    std::vector<std::shared_ptr<ViewData>> views;

    // The current view's size, at hand for the arithmetic on cells.
    int columns = 1;
    int rows = 0;
};

// What one game hands on to the next.
struct KeptBetweenGames
{
    struct SpawnBalance
    {
        int count = 0;
        int probability = 0;
        std::string patternInfo;
    };

    ValueStore values;
    SpawnBalance spawnBalance;
    std::vector<platform::JsonNode> unsentLogs;
};
}
