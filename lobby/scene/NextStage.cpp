/*
 * Reads stages from the tables, checks them, and keeps the player's next one in IGData. Read does
 * the work and turns every failure into null. Load stores its result or empties the place, so that
 * an older stage is never left there as if it were the new one. `needsNewerApp` carries the reason
 * for a failure from Read to TellMissing. LeaveEndedLeague uses the same path to put the player's
 * own stage back.
 */
#include "lobby/scene/NextStage.h"

#include "events/league/TopLeagueHelper.h"
#include "framework/core/log/SDebug.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupSimple.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGData.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/statics/ports/UpdatePopupPort.h"
#include "server/statics/story/Episode.h"
#include "shell/calls/CoverCall.h"

namespace game::NextStage
{
using platform::Format;
using platform::Log;

namespace
{
platform::Global<bool> needsNewerApp; // Whether the last stage that was read does.

// The player goes back from the league's stages to his own, whatever the server answers.
void ReturnFromLeague(const HashtablePtr&)
{
    // Takes the call's result without a look at it. The switch is forced, since he may be in the
    // lobby already, and ChangeScene would otherwise drop a request for the same scene.
    const auto ended = [](bool)
    {
        TopLeagueHelper::SetChangeEpisodeImage(true);
        LobbyScene::Instance()->OnMoveScreen(EPageType::HOME);
        LobbyScene::Instance()->ChangeScene(EScene::LOBBY, {}, {}, {}, true);
    };
    const int stage = ServerModel::Instance().currentStage();
    Server::Instance().stage_info_set(request::Unseen(CoverCall(*LobbyScene::Instance(), ended)), stage,
                                      ServerStatics::Episode::GetEpisodeIDByStage(stage), true);
}
}

std::shared_ptr<StageData> Read(int stageNumber, const std::function<void(StageData&)>& change)
{
    *needsNewerApp = false;
    try
    {
        std::shared_ptr<StageData> stage = IGData::LoadStageData(stageNumber);
        // The change comes before the check, so that CheckPlayable judges the stage as it will be
        // played.
        if (stage && change)
            change(*stage);
        if (stage)
            stage->CheckPlayable();
        else
            Log::Error(Format("The table map_data has no stage {0}", stageNumber));
        return stage;
    }
    catch (const std::exception& error)
    {
        // Only a StageDataError with VERSION_TOO_NEW asks for an update. Other exceptions end up
        // here too, but leave the flag false.
        const auto* fault = dynamic_cast<const StageDataError*>(&error);
        *needsNewerApp = fault && fault->Code == StageDataError::VERSION_TOO_NEW;
        Log::Error(Format("Stage {0} can't be played: {1}", stageNumber, error.what()));
        return nullptr;
    }
}

void Load(int stageNumber)
{
    if (std::shared_ptr<StageData> stage = Read(stageNumber))
        IGData::SetStageData(std::move(stage));
    else
        IGData::DropStageData();
}

void LoadCurrent()
{
    const int stage = ServerModel::Instance().currentStage();
    // This is set even if the episode turns out not to be enabled and no stage is loaded.
    PlayedGame::Set({.stage = stage});
    if (ServerStatics::Episode::IsEnableEpisode(stage))
        return Load(stage);
    IGData::DropStageData(); // Else the last one of the league would stay behind the button.
    SDebug::Log(
        Format("<color=red>{0} 스테이지의 에피소드가 스태틱 시트에서 활성화되지 않았습니다.</color>", stage));
}

std::shared_ptr<StageData> Loaded()
{
    const std::shared_ptr<StageData>& stage =
        IGData::StageData(); // One of the league carries his own number, too.
    // With 50 in IGData and the player at 51, this is null rather than the stage he has already
    // passed.
    return stage && stage->StageNum == ServerModel::Instance().currentStage() ? stage : nullptr;
}

// Goes by the last Read alone. Another Read in between replaces the reason and so the message.
void TellMissing()
{
    if (*needsNewerApp)
        return UpdatePopupPort::OfferUpdate();
    PopupSimple::Alert({ProjectExtensions::Locale("STAGE_DATA_MISSING"), EAlertPicture::Trouble});
}

bool LeaveEndedLeague()
{
    if (!TopLeagueHelper::IsPlayAble() || !TopLeagueHelper::IsEndTopLeague())
        return false;
    // His own stage is loaded before the alert, so the league's is gone from IGData while he
    // reads. The server and the lobby follow when ReturnFromLeague is called.
    LoadCurrent();
    PopupSimple::Alert(ProjectExtensions::Locale("POPUP_TOPLEAGUE_END_ALERT"), {}, ReturnFromLeague);
    return true;
}
}
