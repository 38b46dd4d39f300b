/*
 * Searches a JSON tree for a key and reads a table of two lines with tabs into a map. A node's own
 * members are tried before its children, and the first hit ends the search.
 */
#include "framework/core/json/JSONExtension.h"
#include "framework/core/json/JsonParseObject.h"
#include "framework/core/text/StringHelper.h"

namespace game
{
using platform::JsonNode;

namespace
{
const JsonNode* Search(const JsonNode& node, std::string_view key)
{
    if (const JsonNode* own = node.Members().Find(key))
        return own;
    for (size_t i = 0; i < node.Size(); ++i)
        if (const JsonNode* found = Search(node[i], key))
            return found;
    return nullptr;
}
}

const JsonNode& JSONExtension::FindRecursive(const JsonNode& node, std::string_view key)
{
    // Static, because the caller gets a reference that must outlive the call.
    static const JsonNode NONE;
    const JsonNode* found = Search(node, key);
    return found ? *found : NONE;
}

std::map<std::string, std::string> JsonParseObject::ReadTsv(std::string_view lines)
{
    // Without a line break find gives npos; min turns that into the length, which keeps
    // remove_prefix within the text.
    const size_t end = std::min(lines.find('\n'), lines.size());
    const auto names = StringHelper::Split(lines.substr(0, end), '\t');
    lines.remove_prefix(std::min(end + 1, lines.size()));
    const auto values = StringHelper::Split(lines.substr(0, lines.find('\n')), '\t');

    std::map<std::string, std::string> result;
    // The shorter line decides: names a, b, c with values 1, 2 give a=1 and b=2. Of a repeated
    // name, emplace keeps the first value.
    for (size_t i = 0; i < std::min(names.size(), values.size()); ++i)
        result.emplace(names[i], values[i]);
    return result;
}
}
