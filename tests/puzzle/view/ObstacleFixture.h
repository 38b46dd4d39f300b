#pragma once

#include "platform/draw/SpriteRenderer.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/state/IGDataResult.h"
#include "tests/puzzle/view/ViewFixture.h"

namespace game
{
// A game whose obstacles stand apart from its blocks, so that nothing hits them by chance.
class ObstacleFixture : public ViewFixture
{
protected:
    static constexpr int FIRST = At(5, 1); // The upper left cell of the island.

    // `island` gives up to five cells of each of the first rows. To its left stand blocks that have a move.
    // The stage asks for more than `mission`, and so never ends.
    void StartWith(const std::vector<std::string>& island, const std::string& key,
                   const std::string& mission = "")
    {
        std::string board = "view\n";
        const char* const blocks[] = {"1 2 1", "3 1 4", "2 3 2", "4 4 1", "1 2 3",
                                      "3 4 1", "1 2 3", "3 4 1", "1 2 3"};
        for (size_t y = 0; y < std::size(blocks); ++y)
        {
            std::string row = y < island.size() ? island[y] : ".";
            while (row.size() < 9)
                row += " .";
            board += std::string("  ") + blocks[y] + " . " + row + '\n';
        }
        Start(board + "key\n  " + key + '\n', "collect 999 block 1\n" + mission);
    }

    // Gives what was posted of this kind until the board rests.
    template <class Record>
    std::vector<Record> Watch()
    {
        std::vector<Record> posted;
        for (int frame = 0; frame < 600 && (frame < 3 || !game.IsSettled()); ++frame)
        {
            Frames(1);
            for (const auto& record : IGEntityManager::GetDataList<Record>())
                posted.push_back(*record);
        }
        Settle();
        return posted;
    }
    void HitAndSettle(int cell, RemoveInfo info = {})
    {
        Hit(cell, 0, std::move(info));
        Settle();
    }

    // A count of the mission.
    static int Left(uint8_t obstacleType)
    {
        return IGData::Result::Get(
            IGMissionController::GetMissionItemSecurityKey(ObstacleObject::LAYER, obstacleType, 1, 0, 0));
    }
    static std::string ClipOf(const TileObject* object)
    {
        return std::string(object->Look().GetTypeAnimatorClipName());
    }
    static platform::Object& PartOf(const TileObject* object, std::string_view name)
    {
        return *platform::Ref(object->Look().TypeRoot().FindBelow(name));
    }
    static std::string SpriteOf(const TileObject* object, std::string_view renderer)
    {
        return PartOf(object, renderer).Get<platform::SpriteRenderer>()->GetSprite().Name();
    }
};
}
