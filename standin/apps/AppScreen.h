#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/time/Task.h"
#include "standin/apps/PromotedApp.h"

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
class AppScreen final : public platform::Behaviour
{
public:
    static void Open(const std::string& package);

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void OnGo(); // installs it, or plays a round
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
    bool _isBusy = false; // with the promotion server: whoever leaves then may find nothing new in the game
};
}
