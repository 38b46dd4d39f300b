#include "platform/data/Files.h"

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace platform::Files
{
namespace
{
constexpr std::string_view UNFINISHED = ".saving-"; // Stands behind the file's name, before six letters.
constexpr std::string_view SIX_LETTERS = "XXXXXX";
constexpr std::chrono::minutes LONGEST_SAVE{1};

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

bool IsFirstWriteTo(const std::string& folder)
{
    static auto& lock = *new std::mutex; // Other threads may save while the program ends.
    static auto& folders = *new std::set<std::string>;
    const std::lock_guard guard(lock);
    return folders.insert(folder).second;
}

// What killed programs have left. A young file may belong to a save that still runs.
void RemoveUnfinished(const std::string& folder)
{
    namespace fs = std::filesystem;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(folder, error))
    {
        std::string_view name = entry.path().native();
        name.remove_suffix(std::min(name.size(), SIX_LETTERS.size()));
        if (name.ends_with(UNFINISHED) &&
            entry.last_write_time(error) < fs::file_time_type::clock::now() - LONGEST_SAVE)
            fs::remove(entry.path(), error);
    }
}

// Makes a new name last; where a folder can't be flushed, the old bytes may come back, but whole.
void FlushFolder(const std::string& folder)
{
    const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY);
    if (handle < 0)
        return;
    fsync(handle);
    close(handle);
}
}

void Write(const std::string& path, std::string_view bytes, Access access, Flush flush)
{
    const std::filesystem::path parent = std::filesystem::path(path).parent_path();
    const std::string folder = parent.empty() ? "." : parent.native();
    MakeFolder(folder);
    if (IsFirstWriteTo(folder))
        RemoveUnfinished(folder);

    std::string beside = std::string(path).append(UNFINISHED).append(SIX_LETTERS);
    const int file = mkstemp(beside.data()); // Readable by the owner alone.
    if (file < 0)
        Fail("write", path, std::strerror(errno));
    const bool written = WriteAll(file, bytes) && (access == Access::OWNER || fchmod(file, 0644) == 0) &&
                         (flush == Flush::LATER || fsync(file) == 0);
    int error = written ? 0 : errno;
    if (close(file) != 0 && written)
        error = errno;
    if (error == 0 && rename(beside.c_str(), path.c_str()) != 0)
        error = errno;
    if (error != 0)
    {
        unlink(beside.c_str());
        Fail("write", path, std::strerror(error));
    }
    if (flush == Flush::NOW)
        FlushFolder(folder);
}

void FlushNow(const std::string& path)
{
    const int file = open(path.c_str(), O_RDONLY);
    if (file < 0 && errno == ENOENT)
        return; // The file has been deleted meanwhile.
    const int error = file < 0 || fsync(file) != 0 ? errno : 0;
    if (file >= 0)
        close(file);
    if (error != 0)
        Fail("flush", path, std::strerror(error));
    FlushFolder(std::filesystem::path(path).parent_path());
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

std::string ReadExisting(const std::string& path)
{
    if (std::optional<std::string> bytes = Read(path))
        return std::move(*bytes);
    Fail("read", path, "there is no such file");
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
