// Stands in front of the C library's allocator. A mark at each block's end tells whose it is.
#include "bench/Allocations.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cerrno>
#include <link.h>
#include <malloc.h>
#include <new>
#include <string_view>

// NOLINTBEGIN(bugprone-reserved-identifier)
extern "C" void* __libc_memalign(size_t alignment, size_t size);
extern "C" void* __libc_calloc(size_t count, size_t size);
extern "C" void* __libc_realloc(void* block, size_t size);
extern "C" void __libc_free(void* block);
// NOLINTEND(bugprone-reserved-identifier)

namespace
{
// The values are the indices of bytesOf and must fit the eight owner bits of a Mark.
enum Owner : uint8_t
{
    PROGRAM,
    DRIVER,
    DATABASE,
};

// With the size that was asked for: what the allocator adds to it differs from one time to the next.
struct Mark
{
    // Both fields share eight bytes, which each block takes beyond what was asked for.
    int64_t size : 56;
    Owner owner : 8;
};

// Beyond this, adding the mark's size would wrap round to a small number.
constexpr size_t LARGEST = SIZE_MAX - sizeof(Mark);

std::atomic<int64_t> count = 0;
std::atomic<int64_t> bytesOf[3];

// Where the code of the program and of its libraries lies.
class LinkedCode
{
public:
    // Lists the libraries loaded at this moment. Code that is loaded later is in no span and
    // counts as DRIVER.
    LinkedCode() { dl_iterate_phdr(Add, this); }

    Owner OwnerOf(const void* code) const
    {
        const auto at = reinterpret_cast<uintptr_t>(code);
        const auto* end = _spans.data() + _count;
        // The subtraction is unsigned, so one comparison checks both ends. With start 100 and size
        // 50, address 149 gives 49 and is inside, 150 gives 50 and is outside, and 99 wraps to a
        // huge number.
        const auto* found =
            std::find_if(_spans.data(), end, [at](const Span& span) { return at - span.start < span.size; });
        return found == end ? DRIVER : found->owner;
    }

private:
    struct Span
    {
        uintptr_t start;
        size_t size;
        Owner owner;
    };

    static int Add(dl_phdr_info* library, size_t, void* self)
    {
        auto& code = *static_cast<LinkedCode*>(self);
        const bool isDatabase = std::string_view(library->dlpi_name).find("sqlite") != std::string_view::npos;
        const Owner owner = isDatabase ? DATABASE : PROGRAM;
        for (int i = 0; i < library->dlpi_phnum; ++i)
        {
            // Executable segments are enough, since the addresses looked up are return addresses.
            if (const auto& part = library->dlpi_phdr[i]; part.p_type == PT_LOAD && (part.p_flags & PF_X))
                code._spans.at(code._count++) = {library->dlpi_addr + part.p_vaddr, part.p_memsz, owner};
        }
        return 0;
    }

    // A fixed array, because this is filled during an allocation: a growing vector would call the
    // allocator and enter OwnerAt again while its static is still being built.
    std::array<Span, 512> _spans{};
    size_t _count = 0;
};

Owner OwnerAt(const void* caller)
{
    static const LinkedCode linked;
    return linked.OwnerOf(caller);
}

Mark& MarkOf(void* block)
{
    // The usable size can be asked for again at any time, so the mark is found without knowing the
    // requested size. In a block of 24 usable bytes it fills bytes 16 to 23.
    return *reinterpret_cast<Mark*>(static_cast<char*>(block) + malloc_usable_size(block) - sizeof(Mark));
}

void* Enter(void* block, size_t size, const void* caller)
{
    if (!block)
        return nullptr;
    const Mark mark = MarkOf(block) = {static_cast<int64_t>(size), OwnerAt(caller)};
    bytesOf[mark.owner] += mark.size;
    return block;
}

void Strike(void* block)
{
    if (!block)
        return;
    const Mark mark = MarkOf(block);
    bytesOf[mark.owner] -= mark.size;
}

void* Take(size_t size, size_t alignment, const void* caller)
{
    return size > LARGEST ? nullptr : Enter(__libc_memalign(alignment, size + sizeof(Mark)), size, caller);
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
    return {bytesOf[PROGRAM], bytesOf[DRIVER], bytesOf[DATABASE]};
}

void* operator new(size_t size)
{
    // The address is taken here, because inside New or Take it could lie in this file and hide the
    // real caller.
    return New(size, 1, __builtin_return_address(0));
}

void* operator new(size_t size, std::align_val_t alignment)
{
    return New(size, static_cast<size_t>(alignment), __builtin_return_address(0));
}

void* malloc(size_t size) noexcept
{
    // An alignment of 1 asks for nothing beyond what the allocator gives each block anyway.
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
    // Dividing avoids the overflow that items * size could have; a size of 0 skips the division.
    if (size > 0 && items > LARGEST / size)
        return nullptr;
    // Asks for one item, as the mark is needed once for the block. For 3 items of 8 bytes, 32
    // bytes are taken and 24 are noted.
    return Enter(__libc_calloc(1, items * size + sizeof(Mark)), items * size, __builtin_return_address(0));
}

void* realloc(void* block, size_t size) noexcept
{
    // Comes first, because the old block and its mark may be gone after the call. The new block
    // counts for whoever resizes it.
    Strike(block);
    return Enter(__libc_realloc(block, size + sizeof(Mark)), size, __builtin_return_address(0));
}

void free(void* block) noexcept
{
    // The mark must be read while the block still exists.
    Strike(block);
    __libc_free(block);
}
