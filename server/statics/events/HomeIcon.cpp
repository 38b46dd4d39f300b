/*
 * Finds a side icon's row by comparing the type column with the enum's text, because the table's
 * key is its id.
 */
#include "server/statics/events/HomeIcon.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowPtr<HomeIcon> HomeIcon::GetHomeDataType(ESideUIType icon)
{
    const std::string_view name = platform::EnumName(icon);
    const std::string type = name.empty() ? std::to_string(static_cast<int>(icon)) : std::string(name);
    return Statics::Instance().home_icon.First([&](const HomeIcon& row) { return row.type == type; });
}
}
