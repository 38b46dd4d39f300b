#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Thanks for a purchase. "text" is the locale key of the product's name; "titleText" replaces the title.
class PopupPaymentSucess final : public QelPopup
{
public:
    void PrevOpen() override;
};
}
