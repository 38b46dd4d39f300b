#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player's goods and counters.
struct AdventureUserAttr : Record<AdventureUserAttr>
{
    RECORD_FIELD(int64_t, coin); // What the game calls contribution points.
    RECORD_FIELD(int64_t, cash); // What the game calls coins.
    RECORD_FIELD(int64_t, heart);
    RECORD_FIELD(std::string, heart_max);     // His own cap, if it is above everybody's.
    RECORD_FIELD(double, heart_last_changed); // In milliseconds since 1970.
    RECORD_FIELD(std::string, level);
    RECORD_FIELD(std::string, exp);
    RECORD_FIELD(std::string, win);
    RECORD_FIELD(std::string, lose);
    RECORD_FIELD(int, tie); // Also numbers the uploads of offline changes.
    RECORD_FIELD(std::string, pay_count);
    RECORD_FIELD(std::string, pay_total);
    RECORD_FIELD(std::string, last_paid);
    RECORD_FIELD(std::string, updated);
    RECORD_FIELD(int64_t, star);
    RECORD_FIELD(std::string, tz);

    // Cash, hearts and points are shown at once.
    void DecodeFromJson(const platform::JsonNode& inNode) override;

    bool IsHeartFull() const;

    // ---- Given by the interface, not used by the game
    void ImmediatelyDecStar(int value) { _star -= value; } // Publishes nothing.
};
}
