#pragma once

#include <string>

namespace game
{
// A notice's picture in the temporary cache. An index file remembers the address of each, so that the
// old file goes when a notice gets another picture.
struct PublicNotificationImageData
{
    int id = 0;
    std::string imageUrl;

    std::string cachedFilePath() const;
    void EnterInIndex() const; // Throws platform::FileError.
};
}
