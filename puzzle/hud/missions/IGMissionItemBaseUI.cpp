/*
 * Reads where the slot's marker stands in the world, as a flat position.
 */
#include "puzzle/hud/missions/IGMissionItemBaseUI.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(IGMissionItemBaseUI, _rtItemPosition)

platform::Vec2 IGMissionItemBaseUI::GetMissionObjectPosition() const
{
    return _rtItemPosition->WorldPosition();
}
}
