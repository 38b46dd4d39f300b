#pragma once

#include "platform/scene/Ref.h"

namespace game
{
class IGBlitzAlertUI;
class IGBlitzBottomUI;
class IGBlitzTopUI;

// The parts that the HUD has for games against others. They are made with the HUD, and are none without one.
struct BlitzBars
{
    static BlitzBars& Instance();

    platform::Ref<IGBlitzTopUI> Top;
    platform::Ref<IGBlitzBottomUI> Bottom;
    platform::Ref<IGBlitzAlertUI> Alert;
};
}
