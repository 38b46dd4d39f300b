/*
 * Looks up what is left of a kind under a key built from all its fields, and keeps an uncounted
 * kind apart from a stored 0.
 */
#include "puzzle/hud/missions/MissionKind.h"

#include "puzzle/engine/missions/IGMissionController.h"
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
}
