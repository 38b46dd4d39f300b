#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The guide to games against others. It has no template yet: look whether there is one before offering it.
class PopupRoyalGuide final : public QelPopup
{
};
}
