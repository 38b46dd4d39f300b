/*
 * Shows what happens when hearts, coins, items or tickets run out. The first stop changes the
 * books between visits to the lobby. The second goes into a stage with the last heart and opens
 * the popups of its end directly, while the stage still lends them its data. It then gives the
 * stage up and finds no heart for another.
 */
#include "framework/core/text/QELCommon.h"
#include "lobby/stage/end/PopupGameContinue.h"
#include "lobby/stage/end/PopupGameResult.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
using game::PopupGameContinue;
using game::PopupGameResult;
using game::QELCommon::Hash;

void InTheLobby(Visitor& visitor)
{
    visitor.Arrive(Visitor::USUAL_STAGE, [](standin::Player& books) { books.coins = 0; })
        .Tap("BTN_HeartPlus");
    visitor.LookAt("PopupNoticeText", "hearts-full", 0.5);

    // With 2 hearts the same button offers more of them. The coins are still 0 from the arrival,
    // so BTN_Limit ends in a notice.
    visitor.ComeBack([](standin::Player& books) { books.hearts = 2; });
    visitor.Look("hearts-grow").Tap("BTN_HeartPlus");
    visitor.LookAt("PopupHeartLack", "some-hearts").Tap("BTN_Limit");
    visitor.LookAt("PopupNoticeText", "no-coins", 0.8);

    visitor.ComeBack(
        [](standin::Player& books)
        {
            books.coins = 1'000'000;
            // 13 x 3,600,000 milliseconds are 13 hours, counted from the making of the books.
            books.items["8001"].endlessUntil = books.created + 13 * 3'600'000;
        });
    visitor.Look("plenty");
}

void OverAStage(Visitor& visitor)
{
    visitor.Arrive(7,
                   [](standin::Player& books)
                   {
                       // The only heart is lost when he leaves the stage below, which is what
                       // brings up PopupHeartLack.
                       books.hearts = 1;
                       books.items.clear();
                   });
    visitor.player.EnterStage().AwaitTurn().Tap("IGItemElement_1/BTN_Select");
    visitor.LookAt("PopupGameItem", "item").Tap("BTN_exit").WaitForPopup("");
    visitor.LookBehindTheScenes("PopupGameResult", "one-star", Hash(PopupGameResult::KEY_STAR_COUNT, 1));
    // Both pointers are followed unchecked, so a stage has to be under way. The popup gets a copy
    // of the targets, and nothing it does to the map reaches the stage.
    const auto missing =
        std::make_shared<game::TileObjectMapData>(*game::FindMissionTargets(*game::IGData::StageData()));
    for (const char* price : {"two-tickets", "three-tickets", "four-tickets"})
    {
        // Raised before the popup opens, since the price follows from it: 1 spent asks for two
        // tickets, 2 for three, 3 for four.
        game::IGData::Result::TicketSpent += 1;
        visitor.LookBehindTheScenes("PopupGameContinue", price,
                                    Hash(PopupGameContinue::KEY_MISSION_RESULT, missing));
    }

    visitor.player.PressBack().Tap("BTN_Retry").Tap("BTN_Leave").Tap("BTN_MainStart");
    visitor.LookAt("PopupHeartLack", "hearts").Tap("BTN_Mail").Tap("Side/BTN_Mail").Tap("PopupReward/BTN_OK");
    visitor.LookAt("PopupMail", "no-mail");
}

const Stop LOBBY("short", InTheLobby);
const Stop STAGE("short-stage", OverAStage);
}
}
