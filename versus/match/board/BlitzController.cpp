/*
 * Runs the board's side of a game against others: the time left, special blocks given as gifts,
 * and the bombs that attacks bring. An attack comes in as an event and is written down as a
 * record; AdvanceTime takes up the records of gained time, of bombs to place and of bombs gone
 * off, and reports to the match through BlitzManager. UpdateTime sets the clock from the server's
 * time, while in the blitz mode scene an interval counts it down. InitializeController has to come
 * first, since it subscribes to attacks and makes this controller known to the match.
 */
#include "versus/match/board/BlitzController.h"

#include "framework/core/settings/EScene.h"
#include "platform/time/Random.h"
#include "platform/time/Stream.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/VersusPort.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/Bonuses.h"
#include "versus/match/rules/BlitzConfig.h"

#include <algorithm>
#include <cmath>

namespace game
{
using platform::Random;
using Result = IGData::Result;

namespace
{
constexpr uint8_t BOMB_COLOURS[] = {3, 4}; // The only blocks that become bombs.

uint8_t DrawGift()
{
    using Special = EBlockObjectTypeValue::Special;
    // Draws below 50 give SPECIAL_22, 50 to 79 SPECIAL_4L and the rest SPECIAL_5TL.
    const int draw = Random::Range(0, 100);
    if (draw < 50)
        return Special::SPECIAL_22;
    return draw < 80 ? Special::SPECIAL_4L : Special::SPECIAL_5TL;
}
}

void BlitzController::InitializeController(IMatch3GameController* parent)
{
    IGBlitzController::InitializeController(parent);
    ObserverManager::it().AddEventListener(*this, EObserverEventKey::BLITZ_ATTACKED);
    BlitzManager::Instance().BlitzController = this;
}

void BlitzController::ReadyToStartGame(const ControllerData&)
{
    if (!IsVersusGame())
        return;
    Result::RoyalLeftTime = BlitzConfig::ROYAL_MAX_TIME;
    SetActiveController(true);
    // A countdown from an earlier start is ended first, otherwise two would take seconds off the
    // same clock.
    _testClock.End();
    if (EScene::IsBlitzModeScene())
        _testClock = platform::Interval(1).Subscribe(*this, [](int) { ShowTime(Result::RoyalLeftTime - 1); });
}

void BlitzController::ClearController()
{
    IGBlitzController::ClearController();
    _testClock.End();
}

void BlitzController::AdvanceTime(float)
{
    // Without a board the records aren't taken up here, because placing a bomb dereferences the
    // board.
    if (!CreatedBoard() || !IsVersusGame())
        return;
    ConsumeRecords<TimeIncrease>(IncreaseBlitzTime);
    ConsumeRecords<BlitzSpawnBomb>([this](const BlitzSpawnBomb& bomb) { ProcessBlitzSpawnPrison(bomb); });
    ConsumeRecords<BlitzBombExplosion>(ProcessBlitzBombExplosion);
}

// ---- Time

void BlitzController::ShowTime(int seconds)
{
    Result::RoyalLeftTime = seconds;
    EngineExtension::CreateEntityData(ChangedTime(seconds));
}

void BlitzController::UpdateTime(int64_t tick, int64_t endTime, int64_t serverTime)
{
    // Rounded up, so that 0 shows only when the time is over: 2300 ms left show as 3 and 1 ms as
    // 1. Past the end the value is negative and is held at 0 below.
    const double left = std::ceil(static_cast<double>(endTime - serverTime) / 1000);
    // Two ticks make one unit of play time, and the whole division gives ticks 6 and 7 both 3. The
    // gift below is likewise tried on even ticks only.
    Result::RoyalPlayTime = static_cast<float>(tick / 2);
    ShowTime(std::max(0, static_cast<int>(left)));
    if (tick % 2 == 0 && IsActivated() && CreatedBoard())
        SummonSpecialBlock();
}

void BlitzController::IncreaseBlitzTime(const TimeIncrease& made)
{
    constexpr int TEST_SECONDS = 3;
    if (made.SpecialBlockType > 0)
        BlitzManager::Instance().SendCreateSpecialBlockMessage(made.SpecialBlockType);
    // Only this scene adds the seconds by itself. Elsewhere the time left is worked out anew from
    // the end time in UpdateTime.
    if (EScene::IsBlitzModeScene())
        Result::RoyalLeftTime = Result::RoyalLeftTime + TEST_SECONDS;
}

// A talent and a boost now and then turn a block into a special one.
void BlitzController::SummonSpecialBlock()
{
    const float chance =
        TalentBonus(ETalentType::SummonSpecialBlockRate) + BoostBonus(EBoostType::SummonSpecialBlockRate);
    // The lowest draw is 1, so a chance of 0 ends here. A chance of 5 passes with draws of 1 to 5.
    if (chance < static_cast<float>(Random::Range(1, 101)))
        return;
    CellList cells;
    IGIndexFindHelper::GetNormalBlockIndex(*CreatedBoard(), cells, 1, true);
    if (cells.Length() == 0)
        return;
    ChangeInfo gift;
    gift.ChangeAttribute = ETileObjectAttr::BLOCK;
    gift.ChangeType = EBlockObjectType::SPECIAL;
    gift.ChangeTypeValue = DrawGift();
    gift.IsRoyal = true;
    EngineExtension::CreateEntityData(
        RequestSingleChangeType{.Index = cells[0], .ChangeInfo = std::make_shared<ChangeInfo>(gift)});
}

// ---- Bombs

// An opponent's game can send any number as the kind of block.
void BlitzController::ReceiveEvent(EObserverEventKey key, const Hashtable& parameters)
{
    // The sign says whether it is a counter and the size gives the kind, so -4 is a counter of
    // kind 4. The clamp comes before std::abs, which has no valid result for the smallest int:
    // -300 becomes -255, a counter of kind 255. A missing value counts as 0, which is no counter.
    constexpr int MOST = UINT8_MAX;
    const int blockType = std::clamp(parameters.Read<int>("blockType").value_or(0), -MOST, MOST);
    EngineExtension::CreateEntityData(
        BlitzUnderAttack{.SenderId = parameters.Read<std::string>("from").value_or(""),
                         .AttackBlockType = std::abs(blockType),
                         .IsCounter = blockType < 0});
}

// Never on the move that the hint shows. Where there is no room the bomb is lost.
void BlitzController::ProcessBlitzSpawnPrison(const BlitzSpawnBomb& bomb)
{
    const bool isTest = EScene::IsBlitzModeScene();
    CellList hint;
    Engine().MatchableController()->GetHintIndex(hint);
    CellList cells;
    // An attack places one bomb; the test scene asks for several, without sender or counter. If no
    // cell fits, the loop below has nothing to do.
    IGIndexFindHelper::GetNormalIdleBlockIndex(*CreatedBoard(), cells, isTest ? Random::Range(3, 8) : 1,
                                               BOMB_COLOURS, {hint.begin(), hint.end()});
    for (const int cell : cells)
    {
        // Marked at once, because the next bomb may be handled in the same AdvanceTime and looks
        // for idle blocks only.
        CreatedBoard()->SetTileAsBusy(cell, true); // The effect of the bomb frees it.
        EngineExtension::CreateEntityData(BlitzStartBombEffect{.SenderId = isTest ? "" : bomb.SenderId,
                                                               .TargetIndex = cell,
                                                               .AttackBlockType = bomb.AttackBlockType,
                                                               .IsCounter = !isTest && bomb.IsCounter});
    }
}

void BlitzController::ProcessBlitzBombExplosion(const BlitzBombExplosion& bomb)
{
    RemoveInfo removal;
    removal.DelayedRemove = true; // The bomb has reserved itself.
    removal.CombineIndex = bomb.Index;
    EngineExtension::CreateEntityData(
        RequestSingleRemove{.Index = bomb.Index,
                            .Attribute = ETileObjectAttr::BLOCK,
                            .RemoveInfo = std::make_shared<RemoveInfo>(removal)});
    // A bomb may still go off when the match is no longer being played. Its block is removed all
    // the same, but the others aren't told.
    BlitzManager& match = BlitzManager::Instance();
    if (match.IsPlaying())
        match.sendBombExplosionMessage(bomb.AttackBlockType, bomb.AdditionalInfo, bomb.IsCounter);
}
}
