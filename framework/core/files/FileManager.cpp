/*
 * Wraps the platform's file functions for callers that want whole files or folder listings. The
 * two existence checks swallow system errors and answer false, while the other functions let
 * platform::FileError through. FileExists also serves as the filter that keeps folders out of
 * listings and deletions.
 */
#include "framework/core/files/FileManager.h"

#include "platform/data/Files.h"
#include "platform/data/Text.h"

#include <filesystem>

namespace game
{
namespace Files = platform::Files;

namespace
{
std::string FromUtf16(std::string_view bytes, bool lowByteFirst)
{
    // Joins two bytes to one unit; an odd last byte is dropped. With the low byte first, 41 00
    // gives low 0x41 and high 0x00, so 0x0041, the letter A. The bytes go through uint8_t because
    // a signed char from 0x80 up would spoil the shift.
    std::u16string units;
    for (size_t i = 0; i + 1 < bytes.size(); i += 2)
    {
        const uint8_t low = bytes[i + !lowByteFirst];
        const uint8_t high = bytes[i + lowByteFirst];
        units += static_cast<char16_t>(high << 8 | low);
    }
    return platform::ToUtf8(units);
}
}

bool FileManager::DirectoryExists(const std::string& path)
{
    std::error_code ignored;
    return std::filesystem::is_directory(path, ignored);
}

void FileManager::DirectoryCreateDirectory(const std::string& path)
{
    Files::MakeFolder(path);
}

void FileManager::DirectoryDelete(const std::string& path, bool recursive)
{
    // Files::Remove is also what the recursive case uses, so a folder with content has to be
    // refused beforehand.
    if (!recursive && !Files::List(path).empty())
        throw platform::FileError("The folder " + path + " is not empty");
    Files::Remove(path);
}

std::vector<std::string> FileManager::DirectoryGetFiles(const std::string& path)
{
    std::vector<std::string> files;
    for (const std::string& name : Files::List(path))
        if (FileExists(path + "/" + name))
            files.push_back(path + "/" + name);
    return files;
}

bool FileManager::FileExists(const std::string& path)
{
    std::error_code ignored;
    return std::filesystem::is_regular_file(path, ignored);
}

Bytes FileManager::FileReadAllBytes(const std::string& path)
{
    const std::string content = Files::ReadExisting(path);
    return {content.begin(), content.end()};
}

std::string FileManager::FileReadAllText(const std::string& path)
{
    std::string content = Files::ReadExisting(path);
    if (content.starts_with("\xEF\xBB\xBF"))
        return content.substr(3);
    // The mark itself is cut off, two bytes here and three for UTF-8. FF FE means that the low
    // byte comes first.
    if (content.starts_with("\xFF\xFE") || content.starts_with("\xFE\xFF"))
        return FromUtf16(std::string_view(content).substr(2), content.starts_with("\xFF"));
    return content;
}

void FileManager::FileWriteAllBytes(const std::string& path, std::span<const uint8_t> bytes)
{
    Files::Write(path, AsText(bytes));
}

void FileManager::FileWriteAllText(const std::string& path, std::string_view text)
{
    Files::Write(path, text);
}

void FileManager::FileDelete(const std::string& path)
{
    // Files::Remove takes folders too, as DirectoryDelete shows, so this check protects a folder
    // whose path is passed by mistake.
    if (FileExists(path))
        Files::Remove(path);
}
}
