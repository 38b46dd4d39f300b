/*
 * Measures the frames of a list that scrolls through 200 masked web photos, either fetched from a
 * local server or already stored. Setting prepares a temporary home and the server, Scroll plays
 * one session in a World of its own and returns its Figures, and ScrollingPhotos reports them.
 * Setting must outlive each Scroll, which uses its files and its server.
 */
#include "assets/webimage/UrlImageLoader.h"
#include "assets/webimage/widgets/app/UrlImageUI.h"
#include "framework/core/bytes/Bytes.h"
#include "framework/ui/lists/QELVerticalTableView.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/NetworkState.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/output/Window.h"
#include "platform/net/HttpClient.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Random.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include <unistd.h>

using namespace game;
using namespace platform;
using namespace std::chrono_literals;

namespace
{
constexpr int PHOTOS = 200;
constexpr int PHOTO_SIDE = 256;
// Must equal _cellCountPerLine in LIST, as the last line is worked out from it.
constexpr int PER_LINE = 4;
constexpr float SECONDS_TO_THE_END = 5;
// Ends a run whose photos don't all arrive: 3600 frames are a minute at 60 a second.
constexpr int MOST_FRAMES = 3600;

constexpr const char* LIST = R"(
<Canvas>
    <ScrollRectEx name="Photos" content="Viewport/Content" viewport="Viewport" anchor="stretch">
        <PhotoList _templateCell="Cell" _cellCountPerLine="4" _cellSpace="8 8"/>
        <Picture name="Viewport" anchor="stretch">
            <Object name="Content" anchor="stretch top" pivot="0.5 1" size="0 600">
                <QELBaseTableViewCell name="Cell" size="170 170">
                    <Picture/>
                    <UrlImageUI _maskingSprite="mask"/>
                </QELBaseTableViewCell>
            </Object>
        </Picture>
    </ScrollRectEx>
</Canvas>)";

class PhotoList final : public QELVerticalTableView
{
public:
    std::string address; // The address of all photos, without their number.
    int arrived = 0;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override
    {
        // A failed answer adds 0. An answer counts even if the cell has moved on to another index,
        // since the widget passes on each one.
        cell.Get<UrlImageUI>()->SetImage(address + std::to_string(index),
                                         [this](bool hasPicture) { arrived += hasPicture; });
    }
};
FIELDS(PhotoList)

// Grainy, so that it is as hard to pack as a photo.
Image Photo(int side)
{
    Generator grain(1);
    Image image(side, side);
    // Each pixel has four bytes, the last of them alpha, which stays 255. The others get half the
    // column plus grain: at side 256 the last column gives 127, so that the sum stays below 160
    // and fits a byte.
    for (size_t i = 0; i < image.pixels.size(); ++i)
        image.pixels[i] = static_cast<uint8_t>(i % 4 == 3 ? 255 : i / 4 % side / 2 + grain.Range(0, 32));
    return image;
}

// A home with the list's resources, and a server with its photos.
class Setting
{
public:
    Setting()
    {
        Paths::SetHome(_home);
        // The list's template and its mask are then found in the temporary home, where they are
        // written next.
        setenv("RESOURCES", _home.c_str(), 1);
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        Files::Write(_home + "/List.xml", LIST);
        // Has half the photos' side, so the widget must scale each photo from 256 to 128 pixels
        // before it takes over the mask's alpha.
        Files::Write(_home + "/mask.png", AsText(Photo(PHOTO_SIDE / 2).EncodePng()));
        NetRules::SetDevelopment(true);
        NetworkState::Use(std::make_shared<FixedNetworkState>());
        // The photo is encoded once, and the handler returns the same bytes for each request. The
        // photos differ only in their addresses.
        server.Route("/photos/", [file = std::string(AsText(Photo(PHOTO_SIDE).EncodeJpeg(85)))](
                                     const LocalServer::Request&) { return file; });
    }
    ~Setting()
    {
        Files::Remove(_home);
        Paths::SetHome("");
        setenv("RESOURCES", _resources.c_str(), 1);
    }

    LocalServer server;

private:
    // Members are initialized before the constructor's body runs, so this still holds the earlier
    // folder, which the destructor puts back.
    const std::string _resources = Paths::Resources();
    // The process number keeps programs that run at the same time out of each other's folder.
    const std::string _home = std::filesystem::temp_directory_path() / ("photos-" + std::to_string(getpid()));
};

// That this thread has worked: what other programs take of the machine doesn't count.
double OwnSeconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// What one Scroll has measured. The times are in seconds, and those without a clock in their name
// are this thread's processor time.
struct Figures
{
    int frames = 0;
    double seconds = 0; // of all frames
    double longestFrame = 0;
    double longestByClock = 0; // with all waiting, for the disk too
    int mostInMemory = 0;
    int arrived = 0;
};

// One start of the program, in which the list opens and scrolls to its end at 60 frames a second,
// until all photos have come. What the graphics driver does with each picture comes after and isn't counted.
Figures Scroll(const LocalServer& server)
{
    World world;
    Window window({"Photos", 720, 1280});
    UrlImageLoader::Instance().Init({});
    Instantiate("List");
    PhotoList& list = *world.FindBehaviour<PhotoList>();
    list.address = server.Url("/photos/");
    HttpClient::Send(HttpRequest::Get(server.Url())); // a game has called its server long before
    window.Frame(world);

    Figures figures;
    // Stops at the last photo or at the frame limit, so the number of frames differs between runs
    // and the sum has to be divided by it.
    for (; list.arrived < PHOTOS && figures.frames < MOST_FRAMES; ++figures.frames)
    {
        const auto start = std::chrono::steady_clock::now();
        const double workedBefore = OwnSeconds();
        // Filling the list belongs to the first measured frame, so its cost can show up as the
        // longest one.
        if (figures.frames == 0)
        {
            list.SetTotalCellCount(PHOTOS);
            list.Refresh();
            // Lines count from 0, so 200 / 4 - 1 = 49 is the last.
            list.LocateCell(PHOTOS / PER_LINE - 1, PhotoList::ERangeAnchor::BACK, SECONDS_TO_THE_END);
        }
        world.Step();
        const double seconds = OwnSeconds() - workedBefore;
        const std::chrono::duration<double> byClock = std::chrono::steady_clock::now() - start;
        figures.longestByClock = std::max(figures.longestByClock, byClock.count());
        figures.seconds += seconds;
        figures.longestFrame = std::max(figures.longestFrame, seconds);
        // Read after the step and before the wait, once a frame; the greatest value is kept.
        figures.mostInMemory = std::max(figures.mostInMemory, UrlImageLoader::Instance().Pool().Count());
        SDL_RenderPresent(Device::Current());
        // Counted from the frame's start: after 5 ms of work it sleeps for about 11.7 ms, and
        // after more than 16.667 ms not at all. Without the pause the frames would outrun the
        // photos' arrival.
        std::this_thread::sleep_until(start + 16'667us);
    }
    figures.arrived = list.arrived;
    return figures;
}

// The time is that of an average frame.
void ScrollingPhotos(benchmark::State& state, bool areStored)
{
    const Setting setting;
    // This run isn't reported. It leaves its photos in the home that the measured run then shares.
    if (areStored)
        Scroll(setting.server);
    for (auto _ : state)
    {
        const Figures figures = Scroll(setting.server);
        // SetIterationTime takes seconds, whatever unit is printed: 3 seconds of work in 600
        // frames give 0.005, shown as 5 ms.
        state.SetIterationTime(figures.seconds / figures.frames);
        state.counters["longest frame, ms"] = figures.longestFrame * 1000;
        state.counters["by the clock"] = figures.longestByClock * 1000;
        state.counters["most in memory"] = figures.mostInMemory;
        state.counters["arrived"] = figures.arrived;
    }
}
// A single iteration, because a second one in the same home would find the photos of the first.
BENCHMARK_CAPTURE(ScrollingPhotos, FromTheWeb, false)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);
// Differs only in the run that goes before, so the two results can be compared directly.
BENCHMARK_CAPTURE(ScrollingPhotos, FromStorage, true)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);
}
