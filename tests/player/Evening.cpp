#include "tests/player/Evening.h"

#include "platform/data/Files.h"

namespace player
{
namespace
{
const std::string& Emptied(const std::string& folder)
{
    platform::Files::Remove(folder);
    return folder;
}
}

Evening::Evening(const std::string& folder)
    : server(Emptied(folder) + "/server"), phone(server, clock, folder + "/phone")
{
}
}
