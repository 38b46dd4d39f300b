/*
 * Checks the effects that fly between opponents and the board: a bomb on its way to a reserved
 * cell, and shots at an opponent who may be gone. The tests post records just as the game does,
 * let a frame pass so that they are picked up, and then look at the cell or at the number of
 * active effects. A reservation or an effect that outlived its purpose would keep the board from
 * resting.
 */
#include "puzzle/model/records/Versus.h"
#include "tests/versus/hud/ArenaFixture.h"
#include "versus/hud/effects/IGBlitzSpawnPrisonEffect.h"

namespace game
{
namespace
{
class EffectsTest : public ArenaFixture
{
protected:
    // An opponent's bomb is on its way to a cell that is reserved for it.
    void ThrowBomb(const std::string& sender, bool isCounter = false)
    {
        // The cell is reserved before the record is posted, since it is the effect's task to give
        // it back. The single frame afterwards is enough to start the effect, or to end it when
        // the sender is unknown.
        game.Board().SetTileAsBusy(CELL, true);
        Post(BlitzStartBombEffect{
            .SenderId = sender, .TargetIndex = CELL, .AttackBlockType = 2, .IsCounter = isCounter});
        Frames(1);
    }
    bool IsReserved() const { return game.Board().Tiles()[CELL].IsBusy; }

    static constexpr int CELL = At(4, 4);
};

TEST_F(EffectsTest, ABombArrivesAndTellsItsSender)
{
    StartMatch();
    // Both kinds land on the same cell in turn, so the second round also needs the first to have
    // released it.
    for (const auto& [isCounter, type] :
         {std::pair{false, EBlockObjectType::BOMB}, {true, EBlockObjectType::COUNTER_BOMB}})
    {
        ThrowBomb(Bot(3), isCounter);
        EXPECT_TRUE(IsReserved());
        PassSeconds(1);
        EXPECT_EQ(Block(CELL)->Type(), type);
        EXPECT_EQ(Block(CELL)->SubTypeValue(), 2);
        EXPECT_FALSE(IsReserved());
    }
}

TEST_F(EffectsTest, TheCellIsGivenBackWhenNoBombComes)
{
    StartMatch();
    ThrowBomb("gone");
    EXPECT_FALSE(IsReserved()) << "its sender has left";

    ThrowBomb(Bot(3));
    // Removing the effect halfway has to free the cell at once, as no frame passes before the
    // check.
    Effects().RemoveEffect<IGBlitzSpawnPrisonEffect>();
    EXPECT_FALSE(IsReserved()) << "it was cancelled on its way";
}

TEST_F(EffectsTest, AShotAtWhoIsGoneEndsAtOnceSoThatTheBoardCanRest)
{
    StartMatch();
    match.Offline()->ForceKo(Bot(3));
    match.Offline()->Resume();
    // Shots are posted only once the bubble shows GAMEOVER, so its object may still exist. Its
    // status alone must end them.
    WaitUntil([this] { return Bubble(3).Status() == EnemyStatus::GAMEOVER; });
    Post(BlitzAttack{.TargetId = Bot(3), .Index = CELL, .BlockType = 1, .AttackCount = 1});
    Post(BlitzWatchingAttack{.FromId = Bot(4), .TargetId = Bot(3)});
    Frames(1);
    EXPECT_EQ(Effects().ActivedEffectCount(), 0);

    Post(BlitzAttack{.TargetId = Bot(5), .Index = CELL, .BlockType = 1, .AttackCount = 1});
    Frames(1);
    EXPECT_EQ(Effects().ActivedEffectCount(), 1);
    // This time the target disappears while the shot is already flying, and the effect must notice
    // that by itself.
    Bubble(5).GetObject().Destroy();
    PassSeconds(0.5);
    EXPECT_EQ(Effects().ActivedEffectCount(), 0);
}
}
}
