#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/Text.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace tools
{
// The meta file and the token file of a set of banned words, as services/words reads them.
// The tree is one level deep: in a deeper one, a word that begins another would be missed.
struct WordFiles
{
    explicit WordFiles(const std::vector<std::string>& words)
    {
        std::map<char16_t, std::u16string> lists;
        for (const std::string& word : std::set(words.begin(), words.end()))
        {
            const std::u16string units = platform::ToUtf16(word);
            std::u16string& list = lists[units.at(0)];
            list += (list.empty() ? u"" : u",") + units;
        }

        // The header is the byte-order mark. It ends with the first key, with which the first list begins.
        std::u16string all = u"\uFEFF";
        platform::JsonNode nodes = platform::JsonNode::Array();
        for (const auto& [key, list] : lists)
        {
            platform::JsonNode node;
            node.Set("k", platform::ToUtf8(std::u16string(1, key)));
            node.Set("e", 1);
            node.Set("o", all.size() - 1);
            node.Set("t", list.size());
            nodes.Add(std::move(node));
            all += list;
        }
        meta = R"({"c":)" + nodes.ToText() + "}";
        for (const char16_t unit : all)
            token += {static_cast<char>(unit & 0xFF), static_cast<char>(unit >> 8)};
    }

    std::string meta;
    std::string token;
};
}
