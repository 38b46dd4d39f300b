#pragma once

#include "server/model/ServerModel.h"
#include "server/model/time/TimeSimulator.h"

namespace game
{
// Gives the model these components as an answer would: FillModel("stage_info: {current_stage: 20}").
inline void FillModel(const std::string& components)
{
    const auto answer = platform::JsonNode::ParseRelaxed("{data: {" + components + "}}");
    ServerModel::Instance().ParseServerResponse({}, answer.ToText());
}

inline void ReachStage(int number)
{
    FillModel("stage_info: {current_stage: " + std::to_string(number) + "}");
}

// The server's clock stands at this time of its own time zone.
inline void SetLocalServerTime(platform::DateTime time)
{
    TimeSimulator& clock = ServerModel::Instance().timeSimulator();
    clock.SetServerTime(time - platform::TimeSpan::FromHours(clock.GMT()));
}
}
