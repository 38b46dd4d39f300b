#include "shell/shop/Delivery.h"

#include "account/profile/EquipedCustomItem.h"
#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileHelper.h"
#include "analytics/AnalyticsHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/scene/Global.h"
#include "platform/time/MessageBus.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Refused.h"
#include "server/api/calls/Surely.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/ItemPackage.h"
#include "server/statics/shop/Payment.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/pages/Page.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/shop/PopupPaymentSucess.h"
#include "shell/shop/StoreKitPort.h"

#include <set>

namespace game::Delivery
{
using platform::Routine;
using ProjectExtensions::Locale;
using request::Callback;
using ServerStatics::Payment;

namespace
{
enum class EOutcome
{
    CAME,
    REFUSED,
    STILL_OWED, // Nobody has answered, or the server may take it later.
};
using Ended = std::function<void(EOutcome)>;

// What has become of the orders of the player who is signed in. They themselves are on the device.
struct Deliveries
{
    std::set<int> underWay; // Products. Two credits at once could pay out one order twice.
    std::set<int> refused;  // Products that the server doesn't credit. They rest until his next start.
    std::vector<std::string> untoldRefusals; // The names of those, until he reads of it.
};
platform::SessionGlobal<Deliveries> deliveries;

// The names of what has come by itself, until he reads of it.
const Setting<std::vector<std::string>> UNTOLD_THANKS{"UNTOLD_THANKS"};

// ---- The credit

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

void TakeCredited(const OwedOrder& order, const Ended& ended)
{
    const auto counted = [ended](bool) { ended(EOutcome::CAME); };
    order.Forget();
    deliveries->refused.erase(order.productId); // One behind it may come as well.
    TakeGranted();
    AnalyticsHelper::LastReceipt() = order.receipt;
    const auto product = Statics::Instance().payment.Find(order.productId);
    if (product && IsOffer(*product))
    {
        Server::Instance().payment_payment_stat(
            request::Unseen([product, counted](bool) { Wear(*product, counted); }));
        return AnalyticsHelper::SendOfferPaid(order.productId);
    }
    Server::Instance().payment_payment_stat(request::Unseen(counted));
    AnalyticsHelper::SendShopPaid(order.productId, order.IsCredited());
}

// Takes the first order of that product. Its statistics come first, for its last credit may have gone through
// without an answer. The kind of call tells who hears of a failure.
void Credit(int productId, const std::function<Callback(Callback)>& kind, const Ended& ended)
{
    if (!deliveries->underWay.insert(productId).second)
        return ended(EOutcome::STILL_OWED);
    const auto failed = [productId, ended](EOutcome outcome)
    {
        deliveries->underWay.erase(productId);
        ended(outcome);
    };
    const auto credited = [productId, ended, failed](bool success)
    {
        if (!success)
            return failed(request::WasRefused() ? EOutcome::REFUSED : EOutcome::STILL_OWED);
        deliveries->underWay.erase(productId);
        TakeCredited(*OwedOrder::Find(productId), ended);
    };
    const auto counted = [productId, kind, failed, credited](bool success)
    {
        std::optional<OwedOrder> order = OwedOrder::Find(productId);
        if (!success || !order)
            return failed(EOutcome::STILL_OWED);
        order->NoteFirstTry();
        if (order->IsCredited())
            credited(true);
        else
            Server::Instance().payment_cash_item(kind(credited), productId, 1);
    };
    Server::Instance().payment_payment_stat(kind(counted));
}

// ---- What comes by itself

void TellRefused(const std::string& names)
{
    const float middle = Page::GetFullScreenSize().y / 2; // There is room for many.
    PopupNoticeText::ToastAt(Locale("SHOP_ORDER_REFUSED", names), middle);
}

// Notices and thanks soon make way for the page below them.
bool LooksAtPopup()
{
    const PopupManager& popups = PopupManager::Instance();
    const bool isThanked = popups.GetPopup<PopupPaymentSucess>() != nullptr;
    const bool isNotified = popups.GetPopup<PopupNoticeText>() != nullptr;
    return popups.displayedPopupCount() > int{isThanked} + int{isNotified};
}

// Orders that an older version has stored don't tell it.
std::string NameOf(const OwedOrder& order)
{
    const auto product = Statics::Instance().payment.Find(order.productId);
    return order.name.empty() && product ? product->name : order.name;
}

// Over a popup he reads a word at once, for he may have waited for it.
void Announce(const OwedOrder& order, EOutcome outcome)
{
    const bool isRefused = outcome == EOutcome::REFUSED;
    const std::string name = NameOf(order);
    if (LooksAtPopup())
        return isRefused ? TellRefused(Locale(name))
                         : PopupNoticeText::Toast(Locale("POPUP_BUY_SUCCESS_DESC", Locale(name)));
    if (isRefused)
        deliveries->untoldRefusals.push_back(name);
    else
    {
        std::vector<std::string> names = UserConfig::Instance().GetKey(UNTOLD_THANKS);
        names.push_back(name);
        UserConfig::Instance().SetKey(UNTOLD_THANKS, names);
    }
    Due::AskAgain();
}

void EndByItself(const OwedOrder& order, EOutcome outcome)
{
    if (outcome == EOutcome::STILL_OWED)
        return;
    if (outcome == EOutcome::REFUSED)
        deliveries->refused.insert(order.productId);
    else
        platform::MessageBus::Send(Arrival{order.productId});
    Announce(order, outcome);
}

// All orders of a product, one after the other. A refused one counts as answered.
void BringByItself(const OwedOrder& order, const Callback& answered)
{
    const auto ended = [order, answered](EOutcome outcome)
    {
        EndByItself(order, outcome);
        if (outcome == EOutcome::CAME && OwedOrder::Find(order.productId))
            BringByItself(order, answered);
        else
            answered(outcome != EOutcome::STILL_OWED);
    };
    Credit(order.productId, request::Unseen, ended);
}

bool CanCome(const OwedOrder& order)
{
    return !deliveries->refused.contains(order.productId) && !deliveries->underWay.contains(order.productId);
}

void BringAll(AwaitedCallbacks answers)
{
    for (const OwedOrder& order : OwedOrder::All())
        if (CanCome(order))
            BringByItself(order, answers.Expect());
}

// What no table knows, the store keeps for another time.
bool TakeConfirmed(const StoreKitPort::Order& confirmed)
{
    const auto product = Statics::Instance().payment.First(
        [&](const Payment& row) { return row.market_item_id == confirmed.marketItemId; });
    if (product)
        BringPaid({.receipt = confirmed.receipt, .productId = product->id, .name = product->name},
                  confirmed.buyer, {});
    return product != nullptr;
}

class OwedOrders final : public LobbyFeature
{
    void Refresh(AwaitedCallbacks& answers) override
    {
        StoreKitPort::Current().HandOver(&TakeConfirmed);
        BringAll(answers);
    }
    bool Misses() const override { return std::ranges::any_of(OwedOrder::All(), CanCome); }
};
JOINS_LOBBY(OwedOrders, {.comesAnywhere = true})

// ---- What he reads of it

class ThanksForOrders final : public Due
{
    bool IsDue() const override { return !UserConfig::Instance().GetKey(UNTOLD_THANKS).empty(); }
    Routine Co_Show() override
    {
        constexpr float A_MOMENT = 0.3f; // Else the last thanks would seem not to have closed.
        while (IsDue())
        {
            co_await platform::Seconds(A_MOMENT);
            std::vector<std::string> names = UserConfig::Instance().GetKey(UNTOLD_THANKS);
            AwaitedCallbacks closed;
            const auto close = [heard = request::Surely(closed.Expect())](const HashtablePtr&)
            { heard(true); };
            PopupPaymentSucess::Thank(names.front(), close);
            names.erase(names.begin());
            UserConfig::Instance().SetKey(UNTOLD_THANKS, names);
            co_await closed.WaitForPlayer();
        }
    }
};
IS_DUE(ThanksForOrders, {.order = 1})

class RefusedOrders final : public Due
{
    bool IsDue() const override { return !deliveries->untoldRefusals.empty(); }
    Routine Co_Show() override
    {
        std::string names;
        for (const std::string& name : std::exchange(deliveries->untoldRefusals, {}))
            names += (names.empty() ? "" : ", ") + Locale(name);
        TellRefused(names);
        co_return;
    }
};
IS_DUE(RefusedOrders, {.order = 2})
}

void Bring(const OwedOrder& order, const Callback& heard)
{
    const auto leavable = [heard](const Callback& step) { return request::Leavable(heard.HeardBy(step)); };
    const auto ended = [order, heard](EOutcome outcome)
    {
        if (heard.IsAwaited())
            heard(outcome == EOutcome::CAME);
        else
            EndByItself(order, outcome);
        if (outcome == EOutcome::CAME) // The server answers again.
            BringAll({});
    };
    Credit(order.productId, leavable, ended);
}

void BringPaid(const OwedOrder& order, std::string_view buyer, const Callback& heard)
{
    order.Keep(buyer);
    if (buyer != PlayersOwnId())
        return;
    deliveries->refused.erase(order.productId);
    heard ? Bring(order, heard) : BringByItself(order, {});
}

bool IsOffer(const Payment& product)
{
    return product.category == static_cast<int>(ServerStatics::Category::open_package);
}
}
