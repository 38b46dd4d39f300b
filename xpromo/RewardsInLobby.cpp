// The news of what the player has earned by trying other apps. The rewards come by mail.
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupSimple.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "xpromo/XPromoController.h"
#include "xpromo/manager/Manager.h"

namespace game
{
using CrossPromotion::Manager;

namespace
{
std::string TextOf(const CrossPromotion::UserPromoPtr& promo)
{
    return Manager::Instance().GetXPromoContents(std::to_string(promo->promo_id));
}

class EarnedByOtherApps final : public Due
{
    static Manager::UserPromos Unread()
    {
        const QelAppController& hub = QelAppController::Instance();
        if (!hub.IsRegistered<XPromoController>() || !hub.GetController<XPromoController>()->IsReady())
            return {};
        Manager::UserPromos earned = Manager::Instance().CheckExistCompleteXPromotion();
        std::erase_if(earned,
                      [](const auto& promo) { return QelExtensionMethod::IsNullOrEmpty(TextOf(promo)); });
        std::ranges::sort(earned, {}, [](const auto& promo) { return promo->promo_id; });
        return earned;
    }
    bool IsDue() const override { return !Unread().empty(); }
    // Shows one after the other, because what the player has not closed himself he has not read.
    Routine Co_Show() override
    {
        XPromoController::RefreshXPromoBadge(true); // The badge may offer what the player has done by now.
        Server::Instance().message_stat(request::Unseen());
        for (const auto& promo : Unread())
        {
            const auto isRead = std::make_shared<bool>(false);
            PopupSimple::Alert(TextOf(promo), {}, [isRead](const HashtablePtr&) { *isRead = true; });
            while (!PopupManager::Instance().hasNoPopup())
                co_await platform::NextFrame();
            if (!*isRead)
                co_return;
            Manager::Instance().SendXPromoRewardConfirmDone(promo);
        }
    }
};

IS_DUE(EarnedByOtherApps, {.order = 150})

// They come as he signs in, unless a call has failed.
class PromotionsInLobby final : public LobbyFeature
{
    void Refresh(AwaitedCallbacks& answers) override
    {
        const QelAppController& hub = QelAppController::Instance();
        if (hub.IsRegistered<XPromoController>()) // Nobody waits for them; the lobby looks again later.
            answers.Expect()(hub.GetController<XPromoController>()->Retry());
    }
};

JOINS_LOBBY(PromotionsInLobby, {})
}
}
