#pragma once

#include "framework/core/bytes/Bytes.h"

#include <string>
#include <string_view>
#include <vector>

// Plain file work of the caches. What the system refuses throws platform::FileError.
namespace game::FileManager
{
bool FileExists(const std::string& path);
Bytes FileReadAllBytes(const std::string& path);
void FileWriteAllBytes(const std::string& path, std::span<const uint8_t> bytes);
void FileDelete(const std::string& path); // Does nothing if there is none.

// ---- Given by the interface, not used by the game
bool DirectoryExists(const std::string& path);
void DirectoryCreateDirectory(const std::string& path); // Also makes the folders above it.
void DirectoryDelete(const std::string& path, bool recursive = false);
std::vector<std::string> DirectoryGetFiles(const std::string& path); // Full paths of the files right in it.
std::string FileReadAllText(const std::string& path); // UTF-8 unless a byte-order mark says otherwise
void FileWriteAllText(const std::string& path, std::string_view text);
}
