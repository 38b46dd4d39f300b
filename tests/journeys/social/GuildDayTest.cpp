/*
 * Covers what a guild gives its player day by day: attendance, the lucky bag, the shop's goods and
 * the pockets that are shared. Time is moved with the clock, or by changing the books, and
 * ComeBackAfter restarts the game so that it loads them anew. Lost, late and refused answers are
 * planted before a tap, and the checks look at the screen and at the books, so that neither a
 * double payment nor a missing one goes unnoticed. The fixture leaves the player on his guild's
 * tab, where the tests begin.
 */
#include "framework/core/time/TimeManager.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/UserFamilyShopData.h"
#include "tests/player/Journey.h"

using standin::Fault;
using testing::HasSubstr;

namespace
{
constexpr int STAGE = 31;
// In milliseconds, the unit in which the books keep the time of joining.
constexpr int64_t DAY = 86'400'000;
constexpr int SILENT = 987; // an error of which the player hears nothing

// A player who has founded his guild, and looks at its own tab.
class GuildDay : public Journey
{
protected:
    GuildDay()
    {
        // Set before the guest starts, so that his account and his guild begin on this date.
        clock->SetDate("2026-01-01 12:00"); // No event is on.
        player.StartAsGuestAt(STAGE).Tap("FamButtom").Tap("BTN_Agree");
        // The guide lies over the page and must be closed before a tab can be tapped.
        player.WaitForPopup("PopupImageGuide")
            .PressBack()
            .WaitForPopup("")
            .Tap("CreateTab/Off")
            .Type("_inputFamName", "Hazelnuts");
        player.Type("_inputFamDec", "Nuts!").Tap("BTN_Create").WaitFor("BTN_FamInfo");
        player.Wait(2).Tap("MyTeamTab/Off");
    }

    void ComeBackAfter(const standin::GameServer::Change& change)
    {
        // The books change first: the restart then makes the game load them, instead of going on
        // with what it knew.
        server.ChangeBooks(Books().id, change);
        player.Restart().Tap("FamButtom").Wait(2).Tap("MyTeamTab/Off");
    }
    void AddMember()
    {
        constexpr int64_t SOMEBODY_WITHOUT_GUILD = 24;
        // The guild's number is captured before the change, as the books handed to the lambda are
        // those of the other player.
        server.ChangeBooks(SOMEBODY_WITHOUT_GUILD,
                           [guild = Books().guild](standin::Player& books) { books.guild = guild; });
    }
    int64_t Pockets() { return Books().items["14001"].count; }
};

TEST_F(GuildDay, HeAttendsFromTheSecondDayOnAndIsPaidOnceADay)
{
    // On the day of founding the tap brings just a notice, and nothing is booked.
    player.Tap("BTN_Attend").WaitFor("BGDefault");
    EXPECT_EQ(Books().contribution, 0);

    // Sets the joining back by a day instead of moving the clock, so the date stays the same.
    ComeBackAfter([](standin::Player& books) { books.membership.joined -= DAY; });
    // The first answer is lost on its way. He must still get his popup, and the books must show 10
    // and not 20.
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "familymanagement/attend"});
    player.Tap("BTN_Attend").WaitForPopup("PopupFamilyAttendConfirm");
    EXPECT_EQ(player.Reads("TXT_RewardCP"), "+10");
    // A second tap on the same day may do no more than point him to tomorrow.
    player.Tap("BTN_Confirm").WaitForPopup("").Tap("BTN_Attend").WaitForPopup("PopupFamilyAttendConfirm");
    EXPECT_THAT(player.Reads("TXT_AttendConfirm"), HasSubstr("tomorrow"));
    EXPECT_EQ(Books().contribution, 10);
}

TEST_F(GuildDay, ABagGivesWayToTheNextOneAtMidnightSharedOrNot)
{
    const auto openBag = [this]
    { player.Tap("MyTeamTab/Off").Tap("BTN_LuckyBag").WaitForPopup("PopupLuckybag"); };
    ComeBackAfter([](standin::Player& books) { books.membership.joined -= DAY; });
    for (const bool isShared : {false, true})
    {
        player.Tap("BTN_Attend").WaitForPopup("PopupFamilyAttendConfirm");
        // The first pass ends just after midnight, so the second attends at the very start of a
        // day. Another 24 hours would end at midnight again, while 45 are a day and 21 hours and
        // end in the evening.
        player.LetHoursPass(isShared ? 45 : 24).FindWayHome(); // until the next evening
        player.Tap("FamButtom").Wait(2);
        openBag();
        if (isShared)
        {
            // Sharing closes the popup, so the bag is opened again to see what it shows once it is
            // shared.
            player.Tap("BTN_Luckybag").WaitForPopup("");
            openBag();
        }
        // Returns two seconds before midnight and looks one second later: the old bag is still
        // there, with the time that remains if shared or its button if not. A second after that it
        // has to close by itself.
        player.LeaveFor(game::TimeManager::GetRemainTimeTomorrow() - 2).Wait(1);
        EXPECT_TRUE(player.Sees(isShared ? "TXT_RemainTime" : "BTN_Luckybag"));
        player.WaitForPopup("");
    }
}

TEST_F(GuildDay, WhoWaitsForMidnightTakesHisShareOfTheBagAtOnce)
{
    // Two minutes before the server's midnight, so that he can attend and simply wait for the next
    // day on the page.
    clock->SetDate("2026-01-01 14:58");
    ComeBackAfter([](standin::Player& books) { books.membership.joined -= DAY; });
    player.Tap("BTN_Attend").WaitForPopup("PopupFamilyAttendConfirm").Tap("BTN_Confirm").WaitForPopup("");
    // One second beyond midnight, when the bag for yesterday's attendance is due without a restart
    // or another visit.
    player.Wait(game::TimeManager::GetRemainTimeTomorrow() + 1);
    // Noted after he has attended, so that the difference below is his share of 3 coins alone.
    const int64_t coins = Books().coins;
    player.Tap("BTN_LuckyBag").Tap("BTN_Luckybag").WaitFor("Here yesterday? Let's share 3 coins!");
    player.Tap("BTN_Send").Wait(3);
    EXPECT_EQ(Books().coins, coins + 3);
}

TEST_F(GuildDay, WhatHeBuysIsPaidOnceAndSoldOutAlsoAfterARestart)
{
    ComeBackAfter([](standin::Player& books) { books.contribution = 1000; });
    player.Tap("BTN_FamShop").WaitForPopup("PopupFamShop");
    // Read from the screen, so the test does not depend on which goods are on offer.
    const int64_t price = std::stoll(player.Reads("TXT_Price"));
    // The first purchase is refused: nothing may be marked as sold out and no contribution taken.
    // The second goes through and is paid once.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "familyshop/buy", .code = SILENT});
    player.Tap("BTN_Buy").Wait(2);
    EXPECT_FALSE(player.Sees("IMG_SoldOut"));
    EXPECT_EQ(Books().contribution, 1000);

    player.Tap("BTN_Buy").WaitFor("IMG_SoldOut");
    // After a restart the mark can no longer come from the game's memory, so the purchase must be
    // known to the server.
    player.Restart().Tap("FamButtom").Wait(2).Tap("MyTeamTab/Off").Tap("BTN_FamShop").WaitFor("IMG_SoldOut");
    EXPECT_EQ(Books().contribution, 1000 - price);
}

TEST_F(GuildDay, WhoBuysJustBeforeTheGoodsChangeReadsWhatHeHasGot)
{
    ComeBackAfter([](standin::Player& books) { books.contribution = 1000; });
    player.Tap("BTN_FamShop").WaitForPopup("PopupFamShop").WaitFor("BTN_Buy");
    // Leaves 4 seconds until the goods change, while the answer takes 8. It arrives about 4
    // seconds after the change, and the shop has to tell him what he got although its goods are
    // new by then.
    clock->Advance(game::ServerModel::Instance().user_family_shop_data()->GetLeftTime().TotalSeconds() - 4);
    server.Spoil({.kind = Fault::LATE, .call = "familyshop/buy", .seconds = 8});
    const auto readsIt = []
    {
        // Compares the beginning alone, because the rest depends on the goods.
        return std::ranges::any_of(player::Sight::Labels(), [](const platform::Label* label)
                                   { return player::Sight::WordsOf(*label).starts_with("Here you are: "); });
    };
    player.Tap("BTN_Buy").WaitUntil("what he has bought", readsIt).Wait(1);
    // A second later the words must still be there, or he could hardly read them.
    EXPECT_TRUE(readsIt()) << "it went too soon";
    player.WaitForPopup("");
}

TEST_F(GuildDay, APocketThatCouldNotBeSharedStaysHisWithHisWords)
{
    player.Tap("BTN_CoinGift").Tap("BTN_Buy").Tap("BTN_StoreBuy").WaitForPopup("PopupPaymentSucess");
    player.Tap("BTN_OK").WaitForPopup("PopupFamPocket").Tap("BTN_Share").WaitForPopup("PopupPocketShare");
    player.Type("_inputDec", "For all of you!");
    // The first attempt fails because he is alone in the guild. AddMember removes that reason, so
    // the next one gets as far as the call that is refused.
    player.Tap("PopupPocketShare/BTN_Share").WaitFor("Nobody else is in your guild yet. Keep it for them!");
    AddMember();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "aitem/use", .code = SILENT});
    player.Wait(3).Tap("PopupPocketShare/BTN_Share").Wait(2);
    // After the refusal the popup, his words and the pocket must all remain for another try.
    EXPECT_EQ(player.Reads("_inputDec"), "For all of you!");
    EXPECT_EQ(Pockets(), 1);

    // The third attempt succeeds: the words stand in the chat once, and the pocket is used up.
    player.Tap("PopupPocketShare/BTN_Share").WaitForPopup("").WaitFor("For all of you!");
    EXPECT_EQ(player::Sight::Find("For all of you!").size(), 1);
    EXPECT_EQ(Pockets(), 0);
}

TEST_F(GuildDay, APocketThatComesWhileHeLooksAtItCanBeSharedAndIsNotPaidForAgain)
{
    phone.ExpectFailedRequests();
    // Both unanswered calls fall after he has paid at the store. He backs out of "Try again", and
    // a later call has to deliver the pocket while its popup is open; "You have 1" shows that it
    // came once.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "payment/cash/item", .times = 2});
    player.Tap("BTN_CoinGift").Tap("BTN_Buy").Tap("BTN_StoreBuy").WaitFor("Try again").Wait(1).PressBack();
    player.WaitFor("Your purchase is safe\nand will arrive soon.").WaitFor("Little Bag\nHere you are!");
    EXPECT_EQ(player.Reads("TXT_UserHave"), "You have 1");
    EXPECT_TRUE(player.Sees("BTN_Share"));
}

TEST_F(GuildDay, WhoTakesFromHisPocketThanksHimForIt)
{
    // Noted while he is the one who plays; further down Books() is read for his friend.
    const std::string sharer = Books().profile.name;
    // One game runs at a time: each phone is quit before the other starts. The friend's has a
    // folder of its own, so the two accounts do not mix.
    phone.Quit();
    player::Handset friendsPhone(server, clock, phone.Home() + "-friends");
    player::Player friendOfHis(friendsPhone);
    friendOfHis.StartAsGuestAt(STAGE).Tap("FamButtom").Tap("BTN_Agree").Wait(3).FindWayHome();
    friendOfHis.Tap("FamButtom").Tap("SearchTab/Off").Type("_inputName", "Hazelnuts").Tap("BTN_Search");
    friendOfHis.Tap("BTN_Join").WaitForPopup("PopupFamilyInfo").Wait(1).Tap("Background/BTN_Join");
    friendOfHis.WaitFor("BTN_FamInfo").Wait(1);
    friendsPhone.Quit();

    phone.Start();
    player.ReachHome().Tap("FamButtom").Wait(2).Tap("MyTeamTab/Off");
    player.Tap("BTN_CoinGift").Tap("BTN_Buy").Tap("BTN_StoreBuy").WaitForPopup("PopupPaymentSucess");
    player.Tap("BTN_OK").WaitForPopup("PopupFamPocket").Tap("BTN_Share").WaitForPopup("PopupPocketShare");
    player.Type("_inputDec", "For all of you!").Tap("PopupPocketShare/BTN_Share").WaitForPopup("").Wait(2);
    phone.Quit();

    friendsPhone.Start();
    friendOfHis.ReachHome();
    const int64_t coins = Books().coins;
    friendOfHis.Tap("FamButtom").WaitFor("Thanks").Wait(1).Tap("Thanks").Wait(3);
    // What the friend receives is not fixed, so it is taken from his books: a gain of 12 coins
    // makes the line begin with "Coins x12!".
    const int64_t share = Books().coins - coins;
    std::vector<std::string> lines;
    for (const platform::Object* line : player::Sight::Find("TXT_content"))
        lines.push_back(player::Sight::WordsIn(*line));
    const std::string goods = "Coins x" + std::to_string(share) + "!";
    // One and the same line must begin with the goods and name the sharer; two lines with half of
    // it each would not do.
    EXPECT_THAT(lines, testing::Contains(AllOf(testing::StartsWith(goods), HasSubstr(sharer))));
    friendsPhone.Quit();
    // This phone was made by the test itself, which therefore looks at its complaints here.
    EXPECT_THAT(friendsPhone.TakeComplaints(), testing::IsEmpty());
}

TEST_F(GuildDay, TheOthersSeeHimOnlyWhileHeIsOnThePage)
{
    const game::WebsocketClient& line = game::WebsocketClient::Instance();
    EXPECT_EQ(player.Reads("TXT_MemberCnt"), "1/1");
    player.Tap("HomeButton").Wait(1);
    EXPECT_FALSE(line.IsConnected());

    player.Tap("FamButtom").WaitUntil("the chat", [&] { return line.IsConnected(); });
    // Leaving by another page than home has to close the connection as well.
    player.Tap("RankButton").Wait(1);
    EXPECT_FALSE(line.IsConnected());
}
}
