#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class TextField;
}

namespace game
{
// Takes coupon codes, one after another.
class PopupCoupon final : public QelPopup
{
private:
    void OnConfirm();
    void OnAnswered(bool success);

    platform::Ref<platform::TextField> IF_coupon;
};
}
