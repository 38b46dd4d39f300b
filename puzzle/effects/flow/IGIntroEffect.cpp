/*
 * Hands out extra turns and special blocks when a stage starts or is continued. At a start the
 * chosen items come first, then the present of the winning streak; a continue gives the turns and
 * blocks of the ticket. For blocks, PickCells settles the places before a clip runs and
 * MakeSpecialBlocks changes them at its trigger. Turns are added to the counts in IGData::Result.
 * The steps are awaited one after another, so a later pick sees the blocks that an earlier one has
 * changed.
 */
#include "puzzle/effects/flow/IGIntroEffect.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/ui/effects/BezierEffector.h"
#include "platform/data/Format.h"
#include "platform/motion/Tween.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"
#include "server/statics/service/Systems.h"
#include "server/statics/shop/EItemType.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Result = IGData::Result;
using Special = EBlockObjectTypeValue::Special;

namespace
{
constexpr int PASSIVE_TURNS = 2;
constexpr int CONTINUE_TURNS = 5;

Vec2 MiddleOfBoard()
{
    // Whole division gives the middle tile when the count is odd: of 81 tiles, index 40.
    return IGData::Coordinate::ScreenIndexToPosition(EConfig::Screen::TILE_COUNT / 2);
}

// The table has an entry for the second ticket, for the third, and for all from the fourth on.
std::vector<uint8_t> KindsOfTicket(int ticket)
{
    constexpr int FIRST = 2;
    constexpr int LAST = 4;
    // Commas part the tickets, colons the kinds. With the default, ticket 2 gives 1 and 2, and
    // ticket 5 is treated as 4, which is place 2 and gives 4, 2 and 1.
    const auto entries =
        ServerStatics::Systems::GetOrDefault("continue_item_with_block", "1:2,4:3,4:2:1").arrayValue(',');
    const int place = std::min(ticket, LAST) - FIRST;
    // Ticket 1 gives place -1 and so no blocks. A table with too few entries also ends here
    // instead of being read past its end.
    if (place < 0 || place >= std::ssize(entries))
        return {};
    std::vector<uint8_t> kinds;
    for (const std::string_view text : StringHelper::Split(entries[place], ':'))
    {
        const uint8_t kind = QelExtensionMethod::ByteValue(text);
        // Numbers outside the special kinds are dropped one by one; the rest of the entry still
        // counts.
        if (kind >= Special::SPECIAL_22 && kind <= Special::SPECIAL_7T)
            kinds.push_back(kind);
    }
    return kinds;
}
}

Routine IGIntroEffect::Co_PlayEffect(bool isStart)
{
    if (!IGData::CurrentStageViewData())
        co_return;
    if (!isStart)
    {
        co_await Co_ContinueTicket();
        co_return;
    }
    co_await Co_ActiveSelectedPasiveItems();
    co_await Co_WinningSpecialBlocks();
}

// ---- What is handed out

Routine IGIntroEffect::Co_ActiveSelectedPasiveItems()
{
    using Item = IGData::Item;
    if (Item::Count() < 1)
        co_return;
    // All chosen items count as spent before the first clip runs.
    Result::OutgameItemSpent = Item::Count();
    if (Item::Contains(EItemType::PASSIVE_ITEM_3001))
        co_await Co_AdditionalTurn(PASSIVE_TURNS, true);

    Kinds kinds;
    if (Item::Contains(EItemType::PASSIVE_ITEM_3002))
        kinds = {Special::SPECIAL_4L, Special::SPECIAL_5TL};
    if (Item::Contains(EItemType::PASSIVE_ITEM_3003))
        kinds.push_back(Special::SPECIAL_5L);
    co_await Co_CreateSpecialBlockFromPassiveItem(kinds);

    if (!Item::Contains(EItemType::ROCKET))
        co_return;
    constexpr Vec2 MIDDLE{EConfig::Screen::RESOLUTION_WIDTH / 2, EConfig::Screen::RESOLUTION_HEIGHT / 2};
    PlaySfx("item_rocketboost");
    co_await Co_PlayOnce(DequeueAt(IGResources::FX_PASSIVE_ITEM_2_EFFECT, MIDDLE), "FX_passive_item2");
}

Routine IGIntroEffect::Co_WinningSpecialBlocks()
{
    using Brought = IGData::InputSpecialBlock;
    constexpr float UNTIL_IT_OPENS = 1.6f;
    if (Brought::AllCount() < 1)
        co_return;
    const EffectPiece present = DequeueAt(IGResources::FX_WINNING_STREAK, MiddleOfBoard());
    // The clip is chosen by blocks and items together: three in all play "start3".
    present.PlaySpine("start" + std::to_string(Brought::AllCount()));
    co_await Seconds(UNTIL_IT_OPENS);

    Kinds kinds;
    for (int i = 0; i < Brought::BlockCount(); ++i)
        kinds.push_back(Brought::Get(i));
    // Only the last item brought decides whether turns come along.
    const int item = Brought::GetItem(Brought::ItemCount() - 1);
    co_await Co_CreateItemFromWinningStreak(MiddleOfBoard(), kinds, item == EItemType::PASSIVE_ITEM_3001);
    Enqueue(present);
}

Routine IGIntroEffect::Co_ContinueTicket()
{
    co_await Co_AdditionalTurn(CONTINUE_TURNS, false);
    co_await Co_CreateSpecialBlockFromPassiveItem(KindsOfTicket(Result::TicketSpent));
}

// ---- Turns

Vec2 IGIntroEffect::TurnCounterPosition() const
{
    return Mono().UIController().TurnUI().GetObject().WorldPosition();
}

Routine IGIntroEffect::Co_AdditionalTurn(int turns, bool isPassiveItem)
{
    const Vec2 target = TurnCounterPosition();
    co_await Co_FlyTurns(turns, target);
    const EffectPiece arrival = DequeueAt(IGResources::FX_ADDITIONAL_TURN_EFFECT, target);
    PlaySfx("sfx_add_turn");
    // The counts change at the trigger of the arrival clip, not when the flight begins.
    co_await Seconds(arrival.Play("FX1_ItemTurn_effect").trigger);

    IGTurnUI& counter = Mono().UIController().TurnUI();
    // Passive turns also raise InitialTurn; turns from a continue raise only the remaining and
    // private counts.
    if (isPassiveItem)
    {
        AddPassiveTurns();
    }
    else
    {
        Result::RemainTurn += turns;
        Result::PrivateTurn += turns;
        counter.PlayAnimator(IGTurnUI::ADD_CONTINUE_5_TURN_COUNT);
    }
    // Asked for after PlayAnimator, so that the wait fits the clip just started.
    co_await Seconds(counter.GetCurrentAnimatorLength());
    Enqueue(arrival);
}

Routine IGIntroEffect::Co_FlyTurns(int turns, Vec2 target)
{
    constexpr float BULLET_SCALE = 1.4f;
    // Badge and bullet share this sprite: 5 turns give PlusItem_05.
    const std::string sprite = platform::Format("PlusItem_{0:D2}", turns);
    const EffectPiece badge = DequeueAt(IGResources::FX_ADDITIONAL_TURN_CREATE_EFFECT, MiddleOfBoard());
    badge.SetSprite("bullet", sprite);
    const ClipTimes times = badge.Play("FX1_ItemTurn_create");
    co_await Seconds(times.trigger);

    // Looked up after the wait, when the badge may be gone. Without it or its child, the bullet
    // starts from the middle of the board.
    const platform::Object* plus = badge ? badge.GetObject()->FindBelow("Plus") : nullptr;
    const Vec2 start = plus ? Vec2(plus->WorldPosition()) : MiddleOfBoard();
    const EffectPiece bullet = DequeueAt(IGResources::FX_ADDITIONAL_TURN_BULLET_EFFECT, start);
    bullet.SetSprite("bullet", sprite);
    bullet.SetScale({BULLET_SCALE, BULLET_SCALE});
    if (auto* flight = bullet.GetComponent<BezierEffector>())
    {
        // Both ends must be set before StartEffect.
        flight->m_EffectTypes.at(0).m_StartValue = start;
        flight->m_EffectTypes.at(0).m_EndValue = target;
        flight->StartEffect(0);
    }
    // Nothing reports the end of the flight; the rest of the badge's clip is the time it gets
    // before both pieces go back.
    co_await Seconds(times.AfterTrigger());
    Enqueue(badge);
    Enqueue(bullet);
}

// The counter shows them as two more than the stage has. They count from now on, also if another clip
// should take the place of the counter's before it ends.
void IGIntroEffect::AddPassiveTurns() const
{
    Mono().UIController().TurnUI().PlayAnimator(IGTurnUI::ADD_PASSIVE_ITEM_TURN_COUNT);
    Result::RemainTurn += PASSIVE_TURNS;
    Result::PrivateTurn += PASSIVE_TURNS;
    Result::InitialTurn += PASSIVE_TURNS;
}

// ---- Special blocks

std::vector<int> IGIntroEffect::PickCells(const Kinds& kinds) const
{
    // The search may find fewer cells than there are kinds. For three kinds and two normal blocks,
    // two cells come back and the last kind is dropped.
    CellList cells;
    if (!kinds.empty())
        IGIndexFindHelper::GetNormalBlockIndex(SharedBoard(), cells, static_cast<int>(kinds.size()), false);
    return {cells.begin(), cells.end()};
}

void IGIntroEffect::MakeSpecialBlocks(const std::vector<int>& cells, const Kinds& kinds) const
{
    // Runs over the cells, of which there must be no more than kinds, as both share the index.
    for (size_t i = 0; i < cells.size(); ++i)
    {
        auto* block = SharedBoard().Get<BlockObject>(cells[i]);
        // A block may have gone since its cell was picked. Its kind is then lost, not moved to
        // another cell.
        if (!block)
            continue;
        block->ChangeTypeTo(EBlockObjectType::SPECIAL, kinds[i], ETileDrawType::NONE);
        block->Look().Draw(ETileDrawType::IDLE);
    }
}

Routine IGIntroEffect::Co_CreateSpecialBlockFromPassiveItem(Kinds kinds)
{
    const std::vector<int> cells = PickCells(kinds);
    if (cells.empty())
        co_return;
    PlaySfx("sfx_change_block");
    std::vector<EffectPiece> flashes;
    ClipTimes times;
    // All flashes play the same clip, so the times of the last one hold for all.
    for (const int cell : cells)
        times = flashes.emplace_back(DequeueAt(IGResources::FX_PASSIVE_ITEM_CREATE_EFFECT, cell))
                    .Play("FX1_ItemCreate");
    co_await Seconds(times.trigger);
    MakeSpecialBlocks(cells, kinds);
    co_await Seconds(times.AfterTrigger());
    std::ranges::for_each(flashes, Enqueue);
}

Routine IGIntroEffect::Co_CreateItemFromWinningStreak(Vec2 start, Kinds kinds, bool hasTurns)
{
    const std::vector<int> cells = PickCells(kinds);
    std::vector<Vec2> targets;
    std::ranges::transform(cells, std::back_inserter(targets), CellPosition);
    // The counter is added to the targets only, not to the cells, so cells and kinds still match
    // by index.
    if (hasTurns)
        targets.push_back(TurnCounterPosition());
    // Turns alone are enough to go on; only without cells and turns is there nothing to show.
    if (targets.empty())
        co_return;

    PlaySfx("sfx_change_block");
    std::vector<EffectPiece> trails;
    float seconds = 0;
    for (const Vec2 target : targets)
    {
        // This reference holds only within the pass, since the next emplace_back may move the
        // pieces.
        const EffectPiece& trail =
            trails.emplace_back(DequeueAt(IGResources::FX_WINNING_STREAK_EFFECT, start));
        seconds = trail.Play("FX1_WinningStreak_effect_Trail").trigger;
        // The move lasts until the trigger, so the trails reach their targets just as the wait
        // below ends.
        if (trail)
            platform::Tween::Move(*trail.GetObject(), target, seconds);
    }
    co_await Seconds(seconds);

    // From here on `seconds` is the length of the second clip. Blocks and turns change as it
    // starts, and the trails are given back when it is over.
    for (const EffectPiece& trail : trails)
        seconds = trail.Play("FX1_WinningStreak_effect_ItemCreate").length;
    MakeSpecialBlocks(cells, kinds);
    // Calls this directly instead of Co_AdditionalTurn, as a trail has already flown to the
    // counter.
    if (hasTurns)
        AddPassiveTurns();
    co_await Seconds(seconds);
    std::ranges::for_each(trails, Enqueue);
}
}
