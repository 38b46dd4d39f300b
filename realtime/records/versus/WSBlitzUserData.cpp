// One player of a game.
#include "account/profile/PlayersOwn.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/versus/WSBlitzGameData.h"

namespace game
{
using namespace PacketMessageExtension;
using platform::JsonNode;
using platform::ParseNumber;
using UserData = WSBlitzGameData::UserData;

UserData::UserData(std::string userId, int32_t leagueGrade, int32_t leagueScore, EState userState,
                   int64_t stateTime, int64_t endTime)
    : id(std::move(userId)),
      grade(leagueGrade),
      score(leagueScore),
      until_tm(endTime),
      state(userState),
      state_tm(stateTime)
{
}

// Gives null unless the id, grade, state and both times are usable. The score isn't checked, so a
// player is never turned down for it.
WSBlitzGameData::UserDataPtr UserData::Create(const MsgMap& payload)
{
    const std::string id = GetString(payload, "id");
    const int32_t grade = GetInt(payload, "grade");
    const int64_t endTime = GetLong(payload, "until_tm", -1);
    // A state name that the enum doesn't know becomes `none` and is refused below, just like a
    // missing one.
    const EState state = platform::EnumValue<EState>(GetString(payload, "state")).value_or(EState::none);
    const int64_t stateTime = GetLong(payload, "state_tm", -1);
    if (QelExtensionMethod::IsNullOrEmpty(id) || grade == 0 || endTime < 0 || state == EState::none ||
        stateTime < 0)
        return nullptr;
    return std::make_shared<UserData>(id, grade, GetInt(payload, "score"), state, stateTime, endTime);
}

WSBlitzGameData::UserDataPtr UserData::CreateFromJson(const JsonNode& node)
{
    // Without a grade the 0 becomes a filled optional, so the check below lets it pass, though
    // Create refuses a grade of 0. A grade that is there but isn't a number still fails.
    const auto grade = node.Has("grade") ? ParseNumber<int32_t>(node["grade"].Text()) : 0;
    const auto score = ParseNumber<int32_t>(node["score"].Text());
    const auto endTime = ParseNumber<int64_t>(node["until_tm"].Text());
    const auto state = platform::EnumValue<EState>(node["state"].Text());
    const auto stateTime = ParseNumber<int64_t>(node["state_tm"].Text());
    if (!node.Has("id") || !grade || !score || !endTime || !state || !stateTime)
        return nullptr;
    return std::make_shared<UserData>(node["id"].Text(), *grade, *score, *state, *stateTime, *endTime);
}

// Writes a part of the record, with its numbers as text; the grade, the state and its time stay
// out.
JsonNode UserData::ToJSON() const
{
    JsonNode node = JsonNode::Object();
    node.Set("id", id);
    node.Set("score", std::to_string(score));
    node.Set("until_tm", std::to_string(until_tm));
    return node;
}

UserData& UserData::SetLeaveTime(int64_t time)
{
    // Once the state is `finished`, UpdateUserData refuses newer records, so the end time set here
    // isn't overwritten by them.
    return SetUntilTm(time).SetState(EState::finished);
}

bool UserData::UpdateUserData(const UserData& newer)
{
    // The state checked is the old one. A record that says `finished` is therefore still taken
    // over from a playing user and returns true; the next one returns false. The times aren't
    // compared, so the caller has to bring the records in order.
    if (id != newer.id || state == EState::leave || state == EState::finished)
        return false;
    grade = newer.grade;
    score = newer.score;
    state = newer.state;
    state_tm = newer.state_tm;
    until_tm = newer.until_tm;
    return true;
}

bool UserData::IsMe() const
{
    return id == PlayersOwnId();
}

ServerTime UserData::limit_dt() const
{
    // A double holds whole numbers exactly up to 2^53, far beyond today's milliseconds since 1970,
    // so the cast loses nothing.
    return ServerTime::FromUnixMilliseconds(static_cast<double>(until_tm));
}
}
