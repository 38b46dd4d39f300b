#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

// Zip archives in memory. Any thread may call.
namespace platform::Zip
{
using Contents = std::map<std::string, std::string>; // bytes by path

inline constexpr size_t LARGEST_CONTENTS = 512 << 20;

// The same contents always give the same bytes. There has to be at least one file.
std::string Pack(const Contents& contents);
// None unless it is an archive, is whole, and every file in it has its check sum.
std::optional<Contents> Unpack(std::string_view archive);
}
