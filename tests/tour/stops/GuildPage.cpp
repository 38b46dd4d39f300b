// The guild's page: its rules, the ways into a guild, and what a member finds in his own.
#include "guild/model/FamilyInfoUtil.h"
#include "guild/model/GuildSettings.h"
#include "guild/page/PageFamilyManager.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
using namespace game;

constexpr int OPEN_STAGE = 31;
// In milliseconds: 24 * 3600 * 1000.
constexpr int64_t ONE_DAY = 86'400'000;

// To a guild of his own, which he has founded the day before. Somebody has joined it since.
void EnterGuild(Visitor& visitor)
{
    constexpr int64_t SOMEBODY_WITHOUT_GUILD = 24;
    int64_t guild = 0;
    visitor.Arrive(OPEN_STAGE, [](standin::Player& books) { books.coins = 1000; }).Tap("FamButtom");
    visitor.player.Tap("BTN_Agree").WaitForPopup("PopupImageGuide").PressBack().Wait(1);
    // Draws the page again once the founding has been answered, whatever the answer. The wait for
    // TXT_FamilyName below goes on until the guild is really shown.
    const auto founded = [](bool) { PageFamilyManager::Instance()->UpdatePageFamily(0); };
    FamilyInfoUtil::CreateFamilyInfo("Acorns", {.desc = "Nuts about puzzles", .reqStage = 1, .badge = 3},
                                     founded);
    visitor.player.WaitFor("TXT_FamilyName");
    // Does two jobs: it changes the founder's books and brings out the new guild's id through the
    // reference. The next step copies that id, so it has to come afterwards; before, it would
    // still be 0.
    visitor.ComeBack(
        [&guild](standin::Player& books)
        {
            books.membership.joined -= 2 * ONE_DAY;
            books.contribution = 2000;
            guild = books.guild;
        });
    visitor.server.ChangeBooks(SOMEBODY_WITHOUT_GUILD,
                               [guild](standin::Player& books) { books.guild = guild; });
    // The second member was added after the new start but before this tap, so the page already
    // finds him when it opens.
    visitor.player.Tap("FamButtom").Wait(2).Tap("MyTeamTab/Off");
}

void Newcomer(Visitor& visitor)
{
    visitor.Arrive(OPEN_STAGE).Tap("FamButtom");
    visitor.Look("rules").Tap("BTN_Agree").WaitForPopup("PopupImageGuide").PressBack().Wait(1);
    visitor.Look("none").Restart();
    // Set after the restart and before the page is opened, so that it strikes the request the page
    // is about to make. The picture is taken while the answer is still out, and the last wait
    // gives it time to come.
    visitor.server.Spoil({.kind = standin::Fault::LATE, .call = "familyinfo/recommend/family"});
    visitor.player.Tap("FamButtom");
    visitor.Look("waiting").Wait(5);
}

// One long visit in which each step relies on the one before: he attends, sees who came, takes the
// day's bag, buys a pocket and shares it, then shops. The bag at the end needs the next day.
void Member(Visitor& visitor)
{
    EnterGuild(visitor);
    visitor.Look("home").Tap("BTN_Attend");
    visitor.LookAt("PopupFamilyAttendConfirm", "attended").Tap("BTN_TodayFamCount");
    visitor.LookAt("PopupFamilyMemberView", "who-came").Tap("BTN_exit").Wait(1).Tap("BTN_TodayFamCoin");
    visitor.LookAt("PopupLuckybag", "bag-of-today")
        .Tap("BTN_OK")
        .Wait(1)
        .Tap("BTN_Confirm")
        .Wait(1)
        .Tap("BTN_Attend");
    // The same button and popup as at the start, but he has attended by now, so it shows the other
    // state.
    visitor.LookAt("PopupFamilyAttendConfirm", "attended-before")
        .Tap("BTN_Confirm")
        .Wait(1)
        .Tap("BTN_Benfit");
    visitor.LookAt("PopupFamilyGrade", "levels").Tap("BTN_exit").Wait(1).Tap("BTN_CoinGift");
    // The tap on BTN_StoreBuy confirms the purchase in the store. Without it the popup for a
    // successful payment wouldn't come.
    visitor.LookAt("PopupFamPocket", "pockets").Tap("BTN_Buy").Tap("BTN_StoreBuy");
    visitor.LookAt("PopupPaymentSucess", "pocket-bought").Tap("BTN_OK").Wait(1).Tap("BTN_Share");
    visitor.LookAt("PopupPocketShare", "share-pocket").Type("_inputDec", "For all of you!").Tap("BTN_Share");
    visitor.player.WaitForPopup("").Wait(1);
    visitor.Look("pocket-shared").Tap("MyTeamTab/Off").Tap("BTN_FamShop");
    visitor.LookAt("PopupFamShop", "shop").Tap("BTN_Buy").Wait(3);
    visitor.Look("shop-sold").Tap("PopupFamShop/BTN_exit").WaitForPopup("");

    // Goes home before the day passes, and finds the way there again afterwards, since the new day
    // may put popups in front of the page.
    visitor.player.Tap("HomeButton").Wait(1).LetHoursPass(24).FindWayHome();
    visitor.player.Tap("FamButtom").Wait(2).Tap("MyTeamTab/Off").Tap("BTN_LuckyBag");
    visitor.LookAt("PopupLuckybag", "bag").Tap("BTN_Luckybag").WaitForPopup("").Wait(1);
    // Opens the same bag once more, now that it has been shared, to show it in that state.
    visitor.player.Tap("MyTeamTab/Off").Tap("BTN_LuckyBag");
    visitor.LookAt("PopupLuckybag", "bag-shared");
}

const Stop NEWCOMER("guild-newcomer", Newcomer);
const Stop MEMBER("guild-member", Member);
}
}
