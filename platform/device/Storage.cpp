/*
 * Tells the free room on the disk that holds the game's data.
 */
#include "platform/device/Storage.h"

#include "platform/data/Files.h"
#include "platform/data/Paths.h"

#include <filesystem>

namespace platform
{
namespace
{
class DesktopStorage final : public Storage
{
public:
    int64_t FreeMb() const override
    {
        const std::string folder = Paths::PersistentData();
        // Asking for the space of a missing folder would throw.
        Files::MakeFolder(folder);
        return static_cast<int64_t>(std::filesystem::space(folder).available >> 20);
    }
};
}

ANSWERS(Storage, DesktopStorage)
}
