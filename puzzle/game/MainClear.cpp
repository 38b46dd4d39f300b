// A stage is cleared: the server hears of it before the player sees the result.
#include "framework/core/files/UserConfig.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/ScreenCover.h"
#include "puzzle/engine/missions/ResultLogs.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/state/ResultPort.h"
#include "puzzle/model/state/UnconfirmedClear.h"
#include "puzzle/ports/LobbyPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"

namespace game
{
namespace
{
// Returns before the server has answered. The caller waits on the returned object, which knows of
// the one callback that Expect() has handed out.
AwaitedCallbacks ReportLeagueClear()
{
    AwaitedCallbacks answer;
    Server::Instance().batch(request::Surely(answer.Expect()), GetLeagueClearCalls());
    return answer;
}
}

platform::Routine IGMain::Co_RequestToClearGame()
{
    constexpr int LAST_STAGE_WITHOUT_RESULT = 3;
    // Stays up during the report. Leaving the routine early ends its scope; on success it is
    // lifted by hand before lobby or result appear.
    ScreenCover cover(ScreenCover::UNSEEN);
    cover.ShowSignLater();
    SendResultLog({}, true);
    // Taken before the report, so that the server's answer can't change what counts as the newest
    // stage.
    const bool isNewest = PlayedGame::Current().IsNewestStage();

    const bool isLeague = PlayedGame::Current().IsLeague();
    const AwaitedCallbacks report = isLeague ? ReportLeagueClear() : UnconfirmedClear::Keep().Report();
    co_await report.WaitForGame();
    if (!report.HaveSucceeded())
    {
        // Without a confirmed report no result is shown and the fail counters stay as they are.
        _isActivated = false;
        LobbyPort::Current().GotoTitle();
        co_return;
    }
    if (isLeague)
        co_await Co_UpdateEventProgress();
    cover.Lift();

    if (isNewest)
    {
        // The counterpart of HandleFail, which counts retries for the newest stage only. Clearing
        // an older stage leaves both counters alone.
        UserConfig::Instance().SetKey(FAIL_COUNT, 0);
        UserConfig::Instance().SetKey(RETRY_COUNT, 0);
    }
    // Read after the report: at 3 the player goes straight to the lobby, at 4 he sees the result
    // first.
    if (ServerModel::Instance().currentStage() <= LAST_STAGE_WITHOUT_RESULT)
    {
        LobbyPort::Current().ShowLobby();
        co_return;
    }
    LobbyPort::Current().ShowResult(IGData::Result::StarCount, [] { LobbyPort::Current().ShowLobby(); });
}

// Asks for both at once, and goes on whatever they answer.
platform::Routine IGMain::Co_UpdateEventProgress()
{
    AwaitedCallbacks answers;
    Server::Instance().stage_info(request::Surely(answers.Expect()));
    ResultPort::Current().KeepClear();
    ResultPort::Current().CollectStars(ServerModel::Instance().currentStage(), IGData::Result::StarCount,
                                       request::Surely(answers.Expect()));
    // One wait covers both callbacks, since both came from the same object. HaveSucceeded() is not
    // asked.
    co_await answers.WaitForGame();
}
}
