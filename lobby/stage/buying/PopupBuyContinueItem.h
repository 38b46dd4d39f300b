#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/popups/ScreenCover.h"
#include "server/statics/shop/ItemPackage.h"

namespace game
{
class GoodsTopUI;

// Sells continue tickets for coins, in up to three offers. It answers "exit", or "result" and "count".
class PopupBuyContinueItem final : public QelPopup
{
public:
    void PrevOpen() override;
    void Exit() override;
    void OnBuyButton(int slot);

private:
    void OnBought(int slot);
    void FlyTickets(const platform::Object& from, int count);
    void Leave();

    std::vector<platform::Ref<platform::Object>> OBJ_Item;
    platform::Ref<GoodsTopUI> _goodsTopUI;
    ServerStatics::RowList<ServerStatics::ItemPackage> _packages; // by slot
    ScreenCover _cover;                                           // until what he has bought has landed
};
}
