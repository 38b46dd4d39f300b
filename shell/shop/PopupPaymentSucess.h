#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// Thanks for a purchase.
class PopupPaymentSucess final : public QelPopup
{
public:
    static constexpr std::string_view KEY_TEXT = "text";       // The locale key of the product's name.
    static constexpr std::string_view KEY_TITLE = "titleText"; // Takes the place of the usual title.

    static void Thank(const std::string& name, Closed closed = {}); // A locale key, as KEY_TEXT has it.

    void PrevOpen() override;
};
}
