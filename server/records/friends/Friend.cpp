/*
 * Keeps a friend's record together with the nested user data, and works out when the friend may be
 * sent something. Decoding fills the text fields first and then userData. SetMessageSendTime
 * stamps a time, from which the next allowed time and the remaining wait follow. The intervals are
 * read from Systems at each call, so a changed setting also acts on times already stamped.
 */
#include "server/records/friends/Friend.h"

#include "account/AccountManager.h"
#include "account/friends/FriendInfo_PLUMO.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"
#include "server/records/player/UserData.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

using namespace platform;

namespace game::ServerDatas
{
using namespace QelExtensionMethod;
using ServerStatics::Systems;

namespace
{
constexpr const char* USER_DATA_KEY = "user_data";
constexpr double MILLISECONDS_PER_MINUTE = 60'000;

// Gives null for an empty id, and also if the account's friend is of another type, so callers must
// check the result.
const QelAccount::FriendInfo_PLUMO* OnHostPlatform(const std::string& platformId)
{
    if (IsNullOrEmpty(platformId))
        return nullptr;
    return dynamic_cast<const QelAccount::FriendInfo_PLUMO*>(
        AccountManager::Instance().GetFriend(platformId));
}

// The stamp is in milliseconds and the setting in minutes: 1000000 with an interval of 10 gives
// 1600000. A missing setting adds nothing.
ServerTime AfterInterval(const std::string& sent, std::string_view minutesKey)
{
    return ServerTime::FromUnixMilliseconds(DoubleValue(sent) +
                                            Systems::GetValue(minutesKey, 0) * MILLISECONDS_PER_MINUTE);
}
}

void Friend::DecodeFromJson(const JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    // Without an object the earlier userData stays as it was.
    if (!inNode[USER_DATA_KEY].IsObject())
        return;
    // A new object is made rather than the old one refilled, so whoever still holds the old one
    // sees no change.
    userData = std::make_shared<UserData>();
    userData->DecodeFromJson(inNode[USER_DATA_KEY]);
}

JsonNode Friend::EncodeAsJson() const
{
    const JsonNode all = Record::EncodeAsJson();
    JsonNode json = JsonNode::Object();
    for (const auto& [key, value] : all.Members())
        if (!IsNullOrEmpty(value.Text()))
            json.Set(key, value);
    return json;
}

JsonNode Friend::ToNode() const
{
    JsonNode json = EncodeAsJson();
    if (userData)
        json.Set(USER_DATA_KEY, userData->ToNode());
    return json;
}

std::string Friend::NickName() const
{
    const auto* known = OnHostPlatform(_platform_id);
    return known ? known->Nickname() : ProjectExtensions::Locale("UNKNOWN_USER");
}

Friend::Status Friend::FriendStatus() const
{
    const auto* known = OnHostPlatform(_platform_id);
    if (!known || !known->AllowedMessage() || (userData && IntValue(userData->msg_blocked()) == 0))
        return Status::BLOCKED;
    // Without a user id he can only be invited, and the cooldown of the last invitation decides
    // between the two states.
    if (IsNullOrEmpty(_user_id))
        return IsAvailable(MessageAction::INVITE_FRIEND) ? Status::INVITE : Status::INVITE_DONE;
    return IsSleepUser() ? Status::SLEEP : Status::NORMAL;
}

bool Friend::IsSleepUser() const
{
    if (!userData || userData->sess_tm().empty())
        return false;
    const TimeSpan away = ServerTime::Now() - ServerTime::FromUnixSeconds(DoubleValue(userData->sess_tm()));
    return away.TotalMinutes() > Systems::GetValue(ESystem::SLEEP_USER_INTERVAL, 0);
}

void Friend::SetMessageSendTime(MessageAction action)
{
    const std::string now = NumberText(ServerTime::Now().UnixMilliseconds());
    if (action == MessageAction::GIFT_HEART)
        _heart_gift_send_time = now;
    else if (action == MessageAction::REQUEST_HEART)
        _heart_request_send_time = now;
    else if (action == MessageAction::INVITE_FRIEND)
    {
        _inv_cv = Systems::GetValue(ESystem::INVITE_CAMPAIGN_VERSION, "1");
        // Widened before adding, so that a count at the limit of int doesn't overflow.
        _invite_cnt = std::to_string(int64_t{IntValue(_invite_cnt)} + 1);
        _invite_send_time = now;
    }
    // The fields above are written directly and not by their setters, so the change is reported
    // here, once for all of them.
    ServerModel::Instance().SetDirtyFlagFriendSet(true);
}

ServerTime Friend::GetMessageSendableTime(MessageAction action) const
{
    switch (action)
    {
    case MessageAction::GIFT_HEART:
        return AfterInterval(_heart_gift_send_time, ESystem::HEART_GIFT_INTERVAL);
    case MessageAction::REQUEST_HEART:
        return AfterInterval(_heart_request_send_time, ESystem::HEART_REQUEST_INTERVAL);
    case MessageAction::INVITE_FRIEND:
        return AfterInterval(_invite_send_time, ESystem::INVITE_FRIEND_INTERVAL);
    default:
        return {};
    }
}

TimeSpan Friend::GetRemainCoolTime(MessageAction action) const
{
    // An action without a cooldown has the default time and gives the smallest span, which
    // IsAvailable takes as ready. A positive result is the time still to wait.
    const ServerTime sendable = GetMessageSendableTime(action);
    return sendable == ServerTime() ? TimeSpan::MIN : sendable - ServerTime::Now();
}
}
