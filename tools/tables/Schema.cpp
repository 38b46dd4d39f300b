/*
 * Derives the schemas from the game's own row types, so that a column added there is known here
 * without a second list.
 */
#include "tools/tables/Schema.h"

#include "server/statics/ForEachTable.h"

namespace tables
{
namespace
{
template <class Row>
Schema Describe(std::string_view name)
{
    // The cast below holds only while Schema::Kind keeps the order of the field's types: index 0
    // becomes WHOLE, 2 becomes TEXT.
    Schema schema{name, Row::KEY_NAME, {}};
    for (const auto& column : Row::Columns())
        schema.columns.push_back({column.name, static_cast<Schema::Kind>(column.field.index())});
    return schema;
}
}

const std::vector<Schema>& Schema::All()
{
    // Built on the first call and not changed after, so TableBook can keep pointers to its
    // elements.
    static const std::vector<Schema> ALL = []
    {
        std::vector<Schema> schemas;
        // Needed only for the types of its tables; no row is read.
        game::ServerStatics::StaticTables empty;
        ForEachTable(empty, [&]<class Table>(std::string_view tableName, Table&)
                     { schemas.push_back(Describe<typename Table::RowType>(tableName)); });
        return schemas;
    }();
    return ALL;
}
}
