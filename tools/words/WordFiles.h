#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/Text.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace tools
{
// The meta file and the token file of a set of banned words, as services/words reads them: a tree of letters,
// and the word to which each of its paths leads.
//
// A word is found wherever its letters stand. One that ends with a dot is found only at the end of a word:
// "hat." in "that" and "a hat", but not in "hate". One that begins with a dot is found only at the start of
// one.
class WordFiles
{
public:
    static constexpr char END_OF_WORD = '.', START_OF_WORD = '.';

    explicit WordFiles(const std::vector<std::string>& words)
    {
        Node root;
        for (const std::string& word : words)
            Add(root, word);
        // The header is the byte-order mark. It ends with the first key, with which the first word begins.
        std::u16string all = u"\uFEFF";
        platform::JsonNode tree = platform::JsonNode::Object();
        tree.Set("c", ToJson(root, all));
        meta = tree.ToText();
        for (const char16_t unit : all)
            token += {static_cast<char>(unit & 0xFF), static_cast<char>(unit >> 8)};
    }

    std::string meta;
    std::string token;

private:
    struct Node
    {
        std::map<char16_t, Node> next;
        std::u16string word;
    };

    // The search takes a leaf whatever follows in the text, and any other node only where the text ends.
    static void Add(Node& root, std::string_view word)
    {
        constexpr char16_t NEVER_IN_A_TEXT = u'.';
        const bool isAtEnd = word.ends_with(END_OF_WORD);
        const std::u16string units = platform::ToUtf16(word.substr(0, word.size() - isAtEnd));
        Node* node = &root;
        for (const char16_t unit : units)
        {
            node = &node->next[unit];
            if (!node->word.empty() && node->next.empty())
                return; // A shorter word is found there already.
        }
        node->word = units;
        if (isAtEnd)
            node->next[NEVER_IN_A_TEXT];
        else
            node->next.clear();
    }

    static platform::JsonNode ToJson(const Node& parent, std::u16string& all)
    {
        platform::JsonNode nodes = platform::JsonNode::Array();
        for (const auto& [key, child] : parent.next)
        {
            platform::JsonNode node;
            node.Set("k", platform::ToUtf8(std::u16string(1, key)));
            node.Set("e", child.word.empty() ? 0 : 1);
            node.Set("o", all.size() - 1);
            node.Set("t", child.word.size());
            all += child.word;
            if (!child.next.empty())
                node.Set("c", ToJson(child, all));
            nodes.Add(std::move(node));
        }
        return nodes;
    }
};
}
