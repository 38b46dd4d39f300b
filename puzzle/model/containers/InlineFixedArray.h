#pragma once

#include "puzzle/model/containers/FixedList.h"

namespace game
{
// A list whose elements lie inside the value itself: no allocation, copied whole.
// BYTES is the room for elements; the capacity follows from their size.
template <class T, int BYTES>
class InlineFixedArray : public FixedList<InlineFixedArray<T, BYTES>, T>
{
public:
    static constexpr int ALLOCATED_MEMORY = BYTES;
    static constexpr int CAPACITY = BYTES / static_cast<int>(sizeof(T));

    constexpr InlineFixedArray() = default;
    constexpr explicit InlineFixedArray(std::span<const T> source) { this->FromArray(source); }

    constexpr T* Data() { return _items; }
    constexpr const T* Data() const { return _items; }
    constexpr int Length() const { return _length; }
    static constexpr int Capacity() { return CAPACITY; }

private:
    friend FixedList<InlineFixedArray, T>;
    constexpr void SetLength(int length) { _length = length; }

    T _items[CAPACITY]{};
    int _length = 0;
};

template <class T>
using FixedArray128 = InlineFixedArray<T, 128>;
template <class T>
using FixedArray256 = InlineFixedArray<T, 256>;
template <class T>
using FixedArray512 = InlineFixedArray<T, 512>;
template <class T>
using FixedArray1K = InlineFixedArray<T, 1024>;
}
