#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game
{
// The file that a download grows in. What the system refuses throws platform::FileError.
class PartialFile
{
public:
    explicit PartialFile(std::string path) : _path(std::move(path)) {}
    ~PartialFile() { Close(); }
    PartialFile(const PartialFile&) = delete;
    PartialFile& operator=(const PartialFile&) = delete;

    const std::string& Path() const { return _path; }
    int64_t Length() const; // 0 if there is no file.

    void Open(int64_t keptBytes); // What lies behind those bytes is dropped.
    void Append(std::string_view bytes);
    void Close();
    // Closes it, and gives it its final name once all of it is on the disk.
    void MoveTo(const std::string& target);

private:
    [[noreturn]] void Fail() const;

    std::string _path;
    int _handle = -1;
};
}
