/*
 * Derives the stage title and the sprite names of missions from the game's state and a
 * MissionKind, keeping no state of its own.
 */
#include "puzzle/hud/IGUiHelper.h"

#include "framework/core/settings/EScene.h"
#include "platform/data/Format.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/PlayedGame.h"

namespace game
{
using platform::Format;

namespace
{
bool HasIconForEachValue(uint8_t blockType)
{
    using Block = EBlockObjectType;
    return Block::IsNormal(blockType) || Block::IsPudding(blockType) || Block::IsGotoGoal(blockType) ||
           Block::IsCan(blockType) || Block::IsSpecial(blockType);
}
}

std::string IGUiHelper::GetStageTitle()
{
    // In the IGMT scene even a league game is titled "STAGE".
    const bool isLeague = PlayedGame::Current().IsLeague() && !EScene::IsIGMTScene();
    return Format(isLeague ? "LEAGUE {0}" : "STAGE {0}", IGData::Stage::GetShownNumber());
}

std::string IGUiHelper::GetMissionIconName(const MissionKind& kind, bool isProjectile)
{
    const int layer = kind.Attribute;
    const int type = kind.Type;
    const bool isBlock = ETileObjectAttr::IsBlock(layer);
    // The number is padded to two digits: a SubTypeValue of 3 gives "PaperAirplane_block_03".
    if (isBlock && EBlockObjectType::IsMacaron(kind.Type))
        return Format("PaperAirplane_block_{0:D2}", int{kind.SubTypeValue});
    // Kinds without an icon for each value share one per type: layer 1, type 5 gives
    // "mission_1_5".
    if (!isBlock || !HasIconForEachValue(kind.Type))
        return Format("mission_{0}_{1}", layer, type);
    if (!EBlockObjectSubType::IsLocateOnBlock(kind.SubType))
        return Format("mission_{0}_{1}_{2}", layer, type, int{kind.TypeValue});
    // The 0 stands in the place of TypeValue, so the same thing has one icon on whatever value of
    // block it sits.
    return isProjectile ? "bubble" : Format("mission_{0}_{1}_0_{2}", layer, type, int{kind.SubType});
}
}
