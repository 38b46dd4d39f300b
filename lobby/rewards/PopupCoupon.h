#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class TextField;
}

namespace game
{
// Takes coupon codes, one after another. A code that is refused stays, so that he can mend it.
class PopupCoupon final : public QelPopup
{
private:
    void OnConfirm();
    void OnAnswered(bool success);

    platform::Ref<platform::TextField> IF_coupon;
};
}
