#pragma once

#include "framework/core/time/ServerTime.h"
#include "platform/data/JsonNode.h"
#include "platform/data/NamedEnum.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/versus/IWSRoyalModel.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// A running game, as the server tells it on each of its ticks.
struct WSBlitzGameData : IWSRoyalModel
{
    static constexpr std::string_view TYPE_MESSAGE_START = "START_GAME";
    static constexpr std::string_view TYPE_MESSAGE_RUNNING = "RUNNING_GAME";
    static constexpr std::string_view TYPE_MESSAGE_FINISHING = "FINISHING_GAME";
    // Never comes from a server: a room of bots tells by it how many players are left, in `body`.
    static constexpr std::string_view TYPE_TEMP_REMAIN_FIVE_TIMES = "TYPE_TEMP_REMAIN_FIVE_TIMES";

    struct UserData;
    // Who keeps a player keeps this one, and sees every later change.
    using UserDataPtr = std::shared_ptr<UserData>;

    WSBlitzGameData(std::string_view type, int64_t serverTick, int64_t time, std::string roomName,
                    std::string text);
    static std::optional<WSBlitzGameData> Create(const MsgMap& payload);

    const std::vector<UserDataPtr>& GetUsers() const { return user_list; }
    void AddUser(UserDataPtr user);                     // The first of each id stays.
    UserDataPtr GetUserData(std::string_view id) const; // None if he isn't in the game.
    UserDataPtr GetMyData() const;

    std::string m_type;
    int64_t tick = 0;
    int64_t tm = 0; // By the server's clock, in milliseconds since 1970.
    std::string name;
    std::string body;
    std::vector<UserDataPtr> user_list;

    // ---- Given by the interface, not used by the game
    void ClearUser() { user_list.clear(); }
};

// One player of a game.
struct WSBlitzGameData::UserData
{
    NAMED_MEMBER_ENUM(EState, int, none, join, loaded, playing, play_again, leave, finished);

    UserData(std::string userId, int32_t leagueGrade, int32_t leagueScore, EState userState,
             int64_t stateTime, int64_t endTime);
    static UserDataPtr Create(const MsgMap& payload);

    SETTER(SetGrade, grade)
    SETTER(SetScore, score)
    SETTER(SetState, state)
    SETTER(SetStateTm, state_tm)
    SETTER(SetUntilTm, until_tm)
    SETTER(SetServerTM, ServerTM)
    UserData& SetLeaveTime(int64_t time); // Also marks him as finished.

    // Takes over what a newer record says of him. False, and nothing changes, once he has left or finished.
    bool UpdateUserData(const UserData& newer);
    bool IsPlaying() const { return state == EState::playing || state == EState::play_again; }
    bool IsFinished() const { return state == EState::finished; }
    bool IsMe() const;

    std::string id;
    int32_t grade = 0;
    int32_t score = 0;
    int64_t until_tm = 0; // When his time is over, in milliseconds since 1970 by the server's clock.
    EState state = EState::none;
    int64_t state_tm = 0;
    int64_t ServerTM = 0; // The time of the record that told of him.

    // ---- Given by the interface, not used by the game
    static UserDataPtr CreateFromJson(const platform::JsonNode& node);
    platform::JsonNode ToJSON() const;
    bool IsAI() const { return id.find("bot") != std::string::npos; }
    ServerTime limit_dt() const;
};
}
