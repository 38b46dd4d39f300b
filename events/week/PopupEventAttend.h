#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The gifts for seven days of play. It has no template: the event never runs.
class PopupEventAttend final : public QelPopup
{
};
}
