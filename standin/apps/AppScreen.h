#pragma once

#include "platform/time/Task.h"
#include "standin/apps/PromotedApp.h"
#include "standin/phone/PhoneScreen.h"

namespace game
{
class UrlImageUI;
}
namespace platform
{
class Label;
}

namespace standin
{
// Another app in front of the game: its page in the store until it is installed, then the app, in which each
// round brings the player a stage further.
class AppScreen final : public PhoneScreen
{
public:
    static void Open(const std::string& package);

private:
    void OnBack() override { OnLeave(); }
    void OnGo(); // Installs the app, or plays a round.
    void OnLeave();
    platform::Task<> Load();
    platform::Task<> Report();
    void ShowState();
    bool IsInstalled() const;

    platform::Ref<platform::Label> TXT_AppName;
    platform::Ref<platform::Label> TXT_AppState;
    platform::Ref<platform::Label> TXT_AppGo;
    platform::Ref<game::UrlImageUI> _picture;
    std::string _package;
    std::unique_ptr<PromotedApp> _app;
    // The promotion server is being told. Whoever leaves then may find nothing new in the game.
    bool _isBusy = false;
};
}
