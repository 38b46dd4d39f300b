#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
struct UserData;

// A friend on the host platform, and when the player last sent him something.
struct Friend : Record<Friend>
{
    RECORD_FIELD(std::string, user_id); // Empty if he doesn't play.
    RECORD_FIELD(std::string, inv_cv);  // The campaign of the last invitation.
    RECORD_FIELD(std::string, invite_cnt);
    RECORD_FIELD(std::string, user_data); // Empty if it came as an object, which `userData` then holds.
    RECORD_FIELD(std::string, player_id);
    RECORD_FIELD(std::string, platform_id);
    RECORD_FIELD(std::string, invite_send_time); // These three are in milliseconds since 1970.
    RECORD_FIELD(std::string, heart_gift_send_time);
    RECORD_FIELD(std::string, heart_request_send_time);

    RecordPtr<UserData> userData; // May be null.

    enum class MessageAction
    {
        NONE,
        GIFT_HEART,
        REQUEST_HEART,
        INVITE_FRIEND,
    };
    enum class Status
    {
        NONE,
        NORMAL,
        SLEEP,
        BLOCKED,
        INVITE,
        INVITE_DONE,
    };

    void DecodeFromJson(const platform::JsonNode& inNode) override;
    platform::JsonNode EncodeAsJson() const override; // Leaves out empty fields and `userData`.
    platform::JsonNode ToNode() const override;

    // ---- When he was last sent something, and when he may be again
    ServerTime GetMessageSendableTime(MessageAction action) const;
    platform::TimeSpan GetRemainCoolTime(MessageAction action) const;
    bool IsAvailable(MessageAction action) const { return GetRemainCoolTime(action).ticks <= 0; }

    // ---- Given by the interface, not used by the game
    std::string NickName() const;
    Status FriendStatus() const;
    bool IsSleepUser() const;
    void SetMessageSendTime(MessageAction action);
};
}
