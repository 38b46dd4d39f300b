/*
 * Brings up the popups and overlays that tell of updates, maintenance, loading and trouble, and
 * takes a picture of each. Notices arrives once and opens one popup after another directly, with a
 * hash picking the variant where a class has several. Troubles changes the conditions and starts
 * the phone anew, so that its popups come out of the start itself.
 */
#include "devtools/testgame/PopupTestMenu.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/system/PopupUpdate.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
using game::PopupUpdate;
using game::QELCommon::Hash;
using game::TestScene::PopupTestMenu;

void Notices(Visitor& visitor)
{
    visitor.Arrive();
    visitor.LookBehindTheScenes("PopupUpdate", "update",
                                Hash(PopupUpdate::KEY_TYPE, PopupUpdate::EType::UPDATE));
    visitor.LookBehindTheScenes("PopupUpdate", "coming-soon",
                                Hash(PopupUpdate::KEY_TYPE, PopupUpdate::EType::COMING_SOON));
    visitor.LookBehindTheScenes("PopupRealTimeMaintenance", "maintenance");
    visitor.LookBehindTheScenes("PopupReview", "review");
    // Only the first entry names std::pair; the element type is deduced from it, and the bare
    // braces follow.
    for (const auto& [name, kind] : {std::pair{"test-pause", PopupTestMenu::EKind::PAUSE},
                                     {"test-fail", PopupTestMenu::EKind::FAIL},
                                     {"test-clear", PopupTestMenu::EKind::CLEAR},
                                     {"test-time-up", PopupTestMenu::EKind::TIME_UP}})
        visitor.LookBehindTheScenes("PopupTestMenu", name, Hash(PopupTestMenu::KEY_KIND, kind));
    game::SimpleLoading& overlay = game::SimpleLoading::Show();
    overlay.SetIconActive(true).SetMessage(game::ProjectExtensions::Locale("TEXT_LOADING"));
    visitor.Look("waiting");
    // The same overlay is looked at twice, before and after it has a way out. Nobody takes that
    // way, so the callback is empty.
    overlay.OfferWayOut([] {});
    visitor.Look("waiting-for-long");
}

void Troubles(Visitor& visitor)
{
    visitor.Arrive();
    // The server's books change before the phone starts, as the ban has to be met during the
    // start.
    visitor.server.ChangeBooks(visitor.Books().id,
                               [](standin::Player& books) { books.status = standin::Player::BANNED; });
    visitor.phone.Start();
    visitor.LookAt("PopupSimple", "banned");

    visitor.phone.ExpectFailedRequests();
    visitor.phone.SetOnline(false);
    visitor.phone.Start();
    visitor.LookAt("PopupSimple", "offline");
}

const Stop SYSTEM("system", Notices);
const Stop TROUBLE("trouble", Troubles);
}
}
