// What skills do to the board.
#include "assets/sound/SoundManager.h"
#include "platform/time/Random.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/engine/skills/IGSkillController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"

namespace game
{
using platform::Routine;
using Special = EBlockObjectTypeValue::Special;

namespace
{
// Stands for a cell or colour that nobody chose: SelectIndex, SelectTypeValue and ChangeTypeValue
// are each compared with it.
constexpr int NOT_GIVEN = -1;

// `length` cells through the start: one to the first side, one to the second, and so on outwards.
void AddLine(CellList& cells, int start, int length, uint32_t firstSide, uint32_t secondSide)
{
    // Distances run 0, 1, 1, 2, 2 and so on, and odd steps go to the first side. A length of 5
    // reaches two cells each way; a length of 4 reaches two on the first side and one on the
    // second.
    for (int i = 0; i < length; ++i)
    {
        const int cell =
            IGData::Coordinate::GetIndexByDirRange(start, i % 2 + i / 2, i % 2 ? firstSide : secondSide);
        // Lines that cross share a cell, and it must be listed once. Negative indices are dropped,
        // so a line can end up shorter than its length.
        if (cell >= 0 && !cells.Contains(cell))
            cells.Add(cell);
    }
}

uint8_t ToSpecial(const std::string& method)
{
    if (method == SkillMethodType::ROCKET)
        return Special::SPECIAL_22;
    // Both pin methods give the same block. Whatever is neither rocket nor pin falls through to
    // SPECIAL_5TL, an unknown method too.
    const bool isPin = method == SkillMethodType::PIN || method == SkillMethodType::PIN_ROCKET_H;
    return isPin ? Special::SPECIAL_4L : Special::SPECIAL_5TL;
}
}

// ---- Without a target

Routine IGSkillController::OnUseShuffle(SkillData)
{
    // Awaited, so that the step to the sub skill isn't taken while the shuffle still runs.
    co_await Engine().MatchableController()->Co_Shuffle(true);
    ProcessToSubSkill();
}

// The HUD shows the turns and answers when it has.
Routine IGSkillController::OnUsePlusTurn(SkillData skill)
{
    EngineExtension::CreateEntityData(SkillTurnEffect(skill.Value1, _isSubSkill));
    co_return;
}

Routine IGSkillController::Co_ChangeSpecialBlock(SkillData skill)
{
    CellList cells;
    IGIndexFindHelper::GetNormalBlockIndex(*CreatedBoard(), cells, skill.Value1, false);
    RequestChangeTo(EBlockObjectType::SPECIAL, ToSpecial(skill.Method), cells, skill.SelectIndex,
                    "costume_specialblock_1");
    co_return;
}

Routine IGSkillController::OnUseRandomBlockRemove(SkillData skill)
{
    CellList cells;
    IGIndexFindHelper::GetNormalBlockIndex(*CreatedBoard(), cells, skill.Value1, true);
    RequestRemoval(cells, cells[0], false, "skill_block_remove");
    co_return;
}

Routine IGSkillController::OnUseSpecialBlock(SkillData skill)
{
    CellList targets;
    IGIndexFindHelper::GetPriorityOrderIndex(*CreatedBoard(), targets, skill.Value1,
                                             Engine().RemoveController()->ProjectileUsedList());
    // Each target gets its own request, without a start cell. The method picks only
    // CombineTypeValue; TypeValue is the same for all.
    for (const int target : targets)
        EngineExtension::CreateEntityData(
            RequestRemoveRangeEffect{.StartIndex = -1,
                                     .TargetIndex = target,
                                     .TypeValue = Special::SPECIAL_22,
                                     .CombineTypeValue = ToSpecial(skill.Method)});
    // The end doesn't wait for the effects just requested, and without targets it is all that
    // happens.
    ProcessToEndSkill();
    co_return;
}

// ---- Aimed at a colour

Routine IGSkillController::Co_ChangeBlockSameColor(SkillData skill)
{
    // While the player aims, just the chosen cell is marked, not the blocks that would change. The
    // skill isn't ended on this path, as a second touch has yet to confirm it.
    if (WaitsForTarget(skill, {&skill.SelectIndex, 1}))
        co_return;
    // A colour fixed by the skill wins over that of the chosen cell, and a random one is the last
    // resort. With ChangeTypeValue -1 and SelectTypeValue 3 the result is 3; with both at -1 the
    // spawn controller picks.
    int colour = skill.ChangeTypeValue != NOT_GIVEN ? skill.ChangeTypeValue : skill.SelectTypeValue;
    if (colour == NOT_GIVEN)
        colour = Engine().SpawnController()->GetRandomBlockTypeValue();
    CellList cells;
    IGIndexFindHelper::GetNormalBlockIndexByOtherType(*CreatedBoard(), cells, static_cast<uint8_t>(colour),
                                                      skill.Value1);
    RequestChangeTo(EBlockObjectType::NORMAL, colour, cells, skill.SelectIndex, "skill_block_spray");
}

Routine IGSkillController::Co_ChangeBlockOtherColor(SkillData skill)
{
    if (WaitsForTarget(skill, {&skill.SelectIndex, 1}))
        co_return;
    const int colour =
        skill.ChangeTypeValue != NOT_GIVEN ? skill.ChangeTypeValue : OtherColour(skill.SelectTypeValue);
    // With no other colour in play there is nothing to change to, so the skill must end here;
    // otherwise -1 would go out as the new colour.
    if (colour == NOT_GIVEN)
        ProcessToEndSkill();
    else
        RequestChangeTo(EBlockObjectType::NORMAL, colour, FindCellsOfColour(skill, skill.SelectTypeValue),
                        skill.SelectIndex, "skill_block_change");
}

Routine IGSkillController::OnUseSameTypeRemove(SkillData skill)
{
    if (WaitsForTarget(skill, {&skill.SelectIndex, 1}))
        co_return;
    const int colour = skill.SelectTypeValue != NOT_GIVEN
                           ? skill.SelectTypeValue
                           : Engine().SpawnController()->GetRandomBlockTypeValue();
    RequestRemoval(FindCellsOfColour(skill, colour), skill.SelectIndex, false, "skill_block_remove");
}

// The selected cell comes first.
CellList IGSkillController::FindCellsOfColour(const SkillData& skill, int colour) const
{
    CellList cells;
    // A sub skill gets no such head start and takes just what the search finds.
    if (skill.SelectIndex != NOT_GIVEN && !_isSubSkill)
        cells.Add(skill.SelectIndex);
    IGIndexFindHelper::GetNormalBlockIndexByType(*CreatedBoard(), cells, static_cast<uint8_t>(colour),
                                                 skill.Value1, false);
    return cells;
}

// Any other that is in play, if there is one.
int IGSkillController::OtherColour(int colour) const
{
    // A copy, since the spawn controller's own list must not lose the colour.
    std::vector<uint8_t> colours = Engine().SpawnController()->NormalBlockSpawnValues();
    // From 1, 2 and 4 with colour 2, the choice is between 1 and 4. A colour of -1 matches no
    // entry, so the whole list stays open then.
    std::erase(colours, colour);
    return colours.empty() ? NOT_GIVEN
                           : colours[platform::Random::Range(0, static_cast<int>(colours.size()))];
}

// ---- Shapes

Routine IGSkillController::OnUseLinerRemove(SkillData skill)
{
    const int center = FindShapeCenter(skill);
    CellList cells;
    // Value1 is the width of a cross and Value2 its height. Away from the edges, 5 and 5 cover 9
    // cells, as both lines share the centre.
    AddLine(cells, center, skill.Value1, EDirection::LEFT, EDirection::RIGHT);
    AddLine(cells, center, skill.Value2, EDirection::BOTTOM, EDirection::TOP);
    RemoveShape(skill, center, cells);
    co_return;
}

Routine IGSkillController::OnUseSquareShapeRemove(SkillData skill)
{
    const int center = FindShapeCenter(skill);
    CellList row, cells;
    AddLine(row, center, skill.Value1, EDirection::LEFT, EDirection::RIGHT);
    // A column goes through each cell of the row, so 3 by 3 gives 9 cells. Where the row is cut
    // short, the columns there are missing too.
    for (const int cell : row)
        AddLine(cells, cell, skill.Value2, EDirection::BOTTOM, EDirection::TOP);
    RemoveShape(skill, center, cells);
    co_return;
}

Routine IGSkillController::OnUseXShapeRemove(SkillData skill)
{
    const int center = FindShapeCenter(skill);
    CellList cells;
    // Lengths of 3 and 3 give 5 cells. Even lengths lean downwards, since the bottom side comes
    // first on both diagonals.
    AddLine(cells, center, skill.Value1, EDirection::BOTTOM_RIGHT, EDirection::TOP_LEFT);
    AddLine(cells, center, skill.Value2, EDirection::BOTTOM_LEFT, EDirection::TOP_RIGHT);
    RemoveShape(skill, center, cells);
    co_return;
}

// -1 when nothing is selected and there is no normal block; the shape is empty then.
int IGSkillController::FindShapeCenter(const SkillData& skill) const
{
    if (skill.SelectIndex != NOT_GIVEN)
        return skill.SelectIndex;
    CellList cells;
    IGIndexFindHelper::GetNormalBlockIndex(*CreatedBoard(), cells, 1, true);
    return cells.Length() > 0 ? cells[0] : -1;
}

void IGSkillController::RemoveShape(const SkillData& skill, int center, const CellList& cells)
{
    if (WaitsForTarget(skill, cells))
        return;
    // One usable tile is enough for the whole shape to go out, unusable cells included. With none,
    // the empty list makes RequestRemoval end the skill without a sound.
    const bool isUsable =
        std::ranges::any_of(cells, [this](int cell) { return CreatedBoard()->IsUsableTile(cell); });
    RequestRemoval(isUsable ? cells : CellList(), center, true, "skill_area_attack");
}

// ---- Asking the others

// Until its target is confirmed, a skill shows the cells that it would act on.
bool IGSkillController::WaitsForTarget(const SkillData& skill, std::span<const int> cells)
{
    // A skill without a cell isn't aimed and acts at once. The first touch sets SelectIndex but
    // not IsSelected, so the preview is sent; a second touch of the same cell sets IsSelected.
    // Callers must return on true, or the skill would act while the player still aims.
    if (skill.IsSelected || skill.SelectIndex == NOT_GIVEN)
        return false;
    RequestSkillFocusEffect focus;
    focus.Index = skill.SelectIndex;
    focus.IndexBufferId = IndexBuffer().Create(cells).UID();
    EngineExtension::CreateEntityData(focus);
    return true;
}

void IGSkillController::RequestChangeTo(uint8_t type, int typeValue, const CellList& cells, int center,
                                        const char* sound)
{
    // Without cells no request goes out, so the skill must be ended right here. On the other path
    // this method doesn't end it.
    if (cells.Length() == 0)
        return ProcessToEndSkill();
    SoundManager::Instance().Play(sound);
    auto info = IGEntityManager::MakeRecord<ChangeInfo>();
    info->CenterIndex = center;
    info->ChangeAttribute = ETileObjectAttr::BLOCK;
    info->ChangeType = type;
    info->ChangeTypeValue = typeValue;
    info->UseSkill = true;
    EngineExtension::CreateEntityData(
        RequestChangeType{.IndexBufferId = IndexBuffer().Create(cells).UID(), .ChangeInfo = std::move(info)});
}

void IGSkillController::RequestRemoval(const CellList& cells, int center, bool ringByRing, const char* sound)
{
    if (cells.Length() == 0)
        return ProcessToEndSkill();
    SoundManager::Instance().Play(sound);
    auto info = IGEntityManager::MakeRecord<RemoveInfo>();
    info->CenterIndex = center;
    // True for the shapes of RemoveShape, false for removals by colour or at random.
    info->SequenceRemove = ringByRing;
    info->UseSkill = true;
    EngineExtension::CreateEntityData(
        RequestRemove{.IndexBufferId = IndexBuffer().Create(cells).UID(), .RemoveInfo = std::move(info)});
}
}
