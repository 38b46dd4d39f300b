#pragma once

#include "puzzle/hud/IGBaseUI.h"
#include "puzzle/hud/missions/MissionKind.h"

namespace game
{
class IGMissionItemBaseUI;
struct TileObjectMapData;

// What the stage asks for, a slot for each kind. The top bar has one panel for each mode and number of slots.
class IGMissionUI final : public IGBaseUI
{
public:
    uint8_t Mode() const { return static_cast<uint8_t>(_missionMode); } // An EMissionMode.
    int TypeCount() const { return static_cast<int>(_items.size()); }

    void Refresh(const TileObjectMapData& targets);
    void Clear() override;

    // `count` are still missing. A kind without a slot changes nothing.
    void UpdateCollectMissionUI(const MissionKind& kind, int count, bool isCollected);
    void Gulp(const MissionKind& kind); // Called when it has arrived in its slot.

    // A place in the world; 0, 0 for a kind without a slot.
    platform::Vec2 GetMissionItemPosition(const MissionKind& kind) const;
    platform::Vec2 GetMissionItemPosition(uint8_t attribute, uint8_t type) const;

    // The slot in which a collected kind counts: what it shows, and where it is.
    struct Counter
    {
        MissionKind kind;
        platform::Vec2 position;
    };
    std::optional<Counter> FindCounter(const MissionKind& kind) const;

    // ---- Given by the interface, not used by the game
    bool IsDisplay() const { return GetObject().IsActiveSelf(); }
    void UpdateCharacterMissionUI(int count); // Changes the first slot.

private:
    template <class Matches>
    IGMissionItemBaseUI* FindSlot(Matches matches) const;
    IGMissionItemBaseUI* FindCountingSlot(const MissionKind& kind) const;

    int _missionMode = 0;
    std::vector<platform::Ref<IGMissionItemBaseUI>> _items;
};
}
