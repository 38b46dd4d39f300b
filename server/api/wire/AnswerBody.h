#pragma once

#include <optional>
#include <string>
#include <string_view>

// How the JSON text of an answer travels.
namespace game::AnswerBody
{
// A request with this header may be answered with a gzip stream, under that content type.
constexpr const char* COMPRESS_HEADER = "X-Custom-Compress";
constexpr const char* COMPRESSION = "gzip";
constexpr const char* GZIP_TYPE = "custom/gzip";

constexpr size_t MAX_SIZE = 64 << 20; // Unpacked size. All static tables together are a few megabytes.

// None without a content type, and for a gzip stream that is damaged, empty or too large.
std::optional<std::string> Unpack(std::string_view contentType, std::string_view body);
}
