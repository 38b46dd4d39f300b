#include "tests/player/Evening.h"

#include "platform/data/Files.h"

namespace player
{
namespace
{
const std::string& Prepared(const std::string& folder, Evening::Files files)
{
    if (files == Evening::Files::NONE)
        platform::Files::Remove(folder);
    return folder;
}
}

Evening::Evening(const std::string& folder, Files files)
    : server(Prepared(folder, files) + "/server"), phone(server, clock, folder + "/phone")
{
#if defined(__has_feature) && __has_feature(address_sanitizer)
    phone.Expect("has no film"); // it would take minutes to make them
#endif
}
}
