// What only events, guilds and games against others lead to. It is put on the screen by hand.
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/SideHomeUI.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/stage/SubRewardPopup.h"
#include "lobby/stage/end/PopupGameResult.h"
#include "lobby/stage/pause/PopupStageQuit.h"
#include "platform/motion/Animator.h"
#include "platform/ui/Label.h"
#include "server/records/versus/RoyalChest.h"
#include "shell/bars/BottomUI.h"
#include "shell/features/LobbyFeature.h"
#include "shell/rewards/PopupCommonReward.h"
#include "shell/rewards/PopupReward.h"
#include "shell/rewards/PopupStarArriveReward.h"
#include "tests/tour/Visitor.h"

namespace tour
{
using namespace game;
using platform::Object;
using ProjectExtensions::Locale;
using QELCommon::Hash;

namespace
{
// Asks for the topmost popup afresh on each call, so the helpers below work on whichever popup is
// up at that moment. One must be open when it is called.
Object& TopPopup()
{
    return PopupManager::Instance().topPopup()->GetObject();
}

// Three pictures from one visit to the home page: the icons at its sides, rewards in flight, and a
// message with a single button. Nothing is taken down between them, so the order and the waits
// matter.
void Home(Visitor& visitor)
{
    visitor.Arrive();
    LobbyScene& lobby = *LobbyScene::Instance();
    SideHomeUI& sides = lobby.PageHome->sideHomeUI();
    QelAppController::Instance().Unregister(sides); // else it would take them away again
    for (const auto& feature : LobbyFeature::All())
    {
        // A feature without an icon has no place at the side to switch on.
        if (feature->HasIcon())
            sides.SetSideUI(feature->GetPlace().icon, true);
    }
    sides.RefreshSideUI();
    visitor.Look("icons");

    lobby.BottomUI->ShowRewaredEffect(RewardData::ParseItemIDs("1:0:100,3:3001:2", false));
    // Half the usual 1.2 seconds, to catch the rewards while they still fly. The three seconds
    // after it let them land before the message covers the page.
    visitor.Look("rewards-fly", 0.6).Wait(3);
    PopupSimple::ConfirmOneButton(Locale("UNLOCK_ABILITY_DESC"), {}, {}, {}, true, "TEXT_MOVE");
    visitor.LookAt("PopupSimple", "talents");
}

void Boxes(Visitor& visitor)
{
    using Box = PopupStarArriveReward;
    using enum ERewardBoxType;
    using enum ServerDatas::RoyalChest::EType;
    visitor.Arrive();
    // Each row holds the picture's name, the kind of box, its grade and the reward inside. The
    // last three rows share the kind ROYAL and differ in grade, so each grade gets its picture.
    for (const auto& [name, box, grade, reward] : {std::tuple{"feed", SNS, silver, "1:0:30"},
                                                   {"attendance", ATTENDANCE, silver, "3:8001:90"},
                                                   {"silver", ROYAL, silver, "3:4001:2"},
                                                   {"gold", ROYAL, gold, "3:5101:3"},
                                                   {"platinum", ROYAL, platinum, "3:8002:45"}})
    {
        // The popup counts as there before its box has finished opening, so the picture is held
        // back until TXT_Screen shows.
        visitor.LookBehindTheScenes("PopupStarArriveReward", name,
                                    Hash(Box::KEY_REWARD_TYPE, box, Box::KEY_ROYALBOX_TYPE, grade,
                                         Box::KEY_REWARD_DATA, RewardData(reward)),
                                    [&] { visitor.player.WaitFor("TXT_Screen"); });
    }
}

void Gifts(Visitor& visitor)
{
    visitor.Arrive();
    const std::string reason = Locale("POPUP_REWARD_FRIEND_INVITE");
    // Stands in for the request to the server and reports success at once. It is declared as
    // Claim, not auto, so that the hashtable is handed that type and not the lambda's own.
    const PopupCommonReward::Claim claim = [](const request::Callback& ended) { ended(true); };
    visitor.LookBehindTheScenes("PopupCommonReward", "to-claim",
                                Hash(PopupCommonReward::KEY_DESC, reason, PopupCommonReward::KEY_REWARD,
                                     "3:8001:90", PopupCommonReward::KEY_CLAIM, claim));
    visitor.LookBehindTheScenes("PopupCommonReward", "attendance",
                                Hash(PopupCommonReward::KEY_DESC, reason, PopupCommonReward::KEY_REWARD,
                                     "1:0:30", PopupCommonReward::KEY_ATTEND_REWARD, true));
    // One reward in the first row, two parted by a comma in the second, so the popup is seen with
    // a single gift and with a row of them.
    for (const auto& [name, goods] : {std::pair{"endless", "3:8002:120"}, {"several", "1:0:30,3:3001:1"}})
        visitor.LookBehindTheScenes(
            "PopupReward", name, Hash(PopupReward::KEY_REWARD_DATA, RewardData::ParseItemIDs(goods, false)));
}

// Turns the plain quit popup into the one that warns of a lost winning streak: the heart gives way
// to the streak, and the text is replaced. Runs as `arrange`, when PopupStageQuit is already on
// top.
void WarnOfStreakAtQuit()
{
    TopPopup().FindBelow("OBJ_Heart")->SetActive(false);
    TopPopup().FindBelow("OBJ_WinningStreak")->SetActive(true);
    TopPopup().FindBelow("IMG_3")->SetActive(true);
    TopPopup().FindBelow("TXT_Info")->Get<platform::Label>()->text = Locale("POPUP_EXIT_DESC_BUFF");
}

// Goes through a stage in the order of play: popups before it, then those shown over the running
// stage, then the one that follows a loss. The two kinds of quit popup after EnterStage thus have
// a board behind them.
void AroundAStage(Visitor& visitor)
{
    constexpr int WITHOUT_LESSON = 21;
    // Searches below the topmost popup, so the same lambda serves both PopupGameStart and
    // PopupGameResult.
    const auto showPoints = [] { TopPopup().GetInChildren<SubRewardPopup>(true)->ShowPoints(10); };
    visitor.Arrive(WITHOUT_LESSON);
    visitor.LookBehindTheScenes("PopupGameStart", "start-points", {}, showPoints);
    visitor.LookBehindTheScenes("PopupStageQuit", "quit-free");
    visitor.player.EnterStage().AwaitTurn();
    visitor.LookBehindTheScenes("PopupGameResult", "result-points", Hash(PopupGameResult::KEY_STAR_COUNT, 2),
                                showPoints);
    visitor.LookBehindTheScenes("PopupStageQuit", "quit-versus", Hash(PopupStageQuit::IS_EXIT_ROYAL, true));
    visitor.LookBehindTheScenes("PopupStageQuit", "quit-streak", {}, WarnOfStreakAtQuit);

    // This popup comes from really losing, not from LookBehindTheScenes, so there is no `arrange`
    // to use. It is left to settle first and is then changed where it stands.
    visitor.player.PlayUntilLost().Wait(Visitor::SETTLING);
    TopPopup().FindBelow("SPINE_Winningstreak")->SetActive(true);
    TopPopup().FindBelow("TXT_Comment2")->Get<platform::Label>()->text = Locale("GAME_CONTINUE_DESC2");
    TopPopup().Get<platform::Animator>()->Play("PopupGameContinue_change");
    visitor.Look("continue-streak");
}

void Shop(Visitor& visitor)
{
    visitor.Arrive().Tap("ShopButton").Wait(Visitor::SETTLING);
    // Only the first package found is given guild points. The mark is switched on and its number
    // written by hand before the button that explains the points is tapped.
    Object& points = *player::Sight::Find("Package").at(0)->FindBelow("IMG_CPBG");
    points.SetActive(true);
    points.FindBelow("TXT_Cp")->Get<platform::Label>()->text = "120";
    visitor.player.Tap("BTN_InfoCP");
    visitor.Look("guild-points");
}

// Each pairs a name with one of the functions above, which nothing else here calls. A new function
// needs such a line too.
const Stop HOME("dormant-home", Home);
const Stop SHOP("dormant-shop", Shop);
const Stop BOXES("dormant-box", Boxes);
const Stop GIFTS("dormant-gift", Gifts);
const Stop STAGE("dormant-stage", AroundAStage);
}
}
