// Stands in front of the C library's allocator. Each block's last byte tells whose it is.
#include "bench/Allocations.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cerrno>
#include <link.h>
#include <malloc.h>
#include <new>

// NOLINTBEGIN(bugprone-reserved-identifier)
extern "C" void* __libc_memalign(size_t alignment, size_t size);
extern "C" void* __libc_calloc(size_t count, size_t size);
extern "C" void* __libc_realloc(void* block, size_t size);
extern "C" void __libc_free(void* block);
// NOLINTEND(bugprone-reserved-identifier)

namespace
{
enum Owner : uint8_t
{
    PROGRAM,
    DRIVER,
};

std::atomic<int64_t> count = 0;
std::atomic<int64_t> bytesOf[2];

// Where the code of the program and of its libraries lies.
class LinkedCode
{
public:
    LinkedCode() { dl_iterate_phdr(Add, this); }

    bool Has(const void* code) const
    {
        const auto at = reinterpret_cast<uintptr_t>(code);
        return std::any_of(_spans.begin(), _spans.begin() + _count,
                           [at](const Span& span) { return at - span.start < span.size; });
    }

private:
    struct Span
    {
        uintptr_t start;
        size_t size;
    };

    static int Add(dl_phdr_info* library, size_t, void* self)
    {
        auto& code = *static_cast<LinkedCode*>(self);
        for (int i = 0; i < library->dlpi_phnum; ++i)
        {
            if (const auto& part = library->dlpi_phdr[i]; part.p_type == PT_LOAD && (part.p_flags & PF_X))
                code._spans.at(code._count++) = {library->dlpi_addr + part.p_vaddr, part.p_memsz};
        }
        return 0;
    }

    std::array<Span, 512> _spans{};
    size_t _count = 0;
};

Owner OwnerAt(const void* caller)
{
    static const LinkedCode linked;
    return linked.Has(caller) ? PROGRAM : DRIVER;
}

void* Enter(void* block, const void* caller)
{
    if (!block)
        return nullptr;
    const size_t size = malloc_usable_size(block);
    const Owner owner = static_cast<Owner*>(block)[size - 1] = OwnerAt(caller);
    bytesOf[owner] += static_cast<int64_t>(size);
    return block;
}

void Strike(void* block)
{
    if (const size_t size = malloc_usable_size(block))
        bytesOf[static_cast<Owner*>(block)[size - 1]] -= static_cast<int64_t>(size);
}

void* Take(size_t size, size_t alignment, const void* caller)
{
    return size == SIZE_MAX ? nullptr : Enter(__libc_memalign(alignment, size + 1), caller);
}

void* New(size_t size, size_t alignment, const void* caller)
{
    ++count;
    if (void* block = Take(size, alignment, caller))
        return block;
    throw std::bad_alloc();
}
}

int64_t Allocations()
{
    return count;
}

HeapBytes HeapInUse()
{
    return {bytesOf[PROGRAM], bytesOf[DRIVER]};
}

void* operator new(size_t size)
{
    return New(size, 1, __builtin_return_address(0));
}

void* operator new(size_t size, std::align_val_t alignment)
{
    return New(size, static_cast<size_t>(alignment), __builtin_return_address(0));
}

void* malloc(size_t size) noexcept
{
    return Take(size, 1, __builtin_return_address(0));
}

void* aligned_alloc(size_t alignment, size_t size) noexcept
{
    return Take(size, alignment, __builtin_return_address(0));
}

void* memalign(size_t alignment, size_t size) noexcept
{
    return Take(size, alignment, __builtin_return_address(0));
}

int posix_memalign(void** block, size_t alignment, size_t size) noexcept
{
    *block = Take(size, alignment, __builtin_return_address(0));
    return *block ? 0 : ENOMEM;
}

void* calloc(size_t items, size_t size) noexcept
{
    const bool fits = size == 0 || items < SIZE_MAX / size;
    return fits ? Enter(__libc_calloc(1, items * size + 1), __builtin_return_address(0)) : nullptr;
}

void* realloc(void* block, size_t size) noexcept
{
    Strike(block);
    return Enter(__libc_realloc(block, size + 1), __builtin_return_address(0));
}

void free(void* block) noexcept
{
    Strike(block);
    __libc_free(block);
}
