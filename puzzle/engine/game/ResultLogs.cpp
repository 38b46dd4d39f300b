/*
 * Turns the outcome of a game into JSON in two forms. SendResultLog passes a single log to
 * analytics, while GetClearCalls returns a list of named calls, each with its parameters, for the
 * caller to send. Both read the shared Result fields when they are called, so these must already
 * hold the final values. The counters at the end live in the user's config, and the log of a first
 * clear takes its retry count from there.
 */
#include "puzzle/engine/game/ResultLogs.h"

#include "framework/core/files/UserConfig.h"
#include "framework/core/time/QelDateTimeExtension.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataPort.h"
#include "puzzle/model/IGDataResult.h"
#include "puzzle/model/stage/StageData.h"
#include "server/statics/story/Episode.h"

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
    // Null comes back when Result::ResultType is empty, even if SendResultLog was given a type of
    // its own.
    if (Result::ResultType.Get().empty())
        return JsonNode::Null();
    JsonNode log = JsonNode::Object();
    SetText(log, "RT", Result::RemainTurn.Get());
    SetText(log, "SC", Result::Score.Get());
    SetText(log, "WS", IGData::InputSpecialBlock::AllCount());
    SetText(log, "CS", Result::CashSpent.Get());
    SetText(log, "II", Result::IngameItemSpent.Get());
    SetText(log, "OI", Result::OutgameItemSpent.Get());
    SetText(log, "CC", Result::ContinueCount.Get());
    // On later clears these two keys are missing altogether rather than sent as zero.
    if (isFirstClear)
    {
        SetText(log, "RC", GetCount("RETRY_COUNT"));
        log.Set("FC", "1");
    }
    return log;
}

JsonNode GetClearResultLogData()
{
    JsonNode attributes = JsonNode::Object();
    SetText(attributes, "star_cnt", Result::StarCount.Get());
    SetText(attributes, "score", Result::Score.Get());
    SetText(attributes, "episode", ServerStatics::Episode::GetEpisodeIDByStage(Result::StageNumber));
    SetText(attributes, "current_time",
            QelDateTimeExtension::ToMilliSecondsStamp(platform::DateTime::UtcNow()));
    return attributes;
}

JsonNode GetClearTopLeagueResultLogData(int mapNumber)
{
    JsonNode attributes = JsonNode::Object();
    SetText(attributes, "star_cnt", Result::StarCount.Get());
    SetText(attributes, "score", Result::Score.Get());
    // Set directly and not through SetText, so it stays a number: a score of 1200 goes out as
    // "1200", map 7 as 7.
    attributes.Set("stage_id", mapNumber);
    return attributes;
}

// `parameters` is moved into the call, so callers that hand theirs over with std::move must not
// use it afterwards.
void AddCall(JsonNode& calls, const char* name, JsonNode parameters)
{
    JsonNode call = JsonNode::Object();
    call.Set("call", name);
    call.Set("parameters", std::move(parameters));
    calls.Add(std::move(call));
}
}

void SendResultLog(std::string_view type, bool isFirstClear)
{
    // A type given by the caller wins over the stored result type, but the log's contents come
    // from Result either way.
    const std::string result = type.empty() ? Result::ResultType.Get() : std::string(type);
    IGData::Analytics::SendLogsStats(result, Result::StageNumber, GetResultLogData(isFirstClear));
}

// Gives one call for a league stage, otherwise one or two. Outside the league the stage data must
// still be loaded, since its number is read here.
JsonNode GetClearCalls()
{
    const IGDataPort& player = IGDataPort::Current();
    JsonNode calls = JsonNode::Array();
    JsonNode parameters = JsonNode::Object();
    // A league stage returns early, so it changes neither the attributes of an ordinary stage nor
    // the player's progress.
    if (const auto league = player.PlayedTopLeague())
    {
        // The stage goes out one higher than it is held: 4 is sent as 5.
        parameters.Set("stage", league->stage + 1);
        parameters.Set("season", league->season);
        parameters.Set("stage_attr_set", GetClearTopLeagueResultLogData(league->mapNumber).ToText());
        AddCall(calls, "topleague_stage_clear", std::move(parameters));
        return calls;
    }
    parameters.Set("stage", Result::StageNumber.Get());
    // The attributes travel as a JSON text inside the parameters, not as a nested object.
    parameters.Set("attr_set", GetClearResultLogData().ToText());
    AddCall(calls, "stage_attr_set", std::move(parameters));

    // The player moves on when it was his newest stage.
    if (const int current = player.CurrentStage(); IGData::StageData()->StageNum == current)
    {
        // With CurrentStage at 20, clearing stage 20 adds a call with stage 21 and the episode of
        // 21. Playing stage 12 again adds none, so progress isn't set back.
        JsonNode progress = JsonNode::Object();
        progress.Set("stage", current + 1);
        progress.Set("episode", ServerStatics::Episode::GetEpisodeIDByStage(current + 1));
        progress.Set("force", true);
        AddCall(calls, "stage_info_set", std::move(progress));
    }
    return calls;
}

int GetCount(std::string_view key)
{
    return UserConfig::Instance().GetKey<int>(key);
}

// The count is read and written in two steps, so calls for the same key must not overlap.
void CountUp(std::string_view key)
{
    UserConfig::Instance().SetKey(key, GetCount(key) + 1);
}
}
