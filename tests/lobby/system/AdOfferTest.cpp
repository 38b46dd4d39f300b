/*
 * Plays through the popup that offers an ad for a game. The fixture starts the ads, shows
 * PopupAdConfirm and keeps in answer whatever its callback brings; the tests then press buttons by
 * name, tell the ad's steps and let time pass. A null answer means that the popup has not answered
 * yet.
 */
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupSimple.h"
#include "lobby/system/PopupAdConfirm.h"
#include "platform/ui/Button.h"
#include "tests/services/ads/AdsTest.h"

using namespace game;

namespace
{
class AdOfferTest : public AdsTest
{
protected:
    AdOfferTest()
    {
        AdKitPort::Use(std::make_shared<QuietKit>());
        UserConfig::Instance().Init();
        Start();
        PopupManager::Instance().Show<PopupAdConfirm>(
            {}, [this](const HashtablePtr& param) { answer = param; },
            QELCommon::Hash(PopupAdConfirm::KEY_GAME_AD, ads.GetAdByPlacement(GAME, true)));
        Pass(1);
    }

    // Walks a copy of the root list, since a click may open or close popups and so change the
    // roots during the loop. Two more passes let the click take effect.
    void Click(std::string_view name)
    {
        for (const platform::Object* root : std::vector(world->Roots()))
            for (platform::Button* button : root->GetAllInChildren<platform::Button>())
                if (button->GetObject().Name() == name)
                    button->Click();
        Pass(2);
    }

    HashtablePtr answer;
};
}

// Closing without a reward brings up a PopupSimple and no answer, so the offer can be taken again.
// The second time the reward comes before the closing, and the answer carries KEY_IS_SHOW_AD.
TEST_F(AdOfferTest, ItStaysOpenAfterAFailedAdAndClosesAfterAWatchedOne)
{
    Click("BTN_Game_OK");
    Tell(AdKitPort::Step::CLOSED);
    Pass(2);
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupSimple)));
    Click("ButtonCenter");
    EXPECT_FALSE(answer);

    Click("BTN_Game_OK");
    Tell(AdKitPort::Step::RECEIVED_REWARD);
    Tell(AdKitPort::Step::CLOSED);
    Pass(2);
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->Read<bool>(PopupAdConfirm::KEY_IS_SHOW_AD), true);
}

// In New York, where he declines in the morning, the server's next day begins at ten.
TEST_F(AdOfferTest, DecliningHoldsForHisOwnDay)
{
    constexpr int HOUR = 3600;
    clock->localOffset = -5 * platform::TimeSpan::TICKS_PER_HOUR;
    SetServerSeconds(21 * HOUR);
    Click("BTN_Game_Check");
    ASSERT_TRUE(answer);
    // Declining answers too, but without the key, so a receiver has to ask Has before it reads.
    EXPECT_FALSE(answer->Has(PopupAdConfirm::KEY_IS_SHOW_AD));
    EXPECT_EQ(UserConfig::Instance().GetKey<std::string>("HEART_WATCH_FREE"), "202611");
    clock->Advance(16 * HOUR);
    // 37 hours are 13:00 of the server's next day, while the phone is still in the day of the
    // refusal.
    SetServerSeconds(37 * HOUR);
    EXPECT_TRUE(PopupAdConfirm::IsGameAdDeclinedToday());
    clock->Advance(2 * HOUR);
    EXPECT_FALSE(PopupAdConfirm::IsGameAdDeclinedToday());
}
