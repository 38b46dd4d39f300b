/*
 * Routes the records for removals, changes, ranges, edges and influences to the effects or
 * handlers that deal with them. A removal is sorted by skill first, then by the layer of its
 * target, then by type within the layer. Show passes the request on and gives up its list of
 * targets; ProcessToRemoveEffect disposes of the request afterwards on all paths. Targets without
 * an effect still go through start, trigger and completion in Co_RemoveAtOnce.
 */
#include "puzzle/effects/controllers/IGMonoRemoveController.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/time/Random.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/blocks/IGBombBlockEffect.h"
#include "puzzle/effects/blocks/IGCanBlockEffect.h"
#include "puzzle/effects/blocks/IGGotoGoalBlockEffect.h"
#include "puzzle/effects/blocks/IGHoneyBlockEffect.h"
#include "puzzle/effects/blocks/IGNormalBlockEffect.h"
#include "puzzle/effects/blocks/IGPuddingBlockEffect.h"
#include "puzzle/effects/blocks/IGTypeChangeEffect.h"
#include "puzzle/effects/moves/IGMatchEdgeEffect.h"
#include "puzzle/effects/skills/IGSkillRemoveEffect.h"
#include "puzzle/effects/specials/IGRemoveRangeEffect.h"
#include "puzzle/effects/specials/IGRemoveRangeTileEffect.h"
#include "puzzle/effects/specials/IGSpecialBlockEffect.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/blocks/BlockBombTypeAnimation.h"

namespace game
{
// Without a board the records are dropped.
template <class Record>
void IGMonoRemoveController::Consume(void (IGMonoRemoveController::*process)(const Record&))
{
    // Record is deduced from the parameter of the handler, so naming the handler in AdvanceTime
    // also picks the records to take. The board is looked up for each record, not once for the
    // batch.
    ConsumeRecords<Record>(
        [&](const Record& record)
        {
            if (CreatedBoard())
                (this->*process)(record);
        });
}

template <class Effect, class Record>
void IGMonoRemoveController::Forward(const Record& record)
{
    // No target and no callback: nothing in this controller waits for the end of these effects.
    Effects().ShowEffect<Effect>(nullptr, {}, record);
}

void IGMonoRemoveController::AdvanceTime(float)
{
    using Self = IGMonoRemoveController;
    // Does not go through Consume, which would drop the request without a board and never return
    // its list to the buffer. The record is also taken by non-const reference, because it is
    // changed on the way.
    ConsumeRecords<RequestRemoveEffect>([this](RequestRemoveEffect& request)
                                        { ProcessToRemoveEffect(request); });
    Consume(&Self::ProcessToRequestInfluenceToCloudEffect);
    Consume(&Self::ProcessToFinishedInfluenceToCloudEffect);
    Consume(&Self::ProcessToRequestInfluenceToStarEffect);
    Consume(&Self::ProcessToFinishedInfluenceToStarEffect);
    Consume(&Self::ProcessToRequestInfluenceToCandle);
    Consume(&Self::Forward<IGTypeChangeEffect, RequestChangeEffect>);
    Consume(&Self::Forward<IGRemoveRangeEffect, RequestRemoveRangeEffect>);
    Consume(&Self::Forward<IGRemoveRangeTileEffect, RequestRemoveRangeTileEffect>);
    Consume(&Self::Forward<IGMatchEdgeEffect, RequestMatchEdgeEffect>);
}

void IGMonoRemoveController::ProcessToRemoveEffect(RequestRemoveEffect& request)
{
    // The code below dereferences RemoveInfo without a test, so it has to exist before the target
    // is looked up.
    if (!request.RemoveInfo)
        request.RemoveInfo = IGEntityManager::MakeRecord<RemoveInfo>();
    const Board* board = CreatedBoard();
    // The target may be gone by now, or the board not ready. The request then gets no effect, only
    // the disposal below.
    if (TileObject* target = board ? board->GetTileObject(request.Attribute, request.Index) : nullptr)
        PlayRemoveEffect(*target, request);
    // Show has set ProjTargetIndexBufferId to 0 if an effect took the list, which keeps that list
    // from being given back while the effect uses it.
    request.Dispose(Mono().SharedIndexBuffer());
}

void IGMonoRemoveController::PlayRemoveEffect(TileObject& target, RequestRemoveEffect& request)
{
    // Tested before the layer, so a skill removes blocks, grounds, walls and obstacles with the
    // same effect.
    if (request.RemoveInfo->UseSkill)
        return Show<IGSkillRemoveEffect>(target, request);
    switch (target.Attribute())
    {
    case ETileObjectAttr::BLOCK:
        return RemoveBlock(target, request);
    case ETileObjectAttr::BOARD:
        return RemoveGround(target, request);
    case ETileObjectAttr::OBSTACLE:
        return RemoveObstacle(target, request);
    case ETileObjectAttr::BOUNDARY:
        return RemoveWall(target, request);
    default:
        return RemoveWithoutEffect(target, request);
    }
}

void IGMonoRemoveController::RemoveBlock(TileObject& block, RequestRemoveEffect& request)
{
    // A new block type needs a case here; until then it is removed without an effect, and an error
    // is logged.
    switch (block.Type())
    {
    case EBlockObjectType::NORMAL:
    case EBlockObjectType::SPECIAL:
        return PlayBlockObjectRemoveEffect(block, request);
    case EBlockObjectType::PUDDING:
        return Show<IGPuddingBlockEffect>(block, request);
    case EBlockObjectType::MACARON:
        return Show<IGHoneyBlockEffect>(block, request);
    case EBlockObjectType::GOTO_GOAL:
        return Show<IGGotoGoalBlockEffect>(block, request);
    case EBlockObjectType::CAN:
        return Show<IGCanBlockEffect>(block, request);
    case EBlockObjectType::BOMB:
    case EBlockObjectType::COUNTER_BOMB:
        // The bomb's own effect starts in any case; the counter attack is an extra and replaces
        // nothing.
        Show<IGBombBlockEffect>(block, request);
        return CounterAttack(block, *request.RemoveInfo);
    case EBlockObjectType::GHOST: // It is gone at once, in the blast that has reached it.
        StartRoutine(Co_RemoveAtOnce(block, request.RemoveInfo));
        return;
    default:
        return RemoveWithoutEffect(block, request);
    }
}

// In bonus time only special blocks score, and each of them is worth a coin.
void IGMonoRemoveController::PlayBlockObjectRemoveEffect(TileObject& block, RequestRemoveEffect& request)
{
    const bool isBonusTime = IGData::State::HasState(IGData::State::BONUS_TIME);
    const bool isSpecial = EBlockObjectType::IsSpecial(block.Type());
    // A special block scores at any time, a normal one only outside bonus time. So a normal block
    // removed in bonus time adds nothing, but still shows its effect below.
    if (isSpecial || !isBonusTime)
        EngineExtension::CreateEntityData(Score(EScore::ToScore(block.Type(), block.TypeValue())));
    if (isSpecial && isBonusTime)
        EngineExtension::CreateEntityData(CreateBonusCoinEffect{
            .Index = block.Index(), .Type = block.Type(), .TypeValue = block.TypeValue()});

    if (isSpecial)
        Show<IGSpecialBlockEffect>(block, request);
    else
        Show<IGNormalBlockEffect>(block, request);
}

// With some luck a defused bomb goes back to who has sent it.
void IGMonoRemoveController::CounterAttack(const TileObject& bomb, const RemoveInfo& info)
{
    VersusPort& versus = VersusPort::Current();
    // The draw comes last, so no random number is used up outside a versus game or for a bomb that
    // has gone off. The rate is a percentage: at 25 a draw of 10 sends the bomb back, while 25 or
    // 60 does not. At 0 none is sent.
    if (!IGDataPort::Current().IsVersusPlaying() || IGBombBlockEffect::HasGoneOff(info) ||
        platform::Random::Range(0.0f, 100.0f) >= versus.RoyalCounterRate())
        return;
    const auto* look = bomb.Look().GetRendererComponent<BlockBombTypeAnimation>(IGResources::BLOCK_TYPE_BOMB);
    const std::string sender = look ? look->SenderId : "";
    versus.SendAttackMessage(
        {.targetId = sender, .blockType = bomb.SubTypeValue(), .isCounter = true, .count = 1});
    VersusHudPort::Current().ShowAttack(Mono(), sender, bomb.Index());
}

// The rules wait for an answer whatever they remove, or the cell stays reserved for ever.
void IGMonoRemoveController::RemoveWithoutEffect(TileObject& target, const RequestRemoveEffect& request)
{
    platform::Log::Error(platform::Format("No effect shows how type {0} of layer {1} is removed.",
                                          target.Type(), target.Attribute()));
    // The same path that ghosts take on purpose, here after the error has been logged.
    StartRoutine(Co_RemoveAtOnce(target, request.RemoveInfo));
}

// The pointer is taken by value so that the coroutine shares ownership of the info, even if the
// request is gone by the time it is read. The target is only a reference and has to outlast the
// two frames.
platform::Routine IGMonoRemoveController::Co_RemoveAtOnce(TileObject& target,
                                                          std::shared_ptr<RemoveInfo> info)
{
    PostStart(target, *info);
    // Start, trigger and completion are posted in this order with a frame between them, so they
    // never fall into the same one.
    co_await platform::NextFrame();
    PostTrigger(target);
    co_await platform::NextFrame();
    PostComplete(target);
}
}
