#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Asks the player to rate the game.
class PopupReview final : public QelPopup
{
};
}
