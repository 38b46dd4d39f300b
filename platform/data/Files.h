#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// Names the file and the system's reason.
struct FileError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

namespace Files
{
enum class Access
{
    EVERYONE, // Anyone may read.
    OWNER,    // Only the owner may read and write.
};

enum class Flush
{
    NOW,   // Waits for the disk: the new bytes outlive a power cut.
    LATER, // Returns at once: a power cut may bring the old bytes back.
};

// Written beside and renamed: whoever reads sees the old bytes or the new ones, never half of them.
// Makes the folders above when they are missing.
void Write(const std::string& path, std::string_view bytes, Access access = Access::EVERYONE,
           Flush flush = Flush::NOW);
// Waits until a file that was written for LATER outlives a power cut, too.
void FlushNow(const std::string& path);
// None when there is no such file.
std::optional<std::string> Read(const std::string& path);
// Throws FileError when there is no such file.
std::string ReadExisting(const std::string& path);

bool Exists(const std::string& path);
// A folder goes with all that is in it. False when there was nothing.
bool Remove(const std::string& path);
// The names in a folder in alphabetical order; empty when there is no such folder.
std::vector<std::string> List(const std::string& folder);
void MakeFolder(const std::string& path);
}
}
