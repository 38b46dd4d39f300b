#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The menu of a paused stage.
class PopupGamePause final : public QelPopup
{
};
}
