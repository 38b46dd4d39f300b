// The special blocks that are left after a clear go off, one by one, or the player skips it.
#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/flights/IGBezier.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/clear/IGClearAnimationUI.h"
#include "puzzle/hud/clear/IGClearCoinUI.h"
#include "puzzle/hud/clear/IGSkipButtonUI.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
using platform::NextFrame;

// From now on blocks of all colours fall, so that chance matches become rare.
void IGMain::StartBonusTime()
{
    // The same constant serves as upper bound and as count, so the two can't drift apart when the
    // balance changes.
    constexpr int COLOURS = EConfig::Balance::RESPAWN_NORMAL_BLOCK_MAX_COUNT;
    // The old spawn data goes first, so that the new block types don't mix with those of the
    // stage.
    _engine->SpawnController()->ClearSpawnData();
    _engine->SpawnController()->GenerateRandomBlockTypes(1, COLOURS + 1, COLOURS);
    // A second request replaces the running routine; two loops side by side would ask for removals
    // at twice the pace.
    _bonusTime.Stop();
    _bonusTime = StartRoutine(Co_ProcessRemoveSpecialBlocks());
}

// Searches the board anew in each pass instead of working through one list, because a block that
// goes off can change what is left. The loop ends when the board is gone, or when no special block
// is left and board and effects have come to rest.
platform::Routine IGMain::Co_ProcessRemoveSpecialBlocks()
{
    constexpr float INTERVAL = 0.4f;
    while (const Board* board = _engine->CreatedBoard())
    {
        CellList cells;
        // Only cells[0] is used, so a limit of 1 is enough. Co_ProcessSkipBonusTime passes -1,
        // because it has to count them all.
        IGIndexFindHelper::GetSpecialBlockIndex(*board, cells, 1);
        if (cells.Length() > 0)
        {
            // This only asks for the removal by a record and then waits. Five blocks that go off
            // one by one take at least 5 * 0.4 = 2 seconds.
            EngineExtension::CreateEntityData(
                RequestSingleRemove{.Index = cells[0], .Attribute = BlockObject::LAYER});
            co_await platform::Seconds(INTERVAL);
        }
        else if (_engine->MovementController()->IsStabled() && _mono->ActivedEffectCount() <= 1)
        {
            // A skip ends the game with a ClearGame of its own, so this record must not come on
            // top of it.
            if (!IGData::State::HasState(IGData::State::SKIP_BONUS_TIME))
                EngineExtension::CreateEntityData(FinishedWaitStableToBonusTime{});
            co_return;
        }
        else
        {
            // No special block is in sight, but something still moves or plays. The next frame
            // looks again, as a new one may have come up by then.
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
    // Without a board nothing is scored and no ClearGame is created.
    if (!board)
        co_return;
    // Stopped before the count, so that the loop can't ask for the removal of a block that is paid
    // for here.
    _bonusTime.Stop();
    UIController().SkipBonusTimeUI().PlayAnimator(IGSkipButtonUI::HIDE);
    const int turns = _mono->StopBonusTurns();
    CellList specials;
    IGIndexFindHelper::GetSpecialBlockIndex(*board, specials, -1);
    // With 3 turns and 4 special blocks left, this adds 3 * SAVED_TURN + 4 * 500. The stars are
    // updated after it, so that they go by the new score.
    Result::Score += turns * EScore::SAVED_TURN + specials.Length() * SPECIAL_BLOCK_SCORE;
    Result::UpdateStarCount();
    // The turns are paid for, so the record takes them back as a negative number: 3 turns give
    // BonusTurn(-3).
    EngineExtension::CreateEntityData(BonusTurn(-turns));
    // Carries the new total, not the difference.
    EngineExtension::CreateEntityData(ChangedScore(Result::Score));
    // The rules stop before they can pass those turns on.
    UIController().TurnUI().SetTurnCount(0);
    UIController().TurnUI().PlayAnimator(IGTurnUI::NONE);

    _mono->OnSkipController();
    _engine->OnSkipController();
    // Clears the busy mark of every tile, whatever was under way there when the skip came.
    for (int i = 0; i < board->TileCount(); ++i)
        board->SetTileAsBusy(i, false);
    // ClearGame comes a frame after the score records, not together with them. HandleClear then
    // takes over.
    co_await NextFrame();
    EngineExtension::CreateEntityData(ClearGame{});
}

// ---- Coins

void IGMain::ProcessCreateBonusCoinEffect(const CreateBonusCoinEffect& request)
{
    constexpr float FLIGHT_TIME = 0.92f;
    if (IGData::State::HasState(IGData::State::SKIP_BONUS_TIME))
        return;
    // The first coin opens the bubble; later ones find it active and leave it alone.
    if (IGClearCoinUI* bubble = UIController().ClearCoinUI.Get(); bubble && !bubble->IsActive())
    {
        bubble->Show();
        bubble->PlayAnimator("IGClearCoinBubbleUI_Create_01");
    }

    const bool isMirrorBall = EBlockObjectType::IsSpecial(request.Type) &&
                              request.TypeValue == EBlockObjectTypeValue::Special::SPECIAL_5L;
    // A SPECIAL_5L block gives two coins, any other block one.
    for (int i = 0; i < (isMirrorBall ? 2 : 1); ++i)
    {
        const EffectPiece coin(IGObjectPoolManager::it().Dequeue<IGBaseAnimationObject>(
            IGResources::FX_BONUS_TIME_COIN_EFFECT, &GetObject()));
        // With no piece to be had, the remaining coins are dropped; one that already flies is not
        // affected.
        if (!coin)
            return;
        // Must come before the flight, which takes its start from coin.Position().
        coin.SetPosition(IGBaseEffect::CellPosition(request.Index));
        coin.Play("UI_Levelclear_Coin_Play_01");
        // The game may be gone when the coin lands 0.92 seconds later. The piece goes back to the
        // pool in any case, but the interface is only touched if the game still exists.
        IGBezier::it().PlayBezier3(*coin.GetObject(), {.Duration = FLIGHT_TIME, .Start = coin.Position()},
                                   [self = platform::Ref<IGMain>(this), coin]
                                   {
                                       IGBaseEffect::Enqueue(coin);
                                       if (self)
                                           self->CollectBonusCoin();
                                   });
    }
}

// A coin that was in flight when the player skipped still makes its sound, but no longer moves
// bubble or bottle.
void IGMain::CollectBonusCoin()
{
    PlaySfx("result_coin_bottle");
    if (IGData::State::HasState(IGData::State::SKIP_BONUS_TIME))
        return;
    if (IGClearCoinUI* bubble = UIController().ClearCoinUI.Get())
        bubble->PlayAnimator("IGClearCoinBubbleUI_Play_01");
    IGClearAnimationUI& bottle = UIController().ClearAnimationUI();
    bottle.PlayAnimator("UI_Coin_Bottle_Idle_01",
                        [&bottle] { bottle.PlayAnimator("UI_Coin_Bottle_Play_01"); });
}
}
