/*
 * Looks up a key at any depth of a JSON tree, and reads a table of one line of names and one of
 * values into a map.
 */
#include "framework/core/JSONExtension.h"
#include "framework/core/JsonParseObject.h"

namespace game
{
using platform::JsonNode;

namespace
{
const JsonNode* Search(const JsonNode& node, std::string_view key)
{
    // A node's own member wins over deeper ones. After that the search goes depth first, so the
    // whole first child comes before the second.
    if (const JsonNode* own = node.Members().Find(key))
        return own;
    for (size_t i = 0; i < node.Size(); ++i)
        if (const JsonNode* found = Search(node[i], key))
            return found;
    return nullptr;
}

std::vector<std::string_view> Split(std::string_view line)
{
    std::vector<std::string_view> parts;
    for (size_t start = 0; start < line.size();)
    {
        // Without a further tab, find gives npos and the line's end is taken. "a\t\tb" gives "a",
        // "" and "b", but a tab at the very end adds no empty part.
        const size_t end = std::min(line.find('\t', start), line.size());
        parts.push_back(line.substr(start, end - start));
        start = end + 1;
    }
    return parts;
}
}

const JsonNode& JSONExtension::FindRecursive(const JsonNode& node, std::string_view key)
{
    // Static, because a reference to it is returned.
    static const JsonNode NONE;
    const JsonNode* found = Search(node, key);
    return found ? *found : NONE;
}

std::map<std::string, std::string> JsonParseObject::ReadTsv(std::string_view lines)
{
    const size_t end = std::min(lines.find('\n'), lines.size());
    const auto names = Split(lines.substr(0, end));
    // Without a line break, end + 1 would reach past the text; the cap leaves no second line, and
    // so an empty map.
    lines.remove_prefix(std::min(end + 1, lines.size()));
    const auto values = Split(lines.substr(0, lines.find('\n')));

    std::map<std::string, std::string> result;
    // Names without a value and values without a name are dropped. Of a repeated name, emplace
    // keeps the first value.
    for (size_t i = 0; i < std::min(names.size(), values.size()); ++i)
        result.emplace(names[i], values[i]);
    return result;
}
}
