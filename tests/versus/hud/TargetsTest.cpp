/*
 * Checks the lower bar of a match: the buttons that choose whom attacks hit, and the jar that
 * collects attack points. Taps go through the real widgets, and the results are read both from the
 * lit buttons and from the match, which must agree. The jar's tests follow the name of the clip
 * being played, because a new value may arrive while an important clip is still running.
 */
#include "framework/ui/controls/PointerClickChecker.h"
#include "platform/ui/Picture.h"
#include "tests/versus/hud/ArenaFixture.h"
#include "versus/hud/targets/AnimAttackPointButton.h"
#include "versus/hud/targets/QuickTargetButton.h"

namespace game
{
namespace
{
using testing::Contains;
using testing::ElementsAre;

class TargetsTest : public ArenaFixture
{
protected:
    static constexpr std::string_view AREA = "SafeArea/LayoutTop/IGBlitzBottomUI(Clone)/BottomArea/";

    platform::Object& Part(std::string_view path) const
    {
        return Widget(std::string(AREA) + std::string(path));
    }
    // The modes whose buttons are lit.
    std::vector<EBlitzQuickTarget> Lit() const
    {
        // The modes come in the order of the buttons in the scene, so ElementsAre also shows that
        // no second button is lit.
        std::vector<EBlitzQuickTarget> modes;
        for (const auto* button : Part("QuickTarget").GetAllInChildren<QuickTargetButton>())
        {
            if (button->IsOn())
                modes.push_back(button->QuickTargetType);
        }
        return modes;
    }
    std::string Playing() const
    {
        return std::string(
            platform::EnumName(Part("BTN_AttackPoint").Get<AnimAttackPointButton>()->CurrentPlayingAnim()));
    }
};

TEST_F(TargetsTest, TheLitButtonIsAlwaysWhomAttacksHit)
{
    StartMatch();
    EXPECT_THAT(Lit(), ElementsAre(EBlitzQuickTarget::BOTTOM));
    EXPECT_EQ(match.AttackTargetCount(), 3);

    hand.Tap(Part("QuickTarget/BTN_Top"));
    EXPECT_THAT(Lit(), ElementsAre(EBlitzQuickTarget::TOP));
    EXPECT_EQ(match.BlitzQuickTarget(), EBlitzQuickTarget::TOP);
    // A second tap on a lit button turns it off. RANDOM then applies, and no button is lit for it.
    hand.Tap(Part("QuickTarget/BTN_Top"));
    EXPECT_THAT(Lit(), ElementsAre());
    EXPECT_EQ(match.BlitzQuickTarget(), EBlitzQuickTarget::RANDOM);

    hand.Tap(Part("QuickTarget/BTN_Counter"));
    // Choosing a single opponent takes the place of the mode, so the counter button must go dark.
    match.TapTarget(Bot(5)); // A tap on his bubble or his bomb.
    EXPECT_THAT(Lit(), ElementsAre());
}

TEST_F(TargetsTest, StrikingBackEarnsMoreTheMoreAttackTheWholeTimeThatTheyAreMarked)
{
    StartMatch();
    const auto earns = [this] { return Texts(Part("QuickTarget/BTN_Counter")); };
    EXPECT_THAT(earns(), Contains("2"));
    // Three marked opponents raise the figure on the button from 2 to 6. Their marks run out
    // within the twelve seconds below, and it falls back to 2.
    for (const int bot : {3, 4, 5})
        Bubble(bot).SetTargetingMe(true);
    EXPECT_THAT(earns(), Contains("6"));
    PassSeconds(12);
    EXPECT_THAT(earns(), Contains("2"));
}

TEST_F(TargetsTest, TheClipsOfAReachedHalfAndAFullJarAreNeverCutShort)
{
    StartMatch();
    // Returns the clip that plays right after the update, with no frame between. Each call starts
    // from the points and the clip that the one before left behind, so the order of the checks
    // matters.
    const auto show = [this](float points)
    {
        Bottom().UpdateAttackPointView(points);
        return Playing();
    };
    const auto rest = [this] { WaitUntil([this] { return Playing() == "None"; }); };
    EXPECT_EQ(show(49), "IGBlitzBottomUI_hit");
    // Going from 49 to 50 reaches the half and starts its clip. The 51 that follows is an ordinary
    // gain and must not replace it.
    EXPECT_EQ(show(50), "IGBlitzBottomUI_Complete1");
    EXPECT_EQ(show(51), "IGBlitzBottomUI_Complete1");
    rest();
    EXPECT_EQ(show(70), "IGBlitzBottomUI_hit2");
    EXPECT_EQ(show(20), "IGBlitzBottomUI_hit") << "a half is spent";
    // The jump from 20 to 130 passes the half and the full jar in one step, yet the clip of the
    // half comes first. The text stops at 100%.
    EXPECT_EQ(show(130), "IGBlitzBottomUI_Complete1");
    EXPECT_THAT(Texts(Part("BTN_AttackPoint")), ElementsAre("100%"));
    EXPECT_EQ(show(0), "IGBlitzBottomUI_Complete1") << "spent at once";
    rest();
    // The jar was emptied during the clip, so its picture has to be the yellow one again once the
    // clip has ended.
    const auto* gauge = Part("BTN_AttackPoint").FindBelow("IMG_AttackPointGauge")->Get<platform::Picture>();
    EXPECT_EQ(gauge->sprite, platform::Sprite::Load("Versus/Bars/juice_yellow"));

    show(100);
    rest();
    // Here the clips have come to rest at 100 before the points are spent, so Complete2 can start,
    // unlike above where Complete1 was still running.
    EXPECT_EQ(show(0), "IGBlitzBottomUI_Complete2");
    Bottom().Hide();
    Bottom().Show();
    EXPECT_EQ(show(10), "IGBlitzBottomUI_hit") << "hidden in its middle, it blocks nothing";
}

TEST_F(TargetsTest, ATapOnTheJarTurnsItsPointsIntoTime)
{
    StartMatch();
    match.ChangeAttackPoint(60);
    const int before = match.Offline()->Room().Find("7")->RemainTime();
    hand.Tap(Part("BTN_AttackPoint"));
    // Of the 60 points 50 are spent, and they buy the player, whose id is "7", five seconds.
    EXPECT_EQ(match.AttackPoint(), 10);
    EXPECT_EQ(match.Offline()->Room().Find("7")->RemainTime(), before + 5);
}
}
}
