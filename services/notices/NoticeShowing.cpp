// The queued notices one after the other, and the apps that they open.
#include "framework/core/behaviours/ClassNames.h"
#include "platform/device/Browser.h"
#include "platform/device/InstalledApps.h"
#include "platform/device/Log.h"
#include "platform/time/Clock.h"
#include "services/notices/BasePopupPublicNotification.h"
#include "services/notices/BasePublicNotificationManager.h"

#include <algorithm>

namespace game
{
using platform::Routine;
using QELYAD::EMarket;

namespace
{
using Apps = std::vector<PublicNotificationAppData>;

void Complain(const std::string& text)
{
    platform::Log::Error("[PublicNotificationManager.ShowNotification] " + text);
}

// Tries the candidates in turn and stops at the first that launches. An exception counts as not
// opened, so the caller goes on to the store.
bool TryOpenApp_Android(const Apps& candidates)
try
{
    return std::ranges::any_of(candidates, [](const PublicNotificationAppData& app)
                               { return platform::InstalledApps::Current().Launch(app.open_scheme); });
}
catch (const std::exception& error)
{
    platform::Log::Error(std::string("[QELYAD.PublicNotification.TryOpenApp_Andorid] ") + error.what());
    return false;
}

// The candidates are all of one market.
void TryOpenStore_Android(const Apps& candidates)
{
    // There must be at least one candidate. The first one's page is enough, and an empty address
    // opens nothing.
    if (!candidates.front().marketUrl.empty())
        platform::Browser::Current().Open(candidates.front().marketUrl);
}

// Nobody tells whether the app is there. If it is, the next frame comes late or not at all.
Routine Co_OpenAppOrStore_Apple(PublicNotificationAppData app)
{
    constexpr double SURELY_AWAY = 5; // seconds
    const double asked = platform::Clock::Current().Seconds();
    platform::InstalledApps::Current().OpenScheme(app.open_scheme);
    co_await platform::NextFrame();
    // If the next frame comes after 0.02 seconds, the game is still in front and the store page
    // opens. If it comes after 12, the player was away in the app and needs no store.
    if (platform::Clock::Current().Seconds() - asked < SURELY_AWAY)
        platform::Browser::Current().Open(app.marketUrl + "?ct=xpromo_app_" + std::to_string(app.app_id));
    co_await platform::NextFrame();
}
}

void BasePublicNotificationManager::ShowNotification(const Done& done, const QELYAD::PopupCustomParam& param)
{
    if (_sequence.IsRunning())
        return;
    // With an empty queue or a popup that can't be made, _popup is none. The sequence is started
    // all the same, because it is what calls `done`.
    _popup = _queue.empty() ? nullptr : CreatePopup(param);
    if (_popup)
    {
        _popup->InitPopup(param,
                          {.isAvailableXpromo = _isAvailableXpromo,
                           .openXpromo = _openXpromo,
                           .openApp = [this](int id, const Done& opened) { OpenAppOrMarket(id, opened); },
                           .setIgnoreVisibleToday = [this](int id) { SetIgnoreVisibleToday(id); },
                           .playButtonSfx = playButtonSfx,
                           .playPopupSfx = playPopupSfx});
    }
    // With nothing to show, the routine can be over before StartRoutine returns, and its `done`
    // may have begun another sequence by then. Storing only a running handle keeps that one from
    // being overwritten.
    if (const platform::RoutineHandle sequence = StartRoutine(Co_ShowPopup(done)); sequence.IsRunning())
        _sequence = sequence;
}

BasePopupPublicNotification*
BasePublicNotificationManager::CreatePopup(const QELYAD::PopupCustomParam& param) const
{
    const bool isUpright = screenOrientation == QELYAD::EScreenOrientation::Portrait;
    platform::Prefab prefab = param.CustomPrefab;
    platform::Object* made = nullptr;
    try
    {
        // A prefab given by the caller goes before the orientation.
        if (!prefab)
            prefab = platform::Prefab::Load(isUpright ? "Prefabs/PopupPublicNotification_Vertical"
                                                      : "Prefabs/PopupPublicNotification_Horizontal");
        made = &prefab.Instantiate();
    }
    catch (const std::exception& error)
    {
        // Whether `prefab` is set tells which step threw: it is still none if loading failed.
        Complain((prefab ? "Failed to instantiate Popup. " : "Failed to load PopupPrefab. ") +
                 std::string(error.what()));
        return nullptr;
    }
    auto* popup = made->Get<BasePopupPublicNotification>();
    // The component's own class must bear the expected name; a class derived from it under another
    // name is refused.
    if (popup && ShortClassName(typeid(*popup)) == param.PopupComponentName)
        return popup;
    Complain("Not found PopupPublicNotification.");
    // The object is already in the scene and would stay there without an owner.
    made->Destroy();
    return nullptr;
}

// A popup that goes with its scene ends the sequence.
Routine BasePublicNotificationManager::Co_ShowPopup(Done done)
{
    while (_popup && !_queue.empty())
    {
        // Shared, because the popup may still hold the callback after this routine has been
        // stopped.
        const auto isOver = std::make_shared<bool>(false);
        _popup->Show(_queue.front(), [isOver] { *isOver = true; });
        // Ends when the popup reports that the notice is over, or when the popup itself is gone.
        while (_popup && !*isOver)
            co_await platform::NextFrame();
        // Taken off only after its showing, so the front of the queue is the notice on screen. If
        // the popup vanishes during the first of three, two stay queued.
        NextPublicNotificaionData();
    }
    if (_popup)
        _popup->GetObject().Destroy();
    // Reset before `done`, which may call ShowNotification again; that call would be ignored while
    // the sequence counts as running.
    _sequence = {};
    if (done)
        done();
}

bool BasePublicNotificationManager::OnBackButton()
{
    if (!_popup || !_popup->IsVisible())
        return false;
    _popup->Hide();
    return true;
}

void BasePublicNotificationManager::OnFocus(bool gained)
{
    // Only a return after the confirm button closes the notice. The opening is stopped first, so
    // that it can't send the player on to the store; as its `done` then never comes, the notice is
    // hidden from here.
    if (!gained || !_popup || !_popup->IsConfirmButtonClicked)
        return;
    CancelOpeningAppOrMarket();
    _popup->Hide();
}

void BasePublicNotificationManager::OpenAppOrMarket(int appId, const Done& done)
{
    // Without a `done` nothing is opened.
    if (done)
        _appOpening = StartRoutine(CoOpenAppOrMarket(appId, done));
}

Routine BasePublicNotificationManager::CoOpenAppOrMarket(int appId, Done done)
{
    // A copy, since the routine can wait over several frames while a Reset fills the list anew.
    Apps candidates = _appsOfMarket;
    std::erase_if(candidates, [appId](const PublicNotificationAppData& app) { return app.app_id != appId; });
    const bool isAndroid =
        _market == EMarket::GOOGLE || _market == EMarket::GALAXY || _market == EMarket::ONESTORE;
    // An unknown app, or a market that is neither Apple's nor one of the Android ones, opens
    // nothing, but `done` is called all the same.
    if (!candidates.empty() && _market == EMarket::APPLE)
        co_await Co_OpenAppOrStore_Apple(candidates.front());
    else if (!candidates.empty() && isAndroid && !TryOpenApp_Android(candidates))
        TryOpenStore_Android(candidates);
    done();
}
}
