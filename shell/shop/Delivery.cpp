#include "shell/shop/Delivery.h"

#include "account/profile/EquipedCustomItem.h"
#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileHelper.h"
#include "analytics/AnalyticsHelper.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/scene/Global.h"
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
#include "shell/lobby/Lobby.h"
#include "shell/pages/Page.h"
#include "shell/rewards/GrantedRewards.h"
#include "shell/shop/PopupPaymentSucess.h"

#include <deque>
#include <set>

namespace game::Delivery
{
using platform::Routine;
using ProjectExtensions::Locale;
using request::Callback;
using ServerStatics::Payment;
using Product = ServerStatics::RowPtr<Payment>;

namespace
{
// What has become of the orders of the player who is signed in. They themselves are on the device.
struct Deliveries
{
    std::set<int> underWay; // Products. Two credits at once could pay out one order twice.
    std::set<int> refused;  // Products that the server doesn't credit. They rest until his next start.
    // What has come by itself, and what was refused, until he reads of it.
    std::deque<Product> untoldThanks;
    std::vector<Product> untoldRefusals;
    platform::RoutineHandle repeating;
};
platform::SessionGlobal<Deliveries> deliveries;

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

void TakeCredited(const OwedOrder& order, const Callback& ended)
{
    order.Forget();
    deliveries->refused.erase(order.productId); // One behind it may come as well.
    TakeGranted();
    AnalyticsHelper::LastReceipt() = order.receipt;
    const Product product = Statics::Instance().payment.Find(order.productId);
    if (product && IsOffer(*product))
    {
        Server::Instance().payment_payment_stat(
            request::Unseen([product, ended](bool) { Wear(*product, ended); }));
        return AnalyticsHelper::SendOfferPaid(order.productId);
    }
    Server::Instance().payment_payment_stat(request::Unseen([ended](bool) { ended(true); }));
    AnalyticsHelper::SendShopPaid(order.productId, order.IsCredited());
}

// The count of what he has bought has to be fresh.
void Credit(OwedOrder order, const Callback& ended)
{
    if (!deliveries->underWay.insert(order.productId).second)
        return ended(false);
    order.NoteFirstTry();
    const auto answered = [order, ended](bool success)
    {
        deliveries->underWay.erase(order.productId);
        success ? TakeCredited(order, ended) : ended(false);
    };
    if (order.IsCredited())
        answered(true);
    else
        Server::Instance().payment_cash_item(request::Surely(ended.HeardBy(answered)), order.productId, 1);
}

// ---- What comes by itself

bool IsInGame()
{
    const Lobby* lobby = Lobby::Instance();
    return lobby && lobby->CurrSceneType() != EScene::LOBBY;
}

// Over a game he reads a word at once, for he may have waited for it.
void Announce(const Product& product)
{
    if (IsInGame() && !PopupManager::Instance().hasNoPopup())
        return PopupNoticeText::Toast(Locale("POPUP_BUY_SUCCESS_DESC", Locale(product->name)));
    deliveries->untoldThanks.push_back(product);
    Due::AskAgain();
}

// All orders of a product, one after the other. A refused one counts as answered.
void BringByItself(const Product& product, const Callback& answered)
{
    const auto credited = [product, answered](bool success)
    {
        if (success)
        {
            Announce(product);
            return BringByItself(product, answered);
        }
        const bool wasRefused = request::WasRefused();
        if (wasRefused && deliveries->refused.insert(product->id).second)
        {
            deliveries->untoldRefusals.push_back(product);
            Due::AskAgain();
        }
        answered(wasRefused);
    };
    const auto counted = [product, answered, credited](bool success)
    {
        const std::optional<OwedOrder> order = OwedOrder::Find(product->id);
        if (success && order)
            Credit(*order, request::Unseen(credited));
        else
            answered(success);
    };
    if (OwedOrder::Find(product->id))
        Server::Instance().payment_payment_stat(request::Unseen(counted));
    else
        answered(true);
}

void BringAll(AwaitedCallbacks& answers)
{
    for (const Product& product : Statics::Instance().payment)
        if (!deliveries->refused.contains(product->id) && OwedOrder::Find(product->id))
            BringByItself(product, answers.Expect());
}

// The lobby also repeats what fails then.
class OwedOrders final : public LobbyFeature
{
    void Refresh(AwaitedCallbacks& answers) override
    {
        deliveries->repeating.Stop();
        BringAll(answers);
    }
};
JOINS_LOBBY(OwedOrders, {})

// An order may become owed at any other time, also in a game. What he does waits behind a call that has no
// answer, so he meets that ever more seldom.
Routine Co_BringUntilAllHasCome(float pause)
{
    constexpr float FIRST_REST = 60; // seconds
    for (;; pause = std::max(FIRST_REST, 2 * pause))
    {
        co_await platform::Seconds(pause);
        AwaitedCallbacks answers;
        BringAll(answers);
        co_await answers.WaitForGame();
        if (answers.HaveSucceeded())
            co_return;
    }
}

void BringAfter(float pause)
{
    deliveries->repeating.Stop();
    if (Lobby* lobby = Lobby::Instance()) // Else his arrival there asks for it.
        deliveries->repeating = lobby->StartRoutine(Co_BringUntilAllHasCome(pause));
}

// ---- What he reads of it

class ThanksForOrders final : public Due
{
    bool IsDue() const override { return !deliveries->untoldThanks.empty(); }
    Routine Co_Show() override
    {
        constexpr float A_MOMENT = 0.3f; // Else the last thanks would seem not to have closed.
        while (IsDue())
        {
            co_await platform::Seconds(A_MOMENT);
            const Product product = deliveries->untoldThanks.front();
            deliveries->untoldThanks.pop_front();
            AwaitedCallbacks closed;
            const auto close = [heard = request::Surely(closed.Expect())](const HashtablePtr&)
            { heard(true); };
            PopupPaymentSucess::Thank(*product, close);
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
        for (const Product& product : std::exchange(deliveries->untoldRefusals, {}))
            names += (names.empty() ? "" : ", ") + Locale(product->name);
        const float middle = Page::GetFullScreenSize().y / 2; // There is room for many names.
        PopupNoticeText::ToastAt(Locale("SHOP_ORDER_REFUSED", names), middle);
        co_return;
    }
};
IS_DUE(RefusedOrders, {.order = 2})
}

void Bring(const OwedOrder& order, const Callback& ended)
{
    constexpr float SOON = 5; // seconds
    const auto credited = [ended](bool success)
    {
        ended(success);
        BringAfter(success ? 0 : SOON); // Others may have come behind it.
    };
    Credit(order, request::Leavable(credited));
}

void BringPaid(const OwedOrder& order, std::string_view buyer, const Callback& ended)
{
    const OwedOrder first = order.Keep(buyer);
    if (buyer != PlayersOwnId())
        return;
    deliveries->refused.erase(order.productId);
    ended ? Bring(first, ended) : BringAfter(0);
}

void BringForGame()
{
    if (IsInGame())
        BringAfter(0);
}

void BringAfterMatch()
{
    if (deliveries->repeating.IsRunning())
        BringAfter(0);
}

bool IsOffer(const Payment& product)
{
    return product.category == static_cast<int>(ServerStatics::Category::open_package);
}
}
