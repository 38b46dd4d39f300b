/*
 * Walks through the very first start up to the home screen, once by way of an account and once as
 * a guest with the download and the film.
 */
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void FirstStart(Visitor& visitor)
{
    // Has to come before the phone starts, so that it already holds when the sign-in makes a
    // player.
    visitor.server.StartPlayersWith([](standin::Player& books) { books.SkipTo(Visitor::USUAL_STAGE); });
    visitor.phone.Start();
    visitor.LookAt("PopupPolicyAgree", "terms").Tap("BTN_AgreeAll").WaitFor("BTN_SNSLogin");
    visitor.Look("sign-in").Tap("BTN_SNSLoginAsGuest");
    // The guest's way is left at its warning, and the walk goes on with an account.
    visitor.LookAt("PopupSimple", "guest-warning").Tap("BTN_exit").Tap("BTN_SNSLogin");
    visitor.Look("accounts").Tap("BTN_Account1").WaitFor("IV_INP_Age");
    visitor.Look("age").Type("IV_INP_Age", "12").Tap("IV_BTN_Ok").WaitFor("CFV_BTN_Ok");
    visitor.Look("age-child").Tap("CFV_BTN_Ok");
    visitor.Look("age-guardian").Tap("FirstLink").WaitFor("BTN_IgnoreToday");
    visitor.Look("notice").ReachHome();
}

void Intro(Visitor& visitor)
{
    visitor.player.SignInAsGuest();
    visitor.LookAt("PopupDownloader", "download").Tap("_btnStartDownload").WaitFor("_player").Wait(2);
    visitor.player.TapAt({360, 640}).WaitFor("BTN_Skip");
    visitor.Look("film", 2.2).ReachHome();
    visitor.Look("first-home");
}

const Stop TITLE("title", FirstStart);
const Stop INTRO("intro", Intro);
}
}
