#pragma once

#include "platform/time/PhoneTime.h"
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

// The server's clock shows what the tests' phone does, and goes on with it.
inline void RunServerClock()
{
    const std::string now = platform::NumberText(platform::PhoneTime::Now().UnixMilliseconds());
    ServerModel::Instance().ParseServerResponse({}, R"({"_stm": )" + now + R"(, "data": {}})");
    ServerModel::Instance().timeSimulator().Restart();
}

// It stands at this time of its own days.
inline void SetLocalServerTime(platform::DateTime time)
{
    ServerModel::Instance().timeSimulator().SetServerTime(ServerTime::FromCalendar(time));
}
}
