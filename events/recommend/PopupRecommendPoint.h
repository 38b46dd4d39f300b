#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The event of recommend points. It has no template: the event never runs.
class PopupRecommendPoint final : public QelPopup
{
};
}
