#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The package that is offered for a short time. It has no template: the event never runs.
class PopupOpenPackage final : public QelPopup
{
};
}
