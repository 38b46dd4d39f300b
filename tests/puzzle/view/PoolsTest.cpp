/*
 * Checks how objects are borrowed from the pools, given back and borrowed again, and what they
 * look like afterwards. The first tests follow the stock itself: how it is warmed up, grows, is
 * refilled after a game and is cleared. The others change an object while it is out and then check
 * that no trace is left on it, or follow the sorting order and the renderers of a piece while it
 * is in use. Several rely on the pool handing out again the object that came back last.
 */
#include "ViewFixture.h"

#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Layers.h"
#include "puzzle/effects/moves/IGSwapEffect.h"
#include "puzzle/view/ESortingLayer.h"

namespace game
{
namespace
{
using platform::Object;
using testing::ElementsAre;
using testing::StartsWith;

class PoolsTest : public ViewFixture
{
protected:
    // Gives null where the resource has no pool or its pool holds another class, so a caller that
    // uses the result at once must name a resource of this class.
    IGBaseAnimationObject* Take(const IGResources& resources)
    {
        return IGObjectPoolManager::it().Dequeue<IGBaseAnimationObject>(resources, nullptr);
    }

    // Bound when the test begins. A test that finalizes the manager has to ask it() again, as Take
    // does on each call.
    IGObjectPoolManager& pools = IGObjectPoolManager::it();
};

TEST_F(PoolsTest, WarmUpIsSpreadOverFramesAndLeavesNothingToMake)
{
    const Object& parking = pools.GetObject();
    platform::Task<> warmUp = pools.Initialize();
    // Counts the inactive objects too, since those in stock are switched off.
    const auto parked = [&] { return std::ssize(parking.GetAllInChildren<IGBaseObject>(true)); };
    // The call of Initialize has already done its first share of the work here, and that share
    // must be less than a quarter of the whole.
    const auto first = parked();
    // The limit turns a warm-up that never ends into a failed check instead of a test that hangs.
    for (int frame = 0; frame < 600 && !warmUp.IsDone(); ++frame)
        Frames(1);
    ASSERT_TRUE(warmUp.IsDone());
    const auto all = parked();
    EXPECT_LT(first * 4, all);
    EXPECT_NE(parking.Find("IGSwapEffect"), nullptr);

    EXPECT_TRUE(pools.Initialize().IsDone());
    // Takes exactly as many as were made in advance. The stock must shrink by that number, which
    // shows that none was made on the way; the one after that has to be new.
    for (int i = 0; i < IGResources::FX_HINT.CreateCount; ++i)
        Take(IGResources::FX_HINT);
    EXPECT_EQ(parked(), all - IGResources::FX_HINT.CreateCount);
    EXPECT_NE(Take(IGResources::FX_HINT), nullptr) << "it grows";
}

TEST_F(PoolsTest, AGameLeavesNothingAndTheNextFindsThePoolsAsNew)
{
    const auto goHomeAndBack = [this]
    {
        // A frame passes before the manager is asked for again, and the new one must start without
        // any object.
        IGObjectPoolManager::FinalizeController();
        Frames(1);
        IGObjectPoolManager& pools = IGObjectPoolManager::it();
        const auto objects = [&] { return pools.GetObject().GetAllInChildren<IGBaseObject>(true).size(); };
        EXPECT_EQ(objects(), 0);
        pools.StartRoutine(pools.Co_Refill());
        Frames(60);
        return objects();
    };
    const size_t asNew = goHomeAndBack();
    // The reference turns false once its object is destroyed, so it shows that even an object
    // still on loan does not outlive the game.
    const platform::Ref<IGBaseAnimationObject> used = Take(IGResources::FX_HINT);
    // Takes more than the stock holds, so the pool has to grow. The refill must come back to the
    // first count and not to the larger one.
    for (int i = 0; i < 4 * IGResources::FX_HINT.CreateCount; ++i)
        Take(IGResources::FX_HINT);
    EXPECT_EQ(goHomeAndBack(), asNew);
    EXPECT_FALSE(used);
}

TEST_F(PoolsTest, APoolThatWasClearedMakesNewObjects)
{
    Object& parking = Object::Create("Parking");
    IGObjectPool pool(IGResources::BLOCK_TYPE_NORMAL, parking);
    EXPECT_EQ(pool.Count(), IGResources::BLOCK_TYPE_NORMAL.CreateCount);
    IGBaseObject& block = *pool.Dequeue();
    EXPECT_FALSE(pool.Contains(block));
    pool.Enqueue(block);
    EXPECT_TRUE(pool.Contains(block));

    const platform::Ref<IGBaseObject> old = &block;
    pool.Clear();
    // The pool is empty, so the next request makes three objects at once and hands out one, which
    // leaves two.
    pool.SetCreateCount(3);
    EXPECT_FALSE(old);
    EXPECT_NE(pool.Dequeue(), nullptr);
    EXPECT_EQ(pool.Count(), 2);
}

TEST_F(PoolsTest, AnObjectComesBackAsItLeft)
{
    IGBaseAnimationObject* used = Take(IGResources::BLOCK_TYPE_SPECIAL_4L);
    Object& object = used->GetObject();
    used->SetLayer(ESortingLayer::L_INGAME_FRONT);
    used->SetSortingOrder(77);
    used->PlayAnimation("FX1_Cross_remove");
    object.SetRotation(30);
    // This is still running when the object is given back. If it went on, the five frames further
    // down would move the scale away from 1.
    platform::Tween::Scale(object, 5, 1);
    pools.Enqueue(used);
    // The second return must change nothing. Were the object parked twice, the next two requests
    // would both get it.
    pools.Enqueue(used);

    ASSERT_EQ(Take(IGResources::BLOCK_TYPE_SPECIAL_4L), used);
    EXPECT_NE(Take(IGResources::BLOCK_TYPE_SPECIAL_4L), used) << "it was parked once";
    Frames(5);
    const auto* renderer = object.GetInChildren<platform::SpriteRenderer>(true);
    EXPECT_EQ(platform::Layers::Name(renderer->GetObject().Layer()), ESortingLayer::L_INGAME);
    EXPECT_EQ(renderer->Order(), ESortingOrder::OB_BLOCK_1);
    EXPECT_EQ(object.Scale(), platform::Vec2(1, 1));
    EXPECT_EQ(object.Rotation(), 0);
    EXPECT_EQ(used->GetCurrentAnimatorLength(), 0);
}

TEST_F(PoolsTest, GivesNoneWithoutAPoolOrOfAnotherClass)
{
    // These fail for different reasons, but each gives null, and none may leave an entry among the
    // active objects.
    EXPECT_EQ(Take(IGResources::UI_TEXT_FIELD), nullptr);
    EXPECT_EQ(Take({}), nullptr);
    EXPECT_EQ(Take(IGResources::BLOCK), nullptr);
    EXPECT_THAT(pools.ActiveObjects(), testing::IsEmpty());
}

TEST_F(PoolsTest, RefusesAnEffectThatIsBackAlready)
{
    IGSwapEffect& effect = pools.DequeueEffect<IGSwapEffect>();
    pools.EnqueueEffect(&effect);
    pools.EnqueueEffect(&effect);
    // Reads the errors and empties the list in one step, so the expected message does not stay
    // behind.
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(StartsWith("이미 이펙트")));
    // Two requests in a row must give two effects; a double entry in the pool would give the same
    // one twice.
    EXPECT_NE(&pools.DequeueEffect<IGSwapEffect>(), &pools.DequeueEffect<IGSwapEffect>());
}

TEST_F(PoolsTest, PartsLieAroundTheirObjectByTheirOwnOrderAndParticlesByTheirNames)
{
    // The piece stays switched off until all its parts are in place, so that it wakes with the
    // full set.
    Object& root = Object::Create("Piece", nullptr, false);
    for (const char* name : {"sparks", "SAME_glow", "UNDER_SAME_dust"})
        Object::Create(name, &root, false).Add<platform::Particles>();
    Object::Create("UNDER_body", &root).Add<platform::SpriteRenderer>();
    Object::Create("front", &root).Add<platform::SpriteRenderer>().SetOrder(4);
    auto& piece = root.Add<IGBaseObject>();
    root.SetActive(true);
    piece.SetSortingOrder(6);

    std::vector<int> orders;
    for (const auto* renderer : root.GetAllInChildren<platform::Renderer>(true))
        orders.push_back(renderer->Order());
    // The piece has order 6. Particles go by name: sparks lie one above at 7, SAME_ at 6,
    // UNDER_SAME_ one below at 5. Sprites add their own order, whatever their name: 0 gives 6, and
    // 4 gives 10.
    EXPECT_THAT(orders, ElementsAre(7, 6, 5, 6, 10));
}

TEST_F(PoolsTest, ARowOfClipsChangesTheOrderOnItsWayUntilAnotherBegins)
{
    IGBaseAnimationObject& cross = *Take(IGResources::BLOCK_TYPE_SPECIAL_4L);
    const auto* renderer = cross.GetObject().GetInChildren<platform::SpriteRenderer>(true);
    // The length of the first clip in frames, at 60 a second and rounded down. The checks stand
    // one frame before it and two after it, so the rounding does no harm.
    const int frames = static_cast<int>(cross.GetAnimatorLength({"FX1_Cross_create"}) * 60);
    cross.PlayAnimation({"FX1_Cross_create", cross.SortingOrderEntry(40), "FX1_Cross_idle"});
    Frames(frames - 1);
    EXPECT_EQ(renderer->Order(), ESortingOrder::OB_BLOCK_1);
    Frames(3);
    EXPECT_EQ(renderer->Order(), 40);
    EXPECT_EQ(cross.GetCurrentAnimatorClipName(), "FX1_Cross_idle");

    // This row is replaced before its first clip ends, so its change to 50 must never happen and
    // the order stays at 40.
    cross.PlayAnimation({"FX1_Cross_create", cross.SortingOrderEntry(50)});
    cross.PlayAnimation("FX1_Cross_idle");
    Frames(frames + 3);
    EXPECT_EQ(renderer->Order(), 40);
}

TEST_F(PoolsTest, APieceKeepsItsLookUntilItsKindHasAnother)
{
    Start(BoardAround());
    BlockObject& block = *Block(At(5, 5));
    TileDisplayObject& look = block.Look();
    const IGBaseAnimationObject* animal = look.GetRendererComponent(IGResources::BLOCK_TYPE_NORMAL);
    block.ChangeTypeTo(EBlockObjectType::NORMAL, 6, ETileDrawType::CREATED);
    // Drawing nothing hides the renderer but keeps it, so the same one is visible again with the
    // next drawing.
    look.Draw(ETileDrawType::NONE);
    EXPECT_FALSE(animal->IsActive());
    look.Draw(ETileDrawType::IDLE);
    EXPECT_TRUE(animal->IsActive());

    // Now the kind is another one, so the renderer goes back to the pool. Asking for a length must
    // not borrow a new one; the next real drawing does.
    block.ChangeTypeTo(EBlockObjectType::SPECIAL, EBlockObjectTypeValue::Special::SPECIAL_4L,
                       ETileDrawType::NONE);
    EXPECT_TRUE(animal->GetObject().IsInside(pools.GetObject()));
    EXPECT_EQ(look.GetTypeCurrentAnimatorLength(), 0);
    EXPECT_EQ(look.RendererCount(), 0) << "asking borrows nothing";
    look.Draw(ETileDrawType::IDLE);
    EXPECT_EQ(look.GetTypeAnimatorClipName(), "FX1_Cross_idle");
}

TEST_F(PoolsTest, AWallThatIsUsedAgainShowsOnlyItsOwnSides)
{
    Start(BoardAround());
    const auto build = [this](uint32_t sides) -> TileObject&
    {
        // Takes a wall from the pool and sets its sides as a mask of directions. Drawing it gives
        // one renderer for each side.
        auto& wall = *pools.Dequeue<BoundaryObject>(IGResources::BOUNDARY, nullptr);
        wall.Initialize(At(3, 3), 1, static_cast<uint8_t>(sides));
        wall.Look().Draw(ETileDrawType::CREATED);
        return wall;
    };
    TileObject& first = build(EDirection::TOP | EDirection::LEFT);
    EXPECT_EQ(first.GetObject().GetAllInChildren<IGBaseAnimationObject>().size(), 2u);
    game.Board().EnqueueTileObject(first);
    // The same wall has to come back, or the next count would prove nothing. With the old sides
    // left on it there would be three renderers instead of one.
    ASSERT_EQ(&build(EDirection::RIGHT), &first);
    EXPECT_EQ(first.GetObject().GetAllInChildren<IGBaseAnimationObject>().size(), 1u);

    game.Main().ClearController();
    EXPECT_THAT(pools.ActiveObjects(), testing::IsEmpty());
}
}
}
