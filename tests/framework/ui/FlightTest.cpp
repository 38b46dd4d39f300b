/*
 * Checks the curve formulas on their own and then flies, turns and scales a ball along them. Move
 * describes an effect of one second from x 0 to 10, Make puts it on the ball with a callback that
 * counts the ends, and Run moves the world in tenths of a second. The tests read the ball's place
 * and the count, so they notice both a wrong way and an end that is told too often.
 */
#include "framework/ui/effects/BezierEffector.h"
#include "framework/ui/effects/FlyingPath.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"

#include <numbers>

using namespace game;
using namespace platform;

namespace
{
void ExpectNear(const Vec3& place, const Vec3& expected)
{
    EXPECT_NEAR(place.x, expected.x, 1e-4);
    EXPECT_NEAR(place.y, expected.y, 1e-4);
    EXPECT_NEAR(place.z, expected.z, 1e-4);
}

TEST(FlyingPath, PointsOnCurves)
{
    ExpectNear(FlyingPath::Bezier2({1, 2}, {9, 9}, {3, 4}, 0), {1, 2});
    ExpectNear(FlyingPath::Bezier2({1, 2}, {9, 9}, {3, 4}, 1), {3, 4});
    // Only one point differs from zero, so the result is its weight at the middle: 6/16 for the
    // third of five points and 10/32 for the fourth of six.
    ExpectNear(FlyingPath::Bezier4({}, {}, {1, 0}, {}, {}, 0.5f), {0.375f, 0});
    ExpectNear(FlyingPath::Bezier5({}, {}, {}, {1, 0}, {}, {}, 0.5f), {0.3125f, 0});
    constexpr float QUARTER = std::numbers::pi_v<float> / 2;
    // The first point is turned about the second by a quarter turn. In the next line the distance
    // (3, 0) becomes (0, 3), which leads from (2, 1) to (2, 4).
    ExpectNear(FlyingPath::PullPointReferenceToLineWithAngle({1, 0}, {0, 0}, QUARTER), {0, 1});
    ExpectNear(FlyingPath::PullPointReferenceToLineWithAngle({5, 1}, {2, 1}, QUARTER), {2, 4});
}

class FlightTest : public testing::Test
{
protected:
    BezierEffector& Make(const LCEffectEX& effect)
    {
        // Adds another effector at every call, so a test that calls this in a loop has to remove
        // the old one.
        auto& effector = ball.Add<BezierEffector>();
        effector.m_EffectTypes = {effect};
        effector.callback = [this] { ++ends; };
        return effector;
    }
    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
            world.Step(0.1);
    }

    World world;
    Object& ball = Object::Create("ball");
    int ends = 0;
};

constexpr auto FREE = Ease::UNSET;

LCEffectEX Move(Ease ease, WrapMode loop = WrapMode::DEFAULT)
{
    LCEffectEX effect;
    effect.m_EffectType = EffectTypeEX::Move;
    effect.m_LoopType = loop;
    effect.m_EaseType = ease;
    effect.m_EffectTime = 1;
    effect.m_StartValue = {0, 0};
    effect.m_EndValue = {10, 0};
    effect.m_UseStartValue = false;
    return effect;
}

TEST_F(FlightTest, FliesToItsEndAndTells)
{
    Make(Move(Ease::LINEAR)).StartEffect(0);
    // About half of the second has passed; the wide limits leave room for a first step that does
    // not move the ball yet.
    Run(6);
    EXPECT_GT(ball.Position().x, 3);
    EXPECT_LT(ball.Position().x, 7);
    EXPECT_EQ(ends, 0);
    Run(8);
    ExpectNear(ball.Position(), {10, 0});
    EXPECT_EQ(ends, 1);
}

TEST_F(FlightTest, BendsToTheSide)
{
    LCEffectEX effect = Move(Ease::LINEAR);
    effect.m_VelocityZ = {{0, 1}, {0.5f, 1.5f}, {1, 1}};
    // The curve stands at 1.5 here, and the 0.5 above 1 pushes the ball 5 towards negative y. A
    // scale of -0.2 turns that into 1 the other way. At the end the curve is back at 1, so the
    // target is still met.
    ExpectNear(effect.At(0.5f), {5, -5});
    effect.m_VelocityScaleZ = -0.2f;
    ExpectNear(effect.At(0.5f), {5, 1});
    ExpectNear(effect.At(1), {10, 0});
}

TEST_F(FlightTest, EndsAsItsWrapModeSays)
{
    struct Case
    {
        WrapMode mode;
        float end;
        int ends;
    };
    // ONCE puts the ball back at its start and CLAMP_FOREVER leaves it at the end, but both tell
    // once.
    const Case cases[]{{WrapMode::ONCE, 0, 1}, {WrapMode::CLAMP_FOREVER, 10, 1}};
    for (const Case& test : cases)
    {
        ends = 0;
        Make(Move(FREE, test.mode)).StartEffect(0);
        Run(20);
        EXPECT_FLOAT_EQ(ball.Position().x, test.end);
        EXPECT_EQ(ends, test.ends);
        ball.Remove(*ball.Get<BezierEffector>());
    }
    ends = 0;
    Make(Move(FREE, WrapMode::LOOP)).StartEffect(0);
    // Ten rounds pass without an end being told.
    Run(100);
    EXPECT_EQ(ends, 0);
}

TEST_F(FlightTest, ANewWayReplacesTheLast)
{
    BezierEffector& effector = Make(Move(Ease::LINEAR));
    effector.StartEffect(0);
    Run(8);
    // The first flight is cut off after 8 of its 10 steps, so only the new one may count as ended.
    effector.GetEffect(0)->m_EndValue = {0, 10};
    effector.StartEffect(0);
    // An index without an effect is ignored and must not stop the flight that has just begun.
    effector.StartEffect(1); // There is none.
    Run(20);
    ExpectNear(ball.Position(), {0, 10});
    EXPECT_EQ(ends, 1);
}

TEST_F(FlightTest, TurnsAndGrowsFromHowItIs)
{
    LCEffectEX effect = Move(Ease::LINEAR);
    // With this set, the turn begins at the ball's own 30 degrees and not at m_StartValue, which
    // is zero.
    effect.m_UseStartValue = true;
    effect.m_EffectType = EffectTypeEX::Rotate;
    effect.m_EndValue = {0, 0, 90};
    ball.SetRotation(30);
    BezierEffector& effector = Make(effect);
    effector.StartEffect(0);
    Run(1);
    // The first step still shows the starting state.
    EXPECT_FLOAT_EQ(ball.Rotation(), 30);
    Run(20);
    EXPECT_FLOAT_EQ(ball.Rotation(), 90);
    effector.GetEffect(0)->m_EffectType = EffectTypeEX::Scale;
    effector.GetEffect(0)->m_EndValue = {2, 3, 1};
    effector.StartEffect(0);
    Run(20);
    // The ball's scale has two axes, so the third number of the end value is not used.
    EXPECT_EQ(ball.Scale(), (Vec2{2, 3}));
}
}
