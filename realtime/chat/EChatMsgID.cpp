/*
 * Tells from a kind's number and its row in `chat_msg` whether it is a reward or a pocket; without
 * a row it is neither.
 */
#include "realtime/chat/EChatMsgID.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "server/statics/guild/ChatMsg.h"

namespace game::EChatMsgID
{
using QelExtensionMethod::IsNullOrEmpty;
using ServerStatics::ChatMsg;

bool IsRewardMessage(int32_t kind)
{
    const auto row = ChatMsg::GetData(kind);
    return row && !IsNullOrEmpty(row->item_ids1) && !IsNullOrEmpty(row->item_ids2);
}

bool IsPocektMessage(int32_t kind)
{
    // The range comes first, so the table is asked only for 31 to 34.
    return kind >= GEN_RANDOM_POCKET_MESSAGE && kind <= INSTANT_FIXED_POCKET_MESSAGE &&
           ChatMsg::GetData(kind);
}
}
