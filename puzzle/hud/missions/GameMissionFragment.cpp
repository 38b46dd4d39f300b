/*
 * Lays targets out in a row and reuses the slots it has already cloned. ShowMissing puts the
 * running game's remaining numbers into a list and hands it to UpdateMission, which adds slots,
 * fills them and fits the width.
 */
#include "puzzle/hud/missions/GameMissionFragment.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/UiRect.h"
#include "puzzle/hud/missions/GameMissionElement.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/state/IGData.h"

namespace game
{
using platform::UiRect;

FIELDS(GameMissionFragment, OBJ_GameMissionElement)

void GameMissionFragment::ShowMissing()
{
    const TileObjectMapData* targets = FindMissionTargets(*IGData::StageData());
    // A copy is changed, so the stage's own targets keep their full counts.
    TileObjectMapData missing = targets ? *targets : TileObjectMapData{};
    for (auto& target : missing.Data)
        target.Count = MissionKind::Of(target).Remaining().value_or(target.Count);
    UpdateMission(&missing, false);
}

void GameMissionFragment::UpdateMission(const TileObjectMapData* targets, bool isResult)
{
    if (!targets)
        return;
    const size_t count = std::min(targets->Data.size(), MOST_SLOTS);
    auto& slots = gameMissionElementList;
    // The template itself is slot 0, so three targets need only two clones.
    if (slots.empty())
        slots.push_back(OBJ_GameMissionElement);
    while (slots.size() < count)
        slots.emplace_back(&platform::Clone(*OBJ_GameMissionElement, &GetObject()));

    for (size_t i = 0; i < slots.size(); ++i)
    {
        // Spare slots are hidden and kept: going from four targets to two hides the last two, and
        // the width becomes two slots.
        slots[i]->GetObject().SetActive(i < count);
        if (i < count)
            slots[i]->SetMissionData(MissionKind::Of(targets->Data[i]), targets->Data[i].Count, isResult);
    }
    const float slotWidth = UiRect::On(OBJ_GameMissionElement->GetObject()).Width();
    UiRect::On(GetObject()).SetSize(0, slotWidth * static_cast<float>(count));
}
}
