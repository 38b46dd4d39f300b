// The special blocks that are left after a clear go off, one by one, or the player skips it.
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/game/IGMain.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/ports/HudPort.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataResult.h"
#include "puzzle/model/IGEntityManager.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"

namespace game
{
using platform::NextFrame;

// From now on blocks of all colours fall, so that chance matches become rare.
void IGMain::StartBonusTime()
{
    constexpr int COLOURS = EConfig::Balance::RESPAWN_NORMAL_BLOCK_MAX_COUNT;
    _engine->SpawnController()->ClearSpawnData();
    _engine->SpawnController()->GenerateRandomBlockTypes(1, COLOURS + 1, COLOURS);
    // A run that is still going is stopped first; two loops side by side would both request
    // removals and could both announce the end.
    StopRoutine("Co_ProcessRemoveSpecialBlocks");
    StartRoutine(Co_ProcessRemoveSpecialBlocks());
}

platform::Routine IGMain::Co_ProcessRemoveSpecialBlocks()
{
    constexpr float INTERVAL = 0.4f;
    // The board is asked for again after each wait, as it may have been replaced or be gone by
    // then. Without a board the loop ends and announces nothing.
    while (const Board* board = _engine->CreatedBoard())
    {
        CellList cells;
        // Searching afresh in each pass finds special blocks that have turned up since and passes
        // over those already gone. Only the first cell found is used.
        IGIndexFindHelper::GetSpecialBlockIndex(*board, cells, 1);
        if (cells.Length() > 0)
        {
            EngineExtension::CreateEntityData(
                RequestSingleRemove{.Index = cells[0], .Attribute = BlockObject::LAYER});
            // The pause follows each request, so ten blocks take at least four seconds.
            co_await platform::Seconds(INTERVAL);
        }
        else if (_engine->MovementController()->IsStabled() && _mono->ActivedEffectCount() <= 1)
        {
            // Rest means a stable board and at most one active effect. When the player has
            // skipped, the end isn't announced here, because Co_ProcessSkipBonusTime finishes with
            // ClearGame itself.
            if (!IGData::State::HasState(IGData::State::SKIP_BONUS_TIME))
                EngineExtension::CreateEntityData(FinishedWaitStableToBonusTime{});
            co_return;
        }
        else
        {
            // Something still moves or plays and may yet bring new special blocks, so the search
            // is repeated in the next frame.
            co_await NextFrame();
        }
    }
}

// What is left becomes points at once.
platform::Routine IGMain::Co_ProcessSkipBonusTime()
{
    constexpr int SPECIAL_BLOCK_SCORE = 500;
    using Result = IGData::Result;
    Board* board = _engine->CreatedBoard();
    if (!board)
        co_return;
    HudPort::Current().HideSkipButton();
    // The turns returned here are paid out as points below and taken off again by
    // BonusTurn(-turns).
    const int turns = _mono->StopBonusTurns();
    CellList specials;
    IGIndexFindHelper::GetSpecialBlockIndex(*board, specials, -1);
    // Three turns and four special blocks add 3 * SAVED_TURN + 2000. The stars are updated only
    // afterwards, so that these points can count towards them.
    Result::Score += turns * EScore::SAVED_TURN + specials.Length() * SPECIAL_BLOCK_SCORE;
    Result::UpdateStarCount();
    EngineExtension::CreateEntityData(BonusTurn(-turns));
    EngineExtension::CreateEntityData(ChangedScore(Result::Score));

    _mono->OnSkipController();
    _engine->OnSkipController();
    // Work that was cut short by the skip may have left cells marked as busy, so the marks are
    // taken off the whole board.
    for (int i = 0; i < board->TileCount(); ++i)
        board->SetTileAsBusy(i, false);
    // The records made above get a frame to be read before ClearGame follows.
    co_await NextFrame();
    EngineExtension::CreateEntityData(ClearGame{});
}
}
