#pragma once

#include <string_view>
#include <vector>

namespace tables
{
// A table as the game's own row declares it.
struct Schema
{
    // In the order of the types that a row's field may have.
    enum class Kind
    {
        WHOLE,
        FRACTION,
        TEXT,
    };
    struct Column
    {
        std::string_view name;
        Kind kind;
    };

    std::string_view name;
    std::string_view key;
    std::vector<Column> columns;

    static const std::vector<Schema>& All();
};
}
