#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/model/stage/SpawnData.h"
#include "puzzle/model/store/Entity.h"

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace game
{
class BlockObject;
struct SpawnEventData;
struct SpawnTileObject;

// Puts a new block on every empty spawn cell, and objects where effects ask for them. It owns the
// set of colours that the stage is played with.
class IGSpawnController : public IGRuleController
{
public:
    using ObjectData = SpawnAssignData;

    // What one spawn cell makes: one after the other, then from the start again.
    class SpawnData
    {
    public:
        void Add(const ObjectData& object) { _objects.push_back(object); }
        bool HasData() const { return _index < std::ssize(_objects); }
        const ObjectData& GetData() const; // An object of no kind past the end.
        void Next();
        void ClearFromIndex(); // Drops what has been made, and the current one.

    private:
        int _index = 0;
        std::vector<ObjectData> _objects;
    };

    void InitializeController(IMatch3GameController* parent) override;
    void ReadyToStartGame(const ControllerData& data = {}) override;
    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    const std::vector<uint8_t>& NormalBlockSpawnValues() const { return _normalBlockSpawnValues; }
    // One of them by chance; 0 when there are none.
    uint8_t GetRandomBlockTypeValue() const;
    // Gathers the colours in play and draws others from [min, max) until there are `count`.
    void GenerateRandomBlockTypes(int min, int max, int count);
    // Makes all spawn cells give blocks by chance from now on.
    void ClearSpawnData();

private:
    ObjectData GetSpawnAssignData(int index);
    BlockObject& SpawnBlock(int index);
    bool IsWanted(const TileObjectMapData::ObjectData& object) const;

    // SpawnRequests.cpp
    void RequestSpawnTileObject(const SpawnTileObject& request);

    std::vector<uint8_t> _normalBlockSpawnValues;
    std::unordered_map<int, SpawnData> _spawnData;   // Keyed by spawn cell.
    std::unordered_map<uint8_t, int> _spawnerLimits; // The most of a kind that the board may hold.

    // One record tells the view of each frame's spawns.
    Entity _eventEntity = Entity::Null;
    std::shared_ptr<SpawnEventData> _spawnEvent;
};
}
