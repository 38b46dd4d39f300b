#include "tests/tour/Visitor.h"
#include "framework/core/text/QELCommon.h"
#include "lobby/system/PopupUpdate.h"
#include "devtools/testgame/PopupTestMenu.h"

namespace tour
{
namespace
{
using game::PopupUpdate;
using game::QELCommon::Hash;

void Notices(Visitor& visitor)
{
    visitor.Arrive();
    visitor.LookBehindTheScenes("PopupUpdate", "update", Hash("type", PopupUpdate::EType::UPDATE));
    visitor.LookBehindTheScenes("PopupUpdate", "coming-soon", Hash("type", PopupUpdate::EType::COMING_SOON));
    visitor.LookBehindTheScenes("PopupRealTimeMaintenance", "maintenance");
    visitor.LookBehindTheScenes("PopupReview", "review");
    visitor.LookBehindTheScenes("PopupTestMenu", "test-menu");
}

void Troubles(Visitor& visitor)
{
    visitor.Arrive().Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    visitor.server.Spoil({.kind = standin::Fault::LATE, .call = "userattr/heart/decr", .seconds = 4});
    visitor.player.Tap("BTN_MainStart");
    visitor.Look("waiting", 3);

    visitor.server.ChangeBooks(visitor.Books().id, [](standin::Player& books) { books.status = standin::Player::BANNED; });
    visitor.phone.Start();
    visitor.LookAt("PopupSimple", "banned");

    visitor.phone.Expect(""); // every request fails
    visitor.phone.SetOnline(false);
    visitor.phone.Start();
    visitor.LookAt("PopupSimple", "offline");
}

const Stop SYSTEM("system", Notices);
const Stop TROUBLE("trouble", Troubles);
}
}
