/*
 * Dresses the popup for the stage, lists what is still missing, and closes on a timer or a press,
 * whichever comes first.
 */
#include "puzzle/hud/missions/PopupGameMissionInfo.h"

#include "framework/ui/calls/DelayedCall.h"
#include "framework/ui/controls/TouchUtil.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Picture.h"
#include "puzzle/hud/missions/GameMissionFragment.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGData.h"

namespace game
{
FIELDS(PopupGameMissionInfo, IMG_MainBG, IMG_HeadBG, IMG_InnerBG, IMG, IMG_Title, Well, OBJ_GameMission)
TEMPLATE(PopupGameMissionInfo, "Prefab/Popup/PopupGameMissionInfo/PopupGameMissionInfo")

void PopupGameMissionInfo::PrevOpen()
{
    ApplySkin(*IMG, IMG_MainBG);
    ApplySkin(*IMG_Title, IMG_HeadBG);
    // ShowMissing dereferences the stage data, so it must stay inside this check. Without a stage
    // the popup still opens and closes on time.
    if (const auto& stage = IGData::StageData())
    {
        ApplyScenery(*Well, IMG_InnerBG, stage->StageNum);
        OBJ_GameMission->ShowMissing();
    }

    // A tap may have closed it by then.
    DelayedCall::Instance().Call(SHOWING_TIME, platform::WhileAlive(this, [this] { Exit(); }));
}

void PopupGameMissionInfo::OnFrame()
{
    if (TouchUtil::WasPressed())
        Exit();
}
}
