#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Sells the item "ItemID". It answers "result".
class PopupGameItem final : public QelPopup
{
};
}
