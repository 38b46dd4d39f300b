/*
 * Finds the first slot that fits a kind of piece and passes the event or question on to it. Two
 * rules do the matching: Counts decides whose number changes, and Attracts decides where a piece
 * flies. FindCountingSlot accepts either of them. Refresh gives the slots their kinds, so it has
 * to come before the lookups.
 */
#include "puzzle/hud/missions/IGMissionUI.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/hud/missions/IGMissionItemBaseUI.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"

namespace game
{
using platform::Vec2;

FIELDS(IGMissionUI, _missionMode, _items)

namespace
{
// Some kinds share a slot although they differ: a note is a note on a block of any colour.
bool IsAlike(const MissionKind& slot, const MissionKind& kind)
{
    if (slot.Attribute != kind.Attribute)
        return false;
    // Among obstacles only colour boxes are alike, by type and type value; their sub types are
    // ignored.
    if (ETileObjectAttr::IsObstacle(kind.Attribute))
        return EObstacleObjectType::IsColorBox(kind.Type) && slot.Type == kind.Type &&
               slot.TypeValue == kind.TypeValue;
    if (!ETileObjectAttr::IsBlock(kind.Attribute))
        return false;
    // What sits on the block decides here, so Type and TypeValue may differ while both sub type
    // fields must agree.
    const bool carriesSame = EBlockObjectSubType::IsLocateOnBlock(kind.SubType) &&
                             slot.SubType == kind.SubType && slot.SubTypeValue == kind.SubTypeValue;
    // Pieces that go to a goal match by Type alone, whatever their values or sub types.
    return carriesSame || (EBlockObjectType::IsGotoGoal(kind.Type) && slot.Type == kind.Type);
}

bool IsNumberBox(const MissionKind& kind)
{
    return ETileObjectAttr::IsObstacle(kind.Attribute) && EObstacleObjectType::IsNumberBox(kind.Type);
}

bool Counts(const MissionKind& slot, const MissionKind& kind)
{
    // Number boxes share a slot even when their values differ.
    return slot == kind || IsAlike(slot, kind) || (IsNumberBox(slot) && IsNumberBox(kind));
}

bool Attracts(const MissionKind& slot, const MissionKind& kind)
{
    // Overwriting SubType takes it out of the comparison: a slot with SubType 0 attracts a piece
    // with SubType 2 if the other four fields are equal.
    MissionKind ofAnySubType = kind;
    ofAnySubType.SubType = slot.SubType;
    return slot == ofAnySubType || IsAlike(slot, kind);
}

Vec2 PositionOf(const IGMissionItemBaseUI* slot)
{
    return slot ? slot->GetMissionObjectPosition() : Vec2{};
}
}

template <class Matches>
IGMissionItemBaseUI* IGMissionUI::FindSlot(Matches matches) const
{
    // Panel order settles ties, as the search stops at the first match.
    const auto found = std::ranges::find_if(_items, [&](const auto& item) { return matches(item->Kind()); });
    return found == _items.end() ? nullptr : found->Get();
}

void IGMissionUI::Refresh(const TileObjectMapData& targets)
{
    // Stops at the shorter list: with three targets and four slots, the fourth slot keeps the kind
    // it had.
    for (size_t i = 0; i < std::min(targets.Data.size(), _items.size()); ++i)
        _items[i]->Refresh(targets.Data[i]);
}

void IGMissionUI::Clear()
{
    for (const auto& item : _items)
        item->Clear();
}

void IGMissionUI::UpdateCollectMissionUI(const MissionKind& kind, int count, bool isCollected)
{
    if (auto* item = FindSlot([&](const MissionKind& slot) { return Counts(slot, kind); }))
        item->CollectItem(count, isCollected);
}

void IGMissionUI::UpdateCharacterMissionUI(int count)
{
    if (!_items.empty())
        _items.front()->CollectItem(count, true);
}

IGMissionItemBaseUI* IGMissionUI::FindCountingSlot(const MissionKind& kind) const
{
    // Both rules are tried on one slot before the next, so an earlier slot that only attracts wins
    // over a later one that counts.
    return FindSlot([&](const MissionKind& slot) { return Attracts(slot, kind) || Counts(slot, kind); });
}

void IGMissionUI::Gulp(const MissionKind& kind)
{
    if (auto* item = FindCountingSlot(kind))
        item->Gulp();
}

std::optional<IGMissionUI::Counter> IGMissionUI::FindCounter(const MissionKind& kind) const
{
    const auto* item = FindCountingSlot(kind);
    return item ? std::optional(Counter{item->Kind(), PositionOf(item)}) : std::nullopt;
}

Vec2 IGMissionUI::GetMissionItemPosition(const MissionKind& kind) const
{
    return PositionOf(FindSlot([&](const MissionKind& slot) { return Attracts(slot, kind); }));
}

Vec2 IGMissionUI::GetMissionItemPosition(uint8_t attribute, uint8_t type) const
{
    return PositionOf(
        FindSlot([&](const MissionKind& slot) { return slot.Attribute == attribute && slot.Type == type; }));
}
}
