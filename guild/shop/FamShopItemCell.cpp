/*
 * Fills one row of the guild's shop and sells what lies in it. The list hands a row its index
 * through ResetData, which copies the offer out of the popup and settles whether the slot is
 * locked, for sale or gone. A tap on the buy button is checked against the player's purse before
 * the server is asked. Success makes the popup reset its list, and failure makes it build its
 * offers anew first.
 */
#include "guild/shop/FamShopItemCell.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/UserFamilyShopData.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/statics/Statics.h"
#include "shell/calls/CoverCall.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/shop/Purchase.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(FamShopItemCell, OBJ_Goods, TXT_ItemName, TXT_ItemCount, TXT_LimitTime, TXT_Rate, TXT_Price, TXT_Grade,
       IMG_FamItem, IMG_Ribbon, IMG_BtnIcon, IMG_OffBG, IMG_SoldOut, BTN_Buy, BTN_Unlock, _attrTypeSprites)

namespace
{
bool CostsCoins(const PopupFamShop::Offer& offer)
{
    return offer.goods->ParsedCost().reward_type == static_cast<int>(ServerStatics::EFamShopAttr::coin);
}
}

// ---- What it shows

void FamShopItemCell::ResetData(PopupFamShop& inPopup, int inIndex)
{
    _popup = &inPopup;
    // Rows count from 0 and slot ids from 1, so row 0 belongs to slot 1. IsBuy below takes the
    // same number.
    _slotData = Statics::Instance().family_shop_slot_data.Find(inIndex + 1);
    const bool isOffered = inIndex < static_cast<int>(inPopup.offers.size());
    // The row keeps a copy, so a change in the popup's offers doesn't reach it before the next
    // ResetData.
    _offer = isOffered ? inPopup.offers[inIndex] : PopupFamShop::Offer();

    const int unlockLevel = _slotData ? _slotData->unlock_level : 0;
    // With an unlock level of 5, a guild at level 4 finds the slot locked and one at level 5 finds
    // it open. A row beyond the end of the offers is locked at any level.
    const bool isLocked = !isOffered || ServerModel::Instance().family_info()->Level() < unlockLevel;
    const bool isBought = ServerModel::Instance().user_family_shop_data()->IsBuy(inIndex + 1);
    const bool isGone = !isLocked && (!_offer.goods || isBought);
    TXT_Grade->text = Locale("GUILD_SHOP_LEVEL", unlockLevel);
    BTN_Unlock->GetObject().SetActive(isLocked);
    // Goods already bought keep their buy button, under the cover that is switched on below.
    BTN_Buy->GetObject().SetActive(!isLocked && _offer.goods);
    IMG_OffBG->SetActive(isGone);
    IMG_SoldOut->SetActive(isGone);
    OBJ_Goods->SetActive(_offer.goods != nullptr);
    if (_offer.goods)
        SetUI();
}

// Needs _offer.goods: the price and the reward are both read through it.
void FamShopItemCell::SetUI()
{
    TXT_Price->text = Purchase::PriceText(_offer.Price());
    IMG_Ribbon->SetActive(_offer.rate > 0);
    TXT_Rate->text = platform::Format("-{0}%", _offer.rate);
    IMG_BtnIcon->sprite = _attrTypeSprites.at(CostsCoins(_offer) ? 1 : 0);
    SetItemUI();
}

void FamShopItemCell::SetItemUI()
{
    const RewardData reward(_offer.goods->item_ids);
    const bool lasts = reward.IsItemReward() && reward.IsInfiniteItem();
    TXT_ItemName->text = reward.name();
    IMG_FamItem->sprite = reward.GetSpriteImage();
    TXT_ItemCount->GetObject().SetActive(!lasts);
    TXT_ItemCount->text = platform::Format("X{0}", reward.reward_count);
    TXT_LimitTime->GetObject().SetActive(lasts);
    TXT_LimitTime->text = reward.limitTime();
}

// ---- Buying

void FamShopItemCell::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Buy.Get())
        OnBuy();
    else if (&button == BTN_Unlock.Get())
        PopupNoticeText::Toast(Locale("FAM_SHOP_GRADE_LACK", _slotData ? _slotData->unlock_level : 0));
}

void FamShopItemCell::OnBuy()
{
    const auto purse = ServerModel::Instance().adventure_user_attr();
    // The request names both the goods and the slot, so neither may be missing.
    if (!_offer.goods || !_slotData)
        return;
    if (CostsCoins(_offer) && purse->cash() < _offer.Price())
        return PopupNoticeText::Toast(Locale("E_INVALID_COIN_VAL"));
    if (!CostsCoins(_offer) && purse->coin() < _offer.Price())
        return PopupNoticeText::Toast(Locale("E_NOT_ENOUGH_CONTRIBUTION_POINT"));
    const auto answered = [this](bool success)
    {
        if (success)
            OnBought();
        else
            _popup->SetShopList(); // Its price may have changed.
    };
    // No price goes along, so the check above rests on the offer as this row last copied it.
    Server::Instance().familyShop_buy(CoverCall(*_popup, answered),
                                      ServerModel::Instance().family_info()->FamilyInfoId(), _offer.goods->id,
                                      _slotData->id);
}

// Names only the first item of each granted text, and passes over a text without items. The offers
// stay as they are; filling the rows again is enough, since ResetData asks anew what was bought.
void FamShopItemCell::OnBought()
{
    for (const std::string& granted : TakeGrantedTexts())
    {
        const auto goods = RewardData::ParseItemIDs(granted, false);
        if (!goods.empty())
            PopupNoticeText::Toast(Locale("TOAST_TEXT_FAM_SHOP", goods.front().name()));
    }
    _popup->UpdateUI();
}
}
