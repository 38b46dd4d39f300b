#pragma once

#include "platform/data/JsonNode.h"
#include "server/statics/table/Rows.h"

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// A field of a row that the server sends under the same name: int, float or std::string.
#define COLUMN(Type, field) COLUMN_AS(Type, field, #field)
// The one by which its table finds the row.
#define KEY_COLUMN(Type, field)                                                                              \
    COLUMN(Type, field);                                                                                     \
    static constexpr std::string_view KEY_NAME = #field;                                                     \
    const Type& GetKey() const                                                                               \
    {                                                                                                        \
        return field;                                                                                        \
    }                                                                                                        \
    static_assert(true)
// A column that the server calls otherwise.
#define COLUMN_AS(Type, field, name)                                                                         \
    Type field{};                                                                                            \
    static inline const bool field##IsColumn = Declare({name, &Row::field})

namespace game::ServerStatics
{
// The base of all rows. Their fields are declared once; decoding, and the build's check of our own
// tables, go by these lines:
//
//     struct AiProfile : StaticRow<AiProfile>
//     {
//         KEY_COLUMN(int, id);
//         COLUMN(std::string, name);
//     };
template <class Derived>
class StaticRow
{
public:
    using Row = Derived;
    struct Column
    {
        std::string_view name;
        std::variant<int Row::*, float Row::*, std::string Row::*> field;
    };

    static const std::vector<Column>& Columns() { return Declared(); }

    // A field whose key is absent stays as it is; a number that is none becomes 0.
    void DecodeFromJson(const platform::JsonNode& node)
    {
        Row& row = static_cast<Row&>(*this);
        for (const Column& column : Columns())
            if (const platform::JsonNode& value = node[column.name]; !value.IsNone())
                std::visit([&](auto field) { Read(value, row.*field); }, column.field);
    }

protected:
    static bool Declare(Column column)
    {
        Declared().push_back(column);
        return true;
    }

private:
    static std::vector<Column>& Declared()
    {
        static std::vector<Column> columns;
        return columns;
    }

    static void Read(const platform::JsonNode& value, int& field) { field = value.Int(); }
    static void Read(const platform::JsonNode& value, float& field) { field = value.Float(); }
    static void Read(const platform::JsonNode& value, std::string& field) { field = value.Text(); }
};
}
