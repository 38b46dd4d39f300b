/*
 * Gathers texts by key, one JSON object for each language. A row is refused unless it has a text
 * in each language, the same placeholders in all of them, and placeholders of one kind only. Keys
 * are shared by all calls of Add, so a duplicate in another file is found too.
 */
#include "tools/tables/TextBook.h"

#include "platform/data/Numbers.h"

#include <algorithm>
#include <set>

namespace tables
{
namespace
{
// "0" and "user_name" of "{0:N0} for {user_name}". Doubled braces stand for themselves.
std::set<std::string> PlaceholdersOf(const std::string& text, const SheetRow& row)
{
    std::set<std::string> names;
    for (size_t at = text.find_first_of("{}"); at != text.npos; at = text.find_first_of("{}", at + 1))
    {
        // In "{0:N0}" `start` is 0 and the closing brace is at 5; the name ends at the colon at 2,
        // which leaves "0". After a brace at the very end, text[at] is the string's closing zero,
        // so the search finds no partner and the row is refused.
        const size_t start = at++;
        // `at` is on the second brace of the pair now, and the loop goes on behind it.
        if (text[at] == text[start])
            continue;
        at = text.find_first_of("{}", at);
        if (text[start] == '}' || at == text.npos || text[at] == '{')
            row.Refuse("a brace has no partner");
        names.insert(text.substr(start + 1, text.find_first_of(":}", start) - start - 1));
    }
    return names;
}

// The caller's arguments have numbers; what fills itself has a name. No text takes both.
void CheckOneKind(const std::set<std::string>& placeholders, const SheetRow& row)
{
    const auto isNumber = [](const std::string& name)
    { return platform::ParseNumber<int>(name).has_value(); };
    // Without placeholders both searches end at end(), so such a text passes.
    const auto number = std::ranges::find_if(placeholders, isNumber);
    const auto name = std::ranges::find_if_not(placeholders, isNumber);
    if (number != placeholders.end() && name != placeholders.end())
        row.Refuse(row.cells.front() + " has both {" + *number + "} and {" + *name +
                   "}, of which the game fills only one kind: players would read the braces");
}
}

void TextBook::Add(const std::vector<SheetRow>& sheet)
{
    for (const SheetRow& row : sheet)
        AddRow(row);
}

void TextBook::AddRow(const SheetRow& row)
{
    const std::string& key = row.cells.front();
    // Too many cells mostly come from a bar that wasn't escaped. Too few are found in the loop
    // below.
    if (key.empty() || row.cells.size() > LANGUAGES.size() + 1)
        row.Refuse("a text is written as KEY | Korean | English, and a bar in it as \\|");
    if (const auto [first, isNew] = _places.try_emplace(key, row.place); !isNew)
        row.Refuse(key + " is already at " + first->second);

    for (size_t column = 1; const std::string_view language : LANGUAGES)
    {
        // The length is tested before the cell is read. A cell of two quotes isn't empty here, so
        // a text can be left blank on purpose.
        if (column == row.cells.size() || row.cells[column].empty())
            row.Refuse(key + " lacks its text in \"" + std::string(language) + "\"");
        // Sets are compared, so languages may order or repeat their placeholders as they like:
        // "{1} {0}" agrees with "{0} {1}". What follows a colon isn't compared.
        if (PlaceholdersOf(row.cells[column], row) != PlaceholdersOf(row.cells[1], row))
            row.Refuse("the languages of " + key + " differ in their placeholders");
        CheckOneKind(PlaceholdersOf(row.cells[column], row), row);
        _texts[language].Set(key, Unquoted(row.cells[column++]));
    }
}
}
