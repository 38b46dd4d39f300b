// The moves that testers have taught the automatic player: a match beside a special block that makes
// another one to combine it with.
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/autoplay/IGAutoPlayController.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using Special = EBlockObjectTypeValue::Special;
using Wisdom = IGAPConfigParser::Wisdom;

namespace
{
// A kind without an entry weighs 0, which also makes the product in MakeableCombineSpecialBlock 0.
int WeightOf(const BlockObject& special)
{
    const auto& weights = IGAPController::it().Config().SingePatterns;
    const auto entry = weights.find(special.TypeValue());
    return entry == weights.end() ? 0 : entry->second;
}

// One wisdom held against the surroundings of one special block.
class WisdomFit
{
public:
    // Turns the wisdom's offsets into cells around the special block. from_index must be a valid
    // index into from_pos. The wisdom is held by reference and has to outlive the fit.
    WisdomFit(const IGEngine& engine, const Wisdom& wisdom, int special)
        : _engine(engine),
          _board(*engine.SharedBoard()),
          _wisdom(wisdom),
          _special(special),
          from(At(wisdom.from_pos[wisdom.from_index])),
          to(At(wisdom.to_pos))
    {
    }

    // The weight of the special block that it brings in, at least the wisdom's own score; 0 when it
    // doesn't fit.
    int Measure() const
    {
        // The target cell is checked first: FreeBlock refuses -1, so the boundary checks below get
        // a real cell for `to`.
        const BlockObject* goal = FreeBlock(to);
        if (!goal || !goal->MainComponent().Has(TileObjectComponentData::TOUCHABLE) ||
            EBlockObjectSubType::IsNote(goal->SubType()) ||
            (EBlockObjectType::IsSpecial(goal->Type()) && goal->TypeValue() == Special::SPECIAL_5TL))
            return 0;
        if (from == -1 || _engine.IsBlockedBoundary(from, to) || HasWallBelow(to))
            return 0;

        int weight = 0;
        // A position equal to a default Cell means that the wisdom names no second special block.
        // The weight then stays 0 and the wisdom's score decides.
        if (_wisdom.spec_block_pos != Cell())
        {
            const int cell = At(_wisdom.spec_block_pos);
            const BlockObject* other = FreeBlock(cell);
            if (!other || !EBlockObjectType::IsSpecial(other->Type()) || HasWallBelow(cell))
                return 0;
            weight = WeightOf(*other);
        }
        const auto isOpen = [&](const Cell& cell)
        {
            // Picks the cells that must have no wall below them: those in the target's column with
            // a greater y, or with any y once a second special block has weight, and those in the
            // special block's own column if same_pos has entries.
            const bool falls = (cell.x == _wisdom.to_pos.x && (cell.y > _wisdom.to_pos.y || weight > 0)) ||
                               (cell.x == 0 && !_wisdom.same_pos.empty());
            return !falls || !HasWallBelow(At(cell));
        };
        // The colour checks have to come first. They refuse cells outside the window, so
        // HasWallBelow is not called with -1 here.
        if (!HaveOneColour(_wisdom.same_pos) || !HaveOneColour(_wisdom.from_pos) ||
            !std::ranges::all_of(_wisdom.from_pos, isOpen) ||
            std::ranges::any_of(_wisdom.same_pos,
                                [this](const Cell& cell) { return cell.x == 0 && HasWallBelow(At(cell)); }))
            return 0;
        // The weight takes the place of the wisdom's score and is not added to it. A second
        // special block that weighs 0 falls back on that score.
        return weight > 0 ? weight : _wisdom.score;
    }

private:
    // -1 outside the window.
    int At(Cell offset) const
    {
        // Offsets count from the special block: with the block at (3, 4), an offset of (1, -2)
        // means (4, 2).
        const Cell origin = IGData::Coordinate::WorldIndexToCoord(_special);
        const int x = origin.x + offset.x, y = origin.y + offset.y;
        return IGData::Coordinate::ContainsScreen(x, y) ? IGData::Coordinate::WorldCoordToIndex(x, y) : -1;
    }
    const BlockObject* FreeBlock(int cell) const
    {
        // The order matters: -1 is sorted out before the board is asked.
        const bool free = cell != -1 && _board.IsValidTile(cell) && !_board.Get<ObstacleObject>(cell);
        return free ? _board.Get<BlockObject>(cell) : nullptr;
    }
    bool HasWallBelow(int cell) const
    {
        // No cell below means no wall.
        const int below = IGData::Coordinate::GetWorldIndexByDirection(cell, EDirection::BOTTOM);
        return below != -1 && _engine.IsBlockedBoundary(cell, below);
    }
    bool HaveOneColour(const std::vector<Cell>& cells) const
    {
        // -1 stands for no colour yet, so the first block sets it. Values 2, 2, 3 fail at the
        // third block, and an empty list passes.
        int colour = -1;
        for (const Cell& cell : cells)
        {
            const BlockObject* block = FreeBlock(At(cell));
            if (!block || !EBlockObjectType::IsNormal(block->Type()) ||
                EBlockObjectSubType::IsNote(block->SubType()) ||
                (colour != -1 && colour != block->TypeValue()))
                return false;
            colour = block->TypeValue();
        }
        return true;
    }

    const IGEngine& _engine;
    const Board& _board;
    const Wisdom& _wisdom;
    const int _special;

public:
    // These two stay declared after _special, since their initialisers call At, which reads it.
    const int from;
    const int to;
};
}

// The first wisdom that fits is taken and not the best one, so their order in the configuration
// counts. An empty result means that none fits.
IGAutoPlayController::AutoPlayResultData IGAutoPlayController::MakeableCombineSpecialBlock(int special) const
{
    const int weight = WeightOf(*CreatedBoard()->Get<BlockObject>(special));
    for (const Wisdom& wisdom : IGAPController::it().Config().WisdomsPatterns)
    {
        const WisdomFit fit(Engine(), wisdom, special);
        const int other = fit.Measure();
        if (other <= 0)
            continue;
        platform::Log::Info(platform::Format("pattern found!! - id({0}), fromIndex({1}), toIndex({2})",
                                             wisdom.id, fit.from, fit.to));
        // Multiplied first and then halved in whole numbers: weights 5 and 3 give 7.
        return {weight * other / 2, fit.from, fit.to};
    }
    return {};
}
}
