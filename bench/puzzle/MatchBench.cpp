// What the match finder does when the board has changed, and the search for moves when it has settled.

#include "platform/time/Random.h"
#include "puzzle/match/IGMatchMaster.h"

#include <benchmark/benchmark.h>

namespace game
{
namespace
{
constexpr int COLOURS = 6;
constexpr int BOARDS = 64;

// Full boards of six colours. By chance there are three matches on each, unless they are refused.
std::vector<LayerSet> MakeBoards(bool matchless)
{
    // The fixed seed gives the same 64 boards in each run, so that results can be compared.
    platform::Generator random(1);
    std::vector<LayerSet> boards(BOARDS);
    for (LayerSet& board : boards)
    {
        // One layer for each colour, with colour 1 at index 0, so a number drawn below is an index
        // and not a colour.
        for (int colour = 1; colour <= COLOURS; ++colour)
            board.Blocks.emplace_back(colour, MatchArea::WIDTH, MatchArea::HEIGHT);
        // Cells are filled by rising index, so a colour is judged against the cells set before
        // this one. If it is refused, another is drawn for the same cell.
        for (int cell = 0; cell < MatchArea::CELLS; ++cell)
        {
            BitBoard* layer = nullptr;
            do
                layer = &board.Blocks[random.Range(0, COLOURS)];
            while (matchless && (layer->HasNeighborsVorH(cell) ||
                                 layer->HasNeighbors110(cell % MatchArea::WIDTH, cell / MatchArea::WIDTH) ||
                                 layer->HasNeighbors2x2(cell % MatchArea::WIDTH, cell / MatchArea::WIDTH)));
            layer->Set(cell);
        }
    }
    return boards;
}

void MatchesOfAFullBoard(benchmark::State& state)
{
    // Argument 0 asks for boards without matches, and 1 leaves them to chance. The two show what
    // the search costs when it finds nothing and when it has matches to write down.
    const std::vector<LayerSet> boards = MakeBoards(state.range(0) == 0);
    // Kept outside the loop, since `clear` leaves the memory in place and later rounds needn't
    // allocate it again.
    std::vector<MatchedTileData> found;
    size_t board = 0, matches = 0;
    for (auto _ : state)
    {
        found.clear();
        // The boards take turns, 0 to 63 and round again, so that the result doesn't hang on a
        // single one.
        for (const BitBoard& layer : boards[board++ % BOARDS].Blocks)
            IGMatchMaster::GetMatchedBlocks(layer.Value, {}, found);
        benchmark::DoNotOptimize(found.data());
        matches += found.size();
    }
    state.counters["matches"] = static_cast<double>(matches) / static_cast<double>(state.iterations());
}
BENCHMARK(MatchesOfAFullBoard)->ArgName("with matches")->Arg(0)->Arg(1);

void AllMovesOfAFullBoard(benchmark::State& state)
{
    // Without matches, as a board is once it has settled.
    const std::vector<LayerSet> boards = MakeBoards(true);
    std::vector<MatchableTileData> found;
    size_t board = 0, moves = 0;
    for (auto _ : state)
    {
        found.clear();
        const LayerSet& window = boards[board++ % BOARDS];
        // Made anew in each round, so it belongs to the measured time. It is built once for a
        // board and then shared by all six layers.
        const SwapWays ways(window);
        for (const BitBoard& layer : window.Blocks)
            IGMatchMaster::GetMatchableBlocks(layer, ways, IGMatchMaster::MATCHABLE_METHOD, found);
        benchmark::DoNotOptimize(found.data());
        moves += found.size();
    }
    // The mean for a board, which shows whether a change of speed comes with a change in what is
    // found.
    state.counters["moves"] = static_cast<double>(moves) / static_cast<double>(state.iterations());
}
BENCHMARK(AllMovesOfAFullBoard);
}
}
