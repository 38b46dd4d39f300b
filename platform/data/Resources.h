#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// The files that the program is delivered with. They lie in the folder that the environment
// variable RESOURCES names, else in `resources` beside the program. Paths run from there with
// slashes, and letter case doesn't matter.
class Resources
{
public:
    // Where the file lies on the disk; empty if there is none.
    static std::string Find(std::string_view path);
    // The whole content; throws if there is no such file.
    static std::string Read(std::string_view path);
    // The paths of all files below a folder, sorted.
    static std::vector<std::string> List(std::string_view folder);
    // Looks into another folder from now on.
    static void UseFolder(std::string folder);
};
}
