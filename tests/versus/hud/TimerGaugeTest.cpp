/*
 * Checks how the gauge spreads the remaining seconds over rings of one minute each. RingsAt() sets
 * a time, waits for the rings to arrive and writes down those that aren't empty, in the order of
 * the children, which is also the order they are drawn in. The game state matters too, as the
 * countdown never shows more than one minute.
 */
#include "versus/hud/bubbles/TimerGauge.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Picture.h"
#include "tests/platform/FreshStart.h"
#include "versus/match/BlitzManager.h"

namespace game
{
namespace
{
class TimerGaugeTest : public FreshStart
{
protected:
    // The gauge is a member with an initializer, so it already exists when this body runs.
    TimerGaugeTest() { gauge.InitTimeGauge(); }

    // What the rings show once they have arrived: from the back to the front, without the empty ones.
    std::string RingsAt(int seconds)
    {
        gauge.SetTime(seconds);
        Frames(70);
        std::string rings;
        for (const platform::Object* ring : gauge.GetObject().Children())
        {
            // The first nine characters of a ring's name are cut off to leave its number, and the
            // fill is turned back into seconds: a third ring filled to 55/60 becomes "3=55 ".
            if (const float fill = ring->Get<platform::Picture>()->FillAmount(); fill > 0)
                rings += platform::Format("{0}={1:0} ", ring->Name().substr(9), fill * 60);
        }
        return rings;
    }

    TimerGauge& gauge = platform::Instantiate<TimerGauge>("Prefab/InGame/UI/Blitz/TimerGauge");
};

TEST_F(TimerGaugeTest, EachMinuteHasItsRingOverThoseThatAreStillFull)
{
    // All cases use the same gauge, so each starts from the rings of the one before. At 301 ring 1
    // is used again for the sixth minute and moves to the front. On the way down to 130 it is
    // empty, and at 30 it is the one that counts.
    for (const auto& [seconds, rings] : {std::pair{60, "1=60 "},
                                         {61, "1=60 2=1 "},
                                         {120, "1=60 2=60 "},
                                         {175, "1=60 2=60 3=55 "}, // Two minutes are passed at once.
                                         {300, "1=60 2=60 3=60 4=60 5=60 "},
                                         {301, "2=60 3=60 4=60 5=60 1=1 "},
                                         {130, "2=60 3=10 "},
                                         {30, "1=30 "},
                                         {0, ""}})
        EXPECT_EQ(RingsAt(seconds), rings) << seconds << " s";
}

TEST_F(TimerGaugeTest, TheCountdownShowsAFullMinuteAndThePlayTheRest)
{
    BlitzManager::Instance().ChangeGameState(EGameState::COUNTDOWN, true);
    // SetTime() returns the seconds it shows, here 60 instead of 75.
    EXPECT_EQ(gauge.SetTime(75), 60);
    EXPECT_EQ(RingsAt(75), "1=60 ");
    BlitzManager::Instance().ChangeGameState(EGameState::PLAYING);
    EXPECT_EQ(RingsAt(64), "1=60 2=4 ");
}
}
}
