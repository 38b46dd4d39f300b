// Frames and memory from the first start to the end of the last stage.
//
// A frame's time is the processor time of the game's thread until its picture is queued, uploads of
// textures included. The driver gets the queue between the frames, and fills no pixels.
//
// The game's memory is the heap of the undrawn run, which has the stand-in server in it, and the textures
// of the drawn one. The heap of the drawn run holds those textures, and all that a driver in software needs.
// The pictures of the episodes are part of both figures, and are also told apart.
#include "app/navigation/SceneLoading.h"
#include "bench/Driver.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/bundle/BundleFiles.h"
#include "platform/draw/pictures/Atlas.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Episode.h"
#include "tests/player/Evening.h"
#include "tests/player/Sight.h"

#include <benchmark/benchmark.h>

#include <filesystem>
#include <malloc.h>
#include <numeric>
#include <sys/resource.h>

namespace
{
using Drawn = player::Handset::Drawn;

constexpr int LAST_STAGE = 16;
constexpr int SETTLED_STAGE = 3;
constexpr double USUAL_MS = 2;
constexpr double LONGEST_MS = 16;
constexpr double MEGABYTE = 1024 * 1024;

double ThreadMilliseconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

double AllocatedMegabytes()
{
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / MEGABYTE;
}

double PeakResidentMegabytes()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return static_cast<double>(usage.ru_maxrss) * 1024 / MEGABYTE;
}

bool IsLoading()
{
    return !game::LobbyScene::Instance() || game::SceneLoading::IsActive();
}

// Frames are counted by their time in steps, so that the count takes no memory as the game goes on.
class FrameTimes
{
public:
    void Add(double ms)
    {
        ++_counts[std::min(static_cast<size_t>(ms / STEP_MS), _counts.size() - 1)];
        ++_total;
        _longest = std::max(_longest, ms);
    }

    double Percentile(double share) const
    {
        size_t step = 0;
        for (int count = 0; count < share * _total; ++step)
            count += _counts[step];
        return static_cast<double>(step) * STEP_MS;
    }
    double Over(double ms) const
    {
        return std::reduce(_counts.begin() + std::lround(ms / STEP_MS), _counts.end());
    }
    double Total() const { return _total; }
    double Longest() const { return _longest; }

private:
    static constexpr double STEP_MS = 0.01;

    std::array<int, 2000> _counts{};
    int _total = 0;
    double _longest = 0;
};

struct Megabytes
{
    double heap = 0;
    double textures = 0;
};

// Of each episode reached: the packed pages in its bundle, the pages on the device, and the sky, which
// is cut out of its page and lies in both places.
Megabytes EpisodePictures()
{
    using game::ServerStatics::Episode;
    Megabytes sum;
    for (const auto& episode : Episode::GetEnabledAllEPisode())
    {
        const std::string path = "art/" + episode->episode_img;
        const platform::BundleFiles* bundle = platform::BundleFiles::Supplying(path + ".json");
        if (!bundle || episode->start_stage > game::ServerModel::Instance().currentStage())
            continue;
        for (const auto& [file, bytes] : bundle->All())
        {
            if (file.starts_with(path + '-'))
                sum.heap += static_cast<double>(bytes.size()) / MEGABYTE;
        }
        const platform::Vec2 size = Episode::GetEpisodeBgImage(episode, -1).Size();
        const double sky = size.x * size.y * 4 / MEGABYTE;
        const int64_t pages = platform::Atlas::Load(episode->episode_img)->BytesOnDevice();
        sum.heap += sky;
        if (platform::Device::Current())
            sum.textures += sky + static_cast<double>(pages) / MEGABYTE;
    }
    return sum;
}

void NoteMemory(benchmark::State& state, int stage)
{
    const Megabytes all{AllocatedMegabytes(),
                        static_cast<double>(platform::Device::TextureBytes()) / MEGABYTE};
    const Megabytes episodes = EpisodePictures();
    const std::string when = " MB at " + std::to_string(stage);
    state.counters["heap" + when] = all.heap;
    state.counters["textures" + when] = all.textures;
    state.counters["heap less episodes" + when] = all.heap - episodes.heap;
    state.counters["textures less episodes" + when] = all.textures - episodes.textures;
}

void NoteTimes(benchmark::State& state, const FrameTimes& times)
{
    state.counters["frames"] = times.Total();
    state.counters["median ms"] = times.Percentile(0.5);
    state.counters["99 % ms"] = times.Percentile(0.99);
    state.counters["over 2 ms"] = times.Over(USUAL_MS);
    state.counters["over 16 ms"] = times.Over(LONGEST_MS);
    state.counters["longest ms"] = times.Longest();
}

void AllStages(benchmark::State& state, Drawn drawn)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    setenv("LP_NO_RAST", "1", 1);
    player::Evening evening(std::filesystem::temp_directory_path() / "all-stages-bench");
    evening.phone.settings.drawn = drawn;

    FrameTimes times;
    int stage = 1;
    evening.phone.aroundFrame = [&](const std::function<void()>& frame)
    {
        const bool wasLoading = IsLoading();
        const double start = ThreadMilliseconds();
        frame();
        const double ms = ThreadMilliseconds() - start;
        if (drawn == Drawn::ALWAYS)
            AwaitDriver();
        if (wasLoading || IsLoading())
            return;
        times.Add(ms);
        if (ms > LONGEST_MS / 2)
            std::printf("%5.1f ms at %.2f s, stage %d, %s %s\n", ms, evening.phone.Now(), stage,
                        game::LobbyScene::Instance()->CurrSceneType().c_str(),
                        player::Sight::TopPopup().c_str());
    };
    for (auto _ : state)
    {
        evening.player.StartAsGuestAt(1);
        for (; stage <= LAST_STAGE; ++stage)
        {
            evening.player.ClearStage();
            if (stage == SETTLED_STAGE || stage == LAST_STAGE)
                NoteMemory(state, stage);
        }
    }
    evening.phone.aroundFrame = {};
    NoteTimes(state, times);
    state.counters["peak resident MB"] = PeakResidentMegabytes();
}

BENCHMARK_CAPTURE(AllStages, Undrawn, Drawn::NEVER)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(AllStages, Drawn, Drawn::ALWAYS)->Unit(benchmark::kSecond)->Iterations(1);
}
