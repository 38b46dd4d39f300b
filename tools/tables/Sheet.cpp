/*
 * Splits a text into rows of cells, which TableBook and TextBook then interpret. Escapes are
 * resolved here, quotes are not: callers apply Unquoted themselves, so they can tell an empty cell
 * from a quoted empty one.
 */
#include "tools/tables/Sheet.h"

#include "platform/data/Text.h"

namespace tables
{
namespace
{
char Escaped(std::string_view rest, const SheetRow& row)
{
    if (rest.starts_with('n'))
        return '\n';
    // Also catches a backslash at the end of the line: `rest` is empty then, and front() below
    // isn't reached.
    if (!rest.starts_with('|') && !rest.starts_with('\\'))
        row.Refuse("a backslash stands only before n, a bar or another backslash");
    return rest.front();
}

void AddCells(SheetRow& row, std::string_view line)
{
    std::string cell;
    line = platform::Trim(line);
    for (size_t at = 0; at < line.size(); ++at)
    {
        if (line[at] == '|')
        {
            // For a cell of blanks only, the search gives npos, and npos + 1 is 0, so all of it is
            // erased.
            cell.erase(cell.find_last_not_of(" \t") + 1);
            row.cells.push_back(std::move(cell));
            return AddCells(row, line.substr(at + 1));
        }
        cell += line[at] == '\\' ? Escaped(line.substr(++at), row) : line[at];
    }
    row.cells.push_back(std::move(cell));
}
}

std::vector<SheetRow> ReadSheet(const std::string& fileName, std::string_view text)
{
    std::vector<SheetRow> rows;
    for (int number = 1; !text.empty(); ++number)
    {
        // Without a further line end, find gives npos and the minimum is size - 1, so `end` is the
        // whole rest.
        const size_t end = std::min(text.find('\n'), text.size() - 1) + 1;
        const std::string_view line = platform::Trim(text.substr(0, end));
        text.remove_prefix(end);
        if (line.empty() || line.starts_with('#'))
            continue;
        // The leading bar is dropped, so "a | b" followed by "| c" makes three cells. The row
        // keeps the place of its first line.
        const bool goesOn = line.starts_with('|') && !rows.empty();
        if (!goesOn)
            rows.push_back({fileName + ":" + std::to_string(number), {}});
        AddCells(rows.back(), line.substr(goesOn ? 1 : 0));
    }
    return rows;
}

std::string Unquoted(const std::string& cell)
{
    // The second quote has to be the last character, so "a" or "b" with both words quoted stays as
    // it is.
    const bool isQuoted = cell.size() >= 2 && cell.front() == '"' && cell.find('"', 1) == cell.size() - 1;
    return isQuoted ? cell.substr(1, cell.size() - 2) : cell;
}
}
