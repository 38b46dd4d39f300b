#pragma once

#include "platform/data/JsonNode.h"
#include "tools/tables/Sheet.h"

#include <array>
#include <map>

namespace tables
{
// Gathers all files of texts; resources/texts/README.md tells their form.
class TextBook
{
public:
    // In the order of their columns.
    static constexpr std::array<std::string_view, 2> LANGUAGES = {"ko", "en"};

    // Throws a SheetError.
    void Add(const std::vector<SheetRow>& sheet);
    bool Has(const std::string& key) const { return _places.contains(key); }
    // { key: text, ... }
    const platform::JsonNode& Of(std::string_view language) const { return _texts.at(language); }

private:
    void AddRow(const SheetRow& row);

    std::map<std::string_view, platform::JsonNode> _texts;
    std::map<std::string, std::string> _places; // The place of each text, by key.
};
}
