#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A kind of message that the game itself writes into the guild's chat.
struct ChatMsg : StaticRow<ChatMsg>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, chat_message_id);
    COLUMN(int, msg_template); // The cell's layout.
    COLUMN(std::string, icon_img);
    COLUMN(std::string, bg_img);
    COLUMN(std::string, msg);  // A locale key.
    COLUMN(std::string, btn1); // Locale key, which also tells what the button does.
    COLUMN(int, answer_num);
    COLUMN(std::string, item_ids1);
    COLUMN(std::string, item_ids2);
    COLUMN(int, expiry_date); // hours
    COLUMN(int, no_member);   // Also concerns an owner outside the guild if 1.

    int64_t Lifetime() const { return expiry_date * int64_t{3'600'000}; } // milliseconds
    static RowPtr<ChatMsg> GetData(int kind);
};
}
