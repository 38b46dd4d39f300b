/*
 * Shows the mailbox with different mail in it. The first stop collects what a new player finds
 * there, looks at the empty list, and comes back to one full of hearts and goods. The second
 * clears the mail while arriving and writes one of each kind, then collects them together. In
 * both, mail is written into the server's books before BTN_Mail opens the list.
 */
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int WITH_ADS = 10;
constexpr int HEART_MAIL = 1;
constexpr int ITEM_MAIL = 2;
constexpr int PRIZE_MAIL = 9002;
constexpr const char* PRIZES = "1:0:200,3:4001:2,3:5101:1,3:8001:60";
constexpr int UPDATE_MAIL = 100000;
// In milliseconds: 6 x 86,400,000 = 518,400,000. Taken from the time of sending, it makes a mail
// six days older.
constexpr int64_t SIX_DAYS = 6 * 86'400'000LL;
constexpr int64_t SOMEBODY = 1; // of the players that the server begins with

void Mail(Visitor& visitor)
{
    visitor.Arrive().Tap("BTN_Mail");
    visitor.LookAt("PopupMail", "welcome").Tap("Side/BTN_Mail");
    visitor.LookAt("PopupReward", "gift").Tap("BTN_OK");
    visitor.LookAt("PopupMail", "empty");

    visitor.ComeBack(
        [](standin::Player& books)
        {
            books.SkipTo(WITH_ADS);
            books.Receive({.kind = HEART_MAIL, .sent = books.created, .sender = SOMEBODY});
            // Five mails, the last of which carries two goods, parted by a comma.
            for (const char* goods : {"1:0:1000", "3:3001:2", "3:4002:1", "3:5101:3", "1:0:30,3:3003:1"})
                books.Receive({.kind = ITEM_MAIL, .sent = books.created, .goods = goods});
        });
    visitor.player.Tap("BTN_Mail");
    visitor.LookAt("PopupMail", "full");
}

void OtherKinds(Visitor& visitor)
{
    visitor.Arrive(Visitor::USUAL_STAGE,
                   [](standin::Player& books)
                   {
                       // Without this, the welcome mail would stand among the four below.
                       books.mail.clear();
                       books.Receive(
                           {.kind = HEART_MAIL, .sent = books.created - SIX_DAYS, .sender = SOMEBODY});
                       books.Receive({.kind = ITEM_MAIL, .sent = books.created, .goods = "3:8001:120"});
                       books.Receive({.kind = UPDATE_MAIL, .sent = books.created});
                       books.Receive({.kind = PRIZE_MAIL, .sent = books.created, .goods = PRIZES});
                   });
    visitor.player.Tap("BTN_Mail");
    visitor.LookAt("PopupMail", "list").Tap("Side/BTN_Mail");
    visitor.LookAt("PopupReward", "prizes");
}

const Stop MAIL("mail", Mail);
const Stop KINDS("mail-kinds", OtherKinds);
}
}
