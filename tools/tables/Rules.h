#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace tables
{
inline constexpr std::string_view NO_MARKET = "none"; // Where a product is that is no longer sold.

// What a cell has to hold, where not any number or text will do.
struct Rule
{
    enum class Kind
    {
        ANY,
        NUMBER,   // A whole one.
        DECIMAL,  // One that may have a part: "1.5".
        NUMBERS,  // With colons between: "3:3:3".
        WEIGHTS,  // NUMBERS by which chance draws, so that one at least is above 0.
        DATE,     // "2026-03-02 10:00:00"
        VERSION,  // "1.0.0"
        ADDRESS,  // "https://content.example.com"
        WORDS,    // Those that the code knows, with commas between.
        GOODS,    // "1:0:100,3:4001:2", or "-" for none
        TEXT_KEY, // The key of a text, or "-" for none.
        ROWS,     // The key of a row, or several with commas between; 0 for none.
        COUNTED,  // A row's own key, where they run from 1 without gaps.
    };

    Kind kind = Kind::ANY;
    int number = 0;           // The least NUMBER or DECIMAL, or how many NUMBERS or WEIGHTS.
    int most = INT32_MAX;     // The greatest NUMBER or DECIMAL.
    std::string_view table{}; // Where the ROWS are.
    bool (*knows)(std::string_view word) = nullptr;
    bool isNeeded = false; // The cell can't be left empty.
};

struct ColumnRule
{
    std::string_view table;
    std::string_view column;
    Rule rule;
    std::string_view onlyKey{}; // Where the rule is for one row of the table.
};
std::span<const ColumnRule> RulesOfColumns();

// For the values of the table `systems`: all keys that the game or its server reads. One that ends with a
// colon stands for all that begin so.
struct SettingRule
{
    std::string_view key;
    Rule rule;
};
std::span<const SettingRule> RulesOfNeededSettings(); // The game or its server can't do without these rows.
std::span<const SettingRule> RulesOfOtherSettings();  // Where one of these is missing, a default holds.

// No two rows of that table have the same in both columns: as a rule, the second is a copy that waits for its
// own values.
struct UniqueCells
{
    std::string_view table;
    std::string_view first;
    std::string_view second;
};
std::span<const UniqueCells> CellsOfOneRow();

// A row that the game or its server asks for by its key.
struct NeededRow
{
    std::string_view table;
    std::string_view key;
};
std::span<const NeededRow> NeededRows();
}
