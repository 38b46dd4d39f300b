#pragma once

#include "platform/data/NamedEnum.h"

// The notice service numbers markets and deploy levels in its own way: convert by name.
namespace game::QELYAD
{
NAMED_ENUM(EMarket, int, UNKNOWN, GOOGLE, APPLE, GALAXY, ONESTORE, ALL);
NAMED_ENUM(EDeploy, int, UNKNOWN, DEV, STAGE, SERVICE);
NAMED_ENUM(EViewType, int, UNKNOWN, WEB_PAGE, IMAGE);
NAMED_ENUM(EAction, int, UNKNOWN, NONE, OPEN_URL, OPEN_APP, OPEN_XPROMO);
NAMED_ENUM(EWebRequestHeaderType, int, UNKNOWN, JSON, IMAGE);
NAMED_ENUM(EScreenOrientation, int, Portrait, Landscape);
}
