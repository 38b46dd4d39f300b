#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace tables
{
struct SheetError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// A row of a file of tables or texts: the cells between its bars, without the blanks around them.
struct SheetRow
{
    std::string place; // File and line, as "shop.table:12".
    std::vector<std::string> cells;

    // Throws a SheetError that begins with the place.
    [[noreturn]] void Refuse(const std::string& reason) const { throw SheetError(place + ": " + reason); }
};

// Empty lines and those that begin with "#" are left out; one that begins with a bar goes on with the
// row above it. "\n", "\|" and "\\" in a cell stand for a line end, a bar and a backslash.
std::vector<SheetRow> ReadSheet(const std::string& fileName, std::string_view text);

// Quotes around a cell keep its blanks, or say that it is empty on purpose.
std::string Unquoted(const std::string& cell);
}
