// How the possible-move controller reads the board.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/match/IGShuffleHelper.h"
#include "puzzle/match/LayerCode.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGData.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// A cell without an object counts as at rest.
bool IsAtRest(const TileObject* object)
{
    return !object || ETileObjectState::IsIdle(object->State());
}

// Does the block stand as the stage's design has it?
bool IsDesigned(const BlockObject& block, const ViewData& view)
{
    return block.Type() == view.GetBlockType(block.Index()) &&
           block.TypeValue() == view.GetBlockTypeValue(block.Index());
}

// A block that carries something can be shuffled only if what it carries can be too.
bool IsShuffleable(const BlockObject& block)
{
    return block.MainComponent().Has(Component::SHUFFLEABLE) &&
           (block.SubType() == EBlockObjectSubType::NONE || block.SubComponent().Has(Component::SHUFFLEABLE));
}

// One for each colour in play, in the order of the spawn rules.
std::vector<BitBoard> EmptyColours(const IGEngine& engine)
{
    std::vector<BitBoard> layers;
    for (const uint8_t colour : engine.SpawnController()->NormalBlockSpawnValues())
        layers.emplace_back(colour, MatchArea::WIDTH, MatchArea::HEIGHT);
    return layers;
}

// The layers of the colours in play exist beforehand and keep their places at the front. Any other
// code gets a new layer at the end when its first block turns up.
void Enter(std::vector<BitBoard>& layers, const BlockObject& block, int cell)
{
    const int code = LayerCode::Of(block.Type(), block.TypeValue());
    auto layer = std::ranges::find(layers, code, &BitBoard::Type);
    if (layer == layers.end())
        layer = layers.insert(layer, BitBoard(code, MatchArea::WIDTH, MatchArea::HEIGHT));
    layer->Set(cell);
}

// Indexed by the area's own side numbers, so the two ways of numbering directions needn't agree.
constexpr std::array<uint32_t, MatchArea::SIDES> WALL_SIDES = []
{
    std::array<uint32_t, MatchArea::SIDES> sides{};
    sides[MatchArea::LEFT] = EDirection::LEFT;
    sides[MatchArea::BOTTOM] = EDirection::BOTTOM;
    sides[MatchArea::RIGHT] = EDirection::RIGHT;
    sides[MatchArea::TOP] = EDirection::TOP;
    return sides;
}();
}

// Reads the window into `_layers`. It gives false without a board or view, or as soon as something
// in the window isn't at rest. `_layers` may then be half filled, so callers try again before they
// use it.
bool IGMatchableController::SettingLayers(const MatchWindow& window, bool isInit)
{
    const Board* board = CreatedBoard();
    const ViewData* view = IGData::CurrentStageViewData();
    if (!board || !view)
        return false;

    // Drops everything from the last reading. A colour without blocks still has its layer, empty,
    // so that a shuffle can know of it.
    _layers = {.Blocks = EmptyColours(Engine())};
    const BitField128 spawners = window.Cells(IGData::SpawnableIndices());
    for (int cell = 0; cell < MatchArea::CELLS; ++cell)
    {
        const BitField128 bit = BitField128::One << cell;
        const int world = window.ToWorldIndex(cell);
        const auto* block = board->Get<BlockObject>(world);
        const auto* obstacle = board->Get<ObstacleObject>(world);
        if (!IsAtRest(block) || !IsAtRest(obstacle))
            return false;

        // Walls are noted before cells without a usable block are passed over, so such cells have
        // theirs on record too.
        if (const auto* boundary = board->Get<BoundaryObject>(world))
        {
            for (int side = 0; side < MatchArea::SIDES; ++side)
            {
                if (boundary->DirectionValues().Has(WALL_SIDES[side]))
                    _layers.Walls[side] |= bit;
            }
        }
        // These cells enter no layer and none of the sets below. `NotUsedTiles` alone tells of
        // them, and `SwapWays` lets no block move there.
        if (!block || spawners.Has(cell) || EBlockObjectType::IsGhost(block->Type()))
        {
            _layers.NotUsedTiles |= bit;
            continue;
        }
        Enter(_layers.Blocks, *block, cell);
        // An obstacle stops its block from matching only if it has this component. Otherwise the
        // block can still be part of a match, though it can't be moved.
        if (!block->MainComponent().Has(Component::MATCHABLE) ||
            (obstacle && obstacle->MainComponent().Has(Component::INTERRUPT_MATCH)))
            _layers.IgnoreMatching |= bit;
        // On the first shuffle the blocks that the stage designed stay as they are; later it is
        // those that can't be shuffled. Under an obstacle a block stays in both cases.
        if (obstacle || (isInit ? IsDesigned(*block, *view) : !IsShuffleable(*block)))
            _layers.IgnoreShuffle |= bit;
        if (obstacle)
            _layers.ImmovableBlocks |= bit;
    }
    return true;
}

// The shuffle leaves blocks inside obstacles alone. Those of them that the stage leaves to chance get
// their colours here, so that they match neither each other nor what the stage has designed.
bool IGMatchableController::SetImmovableBlocks(const MatchWindow& window)
{
    // Needs a created board and a current view, as neither is tested here.
    const Board& board = *CreatedBoard();
    const ViewData& view = *IGData::CurrentStageViewData();
    std::vector<BitBoard> colours = EmptyColours(Engine());
    // The cells whose blocks get a new colour below.
    BitField128 seats;
    for (int cell = 0; cell < MatchArea::CELLS; ++cell)
    {
        const int world = window.ToWorldIndex(cell);
        const auto* block = board.Get<BlockObject>(world);
        const auto* obstacle = board.Get<ObstacleObject>(world);
        // Nothing has been painted yet at this point, so the caller can simply call again on a
        // later frame.
        if (!IsAtRest(block) || !IsAtRest(obstacle))
            return false;
        if (!block || !block->MainComponent().Has(Component::SHUFFLEABLE | Component::MATCHABLE))
            continue;
        if (IsDesigned(*block, view))
        {
            // Designed blocks go into the layers before any colour is chosen, so that the choice
            // can take them into account. A colour that isn't in play has no layer and is left
            // out.
            const auto layer = std::ranges::find(colours, block->TypeValue(), &BitBoard::Type);
            if (layer != colours.end())
                layer->Set(cell);
        }
        else if (obstacle && obstacle->MainComponent().Has(Component::INCLUDE_BLOCK))
            seats |= BitField128::One << cell;
    }
    // `colours` goes in with the designed blocks and is read back below with the seats filled.
    IGShuffleHelper::CreateLayers(seats, colours);
    // The layers hold designed blocks as well. The mask with `seats` keeps those from being
    // repainted.
    for (const BitBoard& layer : colours)
    {
        (layer.Value & seats)
            .ForEachBit(
                [&](int cell)
                {
                    board.Get<BlockObject>(window.ToWorldIndex(cell))
                        ->ChangeTypeTo(EBlockObjectType::NORMAL, LayerCode::BlockTypeValue(layer.Type),
                                       ETileDrawType::CREATED);
                });
    }
    return true;
}
}
