// The friends' feed, and every line of their scenes.
#include "framework/core/text/QELCommon.h"
#include "tests/tour/Visitor.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"
#include "tutorial/story/feed/SnsAlarmAnim.h"
#include "tutorial/story/scene/PageCutscene.h"

namespace tour
{
namespace
{
using game::PageCutscene;
using game::PopupSnsEpisode;

// Opens a scene directly by its stage and takes a picture of each line until it is over.
void WatchScene(Visitor& visitor, int stage)
{
    PopupSnsEpisode::OpenPopup({}, game::QELCommon::Hash(PopupSnsEpisode::KEY_TEST_EPISODE, stage));
    // Without this wait the loop could find no scene yet and end before the first line.
    visitor.player.WaitUntil("the scene", PageCutscene::IsCutsceneEnable);
    // A popup other than the episode's counts, too: the one that asks for his name, or whatever
    // follows the end of the scene. Waiting for the button alone would hang there.
    const auto goesOn = [&]
    { return visitor.player.Sees("BTN_Next/Art") || player::Sight::TopPopup() != "PopupSnsEpisode"; };
    // Counts rounds, not pictures. If the name is asked for in round 5, the pictures go from 3-4
    // to 3-6.
    for (int line = 1; PageCutscene::IsCutsceneEnable(); ++line)
    {
        visitor.player.WaitUntil("the next line", goesOn);
        if (player::Sight::TopPopup() == "PopupUserProfile")
            visitor.player.Tap("BTN_Save").WaitForPopup("PopupSnsEpisode");
        else if (visitor.player.Sees("BTN_Next/Art"))
            visitor.Look(std::to_string(stage) + "-" + std::to_string(line)).Tap("BTN_Next").Wait(0.2);
    }
}

void Scenes(Visitor& visitor)
{
    // Stage 60 lies past all the scenes below.
    visitor.Arrive(60);
    // Stands outside the loop because a gift follows this scene and has to be taken before the
    // next one opens.
    WatchScene(visitor, 3);
    visitor.LookAt("PopupCommonReward", "gift").Tap("BTN_OK").WaitForPopup("");
    for (const int stage : {13, 25, 37, 49})
    {
        WatchScene(visitor, stage);
        visitor.player.WaitForPopup("");
    }
}

// Looks at an episode in the feed: its gift, its comments, the locked one below and the past ones
// above.
void Feed(Visitor& visitor)
{
    visitor.Arrive(21).Tap("BTN_SNS");
    visitor.LookAt("PopupSnsEpisode", "own").Tap("OBJ_GiftBox");
    visitor.Look("gift-on-the-way", 0.5).Tap("BTN_More").Wait(0.5);
    visitor.Look("comments").Scroll("PopupSnsEpisode/_scroll", {0, 900});
    visitor.Look("locked");
    // Four pulls of 900 the other way, far more than the one scroll before, to get well back into
    // the past.
    for (int pull = 0; pull < 4; ++pull)
        visitor.player.Scroll("PopupSnsEpisode/_scroll", {0, -900});
    visitor.Look("past").Tap("BTN_Full").WaitFor("BTN_FullView");
    visitor.Look("picture").Tap("BTN_FullView").Tap("PopupSnsEpisode/BTN_Close").WaitForPopup("");
}

// The change is made while the app is shut, so that it finds something new when it starts. An
// alarm that doesn't come within the 120 given here fails the wait.
void AwaitAlarm(Visitor& visitor, const standin::GameServer::Change& change)
{
    visitor.player.Phone().Quit();
    visitor.server.ChangeBooks(visitor.Books().id, change);
    visitor.player.Phone().Start();
    visitor.player.WaitUntil("an alarm", game::SnsAlarmAnim::IsPlaying, 120);
}

// What greets him with a new episode and with a new comment.
void News(Visitor& visitor)
{
    visitor.Arrive(13);
    // He is at stage 13 but was shown scenes up to 12, so the one of 13 is new to him.
    AwaitAlarm(visitor, [](standin::Player& books) { books.flags["user_show_cutscene_stage"] = "12"; });
    // The pictures follow an animation, so the waits between them belong together: a change to one
    // moves all that come after it.
    visitor.Look("letter", 0.9).Wait(1.8);
    visitor.Look("chains", 0.4).WaitFor("BTN_Next/Art");
    visitor.Look("scene").Tap("BTN_Skip").WaitForPopup("");

    AwaitAlarm(visitor,
               [](standin::Player& books)
               {
                   // The step to stage 15, with gifts taken up to 14, brings a comment and fills
                   // the gauge for the next gift.
                   books.SkipTo(15);
                   books.storyGiftsUpTo = 14;
               });
    visitor.Look("comment", 0.9).WaitForPopup("PopupSnsEpisode").Wait(0.9);
    visitor.Look("gauge", 0.4).WaitForPopup("PopupStarArriveReward");
    visitor.Look("gift", 3);
}

const Stop NEWS("story-news", News);
const Stop SCENES("story-scenes", Scenes);
const Stop FEED("story-feed", Feed);
}
}
