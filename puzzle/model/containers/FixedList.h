#pragma once

#include "platform/time/Random.h"

#include <algorithm>
#include <cassert>
#include <span>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

namespace game
{
// Tells the log that a list had no room for `wanted` elements.
void ReportFullList(int capacity, int wanted);

// The operations that all lists of fixed capacity share. A list never grows beyond its capacity:
// a write that doesn't fit is refused and logged.
//
// List supplies Data, Length, Capacity and SetLength.
template <class List, class T>
class FixedList
{
    static_assert(std::is_trivially_copyable_v<T>, "elements are copied byte by byte");

public:
    // Reads and writes an element in place; never changes the length.
    constexpr T& operator[](int index)
    {
        assert(index >= 0 && index < Self().Capacity());
        return Self().Data()[index];
    }
    constexpr const T& operator[](int index) const
    {
        assert(index >= 0 && index < Self().Capacity());
        return Self().Data()[index];
    }

    // Writes an element and lengthens the list up to it.
    constexpr bool Set(int index, const T& item)
    {
        if (index < 0 || index >= Self().Capacity())
        {
            ReportFullList(Self().Capacity(), index + 1);
            return false;
        }
        Self().Data()[index] = item;
        if (index >= Self().Length())
            Self().SetLength(index + 1);
        return true;
    }
    constexpr bool Add(const T& item) { return Set(Self().Length(), item); }

    constexpr int IndexOf(const T& item) const
    {
        for (int i = 0; i < Self().Length(); ++i)
            if (Self().Data()[i] == item)
                return i;
        return -1;
    }
    constexpr bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    // Takes out the first such element.
    constexpr void Remove(const T& item) { RemoveByIndex(IndexOf(item)); }
    constexpr void RemoveByIndex(int index)
    {
        if (index < 0 || index >= Self().Length())
            return;
        std::copy(begin() + index + 1, end(), begin() + index);
        Self().SetLength(Self().Length() - 1);
    }
    constexpr void Clear()
    {
        std::fill(begin(), end(), T{});
        Self().SetLength(0);
    }

    // Seed -1 draws from the game's running generator.
    void RandomShuffle(int seed = -1)
    {
        std::span<T> items(begin(), end());
        if (seed == -1)
            platform::Random::Shuffle(items);
        else
            platform::Generator(seed).Shuffle(items);
    }

    std::vector<T> ToArray() const { return {begin(), end()}; }
    // Copies into a row of just as many.
    void ToArray(std::span<T> target) const
    {
        if (std::ssize(target) != Self().Length())
            throw std::invalid_argument("반드시 같아야 합니다.");
        std::copy(begin(), end(), target.begin());
    }
    // Replaces the content with a copy of any row of elements: a vector, an array, another list.
    constexpr bool FromArray(std::span<const T> source)
    {
        const int count = static_cast<int>(source.size());
        if (count > Self().Capacity())
        {
            ReportFullList(Self().Capacity(), count);
            return false;
        }
        std::copy(source.begin(), source.end(), begin());
        Self().SetLength(count);
        return true;
    }

    constexpr T* begin() { return Self().Data(); }
    constexpr T* end() { return Self().Data() + Self().Length(); }
    constexpr const T* begin() const { return Self().Data(); }
    constexpr const T* end() const { return Self().Data() + Self().Length(); }
    constexpr std::size_t size() const { return Self().Length(); }

    std::string ToString() const
        requires std::is_integral_v<T>
    {
        std::string items;
        for (const T& item : *this)
            items += (items.empty() ? "" : ", ") + std::to_string(item);
        return "Length = " + std::to_string(Self().Length()) +
               ", Capacity = " + std::to_string(Self().Capacity()) + ", [" + items + "]";
    }

private:
    constexpr List& Self() { return static_cast<List&>(*this); }
    constexpr const List& Self() const { return static_cast<const List&>(*this); }
};
}
