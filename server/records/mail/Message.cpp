/*
 * Reads and writes mails and makes the client's own ones. Decoding copies the plain texts through
 * a table of keys and members, then takes the reward apart into numbers. Encoding goes the other
 * way and builds the reward from those numbers, while ToNode lays the raw texts over that result.
 */
#include "server/records/mail/Message.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "platform/time/PhoneTime.h"

using namespace platform;

namespace game::ServerDatas
{
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
constexpr const char* GIFT_ID_KEY = "user_event_gift_id";

struct Text
{
    const char* key;
    std::string Message::* member;
};
// Decoding and ToNode both walk this table, so a text added here is covered by both; EncodeAsJson
// names its texts itself.
constexpr Text TEXTS[]{
    {"item_ids", &Message::item_ids},   {"sender_name", &Message::sender_name},
    {"title", &Message::title},         {"msg_text", &Message::msg_text},
    {"body", &Message::body},           {"campaign", &Message::campaign},
    {"gift_code", &Message::gift_code}, {"data", &Message::data},
    {"xpromo_id", &Message::xpromo_id},
};

RecordPtr<Message> MadeByClient(std::string_view prefix, EMessageType type)
{
    const auto mail = std::make_shared<Message>();
    // The prefix keeps mails of different kinds apart even if they are made in the same
    // millisecond.
    mail->set_id(Format("{0}_{1}_", prefix, NumberText(PhoneTime::Now().UnixMilliseconds())));
    mail->set_m_type(static_cast<int>(type));
    return mail;
}
}

void Message::DecodeFromJson(const JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    for (const Text& text : TEXTS)
        if (inNode.Has(text.key))
            this->*text.member = inNode[text.key].Text();
    if (inNode.Has(GIFT_ID_KEY))
        user_event_gift_id = inNode[GIFT_ID_KEY].Int();
    // Has to come after the loop above, which fills item_ids.
    if (inNode.Has("item_ids"))
        ReadReward();
}

void Message::ReadReward()
{
    // "3:10002:1" has three parts and is read. "event_gifts" has one, and two rewards joined by a
    // comma have five; both leave the reward fields as they were.
    if (StringHelper::Split(item_ids, ':').size() != 3)
        return;
    const RewardData reward(item_ids);
    rewardType = static_cast<ERewardType>(reward.reward_type);
    rewardSubType = reward.reward_sub;
    rewardQuantity = reward.reward_count;
}

JsonNode Message::EncodeAsJson() const
{
    JsonNode json = Record::EncodeAsJson();
    const auto add = [&](const char* key, const std::string& text)
    {
        if (!IsNullOrEmpty(text))
            json.Set(key, text);
    };
    // Built from the reward fields, so a change to item_ids alone does not show here. The
    // constructor takes the quantity before the subtype.
    if (rewardType != ERewardType::UNKNOWN)
        add("item_ids", RewardData(rewardType, rewardQuantity, rewardSubType).GetRewardString());
    add("title", title);
    add("msg_text", msg_text);
    add("body", body);
    add("campaign", campaign);
    add("gift_code", gift_code);
    if (user_event_gift_id != 0)
        add(GIFT_ID_KEY, std::to_string(user_event_gift_id));
    add("data", data);
    return json;
}

JsonNode Message::ToNode() const
{
    JsonNode json = EncodeAsJson();
    // Runs after the encoding so that the raw item_ids wins; empty texts are written too.
    for (const Text& text : TEXTS)
        json.Set(text.key, this->*text.member);
    return json;
}

RecordPtr<Message> Message::CreateAdMessage(ServerStatics::RowPtr<ServerStatics::Advertisement> ad)
{
    const auto mail = MadeByClient("mAd", EMessageType::AD_GET_COIN);
    mail->adStaticData = std::move(ad);
    return mail;
}

RecordPtr<Message> Message::CreateFamilyMoveMessage()
{
    return MadeByClient("mFamMove", EMessageType::MESSAGE_FAMILY_MOVE);
}

RecordPtr<Message> Message::CreateFamilyJoinMessage()
{
    return MadeByClient("mFamJoin", EMessageType::MESSAGE_FAMILY_JOIN);
}
}
