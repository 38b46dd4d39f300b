/*
 * Turns a JSON object of named tables into typed rows. Parse walks the members, and ParseTable
 * notes the version, keeps the raw node and fills the typed table of the same name. Raw nodes
 * gather over all parses, while the versions start anew with each one.
 */
#include "server/statics/QelServerStatics.h"

#include "server/statics/ForEachTable.h"
#include "server/statics/locale/LocaleUrl.h"

namespace game
{
using platform::JsonNode;

namespace
{
template <class Row, class Key>
void ParseSheetData(ServerStatics::StaticTable<Row, Key>& table, const JsonNode& rows)
{
    // Rows are replaced and not merged, so a row that the server has dropped disappears here too.
    table.Clear();
    for (const JsonNode& element : rows.Items())
    {
        if (!element.IsObject())
            continue;
        auto row = std::make_shared<Row>();
        row->DecodeFromJson(element);
        table.Put(std::move(row));
    }
}
}

// Both are defined here because unique_ptr needs the complete LocaleUrl to delete it, and the
// header only declares that class.
QelServerStatics::QelServerStatics() = default;
QelServerStatics::~QelServerStatics() = default;

void QelServerStatics::Parse(const JsonNode& in)
{
    // Returning before Clear keeps the versions of the last parse.
    if (!in.IsObject())
        return;
    versions.Clear();
    for (const auto& [name, node] : in.Members())
        if (node.IsObject())
            ParseTable(name, node);
}

void QelServerStatics::ParseTable(const std::string& name, const JsonNode& node)
{
    // Noted before the data is checked, so a table that comes without rows still shows its
    // version.
    versions.Set(name, node["version"].Int());
    const JsonNode& data = node["data"];
    // The locale node is let through without rows, since its addresses are decoded from the node
    // itself.
    if (!data.IsArray() && name != "locale")
        return;

    _jsonClass.Set(name, node);
    if (!data.IsArray())
        AllocLocale().DecodeUrls(node);
    else if (data.Size() > 0)
        ForEachTable(*this,
                     [&](std::string_view tableName, auto& table)
                     {
                         // A name that matches no typed table fills nothing, but its raw node is
                         // already kept for the cache.
                         if (tableName == name)
                             ParseSheetData(table, data);
                     });
}

LocaleUrl& QelServerStatics::AllocLocale()
{
    if (!locale)
        locale = std::make_unique<LocaleUrl>();
    return *locale;
}

std::string QelServerStatics::ConvertClassString(std::string_view tableName)
{
    std::string name;
    bool beginsWord = true;
    for (const unsigned char letter : tableName)
    {
        // The letter is unsigned because toupper is undefined for negative values.
        if (letter != '_')
            name += static_cast<char>(beginsWord ? std::toupper(letter) : letter);
        beginsWord = letter == '_';
    }
    return name;
}
}
