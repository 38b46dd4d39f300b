#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The chest that a guild fills together. It has no template: the event never runs.
class PopupFamChest final : public QelPopup
{
};
}
