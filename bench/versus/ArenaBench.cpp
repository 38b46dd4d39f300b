// What a frame costs in the heaviest moment of a game against others.
#include "assets/sound/SoundManager.h"
#include "bench/Driver.h"
#include "bench/ThreadTime.h"
#include "platform/device/Log.h"
#include "platform/draw/output/Window.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "server/statics/PackagedStatics.h"
#include "tests/server/FillModel.h"
#include "tests/versus/hud/EnterArena.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/bubbles/EnemyContainer.h"
#include "versus/match/offline/OfflineSocket.h"

#include <benchmark/benchmark.h>

namespace game
{
namespace
{
constexpr int BOTS = 19;
constexpr int BOMBS = 4;
constexpr const char* BOARD = R"(moves 9
stars 1 2 3
colours 1 2 3 4 5
fixed
collect 999 special 5
view
  o o o o o o o o
  o o o o o o o o
  o o o o o o o o
  o o o m o o o o
  o o o o o o o o
  o o o o o o o o
  o o o o o o o o
  o o o o o o o o
key
  m = special 4
)";
// The m is fourth in the fourth row. Both count from 1 here, and a row takes up 11 cells although
// the board shows only 8: 4 + 4 * 11 = 48. Its right-hand neighbour is 49.
constexpr int MIRROR_BALL = 4 + 4 * 11;

// The condition is asked before each step, so nothing moves if it holds already. There is no
// limit: a condition that never comes true keeps the loop going. Time passes by a sixtieth of a
// second per step, however long the step really takes.
template <class Condition>
void StepUntil(platform::World& world, platform::ManualClock& clock, Condition condition)
{
    while (!condition())
    {
        clock.Advance(1.0 / 60);
        world.Step();
    }
}

void Fetch(platform::World& world, platform::ManualClock& clock)
{
    PackagedStatics::Load(ELocaleCode::en);
    FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}");
    SoundManager::Instance().Initialize(SoundManager::CHANNEL_COUNT);
    SoundManager::Instance().Load();
    bool hasPictures = false;
    IGAssetBundleManager::it().Initialize([&] { hasPictures = true; });
    const platform::Task<> bars = platform::Atlas::Load("Versus/Bars")->Preload();
    const platform::Task<> pools = IGObjectPoolManager::it().Initialize();
    // The loads are started together and move on with the world's steps. Waiting here also keeps
    // hasPictures alive until the callback, which holds a reference to it, has set it.
    StepUntil(world, clock, [&] { return hasPictures && bars.IsDone() && pools.IsDone(); });
}

// Hands the attack straight to the match, as if it had come from that bot in the current topic.
void ThrowBomb(int bot)
{
    BlitzManager& match = BlitzManager::Instance();
    WSBattleData attack(WSBattleData::BATTLE_TYPE_ATTACK, match.Offline()->Room().Players()[bot]->UserId);
    // "7" is the player's own id, as Fetch puts it into the model; the two must change together.
    attack.SetTarget("7").SetValue(3).SetCount(1);
    match.OnBattle(match.CurrentTopic().Topic, attack);
}

void LiftBubbles()
{
    BlitzBars::Instance().Top->TargetContainer->ForEachEnemy(
        [](EnemyListItem& enemy)
        {
            enemy.SetActivePhysics(true);
            enemy.GetObject().SetPosition(enemy.GetObject().Position() + platform::Vec3(0, 200));
        });
}

// Bombs land, a mirror ball clears a colour, and all bubbles fall from higher up. Gives the milliseconds of
// our own work in each frame, drawing included.
std::vector<double> PlayMoment(platform::Window& window)
{
    // A fixed number, so that the rounds give lists of equal length that can be compared frame by
    // frame.
    constexpr int FRAMES = 120;
    const auto clock = std::make_shared<platform::ManualClock>();
    platform::Clock::Use(clock);
    platform::World world;
    Fetch(world, *clock);
    HeadlessGame game;
    EnterArena(game, ReadStageText(BOARD, 1).stage, BOTS);
    const BlitzManager& match = BlitzManager::Instance();
    // Entering the arena and the board's first moves are over before anything is measured.
    StepUntil(world, *clock, [&] { return match.GameState() == EGameState::PLAYING && game.IsSettled(); });
    // One frame is drawn unmeasured, so that what only the first drawing costs stays out.
    window.Frame(world);

    // All three loads are set off before the first measured frame, so that they fall together.
    LiftBubbles();
    for (int bot = 1; bot <= BOMBS; ++bot)
        ThrowBomb(bot);
    game.Swap(MIRROR_BALL, MIRROR_BALL + 1);
    std::vector<double> frames;
    for (int frame = 0; frame < FRAMES; ++frame)
    {
        frames.push_back(MillisecondsOf([&] { game.Frame(); }));
        // The wait for the driver stays outside the measured time, but keeps its work from running
        // into the next frame.
        AwaitDriver();
    }
    return frames;
}

// The time is the worst frame's. A busy machine lengthens single frames, so each counts with its best of some
// rounds.
void HeaviestMoment(benchmark::State& state)
{
    constexpr int ROUNDS = 3;
    platform::Log::SetConsole(platform::LogType::ERROR);
    platform::Window window({"bench", 360, 640});
    for (auto _ : state)
    {
        std::vector<double> best = PlayMoment(window);
        // Keeps the smallest time for each frame: one that took 4, 9 and 3 ms counts as 3. This
        // needs every round to play the same, which the manual clock helps with.
        for (int round = 1; round < ROUNDS; ++round)
            std::ranges::transform(best, PlayMoment(window), best.begin(), std::ranges::min);
        state.counters["mean, us"] = std::accumulate(best.begin(), best.end(), 0.0) / std::ssize(best) * 1e3;
        // The frames are in milliseconds, but the library wants seconds: 2.5 ms become 0.0025,
        // reported as 2500 us.
        state.SetIterationTime(std::ranges::max(best) / 1e3);
    }
}
BENCHMARK(HeaviestMoment)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(1);
}
}
