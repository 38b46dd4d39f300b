#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Offers hearts for coins.
class PopupHeartLack final : public QelPopup
{
};
}
