/*
 * Checks the promotion badge: its countdown, its speech bubble, what is left after an offer has
 * gone, and that it gives its pictures back. The fixture sets the clock to a fixed noon, creates
 * the badge from its prefab and counts how often the end of an offer is reported. Tests hand in an
 * offer through Show, or none through ShowNone, let frames pass and read what the active parts
 * display.
 */
#include "xpromo/widgets/Badge.h"

#include "platform/net/HttpClient.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "tests/assets/web/WebTest.h"
#include "xpromo/images/UrlImageLoader.h"

namespace game::CrossPromotion
{
namespace
{
SpecialOffer Timed(const char* ended, int timer = 1)
{
    SpecialOffer offer;
    offer.ended = ended;
    offer.timer = timer;
    return offer;
}

SpecialOffer WithIcon(const std::string& url)
{
    SpecialOffer offer;
    offer.app_icon = url;
    return offer;
}

class BadgeTest : public WebTest
{
protected:
    BadgeTest() { clock->utcTicks = platform::DateTime::Parse("2026-03-02 12:00:00")->Ticks(); }

    void Show(SpecialOffer offer)
    {
        badge.SetInfo({}, [this] { ++ends; }, std::make_shared<SpecialOffer>(std::move(offer)));
    }
    void ShowNone() { badge.SetInfo({}, {}, nullptr); }

    // What the player reads there; empty while it is hidden.
    std::string Reads(const char* label) const
    {
        const platform::Object& object = *badge.GetObject().FindBelow(label);
        return object.IsActive() ? *object.Get<platform::Label>()->text : "";
    }
    // Joins both time labels, so it reads right when one shows the time and the other is hidden or
    // empty; both at once would double the text.
    std::string TimeLeft() const { return Reads("time") + Reads("time_debussy"); }
    bool Shows(const char* part) const { return badge.GetObject().FindBelow(part)->IsActive(); }

    Badge& badge = platform::Instantiate<Badge>("Prefab/MainUI/Home/XPromoBadge");
    int ends = 0;
};

TEST_F(BadgeTest, CountsDownInDaysAndThenByTheClock)
{
    // All ends are measured from the fixture's noon. Two days and three hours read as 2 days,
    // exactly 24 hours still as 1 day, and less than that as a clock. A timer of 0 or an end that
    // is no time shows nothing.
    for (const auto& [ended, timer, left] : {std::tuple{"2026-03-04 15:00:00", 1, "2 DAYS_LEFT"},
                                             {"2026-03-03 12:00:00", 1, "1 DAYS_LEFT"},
                                             {"2026-03-02 17:04:03", 1, "05:04:03"},
                                             {"2026-03-02 17:04:03", 0, ""},
                                             {"soon", 1, ""}})
    {
        Show(Timed(ended, timer));
        EXPECT_EQ(TimeLeft(), left) << ended;
    }
}

TEST_F(BadgeTest, TellsOnceOfTheEndAlsoAfterItWasHidden)
{
    Show(Timed("2026-03-02 12:00:03"));
    // The end is 3 seconds away and passes while the badge is hidden. It is reported once the
    // badge is active again, not repeated in the frames after that, and the clock stays at zero.
    badge.GetObject().SetActive(false);
    Frames(10, 1);
    EXPECT_EQ(ends, 0);
    badge.GetObject().SetActive(true);
    Frames(10, 1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(TimeLeft(), "00:00:00");
}

TEST_F(BadgeTest, AnOfferThatIsGoneLeavesNothingBehind)
{
    SpecialOffer offer = Timed("2026-03-09 12:00:00");
    offer.speech_bubble = "Triple!";
    offer.badge_label = 1;
    Show(offer);
    EXPECT_EQ(Reads("speech"), "Triple!");
    EXPECT_TRUE(Shows("text"));

    ShowNone();
    // Switched off and on, since nothing of the old offer may come back when the badge appears
    // anew.
    badge.GetObject().SetActive(false);
    badge.GetObject().SetActive(true);
    EXPECT_EQ(Reads("speech"), "SPEECH_BUBBLE_NORMAL");
    EXPECT_EQ(TimeLeft(), "");
    EXPECT_FALSE(Shows("text"));
}

TEST_F(BadgeTest, SpeaksForTenSecondsAfterTenOfSilence)
{
    const platform::Object& bubble = *badge.GetObject().FindBelow("speechbubble");
    Frames(20, 0.1);
    std::string speaks;
    // Two seconds have passed, and each round adds five, so the bubble is looked at after 7, 12,
    // 17, 22, 27 and 32 seconds. It is silent until 10, speaks until 20 and again from 30, and no
    // look falls on a change.
    for (int second = 7; second < 35; second += 5)
    {
        Frames(50, 0.1);
        speaks += bubble.Scale().x > 0.5f ? 'x' : '-';
    }
    EXPECT_EQ(speaks, "-xx--x");
}

TEST_F(BadgeTest, ReturnsThePictureThatItNoLongerShows)
{
    UrlImageLoader& pictures = UrlImageLoader::it();
    pictures.Init({});
    const std::string first = PictureUrl(8);
    const std::string second = PictureUrl(9);
    Show(WithIcon(first));
    ASSERT_TRUE(RunUntil([&] { return Shows("gameIcon"); }));
    EXPECT_EQ(pictures.References(first), 1);

    Show(WithIcon(second));
    EXPECT_FALSE(Shows("gameIcon"));
    // The first picture is given back as soon as the offer changes, not when the second one
    // arrives.
    EXPECT_EQ(pictures.References(first), 0);
    ShowNone(); // The second picture has not come yet.
    // The download goes on though nothing waits for it any more. Its end and some further frames
    // are awaited, so that a late picture would have had its chance to appear.
    ASSERT_TRUE(RunUntil([&] { return downloads == 2; }));
    EXPECT_TRUE(RunUntil([&] { return platform::HttpClient::IsIdle(); }));
    Frames(20, 0.001);
    EXPECT_FALSE(Shows("gameIcon"));
    EXPECT_EQ(pictures.References(second), 0);
}
}
}
