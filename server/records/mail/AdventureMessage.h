#pragma once

#include "server/records/base/Record.h"

namespace game
{
class ChatMessageModel;
}

namespace game::ServerDatas
{
// A line of the guild's chat that the server keeps.
struct AdventureMessage : Record<AdventureMessage>
{
    RECORD_FIELD(std::string, message_key);
    RECORD_FIELD(std::string, fam_id);
    RECORD_FIELD(std::string, created); // In milliseconds since 1970.
    RECORD_FIELD(std::string, m_type);
    RECORD_FIELD(std::string, sender_id);
    RECORD_FIELD(std::string, m_id); // The kind of message in the chat.
    RECORD_FIELD(std::string, completed);
    RECORD_FIELD(std::string, responses);
    RECORD_FIELD(std::string, limit_res_cnt);
    RECORD_FIELD(std::string, value);

    // The youngest that was seen; may be none. Of two that are as young, the one set last.
    static RecordPtr<AdventureMessage> GetLatestMessage();
    static void SetLatestMessage(RecordPtr<AdventureMessage> inMessage);

    // It counts as seen from then on.
    std::shared_ptr<ChatMessageModel> ToChatMessageModel();
};
}
