/*
 * Searches the packaged tables row by row for the first row whose column holds the wanted text;
 * both readers of `systems` are built on that search.
 */
#include "standin/server/books/Tables.h"

#include "server/statics/PackagedStatics.h"

using namespace platform;

namespace standin
{
Tables::Tables() : _all(game::PackagedStatics::Tables()) {}

std::string Tables::Text(std::string_view key) const
{
    return Find("systems", "key", key)["value"].Text();
}

int64_t Tables::Number(std::string_view key) const
{
    return Find("systems", "key", key)["value"].Long();
}

const JsonNode& Tables::Find(std::string_view table, std::string_view column, std::string_view value) const
{
    // Static, so that the reference to it outlives the call.
    static const JsonNode NONE;
    for (const JsonNode& row : _all[table]["data"].Items())
        if (row[column].Text() == value)
            return row;
    return NONE;
}
}
