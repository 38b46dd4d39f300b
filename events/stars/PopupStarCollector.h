#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The race for stars within a group of players. It has no template: the event never runs.
class PopupStarCollector final : public QelPopup
{
};
}
