#pragma once

#include "platform/scene/Behaviour.h"

#include <vector>

namespace game
{
class GameMissionElement;
struct TileObjectMapData;

// The targets of a stage in a row, for popups. It is as wide as its slots together.
class GameMissionFragment final : public platform::Behaviour
{
public:
    static constexpr size_t MOST_SLOTS = 4;

    void UpdateMission(const TileObjectMapData* targets, bool isResult);
    void ShowMissing(); // What the running game still asks for.

private:
    platform::Ref<GameMissionElement> OBJ_GameMissionElement; // The first slot; the others are its clones.
    std::vector<platform::Ref<GameMissionElement>> gameMissionElementList;
};
}
