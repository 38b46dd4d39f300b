#pragma once

#include <fstream>
#include <string>

// How many megabytes the program takes at most during the call, beyond what it had before.
template <class Call>
int MemoryFor(Call call)
{
    const auto most = []
    {
        std::ifstream status("/proc/self/status");
        std::string word;
        while (status >> word && word != "VmHWM:")
            ;
        int kilobytes = 0;
        status >> kilobytes;
        return kilobytes / 1024;
    };
    std::ofstream("/proc/self/clear_refs") << 5; // The count begins anew.
    const int before = most();
    call();
    return most() - before;
}
