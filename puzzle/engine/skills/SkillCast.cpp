// Leads from a skill's id to its action, by way of the player's aim where it needs one.
#include "puzzle/engine/skills/IGSkillController.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/Numbers.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"

namespace game
{
namespace
{
bool IsAimedAtColour(const SkillData& skill)
{
    return skill.Method == SkillMethodType::COLOR || skill.Method == SkillMethodType::SAME_COLOR;
}

bool IsAimedByPlayer(const SkillData& skill)
{
    const bool isShape = skill.Method == SkillMethodType::LINER || skill.Method == SkillMethodType::SQUARE ||
                         skill.Method == SkillMethodType::X;
    return skill.Action == SkillActionType::SELECT && (isShape || IsAimedAtColour(skill));
}
}

std::optional<SkillData> SkillData::FromId(std::string_view id)
{
    const auto parts = StringHelper::Split(id, ':');
    if (parts.size() != 5)
        return std::nullopt;
    const auto value1 = platform::ParseNumber<int>(parts[3]);
    const auto value2 = platform::ParseNumber<int>(parts[4]);
    if (!value1 || !value2)
        return std::nullopt;
    return SkillData{.Type = std::string(parts[0]),
                     .Action = std::string(parts[1]),
                     .Method = std::string(parts[2]),
                     .Value1 = *value1,
                     .Value2 = *value2};
}

// The board takes touches until the target is confirmed, and goes on as before if the player backs out.
void IGSkillController::ProcessToUseSkill()
{
    if (!CreatedBoard())
        return;
    _skill = SkillData::FromId(_activeId);
    if (!_skill || !IsAimedByPlayer(*_skill))
        return Cast();
    IGData::State::AddState(IGData::State::SELECT_SKILL);
    EngineExtension::CreateEntityData(ShowUseSkillPopUI{});
}

// The first touch of a cell shows what the skill would hit there, the second confirms it.
void IGSkillController::ProcessToTouchSkill(int index)
{
    if (!CreatedBoard() || !_skill || _skill->IsSelected)
        return;
    const auto* block = CreatedBoard()->Get<BlockObject>(index);
    const bool hasColour = block && EBlockObjectType::IsNormal(block->Type());
    if (IsAimedAtColour(*_skill) && !hasColour)
        return;

    _skill->IsSelected = _skill->SelectIndex == index;
    _skill->SelectIndex = index;
    _skill->SelectTypeValue = hasColour ? block->TypeValue() : -1;
    if (!_skill->IsSelected)
    {
        Perform(*_skill);
        return;
    }
    EngineExtension::CreateEntityData(HideUseSkillPopUI{});
    Cast();
}

// One that nobody has an action for is over at once.
void IGSkillController::Cast()
{
    EngineExtension::CreateEntityData(ShowSkillCastEffect());
    SetBoardActive(false);
    if (const auto skill = std::exchange(_skill, {}); skill && !Perform(*skill))
        ProcessToEndSkill();
}

bool IGSkillController::Perform(const SkillData& skill)
{
    if (skill.Type == SkillType::CHANGE)
        return OnChangeTypeSkill(skill);
    if (skill.Type == SkillType::REMOVE)
        return OnRemoveTypeSkill(skill);
    if (skill.Type == SkillType::CREATE)
        return OnCreateTypeSkill(skill);
    return OnNoneTypeSkill(skill);
}
}
