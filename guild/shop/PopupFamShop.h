#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/QelPopup.h"
#include "server/statics/guild/FamilyShop.h"

namespace platform
{
class Label;
}

namespace game
{
class FamShopScrollView;
class GoodsTopUI;

// The guild's shop. Its goods change twice a day; whoever comes first then draws them.
class PopupFamShop final : public QelPopup, public IControllable, public ISecondUpdatable
{
public:
    // What lies in a slot. An id that the table no longer has keeps its place, without goods.
    struct Offer
    {
        ServerStatics::RowPtr<ServerStatics::FamilyShop> goods;
        int rate = 0; // The discount in percent.

        int Price() const; // Halves go to the even number: 4.5 and 13.5 become 4 and 14.
    };

    // The server keeps them as "goods:discount", with commas between them, in the order of the slots.
    static std::vector<Offer> OffersOf(std::string_view merchandises);
    static std::string DrawMerchandises();

    void OnCreated() override;
    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

    void OnNewSecond() override;

    void SetShopList(); // With the present prices.
    void UpdateUI();

    std::vector<Offer> offers;

private:
    void RequestOffers();

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Label> TXT_RefreshTime;
    platform::Ref<FamShopScrollView> _scrollview;
    platform::Ref<GoodsTopUI> _goodsTopUI;
    bool _isStocked = false;
};
}
