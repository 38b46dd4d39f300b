#pragma once

#include "server/statics/table/Rows.h"

#include <string>
#include <string_view>
#include <type_traits>

namespace game::ServerStatics
{
// Rows by their keys, in the order in which they came. Any answer of the server may fill it anew:
// keep rows, not places in it.
template <class Row, class Key = int>
class StaticTable
{
public:
    using RowType = Row;
    using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

    RowPtr<Row> Find(KeyView key) const
    {
        const size_t* place = _places.Find(key);
        return place ? _rows[*place] : nullptr;
    }
    bool Contains(KeyView key) const { return _places.Contains(key); }
    int Count() const { return static_cast<int>(_rows.size()); }

    const RowList<Row>& Rows() const { return _rows; }
    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }

    // ---- A test is called with each row
    template <class Test>
    RowPtr<Row> First(Test test) const
    {
        for (const RowPtr<Row>& row : _rows)
            if (test(*row))
                return row;
        return nullptr;
    }
    template <class Test>
    RowList<Row> Where(Test test) const
    {
        RowList<Row> rows;
        for (const RowPtr<Row>& row : _rows)
            if (test(*row))
                rows.push_back(row);
        return rows;
    }
    // Keys the rows by another of their fields. Of two with the same value, the later one stays.
    template <class Test>
    RowMap<Row> By(int Row::* field, Test test) const
    {
        RowMap<Row> rows;
        for (const RowPtr<Row>& row : Where(test))
            rows.Set((*row).*field, row);
        return rows;
    }
    template <class Test>
    void KeepOnly(Test test)
    {
        const RowList<Row> kept = Where(test);
        Clear();
        for (const RowPtr<Row>& row : kept)
            Put(row);
    }

    // It takes the place of an older row with its key.
    void Put(RowPtr<Row> row)
    {
        if (const size_t* place = _places.Find(row->GetKey()))
        {
            _rows[*place] = std::move(row);
            return;
        }
        _places.Set(row->GetKey(), _rows.size());
        _rows.push_back(std::move(row));
    }
    void Clear() { *this = {}; }

private:
    RowList<Row> _rows;
    platform::OrderedMap<Key, size_t> _places;
};
}
