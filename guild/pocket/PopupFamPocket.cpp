/*
 * Lists the pockets on sale and rebuilds that list when a delivery arrives while the popup
 * listens. SetUI fetches the products into itemList and then resets the scroll view, whose cells
 * get this popup and an index into the list.
 */
#include "guild/pocket/PopupFamPocket.h"

#include "guild/pocket/FamPocketScrollView.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/MessageBus.h"
#include "platform/ui/Button.h"
#include "shell/shop/Delivery.h"
#include "shell/system/ServicePages.h"

namespace game
{
using ServerStatics::Payment;

FIELDS(PopupFamPocket, BTN_Close, BTN_Warring, _scrollview)
TEMPLATE(PopupFamPocket, "Prefab/Popup/PopupFamPocket/PopupFamPocket")

void PopupFamPocket::PrevOpen()
{
    QelPopup::PrevOpen();
    // The message itself isn't looked at: whatever was delivered, the products are fetched anew
    // and the list is built again.
    platform::MessageBus::Of<Delivery::Arrival>().Subscribe(*this, [this](Delivery::Arrival) { SetUI(); });
    SetUI();
}

void PopupFamPocket::SetUI()
{
    // Has to be assigned before the Reset below, which takes the number of places from the size of
    // itemList.
    itemList = Payment::GetAvailablePayment(ServerStatics::Category::fam_pocket,
                                            {.purchaseLimit = true, .event = true});
    _scrollview->Reset(*this);
}

void PopupFamPocket::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Close();
    else if (&button == BTN_Warring.Get())
        ServicePages::ShowTerms();
}
}
