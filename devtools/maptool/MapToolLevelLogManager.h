#pragma once

#include <string>
#include <vector>

namespace game
{
// The games that were played in the map tool, for the list in its panel.
class MapToolLevelLogManager
{
public:
    struct LevelLog
    {
        int stage = 0;
        int score = 0;
        int useTurn = 0;
        int remainTurn = 0;
    };

    static MapToolLevelLogManager& Instance();

    void RemoveLevelLog() { levelLogList.clear(); }

    std::vector<LevelLog> levelLogList;
    LevelLog loggObect; // The tool fills it while a game runs.
    std::vector<int> specialBlockMakeCount;

    // ---- Given by the interface, not used by the game
    void SaveLevelData() { levelLogList.push_back(loggObect); }
    void SetMakeSpecialBlockText(std::vector<std::string> texts) { _txtMakeSpecialBlock = std::move(texts); }

private:
    std::vector<std::string> _txtMakeSpecialBlock;
};
}
