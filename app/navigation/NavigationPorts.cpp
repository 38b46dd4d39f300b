// What the floors below ask of the app around them.
#include "app/navigation/AndroidBackKeyManager.h"
#include "app/navigation/AppManager.h"
#include "app/startup/QelApplication.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/system/PopupUpdate.h"
#include "native/reminders/MarketPort.h"
#include "server/api/ServerAppPort.h"
#include "server/statics/ports/UpdatePopupPort.h"
#include "services/ports/BackKeyPort.h"
#include "shell/system/PopupRealTimeMaintenance.h"

namespace game
{
namespace
{
// Keeps no state of its own. Each call is passed on to AppManager or to a singleton at that
// moment, so it makes no difference which of the three ports a caller comes through.
class AppNavigation final : public ServerAppPort, public UpdatePopupPort, public MarketPort
{
public:
    std::string Country() const override { return QelApplication::Instance().Country(); }
    std::string marketId() const override { return AppManager::marketId(); }

    bool IsLeaving() const override { return AppManager::IsLeaving(); }
    void GotoTitle() override { AppManager::GotoTitle(); }
    void GotoMarket() override { AppManager::GotoMarket(); }
    void Quit() override { AppManager::Quit(); }
    void AskToQuit() override { AndroidBackKeyManager::it()->ShowExitPopup(); }

    void ShowMaintenance(const std::string& text, std::function<void()> closed) override
    {
        // The popup closes long after this call has returned, so the callback is moved into the
        // closure that waits for it.
        const auto whenClosed = [closed = std::move(closed)](const HashtablePtr&)
        {
            // A caller may pass no callback; calling an empty std::function would throw.
            if (closed)
                closed();
        };
        PopupRealTimeMaintenance::Tell(text, whenClosed);
    }

    void ShowComingSoon() override
    {
        PopupManager::Instance().Show<PopupUpdate>(
            {}, {}, QELCommon::Hash(PopupUpdate::KEY_TYPE, PopupUpdate::EType::COMING_SOON));
    }

    void AskForUpdate(std::function<void()> agreed) override
    {
        // Only a yes is reported. If the player refuses, the caller hears nothing and must not
        // wait for an answer. The callback has to be a real one, as it is called unchecked.
        const auto whenClosed = [agreed = std::move(agreed)](const HashtablePtr& answer)
        {
            if (answer->IsTrue(PopupUpdate::KEY_RESULT))
                agreed();
        };
        PopupManager::Instance().Show<PopupUpdate>(
            {}, whenClosed, QELCommon::Hash(PopupUpdate::KEY_TYPE, PopupUpdate::EType::UPDATE));
    }
};

// The overrides are private, so they are reached through BackKeyPort alone.
class BackKey final : public BackKeyPort
{
    void Switch(bool isOn) override { AndroidBackKeyManager::Switch(isOn); }
    void ShowExitPopup() override { AndroidBackKeyManager::it()->ShowExitPopup(); }
};
}

// A class that answers several ports is named once for each.
ANSWERS(BackKeyPort, BackKey)
ANSWERS(ServerAppPort, AppNavigation)
ANSWERS(MarketPort, AppNavigation)
ANSWERS(UpdatePopupPort, AppNavigation)
}
