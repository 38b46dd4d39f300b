// What is different in the scenes of testers, where the harness plays stage after stage.
#include "framework/core/settings/EScene.h"
#include "platform/data/Format.h"
#include "platform/time/Random.h"
#include "platform/ui/UiRect.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/PlayLogPort.h"
#include "puzzle/view/background/IGMonoBG.h"
#include "server/statics/story/Episode.h"

namespace game
{
using platform::Format;
using EPlayType = IGAPController::EPlayType;
using Result = IGData::Result;

namespace
{
// One row for each finished game, with the stage, score, outcome and the turns given, left and
// used.
void WriteStageResultLog(bool clear)
{
    const auto text = [](int value) { return std::to_string(value); };
    PlayLogPort::Current().WritePlayLog({text(Result::StageNumber), text(Result::Score),
                                         clear ? "Clear" : "Fail", text(Result::InitialTurn),
                                         text(Result::RemainTurn), text(Result::UsedTurn)});
}

void WriteHarnessLog(const std::string& stages)
{
    const IGAPController& harness = IGAPController::it();
    const int clears = harness.ClearCount();
    const int fails = harness.FailCount();
    // 3 fails and 9 clears give 3 / 12 * 100 = 25.00%. ContinueAutoPlay() counts the game just
    // ended before it logs, so the sum is at least 1 there.
    const float failRate = static_cast<float>(fails) / static_cast<float>(clears + fails) * 100;
    PlayLogPort::Current().WritePlayLog({stages, "종료", Format("시도횟수:{0}", clears + fails),
                                         Format("실패율:{0:F2}%", failRate), Format("성공횟수:{0}", clears),
                                         Format("실패횟수:{0}", fails)});
}

void WriteIGAPSingleStageResultLog()
{
    WriteHarnessLog(std::to_string(Result::StageNumber));
}

void WriteIGAPMultiStageResultLog()
{
    const int last = Result::StageNumber;
    // Once five stages in a row have been cleared and the last is 24, this gives 24 - 5 + 1 = 20
    // and so "20~24".
    WriteHarnessLog(Format("{0}~{1}", last - IGAPController::it().StageCount() + 1, last));
}

// True if each clear leads on to the next stage.
bool IsRangeMode()
{
    const EPlayType type = IGAPController::it().PlayType();
    return type == EPlayType::N_STAGE_1 || type == EPlayType::N_STAGE_1_WS;
}
}

// The scene stands half a screen to the right.
platform::Routine IGMain::Co_MapToolCanvasUpdate()
{
    constexpr float LEFT = -0.5f * EConfig::Screen::RESOLUTION_WIDTH;
    const IGUIController& hud = UIController();
    for (platform::UiRect* layout :
         {&hud.RtCanvasTop(), &hud.RtCanvasBL(), &hud.RtCanvasFullScreen(), &hud.RtCanvasBackground()})
        layout->SetAnchoredPosition({LEFT, 0});
    hud.RtCanvasBR().SetAnchoredPosition({-1150, 0});
    co_return;
}

void IGMain::ShowTestBackground()
{
    constexpr int LAST_STAGE = 350;
    if (EScene::IsIGMTScene())
    {
        // Drawn through ForLooks(), apart from the plain Range() calls that decide the automatic
        // player's moves. The upper bound is exclusive, hence the + 1.
        const int stage = platform::Random::ForLooks().Range(1, LAST_STAGE + 1);
        if (const auto picture = LobbyPort::Current().EpisodeBackground(stage))
            SetInGameBackground(picture);
    }
    if (!_bg)
        return;
    // Without stage data the background is still switched on below, just with the scenery it
    // already has.
    if (const auto& stage = IGData::StageData())
        _bg->ShowScenery(ServerStatics::Episode::GetEpisodeIngameImage(stage->StageNum));
    _bg->GetObject().SetActive(true);
}

void IGMain::FinishTestGame(bool clear)
{
    // In this scene the callback alone learns of the end: nothing is logged and the harness isn't
    // asked.
    if (EScene::IsMatch3Scene())
    {
        if (_callback)
            _callback();
        return;
    }
    WriteStageResultLog(clear);
    if (IGAPController::it().IsRunning())
        ContinueAutoPlay(clear);
}

// Decides what follows a finished game: the same stage again, the next one, or the closing log.
// The result is counted first, since the checks below and the logs must include this game.
void IGMain::ContinueAutoPlay(bool clear)
{
    IGAPController& harness = IGAPController::it();
    harness.IncreasePlayResult(clear);
    const bool isRange = IsRangeMode();
    const int stages = harness.StageCount();
    // With three stages, the first and second clear lead on and the third makes ClearCount() equal
    // to 3, which ends the run even if plays are left.
    const bool isThrough = clear && isRange && stages >= 1 && harness.ClearCount() == stages;
    if (harness.PossibleContinue() && !isThrough)
    {
        // Holds its own reference to the stage, so that it outlasts ClearController() and can be
        // played again.
        std::shared_ptr<StageData> stage = IGData::StageData();
        ClearController();
        // A fail repeats the stage without the streak. A clear moves on only in the range modes
        // with two or more stages; elsewhere the stage is repeated until its plays are used up.
        if (!clear)
            harness.ResetWinningStreak();
        else if (isRange && stages >= 2)
            stage = harness.GoToNextStage(true);
        PlayAgain(std::move(stage));
        return;
    }
    if (isThrough || (!clear && isRange))
    {
        WriteIGAPMultiStageResultLog();
        return;
    }
    // Must come before GoToNextStage(false), which sets the clears and fails that are logged here
    // back to 0.
    WriteIGAPSingleStageResultLog();
    if (harness.PlayType() != EPlayType::N_STAGE_M)
        return;
    ClearController();
    PlayAgain(harness.GoToNextStage(false));
}

void IGMain::PlayAgain(std::shared_ptr<StageData> stage)
{
    // GoToNextStage() gives null past the end of the list, and so the run simply stops here.
    if (!stage)
        return;
    SetStageData(std::move(stage), IGAPController::it().StageNumber());
    ReadyToStartGame();
    StartGame();
}
}
