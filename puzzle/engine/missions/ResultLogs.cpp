/*
 * Gathers the figures of a game from IGData::Result into JSON for the logs and for the league, and
 * raises counters in UserConfig. Each of the two reports has a helper that builds its attributes
 * at the moment of the call, so Result must still hold the game that is reported. Nothing here
 * changes Result.
 */
#include "puzzle/engine/missions/ResultLogs.h"

#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/events/TopLeagueUserInfo.h"

namespace game
{
using platform::JsonNode;
using Result = IGData::Result;

namespace
{
// Numbers go out as texts.
template <class T>
void SetText(JsonNode& node, const char* key, T value)
{
    node.Set(key, std::to_string(value));
}

JsonNode GetResultLogData(bool isFirstClear)
{
    // Looks at the saved result, not at the type given to SendResultLog. A log sent before any
    // result is saved therefore has no attributes.
    if (Result::ResultType.Get().empty())
        return {};
    JsonNode log = JsonNode::Object();
    SetText(log, "RT", Result::RemainTurn.Get());
    SetText(log, "SC", Result::Score.Get());
    SetText(log, "WS", IGData::InputSpecialBlock::AllCount());
    SetText(log, "CS", Result::CashSpent.Get());
    SetText(log, "II", Result::IngameItemSpent.Get());
    SetText(log, "OI", Result::OutgameItemSpent.Get());
    SetText(log, "CC", Result::ContinueCount.Get());
    // Both keys are missing from any other log, rather than being sent as 0.
    if (isFirstClear)
    {
        SetText(log, "RC", UserConfig::Instance().GetKey(RETRY_COUNT));
        log.Set("FC", "1");
    }
    return log;
}

JsonNode GetClearTopLeagueResultLogData(int mapNumber)
{
    JsonNode attributes = JsonNode::Object();
    SetText(attributes, "star_cnt", Result::StarCount.Get());
    SetText(attributes, "score", Result::Score.Get());
    // Goes out as it is, unlike the two texts above.
    attributes.Set("stage_id", mapNumber);
    return attributes;
}
}

void SendResultLog(std::string_view type, bool isFirstClear)
{
    const std::string result = type.empty() ? Result::ResultType.Get() : std::string(type);
    IGData::Analytics::SendLogsStats(result, Result::StageNumber, GetResultLogData(isFirstClear));
}

JsonNode GetLeagueClearCalls()
{
    const PlayedGame& game = PlayedGame::Current();
    // The stage counts on the league's map, which begins anew with each map.
    const auto record = ServerModel::Instance().top_league_user_info();
    // Without a record the stage is 0 and the clear is reported for stage 1; a record that says 4
    // reports stage 5.
    const int stage = record ? QelExtensionMethod::ToInt(record->stage()) : 0;
    JsonNode calls = JsonNode::Array();
    calls.Add(Server::Instance().topleague_stage_clear({}, stage + 1, game.season,
                                                       GetClearTopLeagueResultLogData(game.mapNumber), true));
    return calls;
}

// Reads the stored value and writes it back raised by one: 2 becomes 3. Setting a counter back is
// not done here.
void CountUp(const Setting<int>& counter)
{
    UserConfig& config = UserConfig::Instance();
    config.SetKey(counter, config.GetKey(counter) + 1);
}
}
