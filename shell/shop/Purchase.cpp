#include "shell/shop/Purchase.h"

#include "account/profile/EquipedCustomItem.h"
#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileHelper.h"
#include "analytics/AnalyticsHelper.h"
#include "analytics/QelFootPrint.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Surely.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ErrorMsgs.h"
#include "server/statics/shop/ItemPackage.h"
#include "shell/calls/CoverCall.h"
#include "shell/due/Due.h"
#include "shell/lobby/Lobby.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/shop/OwedOrder.h"
#include "shell/shop/PopupPaymentSucess.h"
#include "shell/shop/StoreKitPort.h"

#include <set>

namespace game
{
namespace
{
struct StoreProducts final : StoreProductPort
{
    std::optional<Product> Find(std::string_view marketItemId) const override
    {
        return StoreKitPort::Current().Find(marketItemId);
    }
};
}
ANSWERS(StoreProductPort, StoreProducts)
}

namespace game::Purchase
{
using platform::Behaviour;
using platform::Ref;
using ProjectExtensions::Locale;
using QEL_FootPrint::EPurchaseStep;
using QEL_FootPrint::QelFootPrint;
using QelExtensionMethod::ToInt;
using request::Callback;
using ServerStatics::Payment;
using Product = ServerStatics::RowPtr<Payment>;

namespace
{
// The seller of the purchase or the delivery that is under way. Two at once could credit one order twice.
platform::Global<Ref<Behaviour>> busySeller;

// The store has confirmed an order for which he no longer waited.
platform::SessionGlobal<bool> hasLateOrder;

// Products that the store has been asked for, and that he has stopped waiting for. Each may still be paid
// for.
platform::SessionGlobal<std::set<int>> unansweredProducts;

// Products of limited number that the store has been asked for, each with its buyer. They outlast his
// session: a second order would be paid for, and the server would never credit it.
platform::Global<std::set<std::pair<std::string, int>>> limitedOrders;

// Products whose orders the server has refused to credit. They rest until he starts anew or pays for another.
platform::SessionGlobal<std::set<int>> refusedProducts;

class LateOrder final : public Due
{
    bool IsDue() const override { return *hasLateOrder; }
    Routine Co_Show() override
    {
        *hasLateOrder = false;
        DeliverOwed(*Lobby::Instance());
        co_return;
    }
};
IS_DUE(LateOrder, {.order = 1})

void Thank(const Ref<Behaviour>& seller, const Product& product, const std::function<void()>& thanked)
{
    QelFootPrint::Instance().PrintPurchase(EPurchaseStep::End);
    SoundManager::Instance().Play("sfx_cashier");
    const auto closed = [seller, thanked](const HashtablePtr&)
    {
        if (seller && thanked)
            thanked();
    };
    PopupManager::Instance().Show<PopupPaymentSucess>(
        {}, closed, QELCommon::Hash(PopupPaymentSucess::KEY_TEXT, product->name));
}

bool IsOffer(const Payment& product)
{
    return product.category == static_cast<int>(ServerStatics::Category::open_package);
}

// What an offer brings to dress the player's profile, he wears at once. The goods are his in any case.
void Wear(const Payment& offer, const Callback& ended)
{
    const auto package = Statics::Instance().item_package.Find(offer.item_package_id);
    EquipedCustomItem worn = ProfileHelper::Equipment(ServerModel::Instance().adventure_user_profile());
    worn.ChageItem(package ? package->item_ids : "");
    const auto dressed = [ended](bool)
    { Server::Instance().aprofile(request::Unseen([ended](bool) { ended(true); })); };
    Server& server = Server::Instance();
    server.batch(request::Unseen(dressed),
                 platform::JsonNode::Array({server.aitem_use({}, 0, 0, worn.GetStringItems(), {}, true)}));
}

// Who has tapped Buy is told of a call that fails, and may leave it at that. What comes by itself fails
// unseen: the order is kept, and whoever has paid can play.
enum class Manner
{
    TAPPED,
    BY_ITSELF,
};

Callback In(Manner manner, const Callback& answered)
{
    return manner == Manner::TAPPED ? Callback(request::Leavable(answered))
                                    : Callback(request::Unseen(answered));
}

void Credit(OwedOrder order, Manner manner, const Callback& ended)
{
    order.NoteFirstTry();
    AnalyticsHelper::LastReceipt() = order.receipt;
    const auto credited = [order, ended](bool success)
    {
        if (!success)
            return ended(false);
        order.Forget();
        TakeGranted();
        const Product product = Statics::Instance().payment.Find(order.productId);
        if (product && IsOffer(*product))
        {
            Server::Instance().payment_payment_stat(
                request::Unseen([product, ended](bool) { Wear(*product, ended); }));
            return AnalyticsHelper::SendOfferPaid(order.productId);
        }
        Server::Instance().payment_payment_stat(request::Unseen([ended](bool) { ended(true); }));
        AnalyticsHelper::SendShopPaid(order.productId, order.IsCredited());
    };
    if (order.IsCredited())
        credited(true);
    else
        Server::Instance().payment_cash_item(In(manner, credited), order.productId, 1);
}

Callback CoverSeller(const Ref<Behaviour>& seller, const Callback& ended)
{
    return seller ? CoverCall(*seller, ended) : [](bool) {};
}

// Who stops waiting for the store may have paid already.
ScreenCover CoverUntilStoreAnswers(int productId, const Callback& ended)
{
    constexpr float USUAL_WAIT = 2;
    const auto left = [=]
    {
        unansweredProducts->insert(productId);
        PopupNoticeText::Toast(Locale("SHOP_STORE_SILENT"));
        ended(false);
    };
    ScreenCover cover(ScreenCover::DIMMED);
    cover.ShowSignAfter(USUAL_WAIT);
    cover.OfferWayOut(left);
    return cover;
}

// A bundle holds what the other offers sell one by one: he can own it or them.
bool AreRivals(const Payment& one, const Payment& other)
{
    const auto isBundle = [](const Payment& offer)
    { return offer.market_item_id == Payment::OPEN_PACKAGE_ALL_MARKET_ID; };
    return IsOffer(one) && IsOffer(other) && isBundle(one) != isBundle(other);
}

// Why he can't pay for that now, as a locale key; empty if he can.
std::string_view ObstacleTo(const Product& product, const std::string& buyer)
{
    const auto rivals = Statics::Instance().payment.Where(
        [&](const Payment& other) { return other.id == product->id || AreRivals(*product, other); });
    const auto isSoldOut = [](const Product& rival)
    { return rival->max_pay_count > 0 && !Payment::CheckPaymentCount(*rival); };
    const auto isOnOrder = [&](const Product& rival)
    { return unansweredProducts->contains(rival->id) || limitedOrders->contains({buyer, rival->id}); };
    if (std::ranges::any_of(rivals, isSoldOut))
        return "SHOP_SOLD_OUT";
    if (std::ranges::any_of(rivals, isOnOrder))
        return "SHOP_STORE_SILENT";
    const auto isOwed = [](const Product& rival) { return OwedOrder::Find(rival->id).has_value(); };
    return std::ranges::any_of(rivals, isOwed) ? "SHOP_ORDER_KEPT" : "";
}

// Who has a popup over his game may need the coins to go on with it.
void DeliverLateInGame()
{
    Lobby* lobby = Lobby::Instance();
    if (*hasLateOrder && lobby && lobby->CurrSceneType() != EScene::LOBBY &&
        !PopupManager::Instance().hasNoPopup())
        DeliverOwed(*lobby);
}

// What was paid for is credited, whatever has become of the seller. Where the store confirms it only after
// the buyer has left or his session has ended, it waits until he is in the lobby again, unless a popup lies
// over his game.
void Buy(const Ref<Behaviour>& seller, const Product& product, const Callback& ended)
{
    const std::string buyer = PlayersOwnId();
    if (const std::string_view obstacle = ObstacleTo(product, buyer); !obstacle.empty())
    {
        PopupNoticeText::Toast(Locale(obstacle));
        return ended(false);
    }
    if (product->max_pay_count > 0)
        limitedOrders->emplace(buyer, product->id);
    const int session = platform::Globals::SessionNumber();
    const auto cover = std::make_shared<ScreenCover>(CoverUntilStoreAnswers(product->id, ended));
    const auto paid = [=](const std::optional<AnalyticsHelper::Receipt>& receipt)
    {
        const ScreenCover untilReturn = std::exchange(*cover, {}); // The store may keep this callback.
        limitedOrders->erase({buyer, product->id});
        const bool isAwaited =
            session == platform::Globals::SessionNumber() && unansweredProducts->erase(product->id) == 0;
        if (!receipt)
            return isAwaited ? ended(false) : void();
        const OwedOrder first = OwedOrder{.receipt = *receipt, .productId = product->id}.Keep(buyer);
        const bool isHere = buyer == PlayersOwnId();
        if (isHere)
            refusedProducts->erase(product->id);
        if (isAwaited)
            return Credit(first, Manner::TAPPED, CoverSeller(seller, ended));
        if (!isHere)
            return;
        *hasLateOrder = true;
        Due::AskAgain();
        DeliverLateInGame();
    };
    StoreKitPort::Current().Buy(product->market_item_id, paid);
}

// The statistics come first: they tell what is owed, and nobody pays while the server is out of reach.
void Sell(Behaviour& seller, const Product& product, const std::function<void()>& thanked)
{
    if (*busySeller) // With a delivery that takes long, for a purchase covers the screen.
        return PopupNoticeText::Toast(Locale("SHOP_ORDER_KEPT"));
    *busySeller = &seller;
    const auto finish = [seller = Ref(&seller), product, thanked](bool success)
    {
        *busySeller = nullptr;
        if (success)
            Thank(seller, product, thanked);
        else if (OwedOrder::Find(product->id))
            PopupNoticeText::Toast(Locale("SHOP_ORDER_KEPT"));
        DeliverLateInGame(); // The purchase has held it up.
    };
    const Callback ended = request::Surely(platform::WhileAlive(&seller, finish));
    const auto counted = [product, seller = Ref(&seller), ended](bool success)
    {
        if (!success)
            ended(false);
        else if (const std::optional<OwedOrder> order = OwedOrder::Find(product->id))
            Credit(*order, Manner::TAPPED, CoverSeller(seller, ended));
        else
            Buy(seller, product, ended);
    };
    Server::Instance().payment_payment_stat(In(Manner::TAPPED, CoverCall(seller, counted)));
}

// Who doesn't look at a page of the lobby reads no more than a word: he may be in a match by now.
void ThankByTheWay(Behaviour& seller, const Product& product, const std::function<void()>& thanked)
{
    const Lobby* lobby = Lobby::Instance();
    if (lobby && lobby->PageInUse() != EPageType::NONE)
        return Thank(&seller, product, thanked);
    PopupNoticeText::Toast(Locale("POPUP_BUY_SUCCESS_DESC", Locale(product->name)));
    thanked();
}

// Busy or silent, the server may credit it later.
bool WasRefused()
{
    const auto& error = ServerModel::Instance().error();
    const auto row = error ? Statics::Instance().error_msgs.Find(ToInt(error->code)) : nullptr;
    return error && (!row || row->type != static_cast<int>(ServerStatics::ErrorMsgs::Type::SHOWPOPUP_RETRY));
}

// What comes by itself usually does so at once, and the cover lets him read the thanks first. Where the
// server takes its time, he plays on.
void Deliver(Behaviour& seller, const Product& product, const Callback& settled)
{
    *busySeller = &seller;
    const auto cover = std::make_shared<ScreenCover>(ScreenCover::ForAMoment());
    const auto finish = [&seller, product, settled, cover](bool success)
    {
        *busySeller = nullptr;
        cover->Lift();
        if (success)
            ThankByTheWay(seller, product, [settled] { settled(true); });
        else
            settled(false);
    };
    const Callback ended = request::Surely(platform::WhileAlive(&seller, finish));
    const auto credited = [product, ended](bool success)
    {
        if (!success && WasRefused())
            refusedProducts->insert(product->id);
        ended(success);
    };
    const auto counted = [product, ended, credited](bool success)
    {
        const std::optional<OwedOrder> order = success ? OwedOrder::Find(product->id) : std::nullopt;
        if (order)
            Credit(*order, Manner::BY_ITSELF, credited);
        else
            ended(false);
    };
    Server::Instance().payment_payment_stat(In(Manner::BY_ITSELF, counted));
}

// Comes last, for the thanks for another order would take its place.
void TellRefused(const std::set<int>& failed)
{
    std::string names;
    for (const Product& product : Statics::Instance().payment)
        if (failed.contains(product->id) && refusedProducts->contains(product->id))
            names += (names.empty() ? "" : ", ") + Locale(product->name);
    if (!names.empty())
        PopupNoticeText::Toast(Locale("SHOP_ORDER_REFUSED", names));
}

void DeliverOwedBut(std::set<int> failed, Behaviour& seller)
{
    const auto isDue = [&](const Payment& product)
    {
        return !failed.contains(product.id) && !refusedProducts->contains(product.id) &&
               OwedOrder::Find(product.id).has_value();
    };
    const auto owed = Statics::Instance().payment.Where(isDue);
    if (owed.empty())
        return TellRefused(failed);
    const auto settled = [&seller, failed, id = owed.front()->id](bool success) mutable
    {
        if (!success)
            failed.insert(id);
        DeliverOwedBut(failed, seller);
    };
    Deliver(seller, owed.front(), settled);
}
}

void Begin(Behaviour& seller, const Product& product, const std::function<void()>& thanked)
{
    if (IsOffer(*product))
        AnalyticsHelper::SendOfferSelected(product->id);
    else
        AnalyticsHelper::SendShopSelected(product->id);
    QelFootPrint::Instance().PrintPurchase(EPurchaseStep::Begin);
    Sell(seller, product, thanked);
}

void DeliverOwed(Behaviour& seller)
{
    if (*busySeller)
        return;
    *hasLateOrder = false;
    DeliverOwedBut({}, seller);
}

std::string PriceText(int price)
{
    return platform::Format("{0:#,##0}", price);
}
}
