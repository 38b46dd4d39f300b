// How the possible-move controller shuffles the blocks.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/match/IGShuffleHelper.h"
#include "puzzle/match/LayerCode.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
namespace
{
// What the animal carries stays above it.
void SetAnimalOrder(const BlockObject& block, int order)
{
    if (auto* animal = block.Look().GetRendererComponent(IGResources::BLOCK_TYPE_NORMAL))
        animal->SetSortingOrder(order);
}
}

// Makes the stage's first blocks a board to play on, window by window.
platform::Routine IGMatchableController::Co_InitShuffle()
{
    // Views have a border of one cell.
    const ViewData& view = *IGData::CurrentStageViewData();
    // Starts inside the border and moves on by whole areas, so no cell is shuffled in two windows.
    for (int left = 1; left < view.Col - 1; left += MatchArea::WIDTH)
    {
        for (int top = 1; top < view.Row - 1; top += MatchArea::HEIGHT)
        {
            const MatchWindow window(left, top);
            // Waits at least one frame for each window. The colours inside obstacles are set
            // first, because the reading after it must already contain them. If that reading
            // fails, both steps are done again.
            do
                co_await platform::NextFrame();
            while (!SetImmovableBlocks(window) || !SettingLayers(window, true));
            IGShuffleHelper::Shuffle(_layers);
            // `_layers` holds one window at a time, so it has to reach the board before the next
            // window is read.
            PaintWindow(window);
        }
    }
    // Reached after the last window; until then the controller isn't reported as stable.
    _awaitsInitShuffle = false;
    ClearHint();
    SetActiveController(true);
    SetStabled(true);
}

// Writes every layer back, not just the colours. The layer's code is split into the block's type
// and value again, and normal blocks are drawn as newly created.
void IGMatchableController::PaintWindow(const MatchWindow& window)
{
    for (const BitBoard& layer : _layers.Blocks)
    {
        const uint8_t type = LayerCode::BlockType(layer.Type);
        const uint8_t draw = EBlockObjectType::IsNormal(type) ? ETileDrawType::CREATED : ETileDrawType::IDLE;
        layer.Value.ForEachBit(
            [&](int cell)
            {
                auto* block = CreatedBoard()->Get<BlockObject>(window.ToWorldIndex(cell));
                block->ChangeTypeTo(type, LayerCode::BlockTypeValue(layer.Type), draw);
            });
    }
}

// Just puts up the notice. The blocks are moved by `Co_Shuffle`.
void IGMatchableController::DoShuffle(bool useSkill)
{
    if (CreatedBoard())
        EngineExtension::CreateEntityData(ShowShuffleUI{.UseSkill = useSkill});
}

platform::Routine IGMatchableController::Co_Shuffle(bool useSkill)
{
    constexpr float NOTICE_TIME = 0.93333334f;
    if (!CreatedBoard() || _isShuffling)
        co_return;
    // Set before the first wait, so a second call in the meantime ends at once.
    _isShuffling = true;
    DoShuffle(useSkill);
    // The moves found so far belong to the old arrangement.
    _allMatchableTileData.reset();
    Engine().SetAllControllersActive(false);
    SetStabled(false);
    co_await platform::Seconds(NOTICE_TIME);

    const MatchWindow window = MatchWindow::OnScreen();
    // Each failed reading lets the engine run for one frame and then stops it again.
    while (!SettingLayers(window, false))
    {
        // Something still moves: it has to come to rest, but nothing new may begin.
        Engine().SetAllControllersActive(true);
        Engine().SetSleepControllers(true);
        co_await platform::NextFrame();
        Engine().SetAllControllersActive(false);
    }
    ClearHint();
    // Changes `_layers` alone. The board still shows the old colours until the rings below are
    // painted.
    const bool hasMove = IGShuffleHelper::Shuffle(_layers);
    // The change spreads from the middle outwards, each ring waiting for the one before. With a
    // width of 9 the distances run from 0 to 4.
    for (int range = 0; range <= MatchArea::WIDTH / 2; ++range)
        co_await Co_DelayShuffle(range);

    Engine().SetAllControllersActive(true);
    Engine().TouchController()->TakeTouchesAgain();
    SetStabled(true);
    _isShuffling = false;
    // If no shuffle helps, another one wouldn't either. The board counts as searched.
    if (!hasMove && SettingLayers(window, false))
        _searchedLayers = _layers;
    // Comes last, when the controllers are active again and the new colours are on the board.
    CheckMatchable();
}

// Pairs each block at this distance from the middle with its colour after the shuffle. Blocks that
// can't move are left out, and so are layers that aren't colours.
std::vector<IGMatchableController::Repaint> IGMatchableController::Ring(int range) const
{
    const MatchWindow window = MatchWindow::OnScreen();
    const int centre = window.ToWorldIndex(MatchArea::CELLS / 2);
    std::vector<Repaint> ring;
    for (const BitBoard& layer : _layers.Blocks)
    {
        if (!LayerSet::IsColour(layer))
            continue;
        const uint8_t colour = LayerCode::BlockTypeValue(layer.Type);
        (layer.Value & ~_layers.ImmovableBlocks)
            .ForEachBit(
                [&](int cell)
                {
                    const int world = window.ToWorldIndex(cell);
                    if (IGData::Coordinate::GetDistanceBetweenIndexes(world, centre) == range)
                        ring.push_back({CreatedBoard()->Get<BlockObject>(world), colour});
                });
    }
    return ring;
}

platform::Routine IGMatchableController::Co_DelayShuffle(int range)
{
    const std::vector<Repaint> ring = Ring(range);
    // Stays 0 for an empty ring. Otherwise the time of the block drawn last counts for the whole
    // ring.
    float time = 0;
    for (const Repaint& change : ring)
    {
        TileDisplayObject& look = change.block->Look();
        SetAnimalOrder(*change.block, ESortingOrder::FX_BLOCK);
        look.Draw(ETileDrawType::SHUFFLE);
        time = look.TypeTimes().trigger;
    }
    co_await platform::Seconds(time);
    // The blocks take their new colours after the shared wait, when the shuffle drawing has
    // reached its trigger. What was raised above for the effect goes back to its usual order.
    for (const Repaint& change : ring)
    {
        change.block->ChangeTypeTo(EBlockObjectType::NORMAL, change.colour, ETileDrawType::SET_RENDERER);
        SetAnimalOrder(*change.block, ESortingOrder::OB_BLOCK_1);
    }
}
}
