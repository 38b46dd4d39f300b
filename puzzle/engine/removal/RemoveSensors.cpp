// What lies under a removed block, and beside it, feels the removal.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
bool IsSubTypeSensitive(const TileObject& object)
{
    // Asks the sub type only. An object can therefore react through what it carries even when its
    // main type feels nothing.
    return object.SubComponent().Has(Component::LOCAL_SENSOR | Component::INFLUENCEABLE);
}
}

void IGRemoveController::ProcessToStartRemoveEffect(const StartRemoveEffect& effect)
{
    const TileObject* target = effect.TargetObject;
    // Only blocks pass a removal on, and of these only normal, special and ghost ones. This has to
    // run while the block is still in its cell, because the checks below fetch it from the board
    // again by index.
    if (!CreatedBoard() || !target || target->Attribute() != BlockObject::LAYER ||
        target->SubComponent().Has(Component::IGNORE_SENSOR))
        return;
    const uint8_t type = target->Type();
    const bool isNormal = EBlockObjectType::IsNormal(type);
    if (!isNormal && !EBlockObjectType::IsSpecial(type) && !EBlockObjectType::IsGhost(type))
        return;

    CheckLocalSensorComponent(target->Index(), effect.IncludePaint);
    // With SensorCheck the neighbours feel it in any case, and the range flag decides how. Without
    // it, only a normal block caught in a special range tells them, as a range hit. A special
    // block or a ghost then reaches nothing but its own cell.
    if (effect.SensorCheck)
        CheckWideSensorComponent(target->Index(), effect.SpecialRemoveRange);
    else if (isNormal && effect.SpecialRemoveRange)
        CheckWideSensorComponent(target->Index(), true);
}

void IGRemoveController::CheckLocalSensorComponent(int index, bool includePaint)
{
    const Board& board = *CreatedBoard();
    if (auto* block = board.Get<BlockObject>(index); block && IsSubTypeSensitive(*block))
        ProcessToInfluenceSubType(*block);
    if (auto* ground = board.Get<BoardObject>(index))
        FeelRemovalAbove(*ground, includePaint);
}

void IGRemoveController::FeelRemovalAbove(BoardObject& ground, bool includePaint)
{
    const BitFlags main = ground.MainComponent();
    if (!ETileObjectState::IsIdle(ground.State()))
        return;
    // Ground with a local sensor is settled here. It is removed if it can take damage, and neither
    // paint nor its sub type is considered after that.
    if (main.Has(Component::LOCAL_SENSOR))
    {
        if (main.Has(Component::DAMAGE))
            RemoveObject(ground);
        return;
    }
    // Painting is requested as a removal like a hit. It doesn't rule out the sub type below: the
    // same ground can react to both.
    if (includePaint && FeelsPaint(ground))
        RemoveObject(ground);
    if (IsSubTypeSensitive(ground))
        ProcessToInfluenceSubType(ground);
}

bool IGRemoveController::FeelsPaint(const BoardObject& ground)
{
    return ground.MainComponent().Has(Component::INDEPENDENT_SENSOR) && !ground.IsPainted();
}

void IGRemoveController::ProcessToInfluenceSubType(TileObject& object)
{
    // The pictures of the sub type go in either case. Without DAMAGE on the sub type that is all,
    // and the object stays in its cell. With it, the whole object leaves its layer at once,
    // without a removal effect being requested.
    object.Look().ClearSubTypeRenderers();
    if (!CheckSubTypeDamageComponent(object))
        return;
    object.ChangeStateTo(ETileObjectState::DESTROYING);
    CreatedBoard()->ClearTileObject(object.Attribute(), object.Index());
}

void IGRemoveController::CheckWideSensorComponent(int index, bool isSpecialRange)
{
    const Board& board = *CreatedBoard();
    // May be null. Neighbours that depend on a colour then don't react, while the others still do.
    const auto* removed = board.Get<BlockObject>(index);
    for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
    {
        const int neighbour = IGData::Coordinate::GetWorldIndexByDirection(index, direction);
        for (const uint8_t layer : IGIndexFindHelper::ALL_TILE_ATTRIBUTES)
        {
            // The first layer with an object stands for the whole neighbouring cell, even if that
            // object turns out to feel nothing. What lies on the layers after it is covered, so
            // the order of ALL_TILE_ATTRIBUTES matters.
            if (TileObject* object = board.GetTileObject(layer, neighbour))
            {
                FeelRemovalBeside(*object, removed, isSpecialRange);
                break;
            }
        }
    }
}

void IGRemoveController::FeelRemovalBeside(TileObject& object, const BlockObject* removed,
                                           bool isSpecialRange)
{
    const BitFlags main = object.MainComponent();
    // Parts of a group are let through in other states too, for a hit on one part sets the parent
    // to DESTROYING. Further hits on the group would be lost otherwise.
    if (!ETileObjectState::IsIdle(object.State()) && !main.Has(Component::HAS_PARENT_GROUP))
        return;
    if (!main.Has(Component::WIDE_SENSOR | Component::DAMAGE))
        return;
    // A range sweeps over its own cells only; few things feel it from beside.
    if (isSpecialRange)
    {
        if (main.Has(Component::DAMAGE_WITH_RANGE))
            RemoveObject(object);
        return;
    }
    // Tested before the colour, so an object with both flags just shakes, whatever the colour
    // beside it.
    if (main.Has(Component::DAMAGE_ONLY_RANGE))
        object.Look().Draw(ETileDrawType::SHAKE);
    else if (!main.Has(Component::DESTROY_BY_COLOR))
        RemoveObject(object);
    else if (removed)
        ProcessToDestroyByColorComponent(*removed, object);
}

void IGRemoveController::ProcessToDestroyByColorComponent(const BlockObject& block, const TileObject& target)
{
    if (!EBlockObjectType::IsNormal(block.Type()))
        return; // Only normal blocks have a colour.
    const uint8_t colour = block.TypeValue();
    const TileObjectSubData* data = target.Look().SubData();
    if (!data)
    {
        // Without stage data there is a single colour to match, the object's sub type value, and
        // the removal is requested without a record of its own.
        if (colour == target.SubTypeValue())
            RemoveObject(target);
        return;
    }
    // A group keeps its colours with the parent. A part in cell 14 whose ParentIndex is 5 reads
    // the list of the obstacle in cell 5, and if that one is gone, nothing happens.
    if (data->GroupData.ParentIndex != target.Index())
    {
        const auto* parent = CreatedBoard()->Get<ObstacleObject>(data->GroupData.ParentIndex);
        data = parent ? parent->Look().SubData() : nullptr;
    }
    if (!data || std::ranges::find(data->ColorDamageData.ColorValueArr, colour) ==
                     data->ColorDamageData.ColorValueArr.end())
        return;
    auto info = IGEntityManager::MakeRecord<RemoveInfo>();
    // The colour travels with the removal, so that whoever handles the hit can tell which of the
    // accepted colours caused it.
    info->DstTypeValue = colour;
    RemoveObject(target, std::move(info));
}
}
