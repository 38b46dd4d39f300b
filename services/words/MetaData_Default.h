#pragma once

#include "platform/data/JsonNode.h"

#include <map>
#include <optional>

namespace game::QelBannedWords
{
// A node of the tree in a meta file. It names a list in the token file, counted in UTF-16 units.
struct MetaData_Default
{
    using Nodes = std::map<char16_t, MetaData_Default>;

    // None, with a warning, for a node that lacks anything.
    static std::optional<MetaData_Default> Deserialize(const platform::JsonNode& json);
    // Of two nodes with the same key the first counts. `firstKey` gets the key of the first one taken.
    static Nodes DeserializeChilds(const platform::JsonNode& array, char16_t* firstKey = nullptr);

    char16_t Key = 0;
    bool End = false;
    int64_t Offset = 0; // Counted from the end of the header.
    int64_t TotalSize = 0;
    Nodes Childs;
};
}
