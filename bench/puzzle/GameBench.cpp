// Frames of whole games: rules, looks and effects together, undrawn.
#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "platform/scene/World.h"
#include "platform/time/Random.h"
#include "puzzle/autoplay/HeadlessGame.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/match/MatchWindow.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/model/text/StageText.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace game
{
namespace
{
// Runs a game without a window on a full board of nine by nine, settled before the first
// measurement. The world is declared before the game, so it is made first and destroyed last.
class BenchedGame
{
public:
    BenchedGame()
    {
        platform::Log::SetConsole(platform::LogType::ERROR);
        // A million moves and a goal of 999999 keep the game from ending during a long benchmark.
        std::string text = "moves 1000000\nstars 1 2 3\ncolours 1 2 3 4 5\ncollect 999999 special 5\nview\n";
        for (int row = 0; row < 9; ++row)
            text += "  o o o o o o o o o\n";
        _game.Start(ReadStageText(text, 1).stage, 1);
        _game.Settle();
    }

    // One frame, and how long it took.
    double Frame()
    {
        const auto start = std::chrono::steady_clock::now();
        _game.Frame();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }
    bool IsSettled() const { return _game.IsSettled(); }

    // Meant for a settled board. It runs a frame of its own that no measurement sees, then swaps
    // one of the found moves by chance; if none is found, the board stays as it is.
    void Play()
    {
        _game.Frame(); // Moves are searched for after the rest.
        const auto& moves = _game.Engine().MatchableController()->FoundMoves();
        if (moves.empty())
            return;
        const auto& move = moves[platform::Random::Range(0, static_cast<int>(moves.size()))];
        // Moves are given in the window's coordinates, while the swap takes indices of the world.
        const MatchWindow window = MatchWindow::OnScreen();
        _game.Swap(window.ToWorldIndex(move.From), window.ToWorldIndex(move.To));
    }
    // Takes the three lowest rows away, so that everything above them falls.
    void Drop()
    {
        // Takes 27 cells, with columns counted from 1 to 9. The request carries the buffer's id
        // instead of the cells themselves.
        FixedArray<int> cells = _game.Engine().SharedIndexBuffer()->Create();
        for (int y = 7; y < 10; ++y)
        {
            for (int x = 1; x < 10; ++x)
                cells.Add(IGData::Coordinate::WorldCoordToIndex(x, y));
        }
        EngineExtension::CreateEntityData(RequestRemove{.IndexBufferId = cells.UID()});
    }
    int CountMoving() const
    {
        int moving = 0;
        // A cell without a block is null and adds nothing.
        for (const TileObject* block : *_game.Board().GetTileObjectsByLayer(BlockObject::LAYER))
            moving += block && ETileObjectState::IsMoving(block->State());
        return moving;
    }

private:
    platform::World _world;
    HeadlessGame _game;
};

// Somebody plays without a pause: swaps, matches, special blocks, refills.
void BusyBoard(benchmark::State& state)
{
    BenchedGame game;
    for (auto _ : state)
    {
        // Choosing and swapping come before the clock starts; the work that they cause in the
        // frame is measured.
        if (game.IsSettled())
            game.Play();
        state.SetIterationTime(game.Frame());
    }
}
BENCHMARK(BusyBoard)->UseManualTime();

// Only the frames in which at least half of the board falls.
void FallingBoard(benchmark::State& state)
{
    constexpr int HALF = 40;
    BenchedGame game;
    int most = 0;
    for (auto _ : state)
    {
        // Overwritten by each frame of the loop. Frames with fewer than 40 blocks moving are
        // played but not reported, and the one that ends the loop gives the time.
        double time = 0;
        do
        {
            // The rows go only when the board is at rest, so that one fall is over before the next
            // begins.
            if (game.IsSettled())
                game.Drop();
            time = game.Frame();
            most = std::max(most, game.CountMoving());
        } while (game.CountMoving() < HALF);
        state.SetIterationTime(time);
    }
    state.counters["most blocks"] = most;
}
BENCHMARK(FallingBoard)->UseManualTime();
}
}
