/*
 * Shows one pocket from the popup's list and offers either to buy it or to share it. ResetData
 * binds the cell to an index and looks up the pocket that belongs to the payment; SetUI then fills
 * in the texts and picks the button by the number owned. Button events act on whatever was bound
 * last.
 */
#include "guild/pocket/FamPocketItemCell.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/pocket/PopupFamPocket.h"
#include "guild/pocket/PopupPocketShare.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "shell/shop/Purchase.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(FamPocketItemCell, IMG_CoinBG, IMG_EmptyBG, IMG_CoinPocket, TXT_UserHave, TXT_CoinCnt, TXT_ItemName,
       TXT_Price, BTN_Buy, BTN_Share)

void FamPocketItemCell::ResetData(PopupFamPocket& inPopup, int inIndex)
{
    // This is a plain pointer, so the popup must live as long as the cell uses it.
    _popup = &inPopup;
    // Cells past the end of the list show the empty background: with 4 items, index 4 is the first
    // of them.
    const bool isEmpty = inIndex >= static_cast<int>(inPopup.itemList.size());
    IMG_EmptyBG->SetActive(isEmpty);
    IMG_CoinBG->SetActive(!isEmpty);
    // Both pointers are cleared for an empty cell. Otherwise a cell that is bound again could
    // still act on its former pocket.
    _paymentData = isEmpty ? nullptr : inPopup.itemList[inIndex];
    _poketData = isEmpty ? nullptr : Pockets::Of(*_paymentData);
    if (_poketData)
        SetUI();
}

void FamPocketItemCell::SetUI()
{
    const int owned = Pockets::Owned(*_poketData);
    TXT_ItemName->text = Locale(_poketData->name);
    TXT_CoinCnt->text = platform::Format("x{0}", Pockets::CoinsIn(*_poketData));
    IMG_CoinPocket->sprite = Pockets::PictureOf(*_poketData);
    TXT_Price->text = Purchase::PriceText(_paymentData->won);
    TXT_UserHave->text = Locale("POPUP_HAVE_FAM_POCKET", owned);
    // A player who owns at least one sees only the share button, so he can't buy another here
    // until he has none left.
    BTN_Share->GetObject().SetActive(owned > 0);
    BTN_Buy->GetObject().SetActive(owned == 0);
}

void FamPocketItemCell::OnButtonEvent(platform::Button& button)
{
    if (!_poketData)
        return;
    // The callback captures the popup and not the cell, so it doesn't depend on what this cell
    // shows by then.
    if (&button == BTN_Buy.Get())
        Purchase::Begin(*_popup, _paymentData, [popup = _popup] { popup->SetUI(); });
    else if (&button == BTN_Share.Get())
        PopupManager::Instance().ShowUnlessOpen<PopupPocketShare>(
            {}, QELCommon::Hash(PopupPocketShare::KEY_POCKET, _poketData));
}
}
