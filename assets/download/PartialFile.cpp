/*
 * Writes a download to disk through one POSIX handle, which is -1 while closed. Open comes first,
 * then Append for each piece, then MoveTo. Open, Append and MoveTo throw when the system refuses,
 * whereas Length takes an error for 0.
 */
#include "assets/download/PartialFile.h"

#include "platform/data/Files.h"

#include <filesystem>
#include <system_error>

#include <fcntl.h>
#include <unistd.h>

namespace game
{
int64_t PartialFile::Length() const
{
    std::error_code error;
    const uintmax_t length = std::filesystem::file_size(_path, error);
    return error ? 0 : static_cast<int64_t>(length);
}

// O_APPEND puts later writes behind the kept bytes. ftruncate cuts a longer file but fills a
// shorter one with zeros, so the caller checks Length first.
void PartialFile::Open(int64_t keptBytes)
{
    Close();
    _handle = open(_path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0644);
    if (_handle < 0 || ftruncate(_handle, keptBytes) != 0)
        Fail();
}

void PartialFile::Append(std::string_view bytes)
{
    // One write may take only part of the bytes. An interrupted one gives -1, which counts as 0,
    // and the loop tries again.
    while (!bytes.empty())
    {
        const ssize_t written = write(_handle, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR)
            Fail();
        bytes.remove_prefix(static_cast<size_t>(std::max<ssize_t>(written, 0)));
    }
}

void PartialFile::Close()
{
    if (_handle >= 0)
        close(std::exchange(_handle, -1));
}

void PartialFile::MoveTo(const std::string& target)
{
    // The data must reach the disk before the name changes, and fsync needs the handle that Close
    // gives up.
    if (fsync(_handle) != 0)
        Fail();
    Close();
    // rename would silently replace an existing target.
    if (platform::Files::Exists(target))
        throw platform::FileError(target + " has appeared meanwhile");
    if (rename(_path.c_str(), target.c_str()) != 0)
        Fail();
}

void PartialFile::Fail() const
{
    const std::string reason = std::generic_category().message(errno);
    throw platform::FileError("Cannot write " + _path + ": " + reason);
}
}
