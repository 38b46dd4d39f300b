/*
 * Logs a member's id, name and chat id as one warning of several lines.
 */
#include "realtime/records/WSPresenceUserData.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game
{
void WSPresenceUserData::Print() const
{
    platform::Log::Warning(platform::Format("[WSPresenceUserData]\nid: {0}\nname: {1}\nchat_id: {2}", user_id,
                                            user_name, chat_id));
}
}
