/*
 * Carries out the item that the player used. Co_PlayEffect counts it, hides the item guide and
 * picks a missile, a row or a column by the item's id. The three follow one pattern: SetOut plays
 * the sound and posts ItemOnItsWay, the picture runs up to its moment of impact, and Strike posts
 * the removal and takes the marker away. The rest of the animation plays after the board has been
 * hit.
 */
#include "puzzle/effects/items/IGItemEffect.h"

#include "platform/motion/Tween.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"
#include "server/statics/shop/EItemType.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Coordinate = IGData::Coordinate;
using Special = EBlockObjectTypeValue::Special;

namespace
{
// Offsets are counted in halves of a cell: 4 * HALF_CELL is two cells, 3 * HALF_CELL one and a
// half.
constexpr float HALF_CELL = EConfig::TileObject::HALF_HEIGHT;

// The row's end in the window, wherever that stands on a large board.
int LeftEndOfRow(int index)
{
    // With the window's left edge at x = 3, the cell (7, 5) gives the cell (3, 5).
    const int left = static_cast<int>(IGData::LeftTopWorldCoord().x);
    return Coordinate::WorldCoordToIndex(left, Coordinate::WorldIndexToCoord(index).y);
}

int FootOfColumn(int index)
{
    // Rows count downwards: if the window began at y = 2 and showed 9 rows, its last row would be
    // 2 + 9 - 1 = 10.
    const int bottom =
        static_cast<int>(IGData::LeftTopWorldCoord().y) + EConfig::Screen::SCREEN_ROW_COUNT - 1;
    return Coordinate::WorldCoordToIndex(Coordinate::WorldIndexToCoord(index).x, bottom);
}

void SetOut(std::string_view sound)
{
    PlaySfx(sound);
    EngineExtension::CreateEntityData(ItemOnItsWay{});
}

void Strike(auto removal)
{
    // The removal is posted before the marker goes, so at no point between the two are both
    // absent.
    EngineExtension::CreateEntityData(std::move(removal));
    IGEntityManager::RemoveDataToType<ItemOnItsWay>();
}

void ShakeLightly()
{
    EngineExtension::CreateEntityData(ShowCameraShakeEX{.Type = ShowCameraShakeEX::SMALL});
}
}

Routine IGItemEffect::Co_PlayEffect(int index, int itemId)
{
    // Counted before the id is looked at, so an id that matches none of the three still counts and
    // hides the guide, but removes nothing.
    IGData::Result::IngameItemSpent += 1;
    EngineExtension::CreateEntityData(HideItemGuideUI{});
    if (itemId == EItemType::INGAME_ITEM_4001)
        co_await Co_Missile(index);
    else if (itemId == EItemType::INGAME_ITEM_4002)
        co_await Co_Row(index);
    else if (itemId == EItemType::INGAME_ITEM_4003)
        co_await Co_Column(index);
}

Routine IGItemEffect::Co_Missile(int index)
{
    constexpr float SHOT_TIME = 2.0f / 3;
    SetOut("sfx_use_aitem_1");
    const Vec2 start = CellPosition(FootOfColumn(index)) - Vec2{0, 4 * HALF_CELL};
    const EffectPiece launcher = DequeueAt(IGResources::FX_PASSIVE_ITEM_MISSILE, start);
    // What is left of the launcher's clip once the missile is out: a clip of 1.5 s leaves about
    // 0.83 s.
    const float recoil = launcher.PlaySpine("shot") - SHOT_TIME;
    launcher.Play("FX1_ItemMissile_shot");
    co_await Seconds(SHOT_TIME);

    const EffectPiece missile =
        DequeueAt(IGResources::FX_PASSIVE_ITEM_MISSILE, start + Vec2{0, 2 * HALF_CELL});
    const float flight = missile.Play("FX1_ItemMissile").length;
    // The move takes as long as the flight clip, so the wait below ends as the missile reaches the
    // cell.
    if (missile)
        platform::Tween::Move(*missile.GetObject(), CellPosition(index), flight);
    co_await Seconds(flight);

    // Removes the aimed cell alone, marked as done by an item; the other two items post a special
    // block's removal instead.
    Strike(RequestSingleRemove{.Index = index,
                               .RemoveInfo = std::make_shared<RemoveInfo>(RemoveInfo{.UseItem = true})});
    ShakeLightly();
    const float blast =
        DequeueAt(IGResources::FX_PASSIVE_ITEM_MISSILE_EXPLODE, index).Play("FX1_ItemMissile_explode").length;
    Enqueue(missile);
    co_await Seconds(recoil);
    Enqueue(launcher);
    // Together with the recoil this makes up the blast's length: a blast of 1.2 s after a recoil
    // of 0.8 s leaves 0.4 s.
    co_await Seconds(blast - recoil);
}

Routine IGItemEffect::Co_Row(int index)
{
    constexpr float WIND_UP = 0.4f;
    SetOut("sfx_use_aitem_2");
    // Both the picture and the removal start from the row's end, so the column of the chosen cell
    // doesn't matter.
    const int first = LeftEndOfRow(index);
    const Vec2 start = CellPosition(first) - Vec2{3 * HALF_CELL, 0};
    const float length = DequeueAt(IGResources::FX_PASSIVE_ITEM_HORIZONTAL, start).PlaySpine("play");
    ShakeLightly();
    co_await Seconds(WIND_UP);
    Strike(SpecialBlockRemoveEffect{.Index = first, .TypeValue = Special::ITEM_HORIZONTAL});
    // The clip began before the wind-up, so that time is taken off: a clip of 1.4 s leaves 1 s.
    co_await Seconds(length - WIND_UP);
}

Routine IGItemEffect::Co_Column(int index)
{
    constexpr float WIND_UP = 0.5f;
    SetOut("sfx_use_aitem_3");
    const int first = FootOfColumn(index);
    const Vec2 start = CellPosition(first) - Vec2{0, 3 * HALF_CELL};
    const float length = DequeueAt(IGResources::FX_PASSIVE_ITEM_VERTICAL, start).PlaySpine("play");
    co_await Seconds(WIND_UP);
    Strike(SpecialBlockRemoveEffect{.Index = first, .TypeValue = Special::ITEM_VERTICAL});
    // The shake comes with the strike here, while the row's comes at the start of its wind-up.
    ShakeLightly();
    co_await Seconds(length - WIND_UP);
}
}
