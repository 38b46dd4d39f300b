#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform::Paths
{
// What the game keeps on this device: in the user's data folder.
std::string PersistentData();
// What it can fetch again: in the user's cache folder.
std::string TemporaryCache();
// Puts both below another folder: for tests and for a second player on the same machine.
void SetHome(std::string folder);

// What comes with the program: the folder in the environment's RESOURCES, else `resources`
// beside the program.
std::string Resources();
// The full path of a resource file, letter case ignored; none when there is no such file.
std::optional<std::string> FindResource(std::string_view path);
// The bytes of a resource file; throws FileError when there is no such file.
std::string ReadResource(std::string_view path);
}
