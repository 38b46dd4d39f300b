/*
 * Puts itself around the frames of an evening to take their time and the memory in use. `Watch`
 * runs the frame, lets the driver catch up and notes the memory, then drops the time if the game
 * was loading and tells it if it was long. `NoteTimes` turns the collected times into counters at
 * the end.
 */
#include "bench/journeys/WatchedEvening.h"

#include "bench/Driver.h"
#include "bench/ThreadTime.h"
#include "bench/journeys/Memory.h"
#include "lobby/scene/LobbyScene.h"
#include "shell/curtain/SceneLoading.h"
#include "tests/player/Sight.h"

#include <cstdio>
#include <filesystem>

namespace
{
constexpr double LONGEST_MS = 8;

// Called for the base class's argument, so the variables are set before `Evening` is built.
std::string WithoutPixels(const std::string& name)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    setenv("LP_NO_RAST", "1", 1);
    return std::filesystem::temp_directory_path() / name;
}

bool IsLoading()
{
    return !game::LobbyScene::Instance() || game::SceneLoading::IsActive();
}
}

WatchedEvening::WatchedEvening(const std::string& name) : Evening(WithoutPixels(name))
{
    phone.settings.drawn = player::Handset::Drawn::ALWAYS;
    // Holds `this`, so the evening has to stay where it was made.
    phone.aroundFrame = [this](const std::function<void()>& frame) { Watch(frame); };
}

void WatchedEvening::Watch(const std::function<void()>& frame)
{
    // Asked before and after the frame, since loading can begin or end within it. A missing lobby
    // scene counts as loading too, and the output below relies on that.
    const bool wasLoading = IsLoading();
    const double ms = MillisecondsOf(frame);
    AwaitDriver();
    _mostMegabytes = std::max(_mostMegabytes, Memory::OfGameNow());
    if (wasLoading || IsLoading())
        return;
    _times.Add(ms);
    if (ms > LONGEST_MS)
        std::printf("%5.1f ms at %.2f s, %s %s\n", ms, phone.Now(),
                    game::LobbyScene::Instance()->CurrSceneType().c_str(), player::Sight::TopPopup().c_str());
}

void WatchedEvening::NoteTimes(benchmark::State& state, double usual) const
{
    state.counters["frames"] = _times.Count();
    state.counters["median ms"] = _times.Percentile(0.5);
    state.counters["99 % ms"] = _times.Percentile(0.99);
    state.counters["over the usual"] = _times.Over(usual);
    state.counters["over 8 ms"] = _times.Over(LONGEST_MS);
    state.counters["longest ms"] = _times.Longest();
}
