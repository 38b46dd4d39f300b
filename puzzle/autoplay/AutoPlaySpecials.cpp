// How the automatic player uses special blocks.
#include "puzzle/autoplay/AutoPlayScore.h"
#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/autoplay/IGAutoPlayController.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataResult.h"

namespace game
{
using Special = EBlockObjectTypeValue::Special;

// Weighs the taught moves, the swaps and the single use of each special block, and returns the
// candidate with the highest score. Of equal scores the first one found stays, as a later one must
// be greater. If nothing beats the default result, that is what the caller gets.
IGAutoPlayController::AutoPlayResultData IGAutoPlayController::CheckSpecialBlock(const AutoPlayScore& score)
{
    const Board& board = *CreatedBoard();
    CellList specials;
    int partner = -1;
    IGIndexFindHelper::CheckAvaiableSpecialBlock(Engine(), specials, partner, false);

    AutoPlayResultData best;
    const auto consider = [&best](const AutoPlayResultData& candidate)
    {
        if (candidate.Score > best.Score)
            best = candidate;
    };
    for (const int cell : specials)
    {
        const BlockObject& special = *board.Get<BlockObject>(cell);
        // This one is played at once, whatever has been found before. Only FromIndex is set, so
        // Score says nothing about it.
        if (special.TypeValue() == Special::SPECIAL_7T)
            return {.FromIndex = cell};
        // A taught move only prepares a combination, which takes another turn to play.
        if (IGData::Result::RemainTurn > 1)
            consider(MakeableCombineSpecialBlock(cell));

        // ScoreSwap reads this only when the neighbour is special, so a value left by an earlier
        // neighbour doesn't change the score of a normal block.
        uint8_t combination = Special::NONE; // What it makes with the last special block beside it.
        for (const int neighbour : SwapPartners(cell))
        {
            const BlockObject& other = *board.Get<BlockObject>(neighbour);
            if (EBlockObjectType::IsSpecial(other.Type()))
                combination =
                    IGIndexFindHelper::GetSpecialCombineType(special.TypeValue(), other.TypeValue());
            consider({ScoreSwap(score, special, other, combination), cell, neighbour});
        }
        // A combination at hand rules out the single use, even one that would score more.
        if (combination == Special::NONE)
            consider(CheckSpecialSingleBlock(score, cell));
    }
    return best;
}

// The neighbours that the special block on a cell can be swapped with. A swap that the rules refuse
// changes nothing, and would be chosen again for ever.
std::vector<int> IGAutoPlayController::SwapPartners(int cell) const
{
    const Board& board = *CreatedBoard();
    const bool isMirrorBall = board.Get<BlockObject>(cell)->TypeValue() == Special::SPECIAL_5L;
    std::vector<int> partners;
    for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
    {
        const int neighbour = IGData::Coordinate::GetWorldIndexByDirection(cell, direction);
        const auto* block = board.Get<BlockObject>(neighbour);
        if (!block || !block->MainComponent().Has(TileObjectComponentData::TOUCHABLE))
            continue;
        // SPECIAL_5L needs a normal or a special block to swap with. The others take any touchable
        // block, as long as no obstacle lies on its cell and no boundary blocks the way.
        const bool hasColour =
            EBlockObjectType::IsNormal(block->Type()) || EBlockObjectType::IsSpecial(block->Type());
        if ((hasColour || !isMirrorBall) && !board.Get<ObstacleObject>(neighbour) &&
            !Engine().IsBlockedBoundary(cell, neighbour))
            partners.push_back(neighbour);
    }
    return partners;
}

// Scores a swap by what the neighbour is. For a normal neighbour only SPECIAL_5L gets a score
// here; the other kinds give 0, and CheckSpecialSingleBlock weighs their moves by the range they
// would have after the swap.
int IGAutoPlayController::ScoreSwap(const AutoPlayScore& score, const BlockObject& special,
                                    const BlockObject& neighbour, uint8_t combination)
{
    const std::array swapped{special.Index(), neighbour.Index()};
    if (EBlockObjectType::IsSpecial(neighbour.Type()))
    {
        const auto& known = IGAPController::it().Config().CombinePatterns;
        const auto entry = known.find(combination);
        // A weight from the configuration goes before any measuring. Without one, the combined
        // range is measured around the neighbour's cell.
        return entry != known.end()
                   ? entry->second
                   : ScoreRange(score, neighbour, combination, neighbour.Index(), combination, swapped);
    }
    if (special.TypeValue() != Special::SPECIAL_5L)
        return 0;
    CellList colour;
    IGIndexFindHelper::GetNormalBlockIndexByType(*CreatedBoard(), colour, neighbour.TypeValue(), -1, true);
    // Scored as a match and not as a special block: obstacles beside the coloured blocks count,
    // and wood doesn't.
    return score.CalcObjectPriority(colour, false, swapped);
}

// A special block on its own can be tapped, or moved first.
IGAutoPlayController::AutoPlayResultData
IGAutoPlayController::CheckSpecialSingleBlock(const AutoPlayScore& score, int cell)
{
    const BlockObject& special = *CreatedBoard()->Get<BlockObject>(cell);
    const uint8_t kind = special.TypeValue();
    AutoPlayResultData best;
    // A tap has no target cell, and is a candidate only if it is worth something.
    if (const int worth = ScoreRange(score, special, kind, cell, Special::NONE, std::array{cell}); worth > 0)
        best = {.Score = worth, .FromIndex = cell};
    for (const int neighbour : SwapPartners(cell))
    {
        // The blocks really change places on the board, because the score reads it live. The same
        // swap after the measuring puts them back, so nothing may leave the loop between the two.
        Engine().SwapTileObjects(ETileObjectAttr::BLOCK, cell, neighbour);
        const int worth =
            ScoreRange(score, special, kind, neighbour, Special::NONE, std::array{cell, neighbour});
        Engine().SwapTileObjects(ETileObjectAttr::BLOCK, cell, neighbour);
        // A move has to be worth more than the tap; at equal worth the block is used where it
        // stands.
        if (worth > best.Score)
            best = {worth, cell, neighbour};
    }
    return best;
}

// What a special block or a combination sweeps, and where the first of its projectiles would go.
int IGAutoPlayController::ScoreRange(const AutoPlayScore& score, const BlockObject& shooter, uint8_t range,
                                     int center, uint8_t combination, std::span<const int> swapped)
{
    CellList cells;
    IGIndexFindHelper::GetSpecialRemoveRange(range, cells, center);
    if (shooter.TypeValue() == Special::SPECIAL_22)
    {
        CellList targets;
        // This is the remove controller's own list and not a copy. It is emptied after the trial,
        // so that no entry stays behind in it.
        std::vector<int>& used = Engine().RemoveController()->ProjectileUsedList();
        const int count = IGIndexFindHelper::GetProjectileCount(ETileObjectAttr::BLOCK, shooter.Type(),
                                                                shooter.TypeValue(), combination);
        IGIndexFindHelper::GetPriorityOrderIndex(*CreatedBoard(), targets, count, used, cells);
        used.clear();
        // Only the first target is added to the range, even when `count` is higher.
        if (targets.Length() > 0)
            cells.Add(targets[0]);
    }
    // The special blocks that are used up must not score for themselves: MeasureBlockObject gives
    // 5 for any special block in the cells. In a combination, the second one stands on swapped[0],
    // the cell the swap starts from.
    cells.Remove(center);
    if (combination != Special::NONE)
        cells.Remove(swapped[0]);
    return score.CalcObjectPriority(cells, true, swapped);
}
}
