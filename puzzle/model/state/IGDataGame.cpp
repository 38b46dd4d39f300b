/*
 * Reads what the server's records say of the installed stage, and queues stage logs. SendLogsStats
 * puts each call it builds into a list that outlives the single game, and RequestModels later
 * moves the waiting calls into a batch.
 */
#include "puzzle/model/state/IGDataGame.h"

#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/stages/Stage.h"
#include "server/statics/service/Systems.h"

namespace game
{
bool IGData::Stage::IsReplayStage()
{
    // The keys are stage numbers as text, so stage 12 is looked up as "12"; with no stage
    // installed the answer is false.
    return _game->stage &&
           ServerModel::Instance().stage_set().ContainsKey(std::to_string(_game->stage->StageNum));
}

int IGData::Stage::GetStageSetStarCount()
{
    const auto played = _game->stage
                            ? ServerModel::Instance().stage_set().Find(std::to_string(_game->stage->StageNum))
                            : nullptr;
    return played ? QelExtensionMethod::ToInt(played->star_cnt()) : 0;
}

int IGData::Stage::GetShownNumber()
{
    if (const PlayedGame& game = PlayedGame::Current(); game.IsLeague())
        return game.stage;
    return _game->stage ? _game->stage->StageNum : 0;
}

int IGData::Analytics::LogSetting()
{
    return ServerStatics::Systems::GetValue("stage_log_enable", 0);
}

void IGData::Analytics::SendLogsStats(const std::string& type, int stageNumber, const platform::JsonNode& log)
{
    // A service build with the setting at 0 lets just "try" through; other builds log every type.
    if (QelBuildSettings::IsService() && type != "try" && LogSetting() == 0)
        return;
    const PlayedGame& game = PlayedGame::Current();
    // In the league stageNumber is ignored: type "try", season 7 and map 120 give
    // "stage/topleague/try/7/120".
    const std::string message =
        game.IsLeague() ? platform::Format("stage/topleague/{0}/{1}/{2}", type, game.season, game.mapNumber)
                        : platform::Format("stage/{0}/{1}", type, stageNumber);
    _kept->unsentLogs.push_back(Server::Instance().logs_stats({}, message, log, true));
}

void IGData::Analytics::RequestModels(platform::JsonNode& calls)
{
    for (platform::JsonNode& call : _kept->unsentLogs)
        calls.Add(std::move(call));
    // The moved-from nodes must go, or the next batch would get them again.
    _kept->unsentLogs.clear();
}
}
