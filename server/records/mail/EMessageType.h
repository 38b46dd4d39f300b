#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
// The kinds of mail. Those from 80000 on are made by the client.
NAMED_ENUM(EMessageType, int, NONE, FAMILY_HEART, ITEM, MESSAGE_SEND_REWARD = 51, MESSAGE_JOIN_REWARD = 56,
           MESSAGE_FAMILY_MOVE = 80000, MESSAGE_FAMILY_JOIN, AD_GET_COIN = 90000);

// The kinds that events send.
struct EEventMessageType
{
    enum : int
    {
        UNKNOWN = 0,
        TICKET = 9000,
        PRIZES_INFO,
        PRIZES,
        GIFT_TICKET,
        GIFT_PRIZES_INFO,
        GIFT_PRIZES,
    };

    // ---- Given by the interface, not used by the game
    static bool IsValid(int kind) { return kind >= TICKET && kind <= GIFT_PRIZES; }
};
}
