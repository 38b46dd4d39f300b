#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The talents that help in games against others. It has no template: none can be earned.
class PopupRoyalTalent final : public QelPopup
{
};
}
