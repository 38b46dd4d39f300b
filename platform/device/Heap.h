#pragma once

namespace platform
{
// Memory that is fresh from the system takes many times as long to fill as used memory. So what is freed
// stays with the program, in one heap for all threads, and serves the next. Only whole pages of pictures
// come and go alone: in the heap they would leave holes that nothing fills.
class Heap
{
public:
    // What is free now goes back to the system all the same. That can take a frame: for loading screens.
    static void Trim();
};
}
