#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// What stages cleared in a row bring along. It has no template: the event never runs.
class PopupWinningStreak final : public QelPopup
{
};
}
