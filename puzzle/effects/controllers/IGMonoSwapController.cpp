/*
 * Shows the three kinds of swap request as sliding blocks. A start and a return pass
 * IGSwapObjectEffect a callback that posts the matching Finished record, while a simple swap posts
 * nothing. Requests that arrive without a board are consumed and get no answer.
 */
#include "puzzle/effects/controllers/IGMonoSwapController.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/moves/IGSwapEffect.h"
#include "puzzle/effects/moves/IGSwapObjectEffect.h"
#include "puzzle/model/TileObjects.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
namespace
{
// The callback keeps its own copy of the swap, because the effect can end after the request record
// has been consumed.
template <class Answer>
IGBaseEffect::Callback Posting(const SwapInfo& swap)
{
    return [swap] { EngineExtension::CreateEntityData(Answer(&swap)); };
}

// A blast may have taken it on its way.
void DrawAnimal(const BlockObject* block, uint8_t drawType)
{
    // The block may also be null, as a swap need not have one on both sides.
    if (block && EBlockObjectType::IsNormal(block->Type()) && block->Look().IsActive())
        block->Look().Draw(drawType);
}

// Works on a copy, so the swap it was called with keeps its CombineBlock.
SwapInfo BothMoving(SwapInfo swap)
{
    swap.CombineBlock = false;
    return swap;
}
}

void IGMonoSwapController::AdvanceTime(float)
{
    ConsumeRecords<RequestSwapStartEffect>([this](const SwapInfo& swap) { ProcessSwapStart(swap); });
    ConsumeRecords<RequestSwapReturnEffect>([this](const SwapInfo& swap) { ProcessSwapReturn(swap); });
    ConsumeRecords<SimpleSwapEffect>([this](const SwapInfo& swap) { ProcessSimpleSwap(swap); });
}

void IGMonoSwapController::ProcessSwapStart(const SwapInfo& swap)
{
    if (!CreatedBoard())
        return;
    PlaySwap();
    Effects().ShowEffect<IGSwapEffect>(this, {}, swap.PrevIndex, swap.CurrIndex);
    // Only the answer is left to the callback of the object effect; the IGSwapEffect above runs
    // without one, and its end is not waited for.
    const auto arrived = [swap, answer = Posting<FinishedSwapStartEffect>(swap)]
    {
        DrawAnimal(swap.CurrBlockObject, ETileDrawType::IDLE); // The idle clip begins with a squash.
        answer();
    };
    Effects().ShowEffect<IGSwapObjectEffect>(this, arrived, swap);
}

void IGMonoSwapController::ProcessSwapReturn(const SwapInfo& swap)
{
    if (!CreatedBoard())
        return;
    PlaySfx("sfx_block_fail");
    for (const BlockObject* block : {swap.PrevBlockObject, swap.CurrBlockObject})
        DrawAnimal(block, ETileDrawType::TENSION_CENTER); // They shake their heads.
    // The answer carries the swap as requested; only the effect sees the copy with CombineBlock
    // cleared.
    Effects().ShowEffect<IGSwapObjectEffect>(this, Posting<FinishedSwapReturnEffect>(swap), BothMoving(swap));
}

void IGMonoSwapController::ProcessSimpleSwap(const SwapInfo& swap)
{
    if (CreatedBoard())
        Effects().ShowEffect<IGSwapObjectEffect>(this, {}, BothMoving(swap));
}
}
