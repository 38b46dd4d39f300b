#include "framework/ui/popups/SimpleLoading.h"
#include "server/statics/PackagedStatics.h"
#include "services/ads/QelSoomlaTracebackHelper.h"
#include "standin/ads/Ads.h"
#include "standin/reports/Journal.h"
#include "tests/puzzle/hud/Hand.h"
#include "tests/services/ads/AdsTest.h"

namespace game
{
namespace
{
using namespace testing;

class AdShow : public AdsTest
{
protected:
    AdShow()
    {
        PackagedStatics::Load(ELocaleCode::en);
        standin::UseAds();
        QELYAD::Ads::QelSoomlaTracebackHelper::Initialize("key", "7", true);
        Start();
        TakeCalls();
    }

    bool Click(std::string_view name)
    {
        // A button that is missing or inactive is passed over, so false means that there was
        // nothing to press. Time passes after a tap but not after a failed search.
        for (const platform::Object* root : world->Roots())
        {
            const platform::Object* button = root->FindBelow(name);
            if (!button || !button->IsActive())
                continue;
            Hand([this] { Frames(1); }).Tap(*button);
            Pass(1.5);
            return true;
        }
        return false;
    }
    static void Fail(const std::string& what)
    {
        standin::AdSettings::Edit([&](standin::AdSettings& settings) { settings.fails = what; });
    }
};

TEST_F(AdShow, WhoStaysToTheEndIsPaidOnce)
{
    Watch(SHOP);
    Pass(4);
    // The button is not there at 4. The failed click takes no time, so the second try comes at 5.5
    // and succeeds.
    EXPECT_FALSE(Click("BTN_AdDone"));
    Pass(1.5);
    ASSERT_TRUE(Click("BTN_AdDone"));
    EXPECT_THAT(results, ElementsAre(true));
    EXPECT_THAT(TakeCalls(), ElementsAre("1 s 6 1", StartsWith("1 r 6 1{"), "1 c 6 1", "pay 2", "1 l -1 -1"));
    EXPECT_EQ(standin::Journal("impressions").Read().at(0)["fields"]["UserId"].Text(), "7");
    EXPECT_TRUE(ads.GetAdByPlacement(GAME)) << "the next one is loaded";
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(AdShow, OneThatIsClosedOrFailsIsNeverPaid)
{
    Watch(SHOP);
    ASSERT_TRUE(Click("BTN_AdClose"));
    // Edit overwrites the step that failed before, so the three results are one closed ad, one
    // that fails at show and one that fails at play.
    for (const char* step : {"show", "play"})
    {
        Fail(step);
        Watch(SHOP);
    }
    EXPECT_THAT(results, ElementsAre(false, false, false));
    EXPECT_THAT(TakeCalls(), Not(Contains(StartsWith("pay"))));
    EXPECT_FALSE(SimpleLoading::IsActive());
    EXPECT_TRUE(ads.GetAdByPlacement(SHOP));
}
}
}
