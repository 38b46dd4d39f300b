#include "framework/ui/effects/Effector.h"
#include "framework/ui/effects/Rotate.h"
#include "framework/ui/rewards/RewardBezierEffect.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "framework/ui/rewards/RibbonEffect.h"
#include "platform/data/Paths.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/ClipBook.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"
#include "tests/framework/FloorsAbove.h"

#include <gmock/gmock.h>

#include <set>

using namespace game;
using namespace platform;
using testing::ElementsAre;

namespace
{
class RewardEffectsTest : public testing::Test
{
protected:
    FloorsAbove above;
    RewardEffectsTest()
    {
        canvas.Add<Canvas>();
        above.playSound = [this](std::string_view clip, std::string_view group)
        { sounds += std::string(clip) + '@' + std::string(group) + ' '; };
    }

    void Run(float seconds)
    {
        for (int frame = 0; frame < std::lround(seconds * 60); ++frame)
            world.Step();
    }
    auto Count(int& count)
    {
        return [&count] { ++count; };
    }

    World world;
    Object& canvas = Object::Create("canvas");
    std::string sounds;
};

class FlyingRewards : public RewardEffectsTest
{
protected:
    FlyingRewards()
    {
        effect.onEachFinished = [this](int share) { shares.push_back(share); };
        effect.onFinished = Count(ends);
    }
    std::vector<Object*> Units() const
    {
        std::vector<Object*> units;
        for (Object* child : effect.GetObject().Children())
        {
            if (child->Name() == "coin")
                units.push_back(child);
        }
        return units;
    }

    RewardEffector& effect = Instantiate<RewardEffector>(&canvas);
    Effector& coin = Object::Create("coin", nullptr, false).Add<Effector>();
    std::vector<int> shares;
    int ends = 0;
};

TEST_F(FlyingRewards, EachBringsItsShare)
{
    effect.Play(coin, 12, {300, 400}, "create", "idle", true);
    EXPECT_EQ(effect.unitCount(), 5);
    Run(0.5f);
    EXPECT_EQ(Units().size(), 5);
    EXPECT_TRUE(shares.empty());
    Run(1);
    EXPECT_THAT(shares, ElementsAre(2, 2, 2, 2, 2));
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(Units().empty());
    EXPECT_FALSE(effect.IsPlaying());
}

TEST_F(FlyingRewards, OneAloneTellsOnlyThatItIsThere)
{
    effect.Play(coin, 1, {300, 400}, "create", "", false);
    Run(0.3f);
    ASSERT_EQ(Units().size(), 1);
    EXPECT_NEAR(Units()[0]->WorldPosition().y, effect.GetObject().WorldPosition().y - 10, 1);
    Run(1);
    EXPECT_THAT(shares, ElementsAre(0));
    EXPECT_EQ(ends, 1);
    effect.Play(coin, 0, {300, 400}, "create", "", false);
    Run(1.5f);
    EXPECT_EQ(shares.size(), 1);
    EXPECT_EQ(ends, 2);
}

TEST_F(FlyingRewards, IconsFlyWhileTheEffectIsHidden)
{
    effect.Play("1:0:3", {50, 60}, true);
    Run(0.2f);
    effect.GetObject().SetActive(false);
    Run(1.5f);
    EXPECT_THAT(shares, ElementsAre(0, 0, 0));
    EXPECT_EQ(ends, 1);
}

TEST_F(FlyingRewards, FlightsOutliveTheEffect)
{
    effect.Play(coin, 10, {300, 400}, "create", "idle", false);
    Run(0.1f); // Three are still to be launched.
    canvas.Destroy();
    Run(0.6f);
    EXPECT_TRUE(shares.empty());
    Run(0.6f);
    EXPECT_THAT(shares, ElementsAre(2, 2, 2, 2, 2));
    EXPECT_EQ(ends, 1);
}

TEST_F(FlyingRewards, TheLastOneMayEndTheEffect)
{
    const Ref<RewardEffector> left = &effect;
    effect.onFinished = [this] { effect.GetObject().Destroy(); };
    effect.Play("1:0:9", {50, 60}, true);
    Run(2);
    EXPECT_FALSE(left);
}

TEST_F(FlyingRewards, AnItemIsShownWithItsCount)
{
    int triggers = 0;
    effect.Play(RewardData(ERewardType::HEART, 3), Count(ends), Count(triggers));
    Run(1);
    EXPECT_EQ(triggers, 1);
    EXPECT_EQ(ends, 0);
    Run(1);
    EXPECT_EQ(ends, 1);
}

// ---- The star

TEST_F(RewardEffectsTest, TheStarArrivesAndIsGone)
{
    auto& effect = Instantiate<RewardBezierEffect>(&canvas);
    const Object& star = *effect.GetObject().FindBelow("Star");
    int arrivals = 0;
    int ends = 0;
    effect.ShowStarUseMotion({100, 100}, {100, 500}, true, Count(arrivals), Count(ends));
    EXPECT_EQ(sounds, "sfx_get_star_home@sfx ");
    Run(0.2f);
    EXPECT_EQ(star.WorldPosition(), (Vec3{100, 100}));
    Run(0.5f);
    EXPECT_LT(star.WorldPosition().x, 60);
    EXPECT_EQ(arrivals, 0);
    Run(0.6f);
    EXPECT_EQ(star.WorldPosition(), (Vec3{100, 500}));
    EXPECT_EQ(arrivals, 1);
    Run(1);
    EXPECT_EQ(ends, 1);

    effect.ShowStarUseMotion({100, 100}, {100, 500}, false, {}, {});
    Run(0.7f);
    EXPECT_GT(star.WorldPosition().x, 140);
    Run(1);
    EXPECT_EQ(arrivals, 2); // It still knows whom to tell.
}

TEST_F(RewardEffectsTest, TheStarMayBurstOnItsWay)
{
    auto& effect = Instantiate<RewardBezierEffect>(&canvas);
    const Object& star = *effect.GetObject().FindBelow("Star");
    int ends = 0;
    int bursts = 0;
    effect.ShowStarUseMotion({100, 100}, {100, 500}, true, Count(ends), Count(ends));
    Run(0.7f);
    effect.ForceDestroy(Count(bursts));
    const Vec3 place = star.WorldPosition();
    EXPECT_TRUE(star.Find("Explosion")->IsActive());
    Run(2);
    EXPECT_EQ(star.WorldPosition(), place);
    EXPECT_EQ(ends, 0);
    EXPECT_EQ(bursts, 1);
}

TEST_F(RewardEffectsTest, AStarThatWasHiddenOnItsWayDoesNotComeBack)
{
    const Ref<RewardBezierEffect> effect = &Instantiate<RewardBezierEffect>(&canvas);
    effect->ShowStarUseMotion({100, 100}, {100, 500}, true, {}, {});
    Run(0.7f);
    canvas.SetActive(false);
    canvas.SetActive(true);
    EXPECT_FALSE(effect);
}

// ---- Ribbon and coin

TEST_F(RewardEffectsTest, TheTitleGoesWithItsRibbon)
{
    auto& ribbon = Instantiate<RibbonEffect>("Prefab/Effects/Ribbon", &canvas);
    const Object& title = *ribbon.GetObject().Find("Title");
    Run(0.1f);
    EXPECT_LT(title.Scale().x, 0.5f);
    Run(1);
    EXPECT_FLOAT_EQ(title.Scale().x, 1);
    EXPECT_NEAR(title.Position().y, 0, 0.01);
}

TEST_F(RewardEffectsTest, ACoinTurns)
{
    Object& coin = Object::Create("coin");
    coin.Add<Rotate>();
    Run(0.9f);
    EXPECT_NEAR(coin.Scale().x, 0, 0.1);
    Run(0.9f);
    EXPECT_NEAR(coin.Scale().x, -1, 0.1);
}

// ---- What the code asks for by name

TEST(RewardEffects, HaveAllThatIsAskedFor)
{
    struct Clip
    {
        const char* book;
        const char* name;
        const char* event;
    };
    constexpr const char* END = "OnCompleteAnimation";
    const Clip clips[]{
        {"Prefab/Effects/RewardCount", "RewardEffector_start", END},
        {"Prefab/Effects/RewardGet", "RewardGet", END},
        {"Prefab/Effects/RewardGet", "RewardGet", "OnTriggerAnimation"},
        {"Prefab/Effects/RewardStar", "RewardBezierEffect_create", END},
        {"Prefab/Effects/RewardStar", "RewardBezierEffect_move", nullptr},
        {"Prefab/Effects/RewardStar", "RewardBezierEffect_end", END},
        {"Prefab/Effects/RewardExplosion", "RewardBezierEffect_Explode", END},
    };
    for (const Clip& clip : clips)
    {
        const auto book = ClipBook::Load(clip.book);
        EXPECT_GT(book->Length(clip.name), 0) << clip.name;
        if (clip.event)
            EXPECT_GT(book->EventTime(clip.name, clip.event), 0) << clip.name;
    }

    for (const char* font : {"score_", "gold_"})
    {
        for (const char character : std::string_view("0123456789,+-"))
            EXPECT_TRUE(Atlas::Load("Font")->Find(std::string(font) + character)) << font << character;
    }

    const auto ribbon = SkeletonData::Load("Prefab/Effects/Ribbon");
    EXPECT_GE(ribbon->FindBone("text"), 0);
    for (const char* animation : {"start", "event"})
        EXPECT_GT(ribbon->Clips().Length(animation), 0) << animation;
    const auto skins = EnumValues<RibbonEffect::RibbonShoadwSkinType>();
    std::set<std::string> cloths;
    for (const auto skin : skins)
        cloths.insert(ribbon->Wear(EnumName(skin), ribbon->Slots().back().sprite));
    EXPECT_EQ(cloths.size(), skins.size()) << "each skin has a cloth of its own";

    EXPECT_TRUE(Paths::FindResource("Sound/sfx/sfx_get_star_home.ogg"));
}
}
