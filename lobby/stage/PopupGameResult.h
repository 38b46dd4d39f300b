#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Celebrates a cleared stage with its "star_count".
class PopupGameResult final : public QelPopup
{
};
}
