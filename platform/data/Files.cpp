#include "platform/data/Files.h"

#include <cerrno>
#include <filesystem>
#include <fstream>

#include <sys/stat.h>
#include <unistd.h>

namespace platform::Files
{
namespace
{
[[noreturn]] void Fail(const std::string& action, const std::string& path, const std::string& reason)
{
    throw FileError("Cannot " + action + " " + path + ": " + reason);
}

bool WriteAll(int file, std::string_view bytes)
{
    while (!bytes.empty())
    {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR)
            return false;
        bytes.remove_prefix(static_cast<size_t>(std::max<ssize_t>(written, 0)));
    }
    return true;
}
}

void Write(const std::string& path, std::string_view bytes, Access access)
{
    if (const std::string folder = std::filesystem::path(path).parent_path(); !folder.empty())
        MakeFolder(folder);

    std::string beside = path + ".XXXXXX";
    const int file = mkstemp(beside.data()); // readable by the owner alone
    if (file < 0)
        Fail("write", path, std::strerror(errno));
    const bool written = WriteAll(file, bytes) && (access == Access::OWNER || fchmod(file, 0644) == 0);
    int error = written ? 0 : errno;
    if (close(file) != 0 && written)
        error = errno;
    if (error == 0 && rename(beside.c_str(), path.c_str()) != 0)
        error = errno;
    if (error == 0)
        return;
    unlink(beside.c_str());
    Fail("write", path, std::strerror(error));
}

std::optional<std::string> Read(const std::string& path)
{
    if (!Exists(path))
        return std::nullopt;
    if (std::filesystem::is_directory(path))
        Fail("read", path, "it is a folder");
    std::ifstream stream(path, std::ios::binary | std::ios::ate);
    std::string bytes(stream ? static_cast<size_t>(stream.tellg()) : 0, '\0');
    stream.seekg(0).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (!stream)
        Fail("read", path, std::strerror(errno));
    return bytes;
}

bool Exists(const std::string& path)
{
    std::error_code ignored;
    return std::filesystem::exists(path, ignored);
}

bool Remove(const std::string& path)
{
    std::error_code error;
    const auto count = std::filesystem::remove_all(path, error);
    if (error)
        Fail("remove", path, error.message());
    return count > 0;
}

std::vector<std::string> List(const std::string& folder)
{
    std::vector<std::string> names;
    std::error_code error;
    if (!std::filesystem::is_directory(folder, error))
        return names;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error))
        names.push_back(entry.path().filename());
    if (error)
        Fail("list", folder, error.message());
    std::ranges::sort(names);
    return names;
}

void MakeFolder(const std::string& path)
{
    std::error_code error;
    std::filesystem::create_directories(path, error);
    if (error)
        Fail("make the folder", path, error.message());
}
}
