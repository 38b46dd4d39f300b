#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
namespace ServerStatics
{
struct Payment;
}

// Thanks for a purchase.
class PopupPaymentSucess final : public QelPopup
{
public:
    static constexpr std::string_view KEY_TEXT = "text";       // The locale key of the product's name.
    static constexpr std::string_view KEY_TITLE = "titleText"; // Takes the place of the usual title.

    static void Thank(const ServerStatics::Payment& product, Closed closed = {});

    void PrevOpen() override;
};
}
