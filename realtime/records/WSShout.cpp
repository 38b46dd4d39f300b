/*
 * Turns a payload into the first record of WSShout that accepts it, and a record into its chat
 * line. ReadFrom walks the alternatives by a recursion that is unrolled at compile time, starting
 * at 0, and answers none if each Create refuses.
 */
#include "realtime/records/WSShout.h"

namespace game
{
namespace
{
// Tries the alternatives in their order.
template <size_t PLACE = 0>
std::optional<WSShout> ReadFrom(const MsgMap& payload)
{
    // Ends the recursion: past the last alternative, no further step is instantiated.
    if constexpr (PLACE < std::variant_size_v<WSShout>)
    {
        if (auto record = std::variant_alternative_t<PLACE, WSShout>::Create(payload))
            return WSShout(std::move(*record));
        return ReadFrom<PLACE + 1>(payload);
    }
    return std::nullopt;
}
}

std::optional<WSShout> ReadShout(const MsgMap& payload)
{
    return ReadFrom(payload);
}

std::shared_ptr<ChatMessageModel> ChatLineOf(const WSShout& shout)
{
    return std::visit(
        []<class T>(const T& record) -> std::shared_ptr<ChatMessageModel>
        {
            // Chosen at compile time, so records outside IWSChatModel need no ParseToChatMessage.
            if constexpr (std::is_base_of_v<IWSChatModel, T>)
                return record.ParseToChatMessage();
            else
                return nullptr;
        },
        shout);
}
}
