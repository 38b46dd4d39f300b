#pragma once

#include "framework/core/files/UserConfig.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/device/Browser.h"
#include "platform/input/Input.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/statics/PackagedStatics.h"
#include "services/MakerSettings.h"
#include "tests/assets/web/WebTest.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

#include <mutex>

// For screens that work without a start-up: the game's tables and English texts, a web server for the
// maker's services, and a browser that only writes down.
class ScreenTest : public WebTest, platform::Browser
{
protected:
    ScreenTest()
    {
        Browser::Use({static_cast<Browser*>(this), [](Browser*) {}});
        server.Route("/", [site = _site](const Server::Request& request) { return site->Serve(request); });
        StartGame();
    }

    void StartGame()
    {
        game::PackagedStatics::Load(game::ELocaleCode::en);
        game::UserConfig::Instance().Init();
        game::ServerModel::Instance().Initialze();
        game::PopupManager::Instance().Initialize();
        game::MakerSettings::Instance() = {server.Url(""), server.Url("")};
    }

    void Publish(const std::string& path, const std::string& file)
    {
        const std::lock_guard lock(_site->mutex);
        _site->files[path] = file;
    }
    // The requests since the last call, as "/page a=1 b=2".
    std::vector<std::string> TakeRequests()
    {
        const std::lock_guard lock(_site->mutex);
        return std::exchange(_site->requests, {});
    }

    // The last object that is shown and has this name, or these words on it.
    template <class T>
    T* Shown(std::string_view name) const
    {
        T* found = nullptr;
        for (const platform::Object* root : world->Roots())
        {
            for (T* widget : root->GetAllInChildren<T>())
            {
                const auto* label = widget->GetObject().template GetInChildren<platform::Label>();
                if (widget->GetObject().Name() == name || (label && label->text == name))
                    found = widget;
            }
        }
        return found;
    }
    bool Sees(std::string_view words) const { return Shown<platform::Label>(words) != nullptr; }
    void Click(std::string_view name)
    {
        const auto isUsable = [&]
        {
            Frames(1);
            return Shown<platform::Button>(name) && Shown<platform::Button>(name)->IsUsable();
        };
        ASSERT_TRUE(RunUntil(isUsable)) << name;
        Shown<platform::Button>(name)->Click();
        Frames(SETTLING);
    }
    void PressBack()
    {
        platform::Input::Current().PressKey(platform::Key::BACK, true);
        platform::Input::Current().PressKey(platform::Key::BACK, false);
        Frames(SETTLING);
    }

    static constexpr int SETTLING = 40; // frames
    std::vector<std::string> openedPages;

private:
    bool Show(const std::string& address) override
    {
        openedPages.push_back(address);
        return true;
    }

    // The server outlives this class's members, and may still be asked then: it holds a share of its own.
    struct Site
    {
        Server::Response Serve(const Server::Request& request)
        {
            const std::lock_guard lock(mutex);
            requests.push_back(request.path);
            for (const auto& [name, value] : request.query)
                requests.back() += " " + name + "=" + value;
            return files.contains(request.path) ? Server::Response(files[request.path])
                                                : Server::Response(404);
        }

        std::mutex mutex;
        std::map<std::string, std::string> files;
        std::vector<std::string> requests;
    };
    const std::shared_ptr<Site> _site = std::make_shared<Site>();
};
