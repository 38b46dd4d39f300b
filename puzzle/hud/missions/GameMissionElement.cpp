/*
 * Fills one target's icon and number, and switches between its open and completed looks.
 */
#include "puzzle/hud/missions/GameMissionElement.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/IGUiHelper.h"
#include "puzzle/view/IGAssetBundleManager.h"

namespace game
{
FIELDS(GameMissionElement, IMG_Background, IMG_MissionIcon, OBJ_Completed, OBJ_NotCompleted, TXT_MissionCount,
       IsShowBg)

void GameMissionElement::SetMissionData(const MissionKind& kind, int count, bool isResult)
{
    const int shown = isResult ? 0 : count;
    if (IMG_Background)
        IMG_Background->SetEnabled(IsShowBg);
    IMG_MissionIcon->sprite = IGAssetBundleManager::it().GetSprite(IGUiHelper::GetMissionIconName(kind));
    // These two conditions are opposites, so one look always replaces the other. A count of 0 or
    // below is complete, and isResult forces 0 whatever the count.
    OBJ_Completed->SetActive(shown < 1);
    OBJ_NotCompleted->SetActive(shown >= 1);
    TXT_MissionCount->text = std::to_string(shown);
}
}
