/*
 * Lists ticket packages, sells them and closes once the tickets cover the price that the opener
 * gave. A purchase runs from OnBuyButton through the server call to OnBought, which records the
 * answers and lets the tickets fly to their counter. LeaveIfEnough then closes the popup or frees
 * it for another purchase. The slot number links a button to its package throughout, so _packages
 * and OBJ_Item must keep the same order.
 */
#include "lobby/stage/buying/PopupBuyContinueItem.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "lobby/stage/StagePopups.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/api/Server.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/service/Systems.h"
#include "server/statics/shop/EItemType.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/bars/HeldAttr.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using namespace platform;
using ServerStatics::ItemPackage;

FIELDS(PopupBuyContinueItem, TXT_Comment, OBJ_Item, OnBuyButton)
TEMPLATE(PopupBuyContinueItem, "Prefab/Popup/PopupGameItem/PopupBuyContinueItem")

namespace
{
constexpr std::string_view SHOP_TYPE = "PopupBuyContinueItem";
// Coins for one ticket if the system values give no other.
constexpr int USUAL_TICKET_PRICE = 20;
constexpr int FLIGHT_ABOVE_POPUP = 50;
constexpr float BURST_SECONDS = 0.175f;
constexpr float FLIGHT_SECONDS = 0.35f;
constexpr float RIGHT_OF_ICON = 20;

int TicketsIn(const ItemPackage& package)
{
    return RewardData(package.item_ids).reward_count;
}

int64_t OwnedTickets()
{
    return ServerDatas::AdventureItem::CountOf(EItemType::EXTEND_TURN_TICKET);
}

// Compares the package with the same tickets at their usual price: 5 at 20 make 100, so a package
// for 85 shows "-15%".
void ShowOffer(const Object& slot, const ItemPackage& package)
{
    const auto write = [&](std::string_view path, const std::string& text)
    { slot.Find(path)->Get<Label>()->text = text; };
    const int count = TicketsIn(package);
    const int usualPrice =
        count * ServerStatics::Systems::GetValue("continue_origin_cost", USUAL_TICKET_PRICE);
    write("TXT_Count", Format("x{0}", count));
    write("BTN_Buy/TXT_Coin", std::to_string(package.cash));
    write("BTN_Buy/TXT_OriginCoin", std::to_string(usualPrice));

    const bool isSale = package.cash < usualPrice;
    slot.Find("BTN_Buy/TXT_OriginCoin")->SetActive(isSale);
    slot.Find("IMG_Sale")->SetActive(isSale);
    // The divisor is above zero here, as it exceeds a cash price that ShowOffers has kept above
    // zero.
    if (isSale)
        write("IMG_Sale/TXT_Sale", Format("-{0:0.#####}%", 100 - 100.0 * package.cash / usualPrice));
}
}

void PopupBuyContinueItem::PrevOpen()
{
    QelPopup::PrevOpen();
    _goodsTopUI = &GoodsTopUI::AddTo(*this, {.coin = true, .continueTicket = true});
    ShowOffers();
    ShowMissing();
}

void PopupBuyContinueItem::ShowOffers()
{
    _packages = StagePopups::PackagesOf(StagePopups::Category::GAME_CONTINUE);
    // Done before slots are assigned, so that a slot number fits the list that is left.
    std::erase_if(_packages, [](const auto& package) { return package->cash <= 0; });
    // Spare slots are hidden, and packages beyond the last slot are not offered.
    for (size_t slot = 0; slot < OBJ_Item.size(); ++slot)
    {
        OBJ_Item[slot]->SetActive(slot < _packages.size());
        if (slot < _packages.size())
            ShowOffer(*OBJ_Item[slot], *_packages[slot]);
    }
}

// With a price of 7 and 3 tickets owned, 4 are missing. Zero or less means enough.
int64_t PopupBuyContinueItem::CountMissing() const
{
    return GetParam<int>(KEY_PRICE) - OwnedTickets();
}

void PopupBuyContinueItem::ShowMissing()
{
    TXT_Comment->text = ProjectExtensions::Locale("GAME_CONTINUE_NO_TICKETS", CountMissing());
}

void PopupBuyContinueItem::Exit()
{
    // Marks leaving by choice. LeaveIfEnough closes without this mark, and after a purchase that
    // was too small both this and KEY_RESULT are set.
    SetParam(KEY_EXIT, true);
    Close();
}

void PopupBuyContinueItem::OnBuyButton(int slot)
{
    const ItemPackage& package = *_packages.at(slot);
    // Too few coins lead to the coin shop with no request sent; this popup is not closed.
    if (!StagePopups::CanAfford(package))
        return StagePopups::OpenCoinShop(SHOP_TYPE);
    const auto ended = [this, slot](bool success)
    {
        if (success)
            OnBought(slot);
        else
            ShowOffers(); // Their prices may have changed.
    };
    Server::Instance().apayment_package(CoverCall(*this, ended, 0), package.id, SHOP_TYPE, 1);
}

// Runs after the server has accepted the purchase, and reads the package from the list that was on
// show when the button was tapped.
void PopupBuyContinueItem::OnBought(int slot)
{
    const int count = TicketsIn(*_packages[slot]);
    SetParam(KEY_RESULT, true);
    // Answers the total of all purchases in this popup: two of 5 tickets give 5, then 10.
    SetParam(KEY_COUNT, _boughtCount += count);
    IGData::Result::CashSpent += _packages[slot]->cash;
    // Tickets fly only if there are some and the player owns at least as many as were bought.
    // Otherwise the check comes at once.
    if (count < 1 || OwnedTickets() < count)
        return LeaveIfEnough();
    // Stays until LeaveIfEnough lifts it, so that nothing else is bought during the flight.
    _cover = ScreenCover(ScreenCover::UNSEEN);
    FlyTickets(*OBJ_Item[slot]->Find("IMG_Item"), count);
}

void PopupBuyContinueItem::FlyTickets(const Object& from, int count)
{
    auto& flight = Instantiate<RewardEffector>("Prefab/Effects/RewardEffector", &GetObject());
    flight.duration1 = BURST_SECONDS;
    flight.duration2 = FLIGHT_SECONDS;
    flight.SetLayerName("Popup");
    flight.SetOrder(sortingOrder() + FLIGHT_ABOVE_POPUP, "Popup");
    flight.GetObject().SetWorldPosition(from.WorldPosition());

    // Shared by both callbacks, so it lives until the flight has let go of them.
    const auto tickets = std::make_shared<HeldAttr>(AttrHelper::EAttrType::ContinueTicket, count);
    flight.onEachFinished = [tickets](int share) { tickets->Land(share); };
    // The popup may be gone when the flight ends, hence the test of self. The tickets land in
    // either case.
    flight.onFinished = [tickets, self = Ref(this)]
    {
        tickets->Land();
        if (self)
            self->LeaveIfEnough();
    };

    // A child of the flight, created inactive, and handed to Play as the model of a flying ticket.
    const auto& ticket =
        Instantiate<Effector>("Prefab/Common/UI_coin/OBJ_TicketMove", &flight.GetObject(), {.active = false});
    // The target is a little to the right of the counter's icon: an icon at x 300 gives 320.
    const Vec3 icon = _goodsTopUI->OBJ_ContinueTicket().Find("BG/ImageCT")->WorldPosition();
    flight.Play(ticket, count, {icon.x + RIGHT_OF_ICON, icon.y}, "OBJ_TicketMove_create", "", true);
}

// A later continue costs more tickets than the smallest offer has.
void PopupBuyContinueItem::LeaveIfEnough()
{
    // Too many tickets count as enough, too, since the number is then negative.
    if (CountMissing() <= 0)
        return Close();
    // Still too few: the cover goes, and the comment tells the new number, so that the player can
    // buy again.
    _cover.Lift();
    ShowMissing();
}
}
