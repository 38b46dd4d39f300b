#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <cstdint>
#include <string>

namespace game
{
class IGIndexBuffer;

// Told to the skill rules.

struct RequestActiveSkill : IComponentData
{
    std::string ActiveType;

    explicit RequestActiveSkill(std::string inActiveType) : ActiveType(std::move(inActiveType)) {}
};

struct RequestUseSkill : IComponentData
{
    int Index = 0;
    int Type = 0;

    RequestUseSkill(int inIndex, int inType) : Index(inIndex), Type(inType) {}
};

// The cell that a waiting skill was aimed at.
struct ResponseNeedTouchSkill : IComponentData
{
    int Index = 0;

    explicit ResponseNeedTouchSkill(int inIndex) : Index(inIndex) {}
};

struct FinishedSkillEffect : IComponentData
{
    int SelectIndex = -1;
    int SelectTypeValue = -1;
    int ChangeAttribute = -1;
    int ChangeType = -1;
    int ChangeTypeValue = -1;
    int ChangeSubTypeValue = 0;
};

// Shown by the HUD.

struct ChargeSkill : IComponentData
{
    int Amount = 0;

    explicit ChargeSkill(int inAmount) : Amount(inAmount) {}
};

struct ClickSkillUI : IComponentData
{
};

struct FinishedSkill : IComponentData
{
};

struct ShowUseSkillPopUI : IComponentData
{
};

struct HideUseSkillPopUI : IComponentData
{
};

struct ShowSkillCastEffect : IComponentData
{
};

struct RequestCharacterSkillEffect : IComponentData
{
    int Index = 0;
    int Type = 0;

    RequestCharacterSkillEffect(int inIndex, int inType) : Index(inIndex), Type(inType) {}
};

struct RequestSkillFocusEffect : IComponentData
{
    int Index = 0;
    // The cells in focus. The focus effect releases the list when it ends.
    uint32_t IndexBufferId = 0;

    void Dispose(IGIndexBuffer& buffer);
};
}
