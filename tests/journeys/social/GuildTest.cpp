/*
 * Follows a player into a guild, through its management and out again, also when the server's news
 * comes late, is refused or never arrives. A newcomer visits the page twice: Agree answers its
 * terms and ends at home, so Visit has to follow once more before the tabs can be used. What
 * others do to him is done at the server, through another caller or a change of the books, and his
 * game has to find it out by itself. The checks therefore compare the page, its notices and the
 * books.
 */
#include "realtime/channel/WebsocketClient.h"
#include "tests/player/Journey.h"
#include "tests/standin/server/Caller.h"

using testing::HasSubstr;

namespace
{
constexpr int STAGE = 31;
constexpr double UNTIL_VISITORS_CAME = 250; // three of them join every new guild

class GuildJourney : public Journey
{
protected:
    GuildJourney() { player.StartAsGuestAt(STAGE); }

    void Visit() { player.Tap("FamButtom").Wait(2); }
    void Agree() { player.Tap("BTN_Agree").Wait(3).FindWayHome(); }
    void OpenCard() { player.Tap("BTN_FamInfo").WaitForPopup("PopupFamilyInfo").Wait(1); }
    // His guild's, each with their rank, the best player first.
    static std::vector<std::string> Ranks()
    {
        std::map<float, std::string> rows;
        // The map sorts by its key, and the height is negated so that the top row comes first:
        // rows at 2 and 1 get the keys -2 and -1. Labels at exactly the same height would count as
        // one.
        for (const platform::Object* label : player::Sight::Find("TXT_FamMemberType"))
            rows[-label->WorldPosition().y] = player::Sight::WordsIn(*label);
        std::vector<std::string> ranks;
        for (const auto& [y, rank] : rows)
            ranks.push_back(rank);
        return ranks;
    }
    void JoinAcornClub()
    {
        // AcornClub takes him at once, without a request, so he ends on its page as a member.
        Visit();
        Agree();
        Visit();
        player.Tap("SearchTab/Off").Type("_inputName", "AcornClub").Tap("BTN_Search").Tap("BTN_Join");
        player.WaitForPopup("PopupFamilyInfo").Wait(1).Tap("Background/BTN_Join").WaitFor("BTN_FamInfo");
        player.Wait(3);
    }
    // Another phone does it.
    void SendHimAway()
    {
        // Kept as a copy, since his guild and his number are needed after the leader has been
        // changed.
        const standin::Player books = Books();
        Caller leader(server.Url(), "another phone");
        leader.SignIn("QEL_GUEST", "leader");
        // The caller is a stranger to the guild at first, and gets a rank in it so that the server
        // lets him send a member away.
        const auto lead = [&](standin::Player& his)
        {
            his.guild = books.guild;
            his.membership.rank = standin::Player::Membership::SUB_MASTER;
        };
        // Must follow the sign-in, which gives the leader his number.
        server.ChangeBooks(std::stoll(leader.userId), lead);
        leader.Call(
            "familymanagement/kickout/family/member",
            {{"family_info_id", std::to_string(books.guild)}, {"kicked_user_id", std::to_string(books.id)}});
    }
    // Of the row that his eye falls on first.
    void TapFirst(const std::string& rank) { player.Tap(rank).Wait(0.5); }
};

TEST_F(GuildJourney, HeFoundsAGuildManagesItAndLeavesIt)
{
    // Founding costs 100 coins, which are checked against this amount.
    const int64_t coins = Books().coins;
    Visit();
    Agree();
    Visit();
    player.Tap("CreateTab/Off")
        .Type("_inputFamName", "Hazelnuts")
        .Type("_inputFamDec",
              "We are fond of nuts, and of whoever is fond of nuts."); // The field takes less.
    player.Tap("BTN_Create").WaitFor("BTN_FamInfo");
    EXPECT_EQ(player.Reads("TXT_FamilyName"), "Hazelnuts");
    EXPECT_EQ(Books().coins, coins - 100);

    player.Wait(UNTIL_VISITORS_CAME);
    OpenCard();
    // The founder and the three visitors make 4.
    EXPECT_EQ(player.Reads("Members/Value"), "4/10");
    TapFirst("Member");
    player.Tap("BTN_UpGrade").Wait(2);
    EXPECT_EQ(std::ranges::count(Ranks(), "Deputy"), 1);
    // The member promoted before now reads "Deputy", so this tap falls on one of the two who are
    // left.
    TapFirst("Member");
    player.Tap("BTN_Benish").Wait(2);
    EXPECT_EQ(player.Reads("Members/Value"), "3/10");

    // A line break may be typed, but the description is shown on one line, with a space in its
    // place.
    player.Tap("BTN_Edit").WaitForPopup("PopupFamilyEdit").Type("_inputFamDec", "Nuts are\noverrated.");
    player.Tap("BTN_Save").WaitForPopup("PopupFamilyInfo");
    EXPECT_EQ(player.Reads("TXT_FamDesc"), "Nuts are overrated.");

    // After the restart the description and the number of members come from the server, which
    // proves that the edit and the dismissal were booked.
    player.Restart();
    Visit();
    OpenCard();
    EXPECT_EQ(player.Reads("TXT_FamDesc"), "Nuts are overrated.");
    EXPECT_EQ(player.Reads("Members/Value"), "3/10");
    player.Tap("BTN_Leave").WaitForPopup("PopupSimple").Tap("ButtonRight").Wait(3);
    EXPECT_EQ(Books().guild, 0);
    player.WaitFor("RecommendTab/On").Tap("BTN_Join").WaitForPopup("PopupFamilyInfo").Wait(1);
    // Whoever has just left must wait before he joins another guild, and is told for how long.
    player.Tap("Background/BTN_Join");
    EXPECT_THAT(player.Reads("BGDefault"), HasSubstr("You can join a guild in"));
}

TEST_F(GuildJourney, OnASlowLineHeSeesTheMembersWhomHeKnowsAtOnce)
{
    JoinAcornClub();
    OpenCard();
    // Noted on the normal line. On the slow one the rows are read a second after the card opens,
    // so they must come from what the game already knows.
    const std::vector<std::string> ranks = Ranks();
    player.PressBack().WaitForPopup("");
    server.SlowDown(10);
    OpenCard();
    EXPECT_EQ(Ranks(), ranks);
}

TEST_F(GuildJourney, HeFindsAGuildAndJoinsItOrAsksFirst)
{
    Visit();
    Agree();
    Visit();
    const auto visit = [&](const std::string& name)
    {
        player.Tap("SearchTab/Off").Type("_inputName", name).Tap("BTN_Search").WaitFor("BTN_Join");
        player.Tap("BTN_Join").WaitForPopup("PopupFamilyInfo").Wait(1);
    };
    visit("수달네항구");
    // This guild wants to be asked: he gets a notice, and the books still show no guild. Asking
    // again while the request is open must end in the same notice.
    player.Tap("Background/BTN_Join");
    EXPECT_THAT(player.Reads("BGDefault"), HasSubstr("request"));
    player.WaitForPopup("").Wait(2);
    EXPECT_EQ(Books().guild, 0);
    visit("수달네항구");
    player.Tap("Background/BTN_Join");
    EXPECT_THAT(player.Reads("BGDefault"), HasSubstr("request"));

    // A refusal is nothing but the request vanishing from the books. He leaves the page and
    // returns, so that the game learns of it and lets him ask anew.
    const auto refuse = [](standin::Player& books) { books.guildsAsked.clear(); };
    server.ChangeBooks(Books().id, refuse);
    player.WaitForPopup("PopupFamilyInfo").PressBack().Tap("HomeButton").Wait(1);
    Visit();
    visit("수달네항구");
    player.Tap("Background/BTN_Join").WaitForPopup("").Wait(2);
    // The list was emptied above, so the one entry is the new request.
    EXPECT_EQ(Books().guildsAsked.size(), 1) << "he asks again";
}

TEST_F(GuildJourney, WhoWasLetInMeanwhileLearnsItWhenHeAsksElsewhere)
{
    constexpr double UNTIL_LET_IN = 60;
    Visit();
    Agree();
    Visit();
    // The order matters. The first guild lets him in during the minute that follows his request;
    // the second would take him at once, but by then he belongs to the first and must be shown
    // that one.
    for (const char* name : {"수달네항구", "AcornClub"})
    {
        // Waits for the name itself, so that the tap does not fall on a result of the previous
        // search.
        player.Tap("SearchTab/Off").Type("_inputName", name).Tap("BTN_Search").WaitFor(name).Tap("BTN_Join");
        player.WaitForPopup("PopupFamilyInfo").Wait(1).Tap("Background/BTN_Join").Wait(UNTIL_LET_IN);
    }
    EXPECT_EQ(player.Reads("TXT_FamilyName"), "수달네항구");
}

TEST_F(GuildJourney, WhatHeWritesStaysWhenTheGuildsComeLate)
{
    Visit();
    Agree();
    server.Spoil({.kind = standin::Fault::LATE, .call = "familyinfo/recommend/family", .seconds = 4});
    // He writes while the list is still on its way. The 6 seconds outlast its 4, so it arrives
    // when the field is already filled and may not empty it.
    player.Tap("FamButtom").Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts").Wait(6);
    EXPECT_EQ(player.Reads("_inputFamName"), "Hazelnuts");
}

// He has too few coins, and gets some.
TEST_F(GuildJourney, WhatHeWritesWaitsForHimWhileHeIsInTheShop)
{
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.coins = 0; });
    // The game must load the empty purse, or it would go on with the coins it knew.
    player.Restart();
    Visit();
    Agree();
    Visit();
    player.Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts").Type("_inputFamDec", "Nuts!");
    EXPECT_THAT(player.Tap("BTN_Create").Reads("BGDefault"), HasSubstr("coins"));
    // Exactly the price of founding, whatever the shop adds to it.
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.coins = 100; });
    player.TakeFreeCoins();
    Visit();
    // Nothing is typed again: the guild can be founded only if both fields kept their words during
    // his absence.
    player.Tap("CreateTab/Off").Tap("BTN_Create").WaitFor("BTN_FamInfo");
    EXPECT_EQ(player.Reads("TXT_FamilyName"), "Hazelnuts");
}

TEST_F(GuildJourney, WhoIsSentAwayHearsItAndBuysNothingMoreForTheGuild)
{
    JoinAcornClub();
    // He stands before a purchase for the guild when he is sent away, so the news must reach him
    // there and close that popup too.
    player.Tap("MyTeamTab/Off").Tap("BTN_CoinGift").WaitForPopup("PopupFamPocket");
    SendHimAway();
    player.WaitFor("You're no longer in AcornClub.").Tap("ButtonCenter").WaitForPopup("");
    EXPECT_TRUE(player.CanTap("CreateTab/Off"));
}

TEST_F(GuildJourney, WhoIsSentAwaySeesNothingMoreOfItThoughTheOtherGuildsCannotBeHad)
{
    constexpr int SILENT = 987;
    JoinAcornClub();
    player.Tap("HomeButton").Wait(1);
    SendHimAway();
    // The page for players without a guild asks for this list. Even when it is refused every time,
    // the old guild may not stay on the screen.
    server.Spoil({.kind = standin::Fault::ERROR_CODE,
                  .call = "familyinfo/recommend/family",
                  .times = standin::Fault::ALWAYS,
                  .code = SILENT});
    Visit();
    player.WaitFor("You're no longer in AcornClub.").Tap("ButtonCenter").WaitForPopup("");
    EXPECT_FALSE(player.Sees("BTN_FamInfo"));
    EXPECT_TRUE(player.CanTap("CreateTab/Off"));

    // The failure may not stick: with the fault gone, the next visit has to bring the guilds.
    server.EndFaults();
    player.Tap("HomeButton").Wait(1);
    Visit();
    player.WaitFor("BTN_Join");
}

TEST_F(GuildJourney, WhoIsSentAwayPlaysTheStageThatHeHasBegunMeanwhile)
{
    JoinAcornClub();
    player.FindWayHome();
    SendHimAway();
    // The answer that would tell him takes 8 seconds, and he leaves the page after half a second.
    // It arrives when he is on his way into the stage or already in it.
    server.Spoil({.kind = standin::Fault::LATE, .call = "familyinfo/get/my/family/infos", .seconds = 8});
    player.Tap("FamButtom").Wait(0.5).Tap("HomeButton").EnterStage().AwaitTurn();
    // The heart for the stage has been booked, so the news may not throw him out of it.
    EXPECT_EQ(Books().hearts, 4);
    // The notice is held back until he has left the stage.
    player.PressBack().Tap("BTN_Quit").Tap("BTN_Leave").WaitFor("You're no longer in AcornClub.");
}

TEST_F(GuildJourney, ASearchWithoutAnAnswerDoesNotSayThatThereIsNoSuchGuild)
{
    phone.ExpectFailedRequests();
    Visit();
    Agree();
    Visit();
    // Spoils every attempt, so that he has to give up the search himself.
    server.Spoil({.kind = standin::Fault::NO_ANSWER,
                  .call = "familyinfo/search/family",
                  .times = standin::Fault::ALWAYS});
    player.Tap("SearchTab/Off").Type("_inputName", "AcornClub");
    player.WaitFor("Try again").Wait(1).PressBack().WaitForPopup("").Wait(1);
    // An empty result must name the lack of an answer as its reason, not the lack of such a guild.
    EXPECT_THAT(player.Reads("LB_NoSearch"), HasSubstr("couldn't be reached"));
}

// They have asked while he was on another page.
TEST_F(GuildJourney, HeReadsWhoWantsToJoinHisGuild)
{
    Visit();
    Agree();
    Visit();
    player.Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts").Type("_inputFamDec", "Nuts!");
    // Chooses that newcomers must be approved, so the visitors send requests instead of simply
    // joining.
    player.Tap("Type/After").Tap("BTN_Create").WaitFor("BTN_FamInfo").Tap("HomeButton");
    player.Wait(UNTIL_VISITORS_CAME).FindWayHome();
    Visit();
    // The expression must match the whole text, and lets no digit stand before the words: a bare
    // player number in place of a name would fail.
    EXPECT_THAT(player.Reads("IMG_Bg/TXT_content"), testing::MatchesRegex("[^0-9]+ would like to join."));
}

// From the rankings, before he has opened the guilds' page since the game was started.
TEST_F(GuildJourney, HeJoinsTheGuildOfSomebodyInTheRankings)
{
    Visit();
    Agree();
    // He has agreed to the terms before, but the restarted game has not yet opened the guilds'
    // page, so joining may not rely on anything that this page loads.
    player.Restart();
    player.Tap("RankButton").Tap("AcornClub").Tap("BTN_GuildInfo").WaitForPopup("PopupFamilyInfo").Wait(1);
    player.Tap("Background/BTN_Join").WaitForPopup("").Wait(3);
    EXPECT_FALSE(game::WebsocketClient::Instance().IsConnected()) << "to the chat, which only its page shows";
    player.FindWayHome();
    Visit();
    EXPECT_EQ(player.Reads("TXT_FamilyName"), "AcornClub");
}
}
