#pragma once

#include "puzzle/model/containers/FixedList.h"

#include <cstdint>
#include <memory>
#include <new>
#include <utility>

namespace game
{
// The head of a FixedArray's memory block; the elements follow it.
struct alignas(16) FixedArrayHeader
{
    int length = 0;
    int capacity = 0;
    uint32_t uid = 0;
    int handles = 0;

    // Gives a number that is never 0 and never the same twice.
    static uint32_t NextUid();
    // The bytes of a block for so many elements. Throws where an int can't count them.
    static std::size_t SizeOf(int capacity, std::size_t elementSize);
};

// A list in one memory block that all its copies share: what one changes, the others see.
// The block is freed with the last of them. Event records name a list by its UID.
// Lists and their copies stay on one thread.
template <class T>
class FixedArray : public FixedList<FixedArray<T>, T>
{
    static_assert(alignof(T) <= alignof(FixedArrayHeader));

public:
    static const FixedArray Null;

    FixedArray() = default;
    explicit FixedArray(int capacity) : _block(Allocate(capacity)) {}
    FixedArray(const FixedArray& other) : _block(other._block) { Hold(); }
    FixedArray(FixedArray&& other) noexcept : _block(std::exchange(other._block, nullptr)) {}
    ~FixedArray() { Dispose(); }
    FixedArray& operator=(FixedArray other) noexcept
    {
        std::swap(_block, other._block);
        return *this;
    }

    // Gives up this share of the block.
    void Dispose()
    {
        if (_block && --_block->handles == 0)
            ::operator delete(_block, std::align_val_t(alignof(FixedArrayHeader)));
        _block = nullptr;
    }

    bool IsCreated() const { return _block != nullptr; }
    int Length() const { return _block ? _block->length : 0; }
    int Capacity() const { return _block ? _block->capacity : 0; }
    uint32_t UID() const { return _block ? _block->uid : 0; }
    T* Data() { return Elements(); }
    const T* Data() const { return Elements(); }

    // A list of its own with the same elements and no room for more.
    FixedArray Clone() const
    {
        FixedArray copy(Length());
        copy.FromArray(*this);
        return copy;
    }

private:
    friend FixedList<FixedArray, T>;
    void SetLength(int length)
    {
        if (_block)
            _block->length = length;
    }

    static FixedArrayHeader* Allocate(int capacity)
    {
        void* memory = ::operator new(FixedArrayHeader::SizeOf(capacity, sizeof(T)),
                                      std::align_val_t(alignof(FixedArrayHeader)));
        auto* block = new (memory) FixedArrayHeader{0, capacity, FixedArrayHeader::NextUid(), 1};
        std::uninitialized_value_construct_n(reinterpret_cast<T*>(block + 1), capacity);
        return block;
    }
    void Hold()
    {
        if (_block)
            ++_block->handles;
    }
    T* Elements() const { return _block ? reinterpret_cast<T*>(_block + 1) : nullptr; }

    FixedArrayHeader* _block = nullptr;
};

template <class T>
inline const FixedArray<T> FixedArray<T>::Null{};
}
