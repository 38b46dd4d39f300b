#pragma once

#include "puzzle/engine/IGRuleController.h"
#include "puzzle/model/containers/CellList.h"

#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace game
{
struct FinishedSkillEffect;

struct SkillType
{
    static constexpr const char* NONE = "none";
    static constexpr const char* CHANGE = "change";
    static constexpr const char* CREATE = "create";
    static constexpr const char* REMOVE = "remove";
    static constexpr const char* PLUS = "plus";
};

struct SkillActionType
{
    static constexpr const char* NONE = "none";
    static constexpr const char* SELECT = "select";
    static constexpr const char* RANDOM = "random";
};

struct SkillMethodType
{
    static constexpr const char* NONE = "none";
    static constexpr const char* COLOR = "color";
    static constexpr const char* SAME_COLOR = "same_color";
    static constexpr const char* LINER = "liner";
    static constexpr const char* SQUARE = "square";
    static constexpr const char* RHOMBUS = "rhombus";
    static constexpr const char* X = "x";
    static constexpr const char* PIN = "pin";
    static constexpr const char* BOMB = "bomb";
    static constexpr const char* ROCKET = "rocket";
    static constexpr const char* BOMB_ROCKET = "bomb_rocket";
    static constexpr const char* PIN_ROCKET_H = "pin_rocket_h";
    static constexpr const char* PIN_ROCKET_V = "pin_rocket_v";
    static constexpr const char* RAINBOW = "rainbow";
    static constexpr const char* SHUFFLE = "shuffle";
    static constexpr const char* TURN = "turn";
    static constexpr const char* GAUGE = "gauge";
    static constexpr const char* COIN = "coin";
    static constexpr const char* SCORE = "score";
};

// One use of a skill.
struct SkillData
{
    std::string Type = {};   // A SkillType.
    std::string Action = {}; // A SkillActionType.
    std::string Method = {}; // A SkillMethodType.
    int Value1 = 0;          // Counts and sizes, as the method needs them.
    int Value2 = 0;
    int SelectIndex = -1;     // The chosen cell.
    int SelectTypeValue = -1; // The chosen colour.
    int ChangeTypeValue = -1; // The colour to change to.
    bool IsSelected = false;  // The target has been confirmed.

    // Its first five fields with colons between them: "remove:select:square:3:3". None for any other text.
    static std::optional<SkillData> FromId(std::string_view id);
};

// The skills of characters: it picks the cells and asks the others to act on them. The board holds
// still from the cast to the end of the skill.
//
// A RequestActiveSkill names the skill, and a RequestUseSkill casts it, or has the player aim it first.
// Whoever activates one by an id that is no SkillData calls its action himself.
//
// What an action needs is in its SkillData. Aimed at a cell that isn't confirmed yet, it only shows
// where it would act; without a target the skill ends at once.
class IGSkillController : public IGRuleController
{
public:
    static constexpr const char* ACTIVE_BY_USER = "active_by_user";
    static constexpr const char* ACTIVE_BY_FRIEND = "active_by_freind";

    void AdvanceTime(float deltaTime) override;
    void ClearController() override;

    void ProcessToActiveSkill(std::string_view activeType);
    void ProcessToTouchSkill(int index);
    void ProcessToEndSkill(const FinishedSkillEffect* effect = nullptr);

    // Each does what the method says; false for a method that it doesn't know.
    bool OnNoneTypeSkill(const SkillData& skill);
    bool OnChangeTypeSkill(const SkillData& skill);
    bool OnRemoveTypeSkill(const SkillData& skill);
    bool OnCreateTypeSkill(const SkillData& skill);

    // ---- Given by the interface, not used by the game
    const std::string& ActiveId() const { return _activeId; } // Empty when no skill is in use.

private:
    // An action is a routine, for some go on for a while. ClearController stops it.
    using Action = platform::Routine (IGSkillController::*)(SkillData);
    struct Choice
    {
        const char* method;
        Action action;
    };
    bool Act(const SkillData& skill, std::span<const Choice> choices);

    void ProcessToSubSkill();
    void SetBoardActive(bool active);

    // SkillCast.cpp
    void ProcessToUseSkill();
    void Cast();
    bool Perform(const SkillData& skill);

    // SkillActions.cpp
    platform::Routine OnUseShuffle(SkillData skill);
    platform::Routine OnUsePlusTurn(SkillData skill);
    platform::Routine Co_ChangeBlockSameColor(SkillData skill);
    platform::Routine Co_ChangeBlockOtherColor(SkillData skill);
    platform::Routine Co_ChangeSpecialBlock(SkillData skill);
    platform::Routine OnUseRandomBlockRemove(SkillData skill);
    platform::Routine OnUseSameTypeRemove(SkillData skill);
    platform::Routine OnUseLinerRemove(SkillData skill);
    platform::Routine OnUseSquareShapeRemove(SkillData skill);
    platform::Routine OnUseXShapeRemove(SkillData skill);
    platform::Routine OnUseSpecialBlock(SkillData skill);

    bool WaitsForTarget(const SkillData& skill, std::span<const int> cells);
    CellList FindCellsOfColour(const SkillData& skill, int colour) const;
    int OtherColour(int colour) const;
    int FindShapeCenter(const SkillData& skill) const;
    void RemoveShape(const SkillData& skill, int center, const CellList& cells);
    void RequestChangeTo(uint8_t type, int typeValue, const CellList& cells, int center, const char* sound);
    void RequestRemoval(const CellList& cells, int center, bool ringByRing, const char* sound);

    std::string _activeId;
    std::optional<SkillData> _skill; // Held until the skill is cast.
    bool _isSubSkill = false;        // The main effect has finished.
};
}
