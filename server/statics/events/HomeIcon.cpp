#include "server/statics/events/HomeIcon.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowPtr<HomeIcon> HomeIcon::GetHomeDataType(ESideUIType icon)
{
    return Statics::Instance().home_icon.First([&](const HomeIcon& row)
                                               { return row.type == platform::EnumName(icon); });
}
}
