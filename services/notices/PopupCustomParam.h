#pragma once

#include "platform/scene/template/Prefab.h"
#include "services/ScreenPlacement.h"

namespace game::QELYAD
{
struct PopupCustomParam : ScreenPlacement
{
    std::string PopupComponentName = "PopupPublicNotification";
    platform::Prefab CustomPrefab; // none: the template of the manager's orientation
};
}
