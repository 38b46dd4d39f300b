#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Offers more moves for a lost stage. It answers "continue".
class PopupGameContinue final : public QelPopup
{
};
}
