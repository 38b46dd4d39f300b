#pragma once

namespace game
{
// Where the realtime servers are.
struct RealTimeAddress
{
    enum class EType
    {
        QuickMatch,
        GetQuickMatchRoom,
        PostQuickMatchRoom,
        FriendMatch,
        Chatting,
    };
};
}
