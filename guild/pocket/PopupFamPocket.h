#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "server/statics/shop/Payment.h"

namespace game
{
class FamPocketScrollView;

// Sells bags of coins, which the player then shares with his guild.
class PopupFamPocket final : public QelPopup
{
public:
    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

    void SetUI(); // Also called when the player has got a pocket.

    ServerStatics::RowList<ServerStatics::Payment> itemList;

private:
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Warring; // Shows the terms of such purchases.
    platform::Ref<FamPocketScrollView> _scrollview;
};
}
