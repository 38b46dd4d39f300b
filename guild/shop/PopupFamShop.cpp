/*
 * Gets the guild's goods from the server, turns them into offers for the list, and counts down to
 * their end. If the guild has none stored yet, this client draws them, sends them off, and shows
 * them once the server has accepted. Until a first answer succeeds, _isStocked stays false and the
 * countdown rests. Rows call back into SetShopList and UpdateUI after a purchase.
 */
#include "guild/shop/PopupFamShop.h"

#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/core/time/TimeManager.h"
#include "guild/shop/FamShopScrollView.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/UserFamilyShopData.h"
#include "server/statics/Statics.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/calls/CoverCall.h"

#include <cmath>

namespace game
{
using ServerStatics::FamilyShop;
using ServerStatics::FamilyShopSlotData;

FIELDS(PopupFamShop, BTN_Close, TXT_RefreshTime, _scrollview)
TEMPLATE(PopupFamShop, "Prefab/Popup/PopupFamShop/PopupFamShop")

namespace
{
int64_t OwnGuildId()
{
    return ServerModel::Instance().family_info()->FamilyInfoId();
}

std::string StoredMerchandises()
{
    return ServerModel::Instance().user_family_shop_data()->merchandises();
}

// Draws a discount in steps of 10. The slot's greatest one never comes, unless it is also the least.
int DrawRate(const FamilyShopSlotData& slot)
{
    // Whole steps are drawn and then multiplied: limits of 10 and 30 become 1 and 3, which gives
    // 10 or 20. Limits of 20 and 20 give 20, and a least rate of 15 counts as 10.
    constexpr int STEP = 10;
    const int least = slot.discount_rate_min / STEP;
    const int end = slot.discount_rate_max / STEP;
    return STEP * (end > least ? platform::Random::Range(least, end) : least);
}
}

// ---- The offers

int PopupFamShop::Offer::Price() const
{
    // Needs goods. A cost of 200 at a rate of 30 comes to 140.
    const auto price = static_cast<float>(goods->ParsedCost().reward_count);
    return static_cast<int>(std::nearbyint(price * (1 - static_cast<float>(rate) / 100)));
}

std::vector<PopupFamShop::Offer> PopupFamShop::OffersOf(std::string_view merchandises)
{
    std::vector<Offer> offers;
    for (const std::string_view entry : StringHelper::Split(merchandises, ','))
    {
        const auto parts = StringHelper::Split(entry, ':');
        const int id = QelExtensionMethod::ToInt(parts[0]);
        // "7:20,9" gives goods 7 at 20 percent and goods 9 at no discount. An unknown id still
        // adds an entry, because the position in the list tells the slot.
        offers.push_back({.goods = Statics::Instance().family_shop.Find(id),
                          .rate = parts.size() > 1 ? QelExtensionMethod::ToInt(parts[1]) : 0});
    }
    return offers;
}

std::string PopupFamShop::DrawMerchandises()
{
    const auto slots = FamilyShopSlotData::GetSlotList();
    if (!slots)
        return "";
    std::string drawn;
    int slotId = 0;
    for (const auto& goods : FamilyShop::GetAvailableShopData(*slots))
    {
        // Goods and slots are matched by counting: the first goods take the rate of slot 1.
        // Without a row for that slot the rate is 0.
        const auto slot = Statics::Instance().family_shop_slot_data.Find(++slotId);
        drawn +=
            platform::Format("{0}{1}:{2}", drawn.empty() ? "" : ",", goods->id, slot ? DrawRate(*slot) : 0);
    }
    return drawn;
}

// ---- The popup

void PopupFamShop::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupFamShop::PrevOpen()
{
    QelPopup::PrevOpen();
    _goodsTopUI = &GoodsTopUI::AddTo(*this, {.coin = true, .contributionPoint = true, .plus = true});
    RequestOffers();
}

// Up to two calls in a row: the second is made only when the first succeeds and finds nothing
// stored. If either fails, the list is left as it was.
void PopupFamShop::RequestOffers()
{
    const auto stored = [this](bool success)
    {
        if (success)
            SetShopList();
    };
    const auto answered = [this, stored](bool success)
    {
        if (success && StoredMerchandises().empty())
            Server::Instance().familyShop_set_merchandise(request::Leavable(CoverCall(*this, stored)),
                                                          OwnGuildId(), DrawMerchandises());
        else
            stored(success);
    };
    Server::Instance().familyShop_get(request::Leavable(CoverCall(*this, answered)), OwnGuildId());
}

void PopupFamShop::SetShopList()
{
    // The offers come first, since the rows copy them while the list is reset. _isStocked must be
    // set before OnNewSecond, which would otherwise return without writing the time.
    offers = OffersOf(StoredMerchandises());
    _isStocked = true;
    UpdateUI();
    OnNewSecond();
}

void PopupFamShop::UpdateUI()
{
    _scrollview->Reset(*this);
}

// It closes with the end of its goods.
void PopupFamShop::OnNewSecond()
{
    if (!_isStocked)
        return;
    const int64_t left =
        TimeManager::WholeSeconds(ServerModel::Instance().user_family_shop_data()->GetLeftTime());
    // At 0 the time is still shown; the popup leaves only below that. While something lies in
    // front of it, it stays and tries again on a later call.
    if (left >= 0)
        TXT_RefreshTime->text = TimeManager::GetTimeString(left);
    else if (IsInFront())
        Exit();
}

void PopupFamShop::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Close();
}
}
