/*
 * Drops opponents' bubbles onto the ledge of a running match and checks where they lie, how they
 * grow, whom a tap targets and when marks or bubbles disappear. The geometric tests compare
 * snapshots taken by Places(), keyed by user id, and measure crowding with DeepestOverlap(). A
 * test that depends on a special pile sets the random generator first, because StartMatch()
 * already leaves the bubbles lying where the test reads them. Knock-outs go through the offline
 * match, and time then has to pass before the bubbles react.
 */
#include "platform/motion/Physics.h"
#include "platform/scene/World.h"
#include "platform/time/Random.h"
#include "tests/versus/hud/ArenaFixture.h"
#include "versus/hud/news/IGBlitzTopRemainFiveEffect.h"

namespace game
{
namespace
{
using platform::Vec2;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class BubblesTest : public ArenaFixture
{
protected:
    // The radius of a bubble at scale 1, in world units. At scale 2.5 it is 90, so two such
    // bubbles touch when their centres are 180 apart.
    static constexpr float RADIUS = 36;
    struct Place
    {
        Vec2 at;
        float scale;
        bool operator==(const Place&) const = default;
    };
    // Copies the position and scale of each bubble, so a result stays valid as a "before" picture
    // while later frames move or remove the bubbles themselves.
    std::map<std::string, Place> Places() const
    {
        std::map<std::string, Place> places;
        Bubbles().ForEachEnemy(
            [&](const EnemyListItem& enemy)
            { places[enemy.UserId()] = {enemy.GetObject().WorldPosition(), enemy.GetObject().Scale().x}; });
        return places;
    }
    // Of the two that overlap most, in units.
    static float DeepestOverlap(const std::map<std::string, Place>& places)
    {
        float deepest = 0;
        for (const auto& [a, one] : places)
        {
            for (const auto& [b, other] : places)
            {
                // The gap is the distance of the centres less both radii, so it is negative where
                // two overlap. Centres 60 apart at scale 1 give 60 - 72 = -12, an overlap of 12.
                const Vec2 way = one.at - other.at;
                const float gap = std::hypot(way.x, way.y) - RADIUS * (one.scale + other.scale);
                // A bubble compared with itself would count as overlapping by its whole diameter,
                // hence the test for equal ids. Since deepest starts at 0, bubbles that lie apart
                // give 0 and not a negative number.
                deepest = a == b ? deepest : std::max(deepest, -gap);
            }
        }
        return deepest;
    }
};

TEST_F(BubblesTest, FallOntoTheLedgeSideBySideAndStayThereWhileTheyGrow)
{
    StartMatch();
    const auto start = Places();
    ASSERT_EQ(start.size(), 19u);
    EXPECT_LT(DeepestOverlap(start), 4);

    match.Offline()->Resume();
    PassSeconds(12); // By then the best three are known.
    int grown = 0;
    for (const auto& [id, place] : Places())
    {
        // at() throws for an id that wasn't there at the start, so a bubble that is new or renamed
        // fails the test.
        const Place& before = start.at(id);
        // The comparison adds 1 for a bubble that has grown and 0 for any other. The bounds below
        // allow two or three, because the player may be one of the best three and has no bubble.
        grown += place.scale > before.scale;
        const Vec2 way = place.at - before.at;
        EXPECT_LE(std::hypot(way.x, way.y), 1.5f * RADIUS)
            << id << " makes way, and changes places with nobody";
        // The middle of the screen is at x = 360, and one unit of tolerance is left at each edge.
        // A bubble of scale 1 may thus lie as far right as 685, as 325 + 36 = 361.
        EXPECT_LE(std::abs(place.at.x - 360) + RADIUS * place.scale, 361) << id << " would leave the screen";
    }
    EXPECT_GE(grown, 2);
    EXPECT_LE(grown, 3);
}

TEST_F(BubblesTest, ThePileIsPressedIntoTheBarBeforeTheyStop)
{
    constexpr int HIGH_PILE = 26; // With this seed one comes to lie above the screen.
    // The seed has to be in place before StartMatch(), or the pile would fall differently and the
    // case named above wouldn't occur. The limit of 15 is looser than the 4 of an ordinary pile.
    platform::Random::ForLooks() = platform::Generator(HIGH_PILE);
    StartMatch();
    EXPECT_LT(DeepestOverlap(Places()), 15);
}

TEST_F(BubblesTest, MakeRoomForEachOtherWhenFewerAreLeft)
{
    constexpr int CORNERED = 12; // With this seed two have grown into each other in a corner.
    platform::Random::ForLooks() = platform::Generator(CORNERED);
    StartMatch();
    // Knocking out 14 of the 19 leaves five, and bot 15 then makes it four. That last knock-out
    // comes separately because it has to raise the notice of players left while the others are
    // watched.
    for (int bot = 1; bot <= 14; ++bot)
        match.Offline()->ForceKo(Bot(bot));
    match.Offline()->Resume();
    PassSeconds(4);
    ASSERT_EQ(Places().size(), 5u);
    match.Offline()->ForceKo(Bot(15));
    WaitUntil([] { return Top().OBJ_RemainFive->IsPlay(); });
    // The puzzle engine stands still while the notice plays. It must be running again by the end
    // of the 180 frames.
    EXPECT_FALSE(game.Engine().IsActivated());
    float longestStep = 0;
    for (int frame = 0; frame < 180; ++frame)
    {
        // The snapshot is renewed before every frame, so longestStep is the farthest move within a
        // single frame and not the whole way. Bubbles may vanish between the two snapshots, but
        // none may appear.
        const auto before = Places();
        Frames(1);
        for (const auto& [id, place] : Places())
            longestStep = std::max(longestStep, (place.at - before.at(id).at).Length());
    }
    EXPECT_LT(longestStep, RADIUS) << "nobody leaps";
    EXPECT_TRUE(game.Engine().IsActivated());
    const auto places = Places();
    ASSERT_EQ(places.size(), 4u);
    EXPECT_LT(DeepestOverlap(places), 4);
    for (const auto& [id, place] : places)
        EXPECT_GE(place.scale, 2.5f) << id;
}

TEST_F(BubblesTest, ATapHitsTheOneBelowTheFingerHoweverCloseTheyLie)
{
    StartMatch();
    std::vector<EnemyListItem*> all;
    Bubbles().ForEachEnemy([&](EnemyListItem& enemy) { all.push_back(&enemy); });
    for (const EnemyListItem* enemy : all)
    {
        // Going 0.6 of the radius along both axes ends about 0.85 of the radius from the centre.
        // That is still inside the circle but near its rim, where a neighbour could wrongly take
        // the tap.
        const float inside = 0.6f * enemy->GetObject().Scale().x * RADIUS;
        hand.Tap(Vec2(enemy->GetObject().WorldPosition()) + Vec2{inside, inside});
        // Each tap replaces the target of the one before, so exactly one bubble is ever marked.
        EXPECT_THAT(match.AttackTargets(), UnorderedElementsAre(enemy->UserId()));
        EXPECT_EQ(std::ranges::count_if(all, &EnemyListItem::IsTargeting), 1);
    }
    // The last bubble is still the target after the loop, so this second tap on it lets it go and
    // the choice falls back to RANDOM.
    hand.Tap(all.back()->GetObject());
    EXPECT_THAT(match.AttackTargets(), IsEmpty());
    EXPECT_EQ(match.BlitzQuickTarget(), EBlitzQuickTarget::RANDOM);
    EXPECT_TRUE(std::ranges::none_of(all, &EnemyListItem::IsTargeting));
}

TEST_F(BubblesTest, AnAttackerKeepsHisMarkTenSecondsAfterHisLastAttack)
{
    StartMatch();
    EnemyListItem& attacker = Bubble(3);
    attacker.SetTargetingMe(true);
    PassSeconds(5);
    // The second attack starts the ten seconds again. At the first check 14.5 seconds have passed
    // since the first attack but 9.5 since the second, and at the last check it is 11.5.
    attacker.SetTargetingMe(true);
    PassSeconds(9.5);
    EXPECT_TRUE(attacker.IsTargetingMe());
    EXPECT_THAT(BlitzTargets::Attackers(), UnorderedElementsAre(Bot(3)));
    PassSeconds(2);
    EXPECT_FALSE(attacker.IsTargetingMe());
}

TEST_F(BubblesTest, AnAttackBeforeTheyShowLeavesNoMark)
{
    StartMatch();
    // The bubbles are made anew while their object is inactive, so both the alert and the mark
    // reach them before they can be seen. Showing them afterwards must not bring the mark up late.
    Bubbles().Clear();
    Bubbles().GetObject().SetActive(false);
    Top().UpdateEnemyInfo(match.UserDataList(), 30);
    Bubble(3).ShowEnemyAlert();
    Bubble(3).SetTargetingMe(true);
    Bubbles().GetObject().SetActive(true);
    EXPECT_FALSE(Bubble(3).IsTargetingMe());
}

TEST_F(BubblesTest, WhoIsKnockedOutIsNobodysTargetAndSoonGone)
{
    StartMatch();
    match.TapTarget(Bot(2));
    // Both marks are set beforehand, otherwise the empty list of attackers would prove nothing
    // about the knock-out.
    Bubble(2).SetTargetingMe(true);
    Bubble(4).SetTargetingMe(true);
    match.Offline()->ForceKo(Bot(2));
    match.Offline()->ForceKo(Bot(4));
    match.Offline()->Resume();
    // After 1.2 seconds the bubble must still exist, with its status already GAMEOVER. Two seconds
    // later it has been removed, and 17 of 19 are left.
    PassSeconds(1.2);
    EXPECT_EQ(Bubble(2).Status(), EnemyStatus::GAMEOVER);
    EXPECT_THAT(match.AttackTargets(), IsEmpty());
    EXPECT_THAT(BlitzTargets::Attackers(), IsEmpty());
    PassSeconds(2);
    EXPECT_FALSE(Bubbles().GetEnemyInfo(Bot(2)));
    EXPECT_EQ(Places().size(), 17u);
}

TEST_F(BubblesTest, WhoDropsOutBeforeTheBarShowsIsNeverSeen)
{
    StartMatch();
    // The state changes while the bar is hidden, so no bubble is there to play its knock-out.
    // Showing the bar again must simply leave this one out.
    Top().Hide();
    match.UserData(Bot(2))->SetState(WSBlitzGameData::UserData::EState::finished);
    Top().UpdateEnemyInfo(match.UserDataList(), 60);
    Top().Show();
    EXPECT_FALSE(Bubbles().GetEnemyInfo(Bot(2)));
    EXPECT_EQ(Places().size(), 18u);
}
}
}
