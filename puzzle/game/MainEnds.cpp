// The records that end a game or change its course.
#include "analytics/AnalyticsHelper.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/popups/PopupManager.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/missions/ResultLogs.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/LobbyPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"

namespace game
{
using Result = IGData::Result;

namespace
{
// Waits, so as not to open in the frame that lays out the board.
platform::Routine Co_OfferRetry()
{
    co_await platform::NextFrame();
    // Popups of the ended game are closed first, so that the offer doesn't share the screen with
    // them.
    PopupManager::Instance().Clear();
    // An empty answer means that the player doesn't start again, and leads to the lobby.
    LobbyPort::Current().OfferRetry(
        [](const std::optional<StageStart>& start)
        {
            if (start)
                LobbyPort::Current().StartGame(*start);
            else
                LobbyPort::Current().ShowLobby();
        });
}
}

// The order decides when several records meet in one frame: a blitz end shuts out all the others,
// and a clear is looked at before a fail. Where a handler returns false, the records below it are
// not consumed in this pass.
void IGMain::HandleEndRecords()
{
    if (ConsumeRecords<BlitzGameOver>() > 0)
    {
        SoundManager::Instance().Play("sfx_turn_low");
        _isActivated = false;
        return;
    }
    if (ConsumeRecords<QuitGame>() > 0)
        QuitToLobby();
    if (!HandleClear() || !HandleFail())
        return;
    if (ConsumeRecords<RetryGame>() > 0)
        Retry();
    ConsumeRecords<ContinueGame>([this](ContinueGame&) { _engine->SetSleepControllers(false); });
    if (ConsumeRecords<RequestWaitMovementToBonusTime>() > 0)
        StartBonusTime();
    ConsumeRecords<CreateBonusCoinEffect>();
    if (ConsumeRecords<SkipBonusTime>() > 0)
    {
        // The handle allows one skip routine at a time, as _bonusTime does for the removals.
        _bonusSkip.Stop();
        _bonusSkip = StartRoutine(Co_ProcessSkipBonusTime());
    }
}

void IGMain::QuitToLobby()
{
    PopupManager::Instance().Clear();
    // Sent before the lobby is shown, while the result still belongs to this game.
    SendResultLog();
    LobbyPort::Current().ShowLobby();
}

// The record stays: from now on every frame ends here, and nothing else can happen to the game.
bool IGMain::HandleClear()
{
    if (!IGEntityManager::HasData<ClearGame>())
        return true;
    if (EScene::IsTestIGScene())
    {
        // Consumed here, unlike in a real game, because a test scene may go on to another game,
        // which must not begin with an old clear.
        ConsumeRecords<ClearGame>();
        FinishTestGame(true);
        return false;
    }
    // A reference and not a copy: the mark set below has to be on the stored record when the next
    // frame looks at it.
    ClearGame& clear = *IGEntityManager::GetDataList<ClearGame>().front();
    if (clear.IsAlreadyProcess)
        return false;
    // Set before the routine starts, so that the following frames don't report the same clear
    // again.
    clear.IsAlreadyProcess = true;
    StartRoutine(Co_RequestToClearGame());
    return true;
}

bool IGMain::HandleFail()
{
    // Several fails in one frame count as one. The record is consumed, because the same stage is
    // set up again and would otherwise fail at once.
    if (ConsumeRecords<FailGame>() == 0)
        return true;
    // Comes before ShowReadyPopup, which clears the data that the report reads.
    ReportFail();
    if (EScene::IsTestIGScene())
    {
        FinishTestGame(false);
        return false;
    }
    // Co_RequestToClearGame sets this back to 0 once the newest stage is cleared.
    if (PlayedGame::Current().IsNewestStage())
        CountUp(RETRY_COUNT);
    SendResultLog();
    ShowReadyPopup();
    return true;
}

// Reports a fail that the stage log doesn't tell of.
void IGMain::ReportFail()
{
    if (!QelBuildSettings::IsService() || IGData::Analytics::LogSetting() == 1)
        return;
    // A league game is reported by map and season, any other by its stage number, and the latter
    // not from the test scene.
    if (const PlayedGame& game = PlayedGame::Current(); game.IsLeague())
        Server::Instance().topleague_stage_fail(request::Unseen(), game.mapNumber, game.season);
    else if (!EScene::IsTestIGScene())
        Server::Instance().stage_fail(request::Unseen(), Result::StageNumber.Get(), {});
}

// Counts as leaving before the first turn.
void IGMain::Retry()
{
    // With 20 turns at the start, 19 left means that a move was made, and the usual log goes out.
    // With 20 left, or 23 after extra turns, the game counts as cancelled.
    if (Result::RemainTurn < Result::InitialTurn)
    {
        SendResultLog();
    }
    else
    {
        AnalyticsHelper::SendIngameCancelled(Result::StageNumber);
        SendResultLog(IGMissionController::RESULT_QUIT);
    }
    ShowReadyPopup();
}

// Shows the popup with the same stage ready behind it.
void IGMain::ShowReadyPopup()
{
    // Holds the stage across ClearController, which drops the game's data; SetStageData needs it
    // again below.
    const std::shared_ptr<StageData> stage = IGData::StageData();
    // Has to be asked before ClearController, as the result goes with the game's data. A retry
    // without a fail sends neither event.
    if (Result::ResultType == IGMissionController::RESULT_FAIL)
    {
        AnalyticsHelper::SendIngameFinished();
        AnalyticsHelper::SendIngameFailure(Result::StageNumber);
    }
    // These four calls follow the order given at the class. StartGame is left out, because it
    // waits for the player's answer in Co_OfferRetry.
    ClearController();
    Show();
    SetStageData(stage, 0);
    ReadyToStartGame();
    StartRoutine(Co_OfferRetry());
}
}
