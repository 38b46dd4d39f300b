/*
 * Drives one slot's icon, number and finishing effect. Refresh prepares it for a target,
 * CollectItem takes in each new count, and Gulp animates the icon without touching the number.
 */
#include "puzzle/hud/missions/IGMissionItemObjectUI.h"

#include "framework/ui/effects/Effector.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/IGUiHelper.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/IGAssetBundleManager.h"

namespace game
{
FIELDS(IGMissionItemObjectUI, _txtCount, _imgObject, _iconEffector, _completeEffector)

void IGMissionItemObjectUI::Refresh(const TileObjectMapData::ObjectData& target)
{
    IGMissionItemBaseUI::Refresh(target);
    Effector().Rebind();
    _iconEffector->Rebind();
    _completeEffector->Rebind();
    _imgObject->sprite = IGAssetBundleManager::it().GetSprite(IGUiHelper::GetMissionIconName(Kind()));
    // An earlier target may have been completed, which hid the number, so it has to be switched on
    // again.
    _txtCount->GetObject().SetActive(true);
    ShowCount(target.Count);
}

// Flights may land in another order than they left, so what is collected never raises the number.
void IGMissionItemObjectUI::CollectItem(int count, bool isCollected)
{
    if (isCollected)
    {
        PlayAnimator("UI_collect_mission1_collect");
        EngineExtension::CreateEntityData(Score(EScore::MISSION_OBJECT));
    }
    if (count < 1)
    {
        _txtCount->GetObject().SetActive(false);
        _completeEffector->PlayAnimator("UI_collect_mission2_success");
    }
    // If 3 lands before 4, the 4 is ignored because 3 is already shown. A count that doesn't come
    // from a collected piece is taken as it is, even when it is higher.
    if (!isCollected || count <= _collectCount)
        ShowCount(count);
}

void IGMissionItemObjectUI::Gulp()
{
    _iconEffector->PlayAnimator("gulp");
}

void IGMissionItemObjectUI::ShowCount(int count)
{
    _collectCount = count;
    _txtCount->text = std::to_string(count);
}
}
