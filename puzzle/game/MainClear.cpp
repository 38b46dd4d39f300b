// A stage is cleared: the server hears of it before the player sees the result.
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "puzzle/engine/missions/ResultLogs.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/ResultPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"

namespace game
{
platform::Routine IGMain::Co_RequestToClearGame()
{
    constexpr int LAST_STAGE_WITHOUT_RESULT = 3;
    SendResultLog({}, true);
    const bool isNewest = PlayedGame::Current().IsNewestStage();

    AwaitedCallbacks batch;
    Server::Instance().batch(request::Surely(batch.Expect()), GetClearCalls());
    co_await batch.WaitForGame();
    if (!batch.HaveSucceeded())
    {
        _isActivated = false;
        LobbyPort::Current().GotoTitle();
        co_return;
    }
    // The next start counts the stars of a clear that still stands here.
    LocalCacheHelper::RemoveKey<std::string>(LocalCacheHelper::STAGE_CLEAR_INFO);
    co_await Co_UpdateEventProgress();

    if (isNewest)
    {
        UserConfig::Instance().SetKey("FAIL_COUNT", 0);
        UserConfig::Instance().SetKey("RETRY_COUNT", 0);
    }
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
    if (PlayedGame::Current().IsLeague())
        Server::Instance().stage_info(request::Surely(answers.Expect()));
    ResultPort::Current().CollectStars(ServerModel::Instance().currentStage(), IGData::Result::StarCount,
                                       request::Surely(answers.Expect()));
    co_await answers.WaitForGame();
}
}
