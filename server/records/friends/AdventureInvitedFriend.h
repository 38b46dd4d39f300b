#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A friend whom the player has invited.
struct AdventureInvitedFriend : Record<AdventureInvitedFriend>
{
    RECORD_FIELD(std::string, invited); // In seconds since 1970.

    // ---- Given by the interface, not used by the game
    bool IsExpired() const;
};
}
