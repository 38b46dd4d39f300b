// The events with gifts, on the evening of the fourth of March.
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
// In seconds, as the clock counts. A double, so that parts of a day such as 4.3 * DAY can be
// given.
constexpr double DAY = 24 * 3600;

// The clock moves before the game starts, so the first thing the game sees is already March. From
// the first of January, 31 + 28 + 3 = 62 days lead to the fourth of March.
player::Player& ArriveInMarch(Visitor& visitor, int stage, const standin::GameServer::Change& change = {})
{
    visitor.clock->Advance(62 * DAY);
    return visitor.Arrive(stage, change).Wait(1).FindWayHome();
}

void Attendance(Visitor& visitor)
{
    // Numbers count from 0 in the order in which the boxes are found. They are looked up again for
    // each tap, so no object is kept from before a reward popup came and went.
    const auto openBox = [&](size_t number)
    {
        const auto boxes = player::Sight::Find("PopupAttendance/BTN_Box");
        visitor.player.TapAt(*player::Sight::Reach(*boxes.at(number))).Wait(2.5);
        // Not every box has to bring up the reward popup. Where none appears, there is nothing to
        // close.
        if (player::Sight::TopPopup() == "PopupStarArriveReward")
            visitor.player.WaitFor("TXT_Screen").Tap("PopupStarArriveReward/BTN_Close").Wait(3);
    };
    ArriveInMarch(visitor, 20);
    visitor.Look("icons").Tap("OfferAttend");
    visitor.LookAt("PopupAttendance", "closed");
    openBox(4);
    visitor.Look("first-box");
    openBox(0);
    openBox(8);
    visitor.Look("more-for-an-ad", 3);
    // Three boxes are open by now: 4, 0 and 8. Each ad is followed by three more, so two rounds
    // open the other six and all nine are done.
    for (const std::vector<size_t>& set : {std::vector<size_t>{1, 2, 3}, {5, 6, 7}})
    {
        visitor.player.Tap("PopupAttendance/BTN_AD").Tap("BTN_AdDone").Wait(2);
        std::ranges::for_each(set, openBox);
    }
    visitor.Look("all-open", 3);
}

void SevenDays(Visitor& visitor)
{
    // Puts him at the third gift, with the latest claim just before his books were created.
    const auto hasHadThree = [](standin::Player& books)
    {
        books.eventClaims["10002"] = {
            .turn = "2026-03-02 00:00:00", .level = 3, .latest = books.created - 1000};
    };
    ArriveInMarch(visitor, 6, hasHadThree);
    // A day between the latest claim and the new start makes the fourth gift due, which the popup
    // then offers.
    visitor.clock->Advance(DAY);
    visitor.player.Restart().Tap("OfferEventAttend");
    visitor.LookAt("PopupCommonReward", "to-claim").Tap("BTN_Claim");
    visitor.LookAt("PopupEventAttend", "stamped", 2).Tap("BTN_Coupon");
    visitor.Look("coupons");
}

void RecommendPoints(Visitor& visitor)
{
    ArriveInMarch(visitor, 20).Tap("OfferRPEvent").WaitForPopup("PopupRecommendPoint");
    visitor.player.PressBack().WaitForPopup("");
    // The 120 are written at the server, so the game has to start again to learn of them.
    visitor.ComeBack([](standin::Player& books) { books.items["20002"].count = 120; }).Tap("OfferRPEvent");
    visitor.LookAt("PopupRecommendPoint", "rewards", 2).Tap("BTN_Get");
    visitor.LookAt("PopupCommonReward", "claimed").Tap("BTN_OK").WaitForPopup("PopupRecommendPoint");
    visitor.player.Tap("BTN_MainInfo");
    visitor.Look("explained").Tap("PopupRecommendPoint/Background").Tap("BTN_RewardInfo");
    visitor.Look("rewards-explained");
    // Four days lead to the evening of the eighth, and the 0.3, which is 7.2 hours, past midnight
    // into the ninth. The event is over by then.
    visitor.clock->Advance(4.3 * DAY);
    visitor.player.Restart().Tap("OfferRPEvent");
    visitor.LookAt("PopupRecommendPoint", "over", 2);
}

void Celebrity(Visitor& visitor)
{
    ArriveInMarch(visitor, 26).Tap("OfferTovelaEventStage");
    visitor.LookAt("PopupTovelaEventStage", "invitation").Tap("BTN_Reward");
    visitor.LookAt("PopupCommonReward", "gift").Tap("BTN_Claim").WaitForPopup("PopupTovelaEventStage");
    visitor.Look("claimed");
    // Looked up before the button is tapped. Without the film the stop ends here, with its three
    // pictures already taken.
    if (!platform::Files::Exists(platform::Paths::Resources() + "/../content/Video/tovela_event_link_1.mp4"))
        return; // this build has no films
    visitor.player.TapAt(*player::Sight::Reach(*player::Sight::Find("BTN_Show").back()));
    visitor.Look("film", 4);
}

// He has yet to get there, and is shown the way.
void CelebrityAhead(Visitor& visitor)
{
    // Stage 13 is too early for this event, while the visit above comes with stage 26 and finds it
    // open.
    ArriveInMarch(visitor, 13).Tap("OfferTovelaEventStage");
    visitor.LookAt("PopupTovelaEventStage", "locked").Tap("PopupTovelaEventStage/BTN_exit").WaitForPopup("");
    visitor.Look("hand");
}

void Packages(Visitor& visitor)
{
    ArriveInMarch(visitor, 12).Tap("OfferOpenPackage");
    visitor.LookAt("PopupOpenPackage", "silver", 3).Tap("BTN_PlatOff");
    visitor.Look("platinum")
        .Scroll("OBJ_PlatTab/Viewport", {0, 300})
        .Scroll("OBJ_PlatTab/Viewport", {0, 300});
    visitor.Look("platinum-end").Tap("BTN_SilverOff").Tap("OBJ_SilverTab/BTN_Buy").Tap("BTN_StoreBuy");
    visitor.player.WaitForPopup("PopupPaymentSucess").Tap("BTN_OK").WaitForPopup("PopupOpenPackage");
    // The silver tab has to be chosen again after the purchase before what was sold there can be
    // pictured.
    visitor.Look("one-sold").Tap("BTN_SilverOff");
    visitor.Look("sold");
}

const Stop ATTENDANCE("event-attendance", Attendance);
const Stop SEVEN_DAYS("event-week", SevenDays);
const Stop RECOMMEND_POINTS("event-points", RecommendPoints);
const Stop CELEBRITY("event-celebrity", Celebrity);
const Stop CELEBRITY_AHEAD("event-celebrity-ahead", CelebrityAhead);
const Stop PACKAGES("event-packages", Packages);
}
}
