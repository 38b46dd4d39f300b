#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The player's mail box.
class PopupMail final : public QelPopup
{
};
}
