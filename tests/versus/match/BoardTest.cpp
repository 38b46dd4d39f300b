/*
 * Plays the player's own board inside a running quick match and checks what the match does to it:
 * attacks, bombs that look for a cell, burnt fuses and the clock. The fixture joins a topic and
 * forces the PLAYING state, and each test then builds its board. Input goes in as an observer
 * event, an entity record or a direct call, and the outcome is mostly read by consuming the record
 * it leaves. An entity record is handled only once AdvanceTime has run.
 */
#include "puzzle/model/Board.h"
#include "framework/core/news/ObserverManager.h"
#include "framework/core/text/QELCommon.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "tests/puzzle/engine/EngineFixture.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/board/BlitzController.h"

namespace game
{
namespace
{
// The player's own board in a running match.
class BoardTest : public EngineFixture
{
protected:
    BoardTest()
    {
        // Joining comes first, because the next line stores CurrentTopic as the room of the played
        // game.
        match.JoinQuickMatch("quick:3:1200:abc");
        PlayedGame::Set({.kind = PlayedGame::EKind::VERSUS, .room = match.CurrentTopic()});
        match.ChangeGameState(EGameState::PLAYING, true);
    }

    void Throw(int blockType)
    {
        // The sign of blockType is passed on untouched, since it tells an attack from a
        // counterattack.
        ObserverManager::it().Dispatch(EObserverEventKey::BLITZ_ATTACKED,
                                       QELCommon::Hash("from", "a", "blockType", blockType));
    }
    // Where the next bomb is to land; none if there is no room for it.
    std::optional<BlitzStartBombEffect> NextBomb()
    {
        EngineExtension::CreateEntityData(BlitzSpawnBomb{.SenderId = "a", .AttackBlockType = 2});
        // A step of zero handles the waiting record without letting time pass.
        match.BlitzController->AdvanceTime(0);
        return ConsumeFirst<BlitzStartBombEffect>();
    }

    BlitzManager& match = BlitzManager::Instance();
};

TEST_F(BoardTest, ABombTakesAFreeCellThatNoHintNeeds)
{
    // Only two blocks have a colour that can become a bomb.
    const auto paint = [](ViewData& view)
    {
        // A chequerboard of 1 and 2, so no two neighbours match: (1, 1) gets 1 and (2, 1) gets 2.
        for (int y = 1; y < SIZE - 1; ++y)
            for (int x = 1; x < SIZE - 1; ++x)
                view.SetBlockTypeValue(At(x, y), 1 + (x + y) % 2);
        view.SetBlockTypeValue(At(2, 2), 3);
        view.SetBlockTypeValue(At(7, 7), 4);
    };
    Build(paint);
    // The hint needs (2, 2), which leaves (7, 7) as the one cell a bomb may take.
    engine.MatchableController()->SetHintIndex(At(2, 2), At(2, 3));
    const auto bomb = NextBomb();
    ASSERT_TRUE(bomb);
    EXPECT_EQ(bomb->TargetIndex, At(7, 7));
    EXPECT_EQ(bomb->SenderId, "a");
    EXPECT_TRUE(engine.SharedBoard()->IsBusyTile(At(7, 7)));
    EXPECT_FALSE(NextBomb()) << "the cell is taken";
}

TEST_F(BoardTest, AnAttackTellsWhoseItIsAndWhetherItStrikesBack)
{
    Build();
    Throw(-2);
    const auto attack = ConsumeFirst<BlitzUnderAttack>();
    ASSERT_TRUE(attack);
    EXPECT_EQ(attack->SenderId, "a");
    EXPECT_EQ(attack->AttackBlockType, 2);
    EXPECT_TRUE(attack->IsCounter);

    // The smallest int has no positive counterpart, so its sign cannot simply be dropped; the type
    // is held at 255.
    Throw(std::numeric_limits<int>::min());
    EXPECT_EQ(ConsumeFirst<BlitzUnderAttack>()->AttackBlockType, 255);
}

TEST_F(BoardTest, TheClockNeverShowsLessThanNothing)
{
    Build();
    // Milliseconds left and seconds shown. Parts of a second round up, so 1 still shows 1, and a
    // time already past shows 0.
    const std::pair<int64_t, int> TIMES[] = {{10'500, 11}, {10'000, 10}, {1, 1}, {0, 0}, {-5000, 0}};
    for (const auto& [left, seconds] : TIMES)
    {
        match.BlitzController->UpdateTime(7, 1'000'000 + left, 1'000'000);
        EXPECT_EQ(ConsumeLargest<ChangedTime>(), seconds) << left;
    }
    EXPECT_EQ(IGData::Result::RoyalPlayTime.Get(), 3);
}

TEST_F(BoardTest, ABurntFuseTakesItsBlockAway)
{
    Build();
    EngineExtension::CreateEntityData(BlitzBombExplosion{.Index = At(4, 4), .AttackBlockType = 2});
    match.BlitzController->AdvanceTime(0);
    const auto removal = ConsumeFirst<RequestSingleRemove>();
    ASSERT_TRUE(removal);
    EXPECT_EQ(removal->Index, At(4, 4));
}
}
}
