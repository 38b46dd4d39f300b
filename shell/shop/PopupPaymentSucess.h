#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Thanks for a purchase.
class PopupPaymentSucess final : public QelPopup
{
public:
    static constexpr std::string_view KEY_TEXT = "text";       // the locale key of the product's name
    static constexpr std::string_view KEY_TITLE = "titleText"; // in place of the usual one

    void PrevOpen() override;
};
}
