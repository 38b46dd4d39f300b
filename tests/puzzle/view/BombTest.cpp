/*
 * Checks the life of a bomb that another player sends: it appears, its fuse burns down, it warns,
 * and then it asks for an explosion or is defused. Receive spawns the bomb through the entity
 * records and runs frames until it is lit. The tests then let seconds pass, and read the gauge,
 * the clip, the explosion records or the notes that a VersusGame takes of calls to it. The fuse
 * lasts 9 seconds while a VersusGame exists and 5 without one, so a test that needs the long fuse
 * creates it before Receive.
 */
#include "framework/ui/effects/Effector.h"
#include "platform/draw/SpriteRenderer.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/view/looks/blocks/BlockBombTypeAnimation.h"
#include "tests/puzzle/view/VersusGame.h"
#include "tests/puzzle/view/ViewFixture.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

class BombTest : public ViewFixture
{
protected:
    static constexpr int CELL = At(5, 5);

    void SetUp() override { Start(BoardAround()); }
    // Returns when its fuse has just been lit.
    void Receive(const std::string& sender = "ann")
    {
        EngineExtension::CreateEntityData(SpawnTileObject{.Index = CELL,
                                                          .TileObjectAttr = ETileObjectAttr::BLOCK,
                                                          .TileObjectType = EBlockObjectType::COUNTER_BOMB,
                                                          .TileObjectSubTypeValue = 3,
                                                          .AdditionalInfo = sender});
        // The record is only a request; the block is in its cell after the next frame.
        Frames(1);
        ASSERT_TRUE(EBlockObjectType::IsBomb(Block(CELL)->Type()));
        // The fuse is lit when the clip of its appearance has ended, so that clip has to run out
        // first.
        Frames(static_cast<int>(Block(CELL)->Look().TypeTimes().length * 60) + 2);
    }
    BlockBombTypeAnimation& Bomb() const
    {
        return *Block(CELL)->Look().GetRendererComponent<BlockBombTypeAnimation>(
            IGResources::BLOCK_TYPE_BOMB);
    }
    // The gauge shows the share of time left, from 1 when just lit to 0 when burnt down.
    float Gauge() const { return Bomb().GetObject().FindBelow("gauge")->Scale().x; }
    void Seconds(int count) { Frames(60 * count); }
    static auto Explosions() { return IGEntityManager::GetDataList<BlitzBombExplosion>(); }
};

TEST_F(BombTest, BurnsDownWarnsAndAsksOnceForItsExplosion)
{
    VersusGame versus;
    Receive();
    Seconds(6);
    // 6 of 9 seconds are gone, which leaves 3 / 9.
    EXPECT_FLOAT_EQ(Gauge(), 3.0f / 9);
    EXPECT_EQ(Bomb().GetCurrentAnimatorClipName(), "FX2_RoyalBomb_idle");
    Seconds(1);
    // The warning clip starts between 3 and 2 seconds before the end.
    EXPECT_EQ(Bomb().GetCurrentAnimatorClipName(), "FX2_RoyalBomb_idle2");
    Seconds(1);
    EXPECT_FALSE(Bomb().IsBombExplosion());
    EXPECT_THAT(Explosions(), IsEmpty());
    // Goes far beyond the end of the fuse, to show that the request is not repeated in later
    // frames.
    Seconds(12);
    EXPECT_TRUE(Bomb().IsBombExplosion());
    ASSERT_EQ(Explosions().size(), 1u);
    const BlitzBombExplosion& explosion = *Explosions().front();
    EXPECT_EQ(
        std::tie(explosion.Index, explosion.AttackBlockType, explosion.IsCounter, explosion.AdditionalInfo),
        std::make_tuple(CELL, 3, true, "ann"));
}

TEST_F(BombTest, BurnsOnlyWhileAnEngineRunsAndAtOneSpeed)
{
    Receive();
    // The bomb is already lit. If this lit it a second time, the 2 seconds below would count
    // double and leave 1 / 5 instead of 3 / 5.
    Block(CELL)->Look().Draw(ETileDrawType::CREATED);
    game.Engine().SetActiveController(false);
    Seconds(3);
    EXPECT_EQ(Gauge(), 1);
    game.Engine().SetActiveController(true);
    Seconds(2);
    EXPECT_FLOAT_EQ(Gauge(), 3.0f / 5);

    Start(BoardAround("bomb")); // Nobody has sent this one.
    Seconds(10);
    EXPECT_EQ(Gauge(), 1);
    EXPECT_THAT(Explosions(), IsEmpty());
}

TEST_F(BombTest, DoesNotGoOffWhileItIsMovedOrDefused)
{
    Receive();
    // 6 seconds are longer than the fuse of 5, so in both states the bomb holds back an explosion
    // that is due.
    for (const uint64_t state : {ETileObjectState::SWAP_START, ETileObjectState::DESTROYING})
    {
        Block(CELL)->ChangeStateTo(state);
        Seconds(6);
        EXPECT_THAT(Explosions(), IsEmpty());
    }
    Block(CELL)->ChangeStateTo(ETileObjectState::IDLE);
    // One second is enough: the fuse has burnt on meanwhile and does not start again from 5.
    Seconds(1);
    EXPECT_EQ(Explosions().size(), 1u);
}

TEST_F(BombTest, IsNotDefusedOnceItCostsTime)
{
    Receive();
    while (Explosions().empty())
        Frames(1);
    // This hit comes too late to defuse the bomb. The next one names the bomb's own cell as its
    // cause, which stands for its going off.
    Hit(CELL);
    Frames(2);
    Hit(CELL, ETileObjectAttr::BLOCK, {.CombineIndex = CELL, .DelayedRemove = true});
    Frames(2);
    // The clip remove1 belongs to going off, remove2 to being defused.
    EXPECT_EQ(Bomb().Effector().AnimatorAnimationName(), "FX2_RoyalBomb_remove1");
}

TEST_F(BombTest, OneThatIsDefusedWhileItAppearsIsNeverLit)
{
    Receive();
    Block(CELL)->Look().Draw(ETileDrawType::CREATED);
    // Comes in the same frame as CREATED, before the clip of its appearance has ended. The end of
    // that clip must not light the fuse any more.
    Block(CELL)->Look().Draw(ETileDrawType::REMOVE, {true});
    Seconds(10);
    EXPECT_EQ(Bomb().Effector().AnimatorAnimationName(), "FX2_RoyalBomb_remove2");
    EXPECT_THAT(Explosions(), IsEmpty());
}

TEST_F(BombTest, WaitsForThePlayerInItsLesson)
{
    VersusGame versus;
    versus.tutorial = TutorialPort::BOMB_LESSON;
    Receive();
    // Longer than the fuse of 9 seconds, so the gauge is empty and the bomb still waits for the
    // hit.
    Seconds(12);
    EXPECT_EQ(Gauge(), 0);
    EXPECT_THAT(Explosions(), IsEmpty());
    Hit(CELL);
    Frames(2);
    EXPECT_THAT(versus.notes, ElementsAre("step done"));
}

TEST_F(BombTest, ATouchAimsAtItsSenderAlone)
{
    VersusGame versus;
    Receive("None");
    Block(CELL)->Look().Draw(ETileDrawType::TOUCH);
    EXPECT_THAT(versus.notes, IsEmpty());
    Bomb().SenderId = "ann";
    Block(CELL)->Look().Draw(ETileDrawType::TOUCH);
    // The touch before left no note, so both come from this one: the old aim is dropped first and
    // the sender is aimed at next.
    EXPECT_THAT(versus.notes, ElementsAre("aim at nobody", "aim at ann"));
}

TEST_F(BombTest, ShowsThePictureOfEveryBotAndNoneThatFailsToLoad)
{
    VersusGame versus;
    Receive();
    const auto& thumbnail = *Bomb().GetObject().FindBelow("thumbnail")->Get<platform::SpriteRenderer>();
    versus.picture = "";
    Bomb().SetAttackerThumbnail();
    EXPECT_FALSE(thumbnail.IsActive());
    for (int bot = 1; bot <= 20; ++bot)
    {
        // Two digits with a leading zero: bot 1 asks for profile_bot_01.
        versus.picture = platform::Format("profile_bot_{0:D2}", bot);
        // Hidden again before each call, or the picture of the bot before would hide that this one
        // failed to load.
        Bomb().GetObject().FindBelow("thumbnail")->SetActive(false);
        Bomb().SetAttackerThumbnail();
        EXPECT_TRUE(thumbnail.IsActive() && thumbnail.GetSprite()) << bot;
    }
}

TEST_F(BombTest, DefusedItMayGoBackAndGoneOffItHurts)
{
    // A cause of -1 means the bomb was defused, and the rate decides whether it goes back to its
    // sender. The bomb's own cell as the cause means it went off, which hurts whatever the rate
    // is.
    const struct
    {
        float counterRate;
        int cause;
        std::vector<std::string> notes;
    } cases[] = {{101, -1, {"counter ann"}}, {0, -1, {}}, {101, CELL, {"hurt"}}};
    for (const auto& [counterRate, cause, notes] : cases)
    {
        Start(BoardAround());
        VersusGame versus;
        versus.counterRate = counterRate;
        Receive();
        Hit(CELL, ETileObjectAttr::BLOCK, {.CombineIndex = cause});
        Seconds(1);
        EXPECT_EQ(versus.notes, notes);
        // The removal has to end while this round's VersusGame still exists.
        Settle();
    }
}
}
}
