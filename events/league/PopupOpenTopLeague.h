#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Announces a new season of the top league. It has no template: the event never runs.
class PopupOpenTopLeague final : public QelPopup
{
};
}
