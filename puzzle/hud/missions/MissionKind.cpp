#include "puzzle/hud/missions/MissionKind.h"

#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/state/IGDataResult.h"

namespace game
{
std::optional<int> MissionKind::Remaining() const
{
    const std::string key =
        IGMissionController::GetMissionItemSecurityKey(Attribute, Type, TypeValue, SubType, SubTypeValue);
    if (!IGData::Result::Has(key))
        return std::nullopt;
    return IGData::Result::Get(key);
}

const TileObjectMapData* FindMissionTargets(const StageData& stage)
{
    const auto mission = stage.FindData<MissionData>();
    return mission ? stage.GetData<TileObjectMapData>(mission->ExtraId).get() : nullptr;
}
}
