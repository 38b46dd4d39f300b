// Records that nothing reads yet: their messages are dropped. Whoever writes the source of one takes
// its line out of here, and the last one the file.
#include "realtime/records/WSShout.h"
#include "realtime/records/guild/WSLastChatData.h"

namespace game
{
#define UNREAD(Record)                                                                                       \
    std::optional<Record> Record::Create(const MsgMap&)                                                      \
    {                                                                                                        \
        return std::nullopt;                                                                                 \
    }
#define UNREAD_LINE(Record)                                                                                  \
    UNREAD(Record)                                                                                           \
    std::shared_ptr<ChatMessageModel> Record::ParseToChatMessage() const                                     \
    {                                                                                                        \
        return nullptr;                                                                                      \
    }

UNREAD(WSLastChatData)
UNREAD_LINE(WSChatData)
UNREAD_LINE(WSHeartSystemData)
UNREAD_LINE(WSJoinSysyemData)
UNREAD_LINE(WSSystemData)
UNREAD_LINE(WSButtonSysyemData)
}
