#pragma once

#include "framework/core/news/EObserverEventKey.h"
#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// The place of an icon at the side of the home screen.
struct HomeIcon : StaticRow<HomeIcon>
{
    KEY_COLUMN(int, id);
    COLUMN(std::string, type); // The name of an ESideUIType, else its number.
    COLUMN(int, position);     // On the right if 0, else on the left.
    COLUMN(int, order);

    static RowPtr<HomeIcon> GetHomeDataType(ESideUIType icon);
};
}
