#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// How a guild fills its chest.
class PopupFamChestDetail final : public QelPopup
{
public:
    void OnClickConfirm() { Exit(); }
};
}
