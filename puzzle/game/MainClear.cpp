// A stage is cleared: the server hears of it before the player sees the result.
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/ui/calls/WaitForSignal.h"
#include "puzzle/engine/missions/ResultLogs.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/ports/ResultPort.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"

namespace game
{
namespace
{
// An answer that may come when the game that asked is gone.
struct Answer : WaitForSignal
{
    bool success = false;

    static Server::Callback Into(std::shared_ptr<Answer> answer)
    {
        return request::Surely(
            [answer = std::move(answer)](bool success)
            {
                answer->success = success;
                answer->Signal();
            });
    }
};
}

platform::Routine IGMain::Co_RequestToClearGame()
{
    constexpr int LAST_STAGE_WITHOUT_RESULT = 3;
    const IGDataPort& player = IGDataPort::Current();
    SendResultLog({}, true);
    const bool isNewest = IGData::StageData()->StageNum == ServerModel::Instance().currentStage();

    const auto batch = std::make_shared<Answer>();
    Server::Instance().batch(Answer::Into(batch), GetClearCalls());
    co_await batch->Wait();
    if (!batch->success)
    {
        _isActivated = false;
        LobbyPort::Current().GotoTitle();
        co_return;
    }
    co_await Co_UpdateEventProgress();

    LocalCacheHelper::RemoveKey<std::string>("STAGE_CLEAR_INFO");
    if (isNewest && !player.IsTopLeagueRunning())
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

// Both at once, whatever they answer.
platform::Routine IGMain::Co_UpdateEventProgress()
{
    const IGDataPort& player = IGDataPort::Current();
    const auto league = std::make_shared<Answer>();
    const auto stars = std::make_shared<Answer>();
    if (player.PlayedTopLeague())
        Server::Instance().stage_info(Answer::Into(league));
    else
        league->Signal();
    ResultPort::Current().CollectStars(ServerModel::Instance().currentStage(), IGData::Result::StarCount,
                                       Answer::Into(stars));
    co_await league->Wait();
    co_await stars->Wait();
}
}
