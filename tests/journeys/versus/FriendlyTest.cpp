/*
 * Plays friendly matches in which a second guild member, steered by the test over his own socket,
 * sits opposite the player. The constructor founds the guild and keeps its id, which Meet and
 * ReadInvitationOf write into the other's books. In Meet the player opens the room and the other
 * joins, in ReadInvitationOf it is the other way round. Play goes on from Meet to the first move,
 * and IsPlaceToldToGuild leads from the ranking to the guild's page.
 */
#include "guild/chat/FamilyChatManager.h"
#include "realtime/channel/WebsocketClient.h"
#include "tests/journeys/versus/MatchJourney.h"
#include "tests/standin/rooms/RoomsTest.h"
#include "versus/match/BlitzManager.h"

namespace
{
using game::ENetEvent;
using standin::Fault;

// The player has a guild, of which another member comes to his match.
class FriendlyJourney : public MatchJourney
{
protected:
    FriendlyJourney()
    {
        StartAfterMatches(TEST_ROOMS);
        player.Tap("FamButtom").Tap("BTN_Agree").Wait(3).FindWayHome();
        player.Tap("FamButtom").Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts");
        player.Type("_inputFamDec", "Nuts!").Tap("BTN_Create").WaitFor("BTN_FamInfo");
        guild = Books().guild;
    }
    // In the waiting room.
    void Meet(Guest& member)
    {
        // Comes before Connect, so that the other is already a member when his line opens.
        server.ChangeBooks(std::stoll(member.phone.userId),
                           [this](standin::Player& books) { books.guild = guild; });
        player.Tap("BlitzButton").Tap("BTN_FriendMatch").WaitForPopup("PopupBlitzReady");
        member.Connect();
        player.WaitUntil("the other's line", [&] { return member.socket->IsOpen(); });
        // The room's name is known once the waiting room is up; it is kept because the other needs
        // it to join, to report and to leave.
        room = game::BlitzManager::Instance().CurrentTopic().Topic;
        member.Say(room, ENetEvent::phx_join);
        player.WaitUntil("the other", [&] { return player.Reads("TXT_UserCount") == "2"; });
    }
    // To a match that the other opens, by its line in the guild's chat.
    void ReadInvitationOf(Guest& member)
    {
        server.ChangeBooks(std::stoll(member.phone.userId),
                           [this](standin::Player& books) { books.guild = guild; });
        player.Tap("HomeButton").Wait(1).Tap("FamButtom").Wait(2);
        member.Connect();
        player.WaitUntil("the other's line", [&] { return member.socket->IsOpen(); });
        const std::string chat = game::FamilyChatManager::FamilyTopic();
        member.Say(chat, ENetEvent::phx_join);
        member.Say(chat, ENetEvent::create_game);
        // The reply names the game to join, so it has to be there before front() is read.
        player.WaitUntil("a game", [&] { return !member.Heard(ENetEvent::create_game).empty(); });
        const game::MsgMap opened = member.Heard(ENetEvent::create_game).front();
        member.Say(game::PacketMessageExtension::GetString(opened, "game_id"), ENetEvent::phx_join);
        player.WaitFor("BTN_Check");
    }
    // To the first move.
    void Play(Guest& member)
    {
        Meet(member);
        player.Tap("BTN_FriendlyStart").Wait(8);
        // The test reports for the other that he has loaded, since he has no board that would do
        // it.
        member.Say(room, ENetEvent::user_status, game::Payload({{"state", "loaded"}}));
        player.WaitUntil("a board", player::BoardSense::AwaitsMove, 60);
    }
    // From the ranking.
    bool IsPlaceToldToGuild()
    {
        player.WaitFor("BTN_Close").Wait(3).Tap("BTN_Close").WaitFor("BTN_QuickMatch").Wait(3);
        player.Tap("FamButtom").WaitFor("BTN_FamInfo").Wait(5);
        return player.Sees("Place 1 in the friendly match!");
    }

    std::string room;
    int64_t guild = 0;
};

TEST_F(FriendlyJourney, BeginsNothingElseWhileARoomOfHisGuildOpens)
{
    Guest owl(server.Url(), "owl");
    ReadInvitationOf(owl);
    // Joining takes 2 seconds. Half a second after the tap the home button must be out of reach,
    // though the room isn't there yet.
    server.Spoil({.kind = Fault::LATE, .call = "says phx_join", .seconds = 2});
    player.Tap("BTN_Check").Wait(0.5);
    EXPECT_FALSE(player.CanTap("HomeButton"));
    player.WaitForPopup("PopupBlitzReady");
}

TEST_F(FriendlyJourney, ItsStartLiesBelowAllSeats)
{
    player.Tap("BlitzButton").Tap("BTN_FriendMatch").WaitForPopup("PopupBlitzReady").Wait(2);
    const auto areaOf = [](const auto* object) { return player::Sight::AreaOf(*object); };
    const std::vector<platform::Object*> seats = player::Sight::Find("BlitzEnrollItem");
    EXPECT_EQ(seats.size(), 20);
    // Compares a seat's lower edge with the button's upper one, with y growing upwards, so
    // touching is allowed and overlapping isn't.
    for (const platform::Object* seat : seats)
        EXPECT_GE(areaOf(seat).y, areaOf(player::Sight::Find("BTN_FriendlyStart").at(0)).Top());
}

// The books drop him while the game still takes him for a member, so the request for a room is
// what brings it to light.
TEST_F(FriendlyJourney, WhoWasSentAwayHearsThatInPlaceOfAFailure)
{
    player.Tap("HomeButton").Wait(2);
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.guild = 0; });
    player.Tap("BlitzButton").Tap("BTN_FriendMatch").WaitFor("You're no longer in Hazelnuts.");
    player.Tap("ButtonCenter").WaitForPopup("").Tap("FamButtom").WaitFor("CreateTab/Off");
}

TEST_F(FriendlyJourney, WhoIsSentAwayWhileHeWaitsForAMatchHearsItBackAtTheChat)
{
    const int64_t id = Books().id;
    Guest owl(server.Url(), "owl");
    ReadInvitationOf(owl);
    player.Tap("BTN_Check").WaitForPopup("PopupBlitzReady");
    server.ChangeBooks(id, [](standin::Player& books) { books.guild = 0; });
    player.Tap("BTN_Exit").WaitFor("You're no longer in Hazelnuts.");
}

// The line breaks after the first move, and he plays the rest without the others.
TEST_F(FriendlyJourney, AMatchWonAgainstBotsIsNoNewsForTheGuild)
{
    phone.Expect("[BlitzManager.Error]");
    Guest owl(server.Url(), "owl");
    Play(owl);
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "/msg/socket", .times = Fault::ALWAYS});
    PlayOn(0.5);
    // The line has to work again before the guild's page is read, or else the missing news would
    // prove nothing.
    server.EndFaults();
    EXPECT_FALSE(IsPlaceToldToGuild());
}

TEST_F(FriendlyJourney, WhoIsLeftAloneWhileItLoadsReadsTheRankingInPeace)
{
    Guest owl(server.Url(), "owl");
    Meet(owl);
    // The room has gone once loading begins, and the other has to leave just then and not in the
    // waiting room.
    player.Tap("BTN_FriendlyStart").WaitUntil("the loading", [] { return !SeesRoom(); });
    owl.Say(room, ENetEvent::phx_leave);
    player.WaitUntil("the ranking", SeesRanking);
    // Looks once a second for 8 seconds, so that a popup which comes late over the ranking is
    // noticed too.
    for (int second = 0; second < 8; ++second)
    {
        player.Wait(1);
        EXPECT_TRUE(SeesRanking()) << player::Sight::TopPopup();
    }
    EXPECT_FALSE(IsPlaceToldToGuild());
}
}
