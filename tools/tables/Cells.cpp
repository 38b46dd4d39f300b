/*
 * Holds the cells of the tables to their rules and refuses the first bad one with a SheetError
 * that tells its place. CheckCells makes one CellCheck, whose Hold asks FaultOf for the words that
 * say what is wrong, and throws if there are any. CheckCopies and CheckNeeded look at whole rows
 * instead: one for pairs of values that come twice, the other for rows that are gone. The book and
 * the texts are only read here.
 */
#include "tools/tables/Cells.h"

#include "framework/ui/rewards/RewardData.h"
#include "platform/data/DateTime.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "tools/tables/Rules.h"

#include <algorithm>
#include <ranges>

namespace tables
{
using game::ERewardType;
using platform::JsonNode;
using platform::ParseNumber;
using Kind = Rule::Kind;

namespace
{
// What is wrong with a cell; empty if it is right.
using Fault = std::string;

constexpr ERewardType GRANTED[] = {ERewardType::COIN, ERewardType::CONTRIBUTION_POINT, ERewardType::HEART,
                                   ERewardType::ITEM};

// A text that isn't empty gives one part more than it has separators, so "1:2:" counts as three
// parts and fails where two are wanted.
std::vector<std::string> Split(std::string_view text, char separator)
{
    std::vector<std::string> parts;
    for (const auto part : text | std::views::split(separator))
        parts.emplace_back(platform::Trim(std::string_view(part.begin(), part.end())));
    return parts;
}

class CellCheck
{
public:
    CellCheck(const TableBook& book, const TextBook& texts) : _book(book), _texts(texts) {}

    // The cell of a row, whose rule goes by that name.
    void Hold(std::string_view table, const JsonNode& row, std::string_view column, std::string_view name,
              const Rule& rule) const
    {
        const std::string& cell = row[column].Text();
        // An optional cell may stay empty whatever its kind. Once filled, it is held to the rule
        // in full.
        if (cell.empty() && !rule.isNeeded)
            return;
        // The fault is the end of a sentence that place, name and cell begin, as in: moves "0" is
        // no whole number from 1 on. A new fault has to fit behind the cell in the same way.
        if (const Fault fault = FaultOf(cell, rule, table); !fault.empty())
            throw SheetError(_book.PlaceOf(table, row) + ": " + std::string(name) + " \"" + cell + "\" " +
                             fault);
    }

private:
    // rule.number changes its meaning with the kind: the lowest value for NUMBER and DECIMAL, the
    // count of parts for NUMBERS and WEIGHTS. The table is the one the cell stands in and matters
    // to COUNTED, while ROWS looks into rule.table.
    Fault FaultOf(const std::string& cell, const Rule& rule, std::string_view table) const
    {
        switch (rule.kind)
        {
        case Kind::ANY:
            return {};
        case Kind::NUMBER:
            return FaultOfNumber<int>(cell, rule, "whole number");
        case Kind::DECIMAL:
            return FaultOfNumber<double>(cell, rule, "number");
        case Kind::NUMBERS:
            return AreNumbers(cell, ':', rule.number)
                       ? ""
                       : "isn't " + std::to_string(rule.number) + " numbers with colons between";
        case Kind::WEIGHTS:
            return AreWeights(cell, rule.number) ? ""
                                                 : "isn't " + std::to_string(rule.number) +
                                                       " numbers with colons between, one of them above 0";
        case Kind::DATE:
            return platform::DateTime::Parse(cell) ? "" : "is no date such as 2026-03-02 10:00:00";
        case Kind::VERSION:
            return AreNumbers(cell, '.', 3) ? "" : "is no version such as 1.0.0";
        case Kind::ADDRESS:
            return cell.starts_with("https://") ? "" : "is no address that begins with https://";
        case Kind::WORDS:
            // all_of is true for no parts at all, so an empty cell has to be turned down first.
            return !cell.empty() && std::ranges::all_of(Split(cell, ','), rule.knows)
                       ? ""
                       : "means nothing to the game";
        case Kind::GOODS:
            return FaultOfGoods(cell);
        case Kind::TEXT_KEY:
            return cell == "-" || _texts.Has(cell) ? "" : "is the key of no text";
        case Kind::ROWS:
            return FaultOfRows(cell, rule.table);
        case Kind::COUNTED:
            return FaultOfCount(cell, table);
        }
        return {};
    }

    template <class T>
    static Fault FaultOfNumber(const std::string& cell, const Rule& rule, const std::string& kind)
    {
        const auto number = ParseNumber<T>(cell);
        // Both ends count as inside: a rule from 1 to 5 takes 1 and 5, but not 6. A most of
        // INT32_MAX is told as having no upper end.
        if (number && *number >= rule.number && *number <= rule.most)
            return {};
        return "is no " + kind + " from " + std::to_string(rule.number) +
               (rule.most == INT32_MAX ? " on" : " to " + std::to_string(rule.most));
    }

    static bool AreNumbers(const std::string& cell, char separator, int count)
    {
        const std::vector<std::string> parts = Split(cell, separator);
        return std::ssize(parts) == count &&
               std::ranges::all_of(parts, [](const std::string& part)
                                   { return ParseNumber<int>(part).has_value(); });
    }

    static bool AreWeights(const std::string& cell, int count)
    {
        // With a count of 3, 0:0:3 passes and 0:0:0 doesn't, since nothing in it would have any
        // weight.
        return AreNumbers(cell, ':', count) &&
               std::ranges::any_of(Split(cell, ':'), [](const std::string& part)
                                   { return ParseNumber<int>(part).value_or(0) > 0; });
    }

    Fault FaultOfGoods(const std::string& cell) const
    {
        if (cell == "-")
            return {};
        for (const std::string& goods : Split(cell, ','))
        {
            const std::vector<std::string> parts = Split(goods, ':');
            const auto type = ParseNumber<int>(parts[0]);
            // The number of parts is checked here, before parts[1] and parts[2] are read below.
            if (!type || std::ranges::count(GRANTED, static_cast<ERewardType>(*type)) == 0 ||
                parts.size() != 3)
                return "isn't written as type:id:count, with a type that can be given";
            if (static_cast<ERewardType>(*type) == ERewardType::ITEM && !_book.Has("item", parts[1]))
                return "names item " + parts[1] + ", which doesn't exist";
            if (ParseNumber<int>(parts[2]).value_or(0) < 1)
                return "has a count that is none";
        }
        return {};
    }

    Fault FaultOfRows(const std::string& cell, std::string_view table) const
    {
        // A 0 stands for no row and passes without a lookup.
        for (const std::string& key : Split(cell, ','))
            if (key != "0" && !_book.Has(table, key))
                return "names row " + key + " of " + std::string(table) + ", which doesn't exist";
        return {};
    }

    Fault FaultOfCount(const std::string& cell, std::string_view table) const
    {
        // A 5 asks for row 4 of its own table, and a 1 needs none before it. If the rows 1, 2 and
        // 4 are there, 4 fails for want of 3. What can't be read counts as 0 and so asks for -1.
        const std::string before = std::to_string(ParseNumber<int>(cell).value_or(0) - 1);
        return cell == "1" || _book.Has(table, before)
                   ? ""
                   : "follows no " + before + ": these rows are numbered from 1 without gaps";
    }

    // Both are borrowed, so they have to outlive the check.
    const TableBook& _book;
    const TextBook& _texts;
};

const Rule* RuleOfSetting(std::string_view key)
{
    // A rule whose key ends with a colon stands for a family: one for "a:" covers "a:7", while one
    // for "a" covers "a" alone. The needed settings are searched first, and the first match wins.
    const auto isMeant = [key](const SettingRule& setting)
    { return key == setting.key || (setting.key.ends_with(':') && key.starts_with(setting.key)); };
    for (const auto rules : {RulesOfNeededSettings(), RulesOfOtherSettings()})
        if (const auto found = std::ranges::find_if(rules, isMeant); found != rules.end())
            return &found->rule;
    return nullptr;
}
}

void CheckCells(const TableBook& book, const TextBook& texts)
{
    const CellCheck check(book, texts);
    // A rule with onlyKey is for the row of that key alone, and the message then names the key
    // instead of the column.
    for (const auto& [table, column, rule, onlyKey] : RulesOfColumns())
        for (const JsonNode& row : book.RowsOf(table).Items())
            if (onlyKey.empty())
                check.Hold(table, row, column, column, rule);
            else if (row["key"].Text() == onlyKey)
                check.Hold(table, row, column, onlyKey, rule);
    for (const JsonNode& row : book.RowsOf("systems").Items())
    {
        const std::string& key = row["key"].Text();
        const Rule* rule = RuleOfSetting(key);
        if (!rule)
            throw SheetError(
                book.PlaceOf("systems", row) + ": the game reads no \"" + key +
                "\", so this row does nothing (what it reads has a rule in tools/tables/Rules.cpp)");
        check.Hold("systems", row, "value", key, *rule);
    }
}

void CheckCopies(const TableBook& book)
{
    for (const auto& [table, first, second] : CellsOfOneRow())
    {
        // Each pair of columns starts with an empty map. It keeps the place where two values first
        // came together, so that the message can name both rows.
        std::map<std::pair<std::string, std::string>, std::string> places;
        for (const JsonNode& row : book.RowsOf(table).Items())
        {
            if (platform::EqualsNoCase(row[first].Text(), NO_MARKET))
                continue; // Two stores may have had it under one name.
            const std::string& place = book.PlaceOf(table, row);
            const auto [known, isNew] = places.try_emplace({row[first].Text(), row[second].Text()}, place);
            if (!isNew)
                throw SheetError(place + ": " + std::string(second) + " \"" + row[second].Text() +
                                 "\" is already at " + known->second);
        }
    }
}

void CheckNeeded(const TableBook& book)
{
    // CheckCells sees only rows that are there, so the loss of one comes to light here.
    const auto need = [&book](std::string_view table, std::string_view key)
    {
        if (!book.Has(table, std::string(key)))
            throw SheetError("[" + std::string(table) + "] has lost its row " + std::string(key) +
                             ", which the game can't do without");
    };
    for (const auto& [table, key] : NeededRows())
        need(table, key);
    for (const SettingRule& setting : RulesOfNeededSettings())
        need("systems", setting.key);
}
}
