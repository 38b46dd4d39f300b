#pragma once

#include <cstddef>
#include <functional>
#include <memory>

namespace platform
{
// Memory that is fresh from the system takes many times as long to fill as used memory. So what is freed
// stays with the program, in one heap for all threads, and serves the next.
class Heap
{
public:
    // Behind a loading screen whole pages of pictures are exchanged. They come and go alone: in the heap they
    // would leave holes that nothing fills.
    static void BeginLoading();
    static bool IsLoading(); // Nothing moves but the loading screen, so frames may take longer.
    // What is free in the heap goes back to the system, and from now on those pages lie there too: in used
    // memory, when UsedMemory makes their room. This can take a frame.
    static void EndLoading();
};

// Used memory for a library that allocates by itself, such as a driver in software that makes a texture. It
// is filled in the background, and the frame that needs it is spared that:
//
//     UsedMemory room = co_await Background::Run([size] { return UsedMemory(size); });
//     room.HandOver([&] { texture = MakeTexture(); });
class UsedMemory
{
public:
    UsedMemory() = default;
    explicit UsedMemory(size_t size);                            // Any thread may make it.
    explicit operator bool() const { return _block != nullptr; } // False behind a loading screen.

    // Frees it for the call. Whoever asks for that size there gets this very place, with few exceptions.
    void HandOver(const std::function<void()>& allocate);

private:
    struct Free
    {
        void operator()(void* block) const;
    };
    using Block = std::unique_ptr<void, Free>;

    static Block Take(size_t size);

    Block _block;
    size_t _size = 0;
};
}
