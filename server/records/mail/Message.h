#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "server/records/base/Record.h"
#include "server/records/mail/EMessageType.h"
#include "server/statics/table/Rows.h"

namespace game::ServerStatics
{
struct Advertisement;
}

namespace game::ServerDatas
{
// A mail.
struct Message : Record<Message>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, sender); // The id of a user.
    RECORD_FIELD(std::string, tm);     // When it was sent, in milliseconds since 1970.
    RECORD_FIELD(int, m_type); // An EMessageType or EEventMessageType, and a row of the table `message`.

    // ---- Changing these publishes nothing.
    std::string item_ids; // One reward, or "event_gifts".
    std::string title;
    std::string msg_text;
    std::string sender_name; // Only set if there is no sender.
    std::string campaign;
    std::string body;
    std::string xpromo_id; // A promotion that is shown in place of the texts.
    std::string gift_code;
    int user_event_gift_id = 0;
    std::string data;
    ERewardType rewardType{};
    int rewardSubType = 0;
    int rewardQuantity = 0;
    ServerStatics::RowPtr<ServerStatics::Advertisement> adStaticData;

    void DecodeFromJson(const platform::JsonNode& inNode) override;
    // Writes "item_ids" as the three numbers of the reward, even if all are 0. Leaves out the sender's name
    // and the promotion.
    platform::JsonNode EncodeAsJson() const override;
    platform::JsonNode ToNode() const override;

    // ---- The client's own mails. The mailbox lists them; the model never holds them.
    static RecordPtr<Message> CreateAdMessage(ServerStatics::RowPtr<ServerStatics::Advertisement> ad);
    static RecordPtr<Message> CreateFamilyMoveMessage();
    static RecordPtr<Message> CreateFamilyJoinMessage();

    // ---- Given by the interface, not used by the game
    bool isEventGiftReward() const { return item_ids == "event_gifts"; }
    bool isEventType() const { return EEventMessageType::IsValid(_m_type); }
    int GetMessageType() const { return _m_type; }

private:
    void ReadReward();
};
}
