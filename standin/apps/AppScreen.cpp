/*
 * Shows one other app in front of the game and lets the player install it or play rounds. Installs
 * go into PhoneSettings and stages into AppProgress, and PromotedApp then reports the stage to the
 * server. Open draws the local state at once, while Load fetches the name and picture.
 */
#include "standin/apps/AppScreen.h"

#include "assets/webimage/widgets/app/UrlImageUI.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "standin/apps/OtherApps.h"
#include "standin/phone/PhoneSettings.h"

namespace standin
{
using namespace platform;
using game::ProjectExtensions::Locale;

FIELDS(AppScreen, TXT_AppName, TXT_AppState, TXT_AppGo, _picture, OnGo, OnLeave)
TEMPLATE(AppScreen, "Prefab/StandIn/AppScreen")

void AppScreen::Open(const std::string& package)
{
    auto& screen = Instantiate<AppScreen>();
    screen.GetObject().KeepOnSceneLoad();
    screen._package = package;
    screen._app = std::make_unique<PromotedApp>(package);
    screen.ShowState();
    screen.Load();
}

Task<> AppScreen::Load()
{
    // The screen may be gone when the answer comes, so this reference is checked before any member
    // is touched again.
    const Ref<AppScreen> self = this;
    _isBusy = true;
    const bool isKnown = co_await _app->Load();
    if (!self)
        co_return;
    _isBusy = false;
    // If the server can't be reached or doesn't know the app, the package serves as its name and
    // the screen stays usable.
    TXT_AppName->text = isKnown ? _app->Name() : _package;
    if (isKnown)
        _picture->SetImage(_app->Picture());
    // An installed app reports when it is opened, too; one that is merely seen in the store has
    // nothing to tell.
    if (isKnown && IsInstalled())
        co_await Report();
}

void AppScreen::OnGo()
{
    if (_isBusy)
        return;
    // The first press only installs and leaves the stage alone. Each later one adds a round, and
    // as a missing entry starts at 0, the first round gives stage 1.
    if (!IsInstalled())
        PhoneSettings::Edit([this](PhoneSettings& phone) { phone.installedApps.push_back(_package); });
    else
        AppProgress::Edit([this](AppProgress& progress) { ++progress.stages[_package]; });
    ShowState();
    Report();
}

// What isn't heard this time is told the next.
Task<> AppScreen::Report()
{
    const Ref<AppScreen> self = this;
    _isBusy = true;
    co_await _app->Report(AppProgress::Load().stages[_package]);
    if (self)
        _isBusy = false;
}

void AppScreen::ShowState()
{
    const int stage = AppProgress::Load().stages[_package];
    TXT_AppGo->text = Locale(IsInstalled() ? "OTHER_APP_PLAY" : "OTHER_APP_INSTALL");
    if (!IsInstalled())
        TXT_AppState->text = Locale("OTHER_APP_IN_STORE");
    else
        TXT_AppState->text = stage == 0 ? Locale("OTHER_APP_NEW") : Locale("OTHER_APP_STAGE", stage);
}

bool AppScreen::IsInstalled() const
{
    return std::ranges::count(PhoneSettings::Load().installedApps, _package) > 0;
}

// The game has been in the background all this time.
void AppScreen::OnLeave()
{
    // Leaving waits for the report, so that the game finds its result on return.
    if (_isBusy)
        return;
    GetObject().Destroy();
    // Losing and regaining the focus lets the game react as it does when it comes back from the
    // background.
    World::Current().SetFocus(false);
    World::Current().SetFocus(true);
}
}
