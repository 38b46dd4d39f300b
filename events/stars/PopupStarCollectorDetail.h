#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// What the star collector is about, in a few words.
class PopupStarCollectorDetail final : public QelPopup
{
};
}
