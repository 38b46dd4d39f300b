#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "framework/ui/popups/ScreenCover.h"
#include "server/statics/shop/ItemPackage.h"

namespace platform
{
class Label;
}

namespace game
{
class GoodsTopUI;

// Sells continue tickets for coins, in up to three offers, until the player has as many as he needs.
class PopupBuyContinueItem final : public QelPopup
{
public:
    static constexpr std::string_view KEY_FROM = "From";   // Given. Tells the reports who has opened it.
    static constexpr std::string_view KEY_PRICE = "price"; // Given. Tells how many he needs.
    static constexpr std::string_view KEY_COUNT = "count"; // Answered. Tells how many he has bought.

    void PrevOpen() override;
    void Exit() override;
    void OnBuyButton(int slot);

private:
    void ShowOffers();
    int64_t CountMissing() const;
    void ShowMissing();
    void OnBought(int slot);
    void FlyTickets(const platform::Object& from, int count);
    void LeaveIfEnough();

    platform::Ref<platform::Label> TXT_Comment;
    std::vector<platform::Ref<platform::Object>> OBJ_Item;
    platform::Ref<GoodsTopUI> _goodsTopUI;
    ServerStatics::RowList<ServerStatics::ItemPackage> _packages; // One for each slot.
    ScreenCover _cover;                                           // Held until what he has bought has landed.
    int _boughtCount = 0;
};
}
