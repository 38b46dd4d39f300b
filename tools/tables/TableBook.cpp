/*
 * Turns the rows of sheets into JSON, table by table. Add reads each sheet as sections: a title
 * such as [item], a row of column names, then data, which AddRow checks against the Schema and
 * files under its key. Rows and places gather over all calls, so a key used twice is found across
 * files too. Once all sheets are added, ToStatics gives the whole, and RowsOf, Has and PlaceOf
 * serve the checks.
 */
#include "tools/tables/TableBook.h"

#include "platform/data/Text.h"

#include <zlib.h>

#include <algorithm>

namespace tables
{
using platform::JsonNode;

namespace
{
bool IsTitle(const SheetRow& row)
{
    return row.cells.size() == 1 && row.cells[0].starts_with('[') && row.cells[0].ends_with(']');
}

const Schema& SchemaOf(const SheetRow& title)
{
    const std::string name = title.cells[0].substr(1, title.cells[0].size() - 2);
    const auto found = std::ranges::find(Schema::All(), name, &Schema::name);
    if (found == Schema::All().end())
        title.Refuse("there is no table \"" + name + "\"");
    return *found;
}

std::vector<Schema::Column> ColumnsOf(const Schema& schema, const SheetRow& head)
{
    std::vector<Schema::Column> columns;
    for (const std::string& name : head.cells)
    {
        // Schema names may have blanks at their ends, which a sheet's cells have lost, so the
        // comparison trims them. The column is copied with its full name.
        const auto found = std::ranges::find(schema.columns, name,
                                             [](const auto& column) { return platform::Trim(column.name); });
        if (found == schema.columns.end())
            head.Refuse(std::string(schema.name) + " has no column \"" + name + "\"");
        if (std::ranges::count(head.cells, name) > 1)
            head.Refuse("the column \"" + name + "\" stands here twice");
        columns.push_back(*found);
    }
    return columns;
}

// Expects a cell that isn't empty, as AddRow skips the empty ones; a text that is empty on purpose
// comes as two quotes.
JsonNode ValueOf(const std::string& cell, Schema::Kind kind, const SheetRow& row)
{
    if (kind == Schema::Kind::TEXT)
        return Unquoted(cell);
    // Tried first for fractions too, so "2" is stored as a whole number and "2.5" as a float. In a
    // WHOLE column "2.5" falls through to the refusal.
    if (const auto whole = platform::ParseNumber<int>(cell))
        return *whole;
    if (const auto number = platform::ParseNumber<float>(cell); number && kind == Schema::Kind::FRACTION)
        return *number;
    row.Refuse("\"" + cell + "\" is no " + (kind == Schema::Kind::WHOLE ? "whole number" : "number"));
}
}

void TableBook::Add(const std::vector<SheetRow>& sheet)
{
    // Local to one call: a sheet has to begin with a title and can't go on with the table of the
    // sheet before.
    Section section;
    for (const SheetRow& row : sheet)
    {
        // The new section has no columns yet, and that is how the next row is known to hold their
        // names.
        if (IsTitle(row))
            section = {&SchemaOf(row), {}};
        else if (!section.schema)
            row.Refuse("rows stand under the name of their table, as in [item]");
        else if (section.columns.empty())
            section.columns = ColumnsOf(*section.schema, row);
        else
            AddRow(section, row);
    }
}

void TableBook::AddRow(const Section& section, const SheetRow& row)
{
    const auto& [schema, columns] = section;
    if (row.cells.size() != columns.size())
        row.Refuse(std::to_string(row.cells.size()) + " cells stand under " + std::to_string(columns.size()) +
                   " columns");
    JsonNode node = JsonNode::Object();
    for (size_t i = 0; i < columns.size(); ++i)
        if (!row.cells[i].empty())
            node.Set(std::string(columns[i].name), ValueOf(row.cells[i], columns[i].kind, row));

    const std::string keyName(schema->key);
    const std::string& key = node[keyName].Text();
    if (key.empty())
        row.Refuse("the row has no " + keyName);
    // The key is taken from the parsed node, so the map compares values and not spellings.
    if (const auto [first, isNew] = _places.try_emplace({schema->name, key}, row.place); !isNew)
        row.Refuse(keyName + " " + key + " is already at " + first->second);
    // Comes last because `key` may refer into the node that is moved away here.
    _rows[schema->name].Add(std::move(node));
}

JsonNode TableBook::ToStatics() const
{
    JsonNode statics = JsonNode::Object();
    for (const auto& [name, rows] : _rows)
        statics.Set(std::string(name), Versioned(rows));
    return statics;
}

const JsonNode& TableBook::RowsOf(std::string_view table) const
{
    // Static, because the function returns a reference.
    static const JsonNode NONE = JsonNode::Array();
    const auto rows = _rows.find(table);
    return rows == _rows.end() ? NONE : rows->second;
}

// Asks for a table that has a schema and a row that came from this book; for an unknown key, at()
// throws.
const std::string& TableBook::PlaceOf(std::string_view table, const JsonNode& row) const
{
    const std::string_view key = std::ranges::find(Schema::All(), table, &Schema::name)->key;
    return _places.at({table, row[key].Text()});
}

JsonNode TableBook::Versioned(JsonNode data)
{
    // Taken before `data` is moved below. The version depends on this text alone, so unchanged
    // data keep theirs.
    const std::string text = data.ToText();
    const uLong sum = crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size());
    JsonNode table = JsonNode::Object();
    // The sum has 32 bits and may not fit an int; halved, its greatest value 0xFFFFFFFF becomes
    // 0x7FFFFFFF, which is INT32_MAX.
    table.Set("version", static_cast<int>(sum >> 1)).Set("data", std::move(data));
    return table;
}
}
