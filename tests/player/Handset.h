#pragma once

#include "platform/device/Log.h"
#include "platform/device/NetworkState.h"
#include "platform/draw/output/Window.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "tests/player/Machine.h"
#include "tests/player/Pace.h"

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace standin
{
class GameServer;
}

namespace player
{
// A phone with the game on it. Its time passes by frames alone, and a
// frame waits for the network and the disk: so it runs as fast as it can, and repeats itself for a seed.
// One at a time is switched on.
class Handset final : public Machine
{
public:
    enum class Drawn
    {
        NEVER,
        FOR_PICTURES,
        ALWAYS,
    };
    // They count from the next start.
    struct Settings
    {
        uint64_t seed = 1;
        std::string language = "English";
        std::string country = "US";
        Drawn drawn = Drawn::NEVER;
        int width = 720; // of a screen that is drawn
        int height = 1280;
        float notch = 0; // pixels at its upper and lower edge that are not safe
        float chin = 0;
    };

    Handset(standin::GameServer& server, std::shared_ptr<platform::ManualClock> clock, std::string home);
    ~Handset() override;

    Settings settings;
    standin::GameServer& Server() const { return _server; }
    const std::string& Home() const { return _home; }

    // ---- The program
    void Start();
    void Quit();
    void Kill(); // it hears nothing of it
    bool IsRunning() const override { return _world && !_world->HasQuit(); }

    void Frames(int count) override;
    void Suspend(double seconds);
    double Now() const override { return _clock->seconds; }
    // For who measures or watches: it gets each frame, and runs it.
    std::function<void(const std::function<void()>& frame)> aroundFrame;

    // ---- The device
    void SetOnline(bool isOnline);
    const std::vector<std::string>& OpenedPages() const { return _openedPages; } // outside the game
    void SavePicture(const std::string& file);
    std::string SaveFailurePicture() override;

    // ---- Errors in the log, and templates, sprites, clips, sounds and texts that were missing
    void Expect(std::string part) { _expected.push_back(std::move(part)); } // lines with it don't count
    void ExpectFailedRequests();
    std::set<std::string> TakeComplaints() { return std::exchange(_complaints, {}); }

private:
    void Step(double seconds);
    void AwaitOtherThreads() const;
    void OpenWindow();
    void Hear(const platform::LogLine& line);

    standin::GameServer& _server;
    const std::shared_ptr<platform::ManualClock> _clock;
    const std::shared_ptr<platform::FixedNetworkState> _network =
        std::make_shared<platform::FixedNetworkState>();
    const std::string _home;
    std::optional<platform::World> _world;
    std::optional<platform::Window> _window;
    std::vector<std::string> _openedPages;
    std::vector<std::string> _expected;
    std::set<std::string> _complaints;
    const int _listener;
    int _starts = 0;
    Pace _pace;
};
}
