/*
 * Looks at the popup before a stage: its difficulties, its items and what it does without hearts.
 * The books are set to a stage or a shortage, and the popup is then opened from the home page.
 * Notices are waited out before the next tap, since they lie over the popup.
 */
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int FIRST_WITH_ADS = 8;
constexpr std::string_view FIRST_ITEM = "OBJ_ItemElement_0/BTN_Select";

void Difficulties(Visitor& visitor)
{
    visitor.Arrive(2).Tap("BTN_Stage");
    visitor.LookAt("PopupGameStart", "first-stages");
    for (const auto& [name, stage] : {std::pair{"normal", 6}, {"hard", 22}, {"hardest", 23}})
    {
        // The stage is written into the books, so each difficulty is seen without playing up to
        // it.
        visitor.ComeBack([stage](standin::Player& books) { books.SkipTo(stage); });
        visitor.Look(std::string(name) + "-home").Tap("BTN_Stage");
        visitor.LookAt("PopupGameStart", name);
    }
}

void Items(Visitor& visitor)
{
    // Replaces all items, so that he has two of 3002 and nothing else. The first item is thus
    // missing and its button opens an offer.
    visitor.Arrive(FIRST_WITH_ADS, [](standin::Player& books) { books.items = {{"3002", {.count = 2}}}; });
    visitor.player.Tap("BTN_Stage");
    visitor.LookAt("PopupGameStart", "with-ad")
        .Tap("OBJ_ItemElement_1/BTN_Select")
        .Tap("OBJ_ItemElement_2/BTN_Select");
    // Waiting for PopupGameStart to be on top again means waiting until the notice has gone.
    visitor.LookAt("PopupNoticeText", "locked", 0.5).WaitForPopup("PopupGameStart").Tap(FIRST_ITEM);
    visitor.LookAt("PopupGameItem", "offer").Tap("BTN_Normal");
    visitor.LookAt("PopupNoticeText", "bought", 0.5).WaitForPopup("PopupGameStart").Tap("BTN_WatchAdStart");
    // The picture is taken while the ad still runs; BTN_AdDone appears at its end.
    visitor.Look("ad", 2).WaitFor("BTN_AdDone");
    visitor.Look("ad-over");

    // 3,600,000 milliseconds make an hour without end for this item, from the making of the books.
    visitor.ComeBack([](standin::Player& books)
                     { books.items["8002"].endlessUntil = books.created + 3'600'000; });
    visitor.player.Tap("BTN_Stage");
    visitor.LookAt("PopupGameStart", "endless");
}

void Hearts(Visitor& visitor)
{
    visitor.Arrive(FIRST_WITH_ADS, [](standin::Player& books) { books.hearts = 0; });
    // The item's ad rests after it was offered, and leaves the plain button.
    visitor.player.Tap("BTN_Stage").Tap("BTN_exit").WaitForPopup("").EnterStage();
    // The ad gives him a game, after which the next try finds him without hearts again.
    visitor.LookAt("PopupAdConfirm", "ad-for-a-game").Tap("BTN_Game_Check").Wait(2).ReachHome().EnterStage();
    visitor.LookAt("PopupHeartLack", "none").Tap("BTN_exit");
    // Closing the lack of hearts on the way to a stage offers an ad. From the heart bar he goes
    // for BTN_Limit instead, which leaves him with endless hearts.
    visitor.LookAt("PopupAdConfirm", "ad-for-a-heart").ReachHome().Tap("BTN_HeartPlus");
    visitor.LookAt("PopupHeartLack", "from-the-bar").Tap("BTN_Limit").Wait(4).ReachHome();
    visitor.Look("endless");
}

const Stop START("start", Difficulties);
const Stop ITEMS("items", Items);
const Stop HEARTS("hearts", Hearts);
}
}
