#include "puzzle/match/IGShuffleHelper.h"

#include "platform/time/Random.h"
#include "puzzle/match/IGMatchMaster.h"

#include <algorithm>
#include <deque>

namespace game
{
namespace
{
constexpr int FEWEST_OF_A_COLOUR = 4; // A colour gets at least so many cells, while there are any.

BitField128 Bit(int cell)
{
    return BitField128::One << cell;
}

std::vector<int> InRandomOrder(const BitField128& cells)
{
    std::vector<int> found;
    cells.ForEachBit([&](int cell) { found.push_back(cell); });
    platform::Random::Shuffle(found);
    return found;
}

std::vector<int> PlacesOfColours(const std::vector<BitBoard>& layers)
{
    std::vector<int> found;
    for (int i = 0; i < std::ssize(layers); ++i)
    {
        if (LayerSet::IsColour(layers[i]))
            found.push_back(i);
    }
    return found;
}

// Puts the colour on the cell unless that makes a match.
bool TryToCreate(BitBoard& layer, int cell)
{
    int column = 0, row = 0;
    layer.GetPosition(cell, column, row);
    if (layer.HasNeighbors101(column, row) || layer.HasNeighbors110(column, row) ||
        layer.HasNeighbors2x2(column, row))
        return false;
    layer.Set(cell);
    return true;
}

// Each colour in turn takes its share of the cells; the last layer takes all that it can. Answers the rest.
std::deque<int> DealShares(const BitField128& cells, std::vector<BitBoard>& layers)
{
    const int share = std::max(cells.BitCount() / static_cast<int>(layers.size()), FEWEST_OF_A_COLOUR);
    const std::vector<int> order = InRandomOrder(cells);
    std::deque<int> queue(order.begin(), order.end());
    for (const int colour : PlacesOfColours(layers))
    {
        int left = colour == std::ssize(layers) - 1 ? MatchArea::CELLS : share;
        for (size_t tries = queue.size(); tries > 0 && left > 0; --tries)
        {
            const int cell = queue.front();
            queue.pop_front();
            if (TryToCreate(layers[colour], cell))
                --left;
            else
                queue.push_back(cell);
        }
    }
    return queue;
}

// Each cell goes to the first colour that can take it. False when a colour had to refuse one.
bool DealRest(const std::deque<int>& cells, std::vector<BitBoard>& layers)
{
    const std::vector<int> colours = PlacesOfColours(layers);
    bool isClean = true;
    for (const int cell : cells)
    {
        const auto taker =
            std::ranges::find_if(colours, [&](int colour) { return TryToCreate(layers[colour], cell); });
        isClean = isClean && taker == colours.begin();
    }
    return isClean;
}

// The blocks that keep their colour: those that may not be shuffled, and those that have none.
BitField128 HeldCells(const LayerSet& window)
{
    BitField128 held = window.ImmovableBlocks | window.IgnoreShuffle;
    for (const BitBoard& layer : window.Blocks)
    {
        if (!LayerSet::IsColour(layer))
            held |= layer.Value;
    }
    return held;
}

// One attempt at dealing a window.
class Dealer
{
public:
    explicit Dealer(const LayerSet& window)
        : _window(window),
          _held(HeldCells(window)),
          _free(MatchArea::ALL & ~window.NotUsedTiles & ~_held),
          _colours(PlacesOfColours(window.Blocks))
    {
        for (const int colour : _colours)
            _window.Blocks[colour].Value &= _held;
    }

    const BitField128& FreeCells() const { return _free; }

    // With fewer cells there is nothing to plan: they get any colour.
    static constexpr int FEWEST_FOR_A_MOVE = 3;
    const LayerSet& Deal()
    {
        if (_free.BitCount() >= FEWEST_FOR_A_MOVE)
            InjectMatchablePattern(TryToFindMatchablePattern());
        BitField128 rest = _free;
        for (const int colour : _colours)
            rest &= ~_window.Blocks[colour].Value;
        IGShuffleHelper::CreateLayers(rest, _window.Blocks);
        return _window;
    }

private:
    // A move to be: the cells that wait for it and the one that it comes from, all of one colour.
    struct Plan
    {
        int colour = -1;
        BitField128 cells;
    };

    static Plan MakePlan(int colour, const MatchableTileData& move)
    {
        Plan plan{.colour = colour, .cells = Bit(move.From)};
        for (const int cell : move.FixedIndices)
            plan.cells |= Bit(cell);
        return plan;
    }

    Plan TryToFindMatchablePattern() const
    {
        if (_colours.empty())
            return {};
        // The shuffle plans with free blocks only, on both ends of the move.
        LayerSet closed = _window;
        closed.ImmovableBlocks = _held;
        const SwapWays ways(closed);

        // A deal may bring a move by chance.
        IGShuffleHelper::CreateLayers(_free, closed.Blocks);
        for (const int colour : _colours)
        {
            const BitBoard& layer = closed.Blocks[colour];
            if (layer.GetBitCount() < FEWEST_OF_A_COLOUR)
                continue;
            if (const auto move = FindMove(layer, ways); move.From >= 0)
                return MakePlan(colour, move);
        }
        // Blocks that stay may have a move already.
        for (const int colour : _colours)
        {
            if (const auto move = FindMove(_window.Blocks[colour], SwapWays(_window)); move.From >= 0)
                return MakePlan(colour, move);
        }
        // Else any move does that the free cells allow.
        const auto standing = std::ranges::find_if(_colours, [this](int colour)
                                                   { return !_window.Blocks[colour].Value.IsZero(); });
        const int colour = standing == _colours.end() ? _colours.back() : *standing;
        BitBoard paintable = _window.Blocks[colour];
        paintable.Merge(_free);
        const auto move = FindMove(paintable, ways);
        return move.From >= 0 ? MakePlan(colour, move) : Plan();
    }

    static MatchableTileData FindMove(const BitBoard& layer, const SwapWays& ways)
    {
        std::vector<MatchableMethod> methods(IGMatchMaster::SIMPLE_MATCHABLE_METHOD.begin(),
                                             IGMatchMaster::SIMPLE_MATCHABLE_METHOD.end());
        platform::Random::Shuffle(methods);
        return IGMatchMaster::GetMatchableBlock(layer, ways, methods);
    }

    // Sets the planned cells, and more of their colour away from them.
    void InjectMatchablePattern(const Plan& plan)
    {
        if (plan.colour < 0)
            return;
        BitBoard& layer = _window.Blocks[plan.colour];
        layer.Merge(plan.cells);
        const int share = _free.BitCount() / static_cast<int>(_colours.size());
        int missing = std::max(share, FEWEST_OF_A_COLOUR) - layer.GetBitCount();
        for (const int cell : InRandomOrder(_free & ~layer.Value & ~MatchArea::Around(layer.Value)))
        {
            if (missing <= 0)
                return;
            missing -= TryToCreate(layer, cell);
        }
    }

    LayerSet _window;
    const BitField128 _held;
    const BitField128 _free;
    const std::vector<int> _colours; // The places of the colours among the layers.
};

bool IsComplete(const LayerSet& window, BitField128 cells)
{
    for (const BitBoard& layer : window.Blocks)
        cells &= ~layer.Value;
    return cells.IsZero();
}

// Does one of these cells belong to a match?
bool HasMatch(const LayerSet& window, const BitField128& cells)
{
    std::vector<MatchedTileData> found;
    for (const BitBoard& layer : window.Blocks)
    {
        if (LayerSet::IsColour(layer))
            IGMatchMaster::GetMatchedBlocks(layer.Value & ~window.IgnoreMatching, {}, found);
    }
    return std::ranges::any_of(
        found, [&](const MatchedTileData& match)
        { return std::ranges::any_of(match.MatchedIndices, [&](int cell) { return cells.Has(cell); }); });
}

bool HasMove(const LayerSet& window)
{
    const SwapWays ways(window);
    std::vector<MatchableTileData> found;
    return std::ranges::any_of(window.Blocks,
                               [&](const BitBoard& layer)
                               {
                                   return LayerSet::IsColour(layer) &&
                                          IGMatchMaster::GetMatchableBlocks(
                                              layer, ways, IGMatchMaster::SIMPLE_MATCHABLE_METHOD, found,
                                              true);
                               });
}
}

bool IGShuffleHelper::CanShuffle(const LayerSet& window)
{
    return !Dealer(window).FreeCells().IsZero();
}

bool IGShuffleHelper::Shuffle(LayerSet& window)
{
    if (!CanShuffle(window))
        return HasMove(window);

    constexpr int MOST_ATTEMPTS = 50;
    std::vector<BitBoard> withoutMove;
    for (int attempt = 0; attempt < MOST_ATTEMPTS; ++attempt)
    {
        Dealer dealer(window);
        const LayerSet& dealt = dealer.Deal();
        if (!IsComplete(dealt, dealer.FreeCells()) || HasMatch(dealt, dealer.FreeCells()))
            continue;
        if (HasMove(dealt))
        {
            window.Blocks = dealt.Blocks;
            return true;
        }
        withoutMove = dealt.Blocks;
    }
    if (!withoutMove.empty())
        window.Blocks = std::move(withoutMove);
    return false;
}

void IGShuffleHelper::CreateLayers(const BitField128& cells, std::vector<BitBoard>& layers)
{
    if (layers.empty())
        return;
    constexpr int MOST_DEALS = 16;
    std::vector<BitBoard> dealt;
    for (int deal = 0; deal < MOST_DEALS; ++deal)
    {
        dealt = layers;
        if (DealRest(DealShares(cells, dealt), dealt))
            break;
    }
    layers = std::move(dealt);
}
}
