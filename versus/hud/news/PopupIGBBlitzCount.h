#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Counts down to the start of a game, and closes itself.
class PopupIGBBlitzCount final : public QelPopup
{
public:
    bool OnAndroidBackbutton() override { return false; }
};
}
