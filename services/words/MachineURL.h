#pragma once

#include "services/words/CheckerTypes.h"

#include <array>
#include <optional>

namespace game::QelBannedWords
{
// One file, on the server and on the device. There it begins with a byte-order mark.
class PathData
{
public:
    PathData(std::string serverUrl, std::string fileName, bool isUnicode);

    void SetVersion(int version); // A negative version means the server's root.
    // What a download or a resource holds, as the local file has it.
    std::string ToStored(std::string_view bytes) const;
    // The text of a file in UTF-8, without the mark; none if it is missing or can't be read.
    static std::optional<std::string> ReadText(const std::string& path);
    static std::string_view WithoutMark(std::string_view text);

    std::string Url;
    std::string FileName;
    std::string LocalFile;
    bool IsUnicode; // UTF-16, little end first; else UTF-8

private:
    std::string _serverUrl;
};

// The three files of one set of words.
struct PathDataPack
{
    PathDataPack(const std::string& serverUrl, const std::string& baseName);

    void SetVersion(int version); // The version file stays at the root.
    std::array<const PathData*, 3> Files() const { return {&Version, &Meta, &Token}; }

    PathData Version;
    PathData Meta;
    PathData Token;
};

// Where both sets lie.
struct MachineURL
{
    MachineURL(const InitParam& param, int wordVersion, int specialWordVersion);

    std::string ServerUrl;
    PathDataPack WordPath;
    PathDataPack SpecialWordPath;
};
}
