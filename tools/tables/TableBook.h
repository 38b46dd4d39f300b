#pragma once

#include "platform/data/JsonNode.h"
#include "tools/tables/Schema.h"
#include "tools/tables/Sheet.h"

#include <map>

namespace tables
{
// Gathers the rows of all files of tables; resources/tables/README.md tells their form.
class TableBook
{
public:
    // Throws a SheetError.
    void Add(const std::vector<SheetRow>& sheet);
    // As a server sends them. Tables without rows are left out.
    platform::JsonNode ToStatics() const;
    const platform::JsonNode& RowsOf(std::string_view table) const;
    bool Has(std::string_view table, const std::string& key) const { return _places.contains({table, key}); }
    // File and line of a row.
    const std::string& PlaceOf(std::string_view table, const platform::JsonNode& row) const;

    // { "version": ..., "data": ... }. Other data get another version.
    static platform::JsonNode Versioned(platform::JsonNode data);

private:
    struct Section
    {
        const Schema* schema = nullptr;
        std::vector<Schema::Column> columns;
    };

    void AddRow(const Section& section, const SheetRow& row);

    std::map<std::string_view, platform::JsonNode> _rows;
    // The place of each row, by table and key.
    std::map<std::pair<std::string_view, std::string>, std::string> _places;
};
}
