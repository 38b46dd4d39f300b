#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A tuning value: a switch, a limit, a price, an address. ESystem.h names the keys.
struct Systems : StaticRow<Systems>
{
    KEY_COLUMN(std::string, key);
    COLUMN(std::string, value);

    Systems() = default;
    explicit Systems(std::string_view text) : value(text) {}

    // 0 if the value is no such number.
    int32_t intValue() const;
    float floatValue() const;
    // Empty parts and blanks are kept.
    std::vector<std::string> arrayValue(char delimiter) const;

    // The default stands only for a missing key: a value that is no number reads as 0.
    // For int32_t, int64_t, float, double and std::string.
    template <class T>
    static T GetValue(std::string_view key, T fallback);
    static std::string GetValue(std::string_view key, const char* fallback);
    // Empty for a missing key.
    static std::string GetValue(std::string_view key) { return GetValue(key, ""); }
    // GetOrDefault("royal_chest_count", "3:3:3").arrayValue(':')
    static Systems GetOrDefault(std::string_view key, std::string_view fallback);
    // For keys that every server sends. Throws std::out_of_range that names a missing one.
    static RowPtr<Systems> Require(std::string_view key);

    // ---- Given by the interface, not used by the game
    int64_t longValue() const;
    double doubleValue() const;
};
}
