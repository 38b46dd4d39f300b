#include "tests/player/Handset.h"

#include "app/Launch.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Browser.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Display.h"
#include "platform/device/NetworkState.h"
#include "platform/draw/output/Drawing.h"
#include "platform/draw/output/Screen.h"
#include "platform/input/Input.h"
#include "platform/net/HttpClient.h"
#include "platform/net/Url.h"
#include "platform/scene/Global.h"
#include "platform/time/Background.h"
#include "platform/time/Random.h"
#include "platform/time/Time.h"
#include "standin/Devices.h"
#include "standin/phone/LanguagePanel.h"
#include "standin/server/GameServer.h"
#include "tests/player/Sight.h"

#include <thread>

namespace player
{
using namespace platform;

namespace
{
// How warnings begin, or what they say, when something is missing.
constexpr std::string_view MISSING[]{
    "no sprite ",
    "no text ",
    "no sound ",
    " has no ",
    "Cannot find soundclip",
    "찾을 수 없습니다",       // in a bundle
    "로케일이 로드되지 않은", // a text before there are any
};

// A device without an id would draw one by chance.
void NameDevice(const std::string& origin)
{
    // Paths::SetHome must have run before, as the file lies under the persistent data. An id that
    // is already there stays, so a restart on the same files keeps it.
    const std::string file = Paths::PersistentData() + "/device_id";
    if (!Files::Read(file))
        Files::Write(file, std::to_string(std::hash<std::string>()(origin)));
}

// Opens nothing, but reports success, so the game goes on as if the page were shown. The list
// belongs to Handset and is not emptied by a start.
class NotingBrowser final : public Browser
{
public:
    explicit NotingBrowser(std::vector<std::string>& pages) : _pages(pages) {}

private:
    bool Show(const std::string& address) override
    {
        _pages.push_back(address);
        return true;
    }

    std::vector<std::string>& _pages;
};

class PhoneDisplay final : public Display
{
public:
    PhoneDisplay(float notch, float chin) : _notch(notch), _chin(chin) {}

private:
    static constexpr float DOTS_PER_INCH = 320;

    // The chin moves the area up, and both edges shorten it: on a screen 1280 high, a notch of 80
    // and a chin of 40 give y = 40 and a height of 1160.
    Rect SafeArea() const override { return {0, _chin, Screen::Size().x, Screen::Size().y - _notch - _chin}; }
    Orientation GetOrientation() const override { return Orientation::PORTRAIT; }
    float DotsPerInch() const override { return DOTS_PER_INCH; }
    void KeepAwake(bool awake) override {}

    const float _notch;
    const float _chin;
};
}

// _listener is declared after _world, _expected and _complaints, so these exist before the first
// line can reach Hear.
Handset::Handset(standin::GameServer& server, std::shared_ptr<ManualClock> clock, std::string home)
    : _server(server),
      _clock(std::move(clock)),
      _home(std::move(home)),
      _listener(Log::Listen([this](const LogLine& line) { Hear(line); }))
{
    Log::SetConsole(std::getenv("VERBOSE") ? LogType::INFO : LogType::ERROR);
    if (const char* seconds = std::getenv("LINE"))
        _server.SlowDown(std::atof(seconds));
}

Handset::~Handset()
{
    Kill();
    // The listener has captured this, so it must be gone before the fields that Hear uses.
    Log::StopListening(_listener);
}

void Handset::Start()
{
    Kill();
    Globals::EndAll();
    Paths::SetHome(_home);
    NameDevice(_home + std::to_string(_starts));
    Clock::Use(_clock);
    _server.SetTime(DateTime::FromTicks(_clock->utcTicks)); // whatever the phone's clock says
    NetworkState::Use(_network);
    Browser::Use(std::make_shared<NotingBrowser>(_openedPages));
    if (settings.notch > 0 || settings.chin > 0)
        Display::Use(std::make_shared<PhoneDisplay>(settings.notch, settings.chin));
    NetRules::SetDevelopment(true);
    NetRules::SendPlaceholdersTo(_server.Url());
    standin::UseDevices();
    // Each start has a seed of its own that can be repeated: with seed 1 the first start takes 1,
    // the second 2.
    Random::Seed(settings.seed + _starts++);

    _world.emplace();
    HttpClient::TimeOutByFrames();
    // Has to follow the world, since OpenWindow sets a flag in its Drawing system.
    if (settings.drawn != Drawn::NEVER)
        OpenWindow();
    DeviceInfo::Current().language = settings.language;
    DeviceInfo::Current().country = settings.country;
    standin::LanguagePanel::Install();
    game::Launch();
}

void Handset::Quit()
{
    // A game that has quit by itself skips this block, but Kill still clears it away.
    if (IsRunning())
    {
        _world->Quit();
        AwaitOtherThreads();
    }
    Kill();
}

void Handset::Kill()
{
    if (!_world)
        return;
    // Goes before the world, in the reverse order of their making.
    _window.reset();
    _world.reset();
    Ports::Reset();
    NetRules::SendPlaceholdersTo("");
    Paths::SetHome("");
}

// It also waits after the last frame: else a test that then opens the books, or spoils the next request,
// would race with the request that this frame has sent.
void Handset::Frames(int count)
{
    if (IsRunning())
        AwaitOtherThreads();
    for (int i = 0; i < count && IsRunning(); ++i)
    {
        // One length from the pace may become several steps. The game may quit in any of them,
        // which is why Step checks again.
        const Time::Frames frames = Time::FramesOf(_pace.Next());
        for (int frame = 0; frame < frames.count; ++frame)
            Step(frames.seconds);
    }
}

void Handset::Step(double seconds)
{
    if (!IsRunning())
        return;
    _clock->Advance(seconds);
    _server.SetTime(DateTime::FromTicks(_clock->utcTicks)); // whatever the phone's clock says
    // Whoever sets aroundFrame must call what it gets, or the clock moves on without the world.
    if (aroundFrame)
        aroundFrame([this, seconds] { _world->Step(seconds); });
    else
        _world->Step(seconds);
    AwaitOtherThreads();
}

void Handset::AwaitOtherThreads() const
{
    while (!Background::IsIdle() || _server.IsAnswering())
        std::this_thread::sleep_for(std::chrono::microseconds(50));
}

void Handset::Suspend(double seconds)
{
    Input::Current().SetFocus(false);
    Frames(1);
    // The clock jumps here without a step, so the game meets the whole absence at once when it
    // resumes. The server learns the new time in the last frame. The phone must have been started.
    _world->SetPaused(true);
    _clock->Advance(seconds);
    _world->SetPaused(false);
    Input::Current().SetFocus(true);
    Frames(1);
}

void Handset::SetOnline(bool isOnline)
{
    _network->status = isOnline ? NetworkState::WIFI : NetworkState::NOT_CONNECTED;
    if (isOnline)
        return _server.EndFaults();
    // The status only tells the game that it is offline; this fault keeps its requests from being
    // answered as well.
    _server.Spoil({.kind = standin::Fault::NO_ANSWER, .times = standin::Fault::ALWAYS});
}

// ---- Pictures

void Handset::OpenWindow()
{
    _window.emplace(Window::Options{.title = "Test", .width = settings.width, .height = settings.height});
    _world->System<Drawing>().drawsFrames = settings.drawn == Drawn::ALWAYS;
}

void Handset::SavePicture(const std::string& file)
{
    if (!_window)
        OpenWindow();
    Sight::SavePicture(file);
}

std::string Handset::SaveFailurePicture()
{
    const std::string file = _home + "-failure.png";
    SavePicture(file);
    return file;
}

// ---- The log

void Handset::ExpectFailedRequests()
{
    for (const char* line :
         {"No answer in time", "FootPrint.Print", "Failed to init process", "ServerStatusChecker.Init",
          "UpdateLocale", "Failed to initialize YAD", "transfer closed", "HTTP/1.1 500", "PublicNotification",
          "[public notification]", "The download didn't work out", "[RoyalTalentModel] Load"})
        Expect(line);
}

void Handset::Hear(const LogLine& line)
{
    const auto says = [&line](std::string_view part) { return line.message.find(part) != line.message.npos; };
    if (!_world || line.type == LogType::INFO || std::ranges::any_of(_expected, says))
        return;
    // Errors count unless expected, but warnings only if they tell of something missing. The set
    // keeps a repeated message once.
    if (line.type != LogType::WARNING || std::ranges::any_of(MISSING, says))
        _complaints.emplace(line.message);
}
}
