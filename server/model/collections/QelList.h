/*
 * Keeps records in order and tells the message bus after each change by the client. Adding goes by
 * way of InsertRange, and clearing or removing at a place by way of RemoveRange. Both get their
 * bounds from Range, so the check for places stands there once. The silent methods change the same
 * vector but send nothing.
 */
#pragma once

#include "server/model/collections/QelCollection.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace game
{
// Records in a row. Places outside it throw std::out_of_range, and nothing is published then.
template <class T>
class QelList : public QelCollection
{
public:
    using Value = std::shared_ptr<T>;
    using QelCollection::QelCollection;

    size_t Count() const { return _values.size(); }
    // Adding and removing can invalidate these, so a loop over the list must not change it.
    auto begin() const { return _values.begin(); }
    auto end() const { return _values.end(); }
    Value operator[](size_t index) const { return _values.at(index); }

    // ---- Changes by the client
    void Set(size_t index, Value value) // Doesn't stamp the value.
    {
        _values.at(index) = std::move(value);
        SendMessage();
    }
    void Add(Value value) { Insert(Count(), std::move(value)); }
    void AddRange(std::vector<Value> values) { InsertRange(Count(), std::move(values)); }
    void Insert(size_t index, Value value) { InsertRange(index, {std::move(value)}); }
    void InsertRange(size_t index, std::vector<Value> values)
    {
        for (const Value& value : values)
            SetMessage(value);
        // Range is asked for no records, only for a checked place: in a list of 3, place 3
        // appends, and 4 throws before anything moves.
        _values.insert(Range(index, 0).begin(), values.begin(), values.end());
        SendMessage();
    }

    void Clear() { RemoveRange(0, Count()); }
    void RemoveAt(size_t index) { RemoveRange(index, 1); }
    void RemoveRange(size_t index, size_t count)
    {
        const auto range = Range(index, count);
        _values.erase(range.begin(), range.end());
        SendMessage();
    }
    void Remove(const Value& value)
    {
        RemoveByServer(value);
        SendMessage();
    }
    template <class Match>
    size_t RemoveAll(Match match)
    {
        const size_t removed = std::erase_if(_values, match);
        SendMessage();
        return removed;
    }

    void Reverse() { Reverse(0, Count()); }
    void Reverse(size_t index, size_t count)
    {
        std::ranges::reverse(Range(index, count));
        SendMessage();
    }
    template <class Less>
    void Sort(Less less)
    {
        Sort(0, Count(), less);
    }
    template <class Less>
    void Sort(size_t index, size_t count, Less less)
    {
        // Stable, so records that compare as equal keep their order.
        std::ranges::stable_sort(Range(index, count), less);
        SendMessage();
    }

    // ---- Silent ones
    void ClearFromServer() { _values.clear(); }
    void AddByServer(Value value)
    {
        SetMessage(value);
        _values.push_back(std::move(value));
    }
    void RemoveByServer(const Value& value)
    {
        // Compares pointers, not contents, and takes out only the first match. Without one the
        // list stays as it is.
        if (const auto found = std::ranges::find(_values, value); found != _values.end())
            _values.erase(found);
    }

private:
    auto Range(size_t index, size_t count)
    {
        // Subtracting keeps a huge count from wrapping round. With 5 records and place 3, a count
        // of 2 passes, since 5 - 3 leaves 2, and a count of 3 throws.
        if (index > Count() || count > Count() - index)
            throw std::out_of_range("No such place in " + Message());
        const auto first = _values.begin() + static_cast<std::ptrdiff_t>(index);
        return std::ranges::subrange(first, first + static_cast<std::ptrdiff_t>(count));
    }

    std::vector<Value> _values;
};
}
