#pragma once

#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "standin/server/books/Refusal.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace standin
{
// The tables that were built with the program: what the server sends, and all its prices and rewards.
class Tables
{
public:
    Tables();

    const platform::JsonNode& All() const { return _all; }

    // Empty for a key that `systems` lacks.
    std::string Text(std::string_view key) const;
    int64_t Number(std::string_view key) const;

    // Row is that table's struct of server/statics.
    template <class Row>
    std::vector<Row> Rows(std::string_view table) const
    {
        std::vector<Row> rows;
        for (const platform::JsonNode& node : _all[table]["data"].Items())
            rows.emplace_back().DecodeFromJson(node);
        return rows;
    }
    // Refuses the request where there is no such row.
    template <class Row>
    Row Get(std::string_view table, int64_t key, std::string_view column = Row::KEY_NAME) const
    {
        const platform::JsonNode& node = Find(table, column, std::to_string(key));
        Require(!node.IsNone(), std::string(table) + " has no row " + std::to_string(key));
        Row row;
        row.DecodeFromJson(node);
        return row;
    }
    // The row of something that the books still hold, such as a kind of mail. Its table may have lost it
    // since: that is logged, and whoever asks leaves the thing out.
    template <class Row>
    std::optional<Row> Known(std::string_view table, int64_t key) const
    {
        const platform::JsonNode& node = Find(table, Row::KEY_NAME, std::to_string(key));
        if (node.IsNone())
        {
            platform::Log::Warning(std::string(table) + " has lost its row " + std::to_string(key));
            return std::nullopt;
        }
        std::optional<Row> row(std::in_place);
        row->DecodeFromJson(node);
        return row;
    }
    // The first row with that value; none if there is none.
    const platform::JsonNode& Find(std::string_view table, std::string_view column,
                                   std::string_view value) const;

private:
    platform::JsonNode _all;
};
}
