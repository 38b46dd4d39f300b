#pragma once

#include "puzzle/hud/IGBaseUI.h"
#include "puzzle/hud/missions/MissionKind.h"
#include "puzzle/model/stage/TileObjectMapData.h"

namespace game
{
// One slot of a mission panel: the kind that it counts, and where collected pieces fly to.
class IGMissionItemBaseUI : public IGBaseUI
{
public:
    virtual void Refresh(const TileObjectMapData::ObjectData& target) { _kind = MissionKind::Of(target); }
    // `count` are still missing.
    virtual void CollectItem(int count, bool isCollected) {}
    virtual void Gulp() {} // Called when what was collected has arrived.

    const MissionKind& Kind() const { return _kind; }
    virtual platform::Vec2 GetMissionObjectPosition() const;

private:
    platform::Ref<platform::Object> _rtItemPosition;
    MissionKind _kind;
};
}
