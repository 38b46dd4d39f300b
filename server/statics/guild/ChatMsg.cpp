/*
 * Looks up one kind of chat message by the table's key.
 */
#include "server/statics/guild/ChatMsg.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowPtr<ChatMsg> ChatMsg::GetData(int kind)
{
    return Statics::Instance().chat_msg.Find(kind);
}
}
