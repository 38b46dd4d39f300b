/*
 * Follows the lines of a guild's chat through restarts, dead connections and expired keys: they
 * must reach the others once and still be there later. He writes through the page, and where it
 * matters what others hear, a Guest joins the same topic on a connection of its own and the shouts
 * it received are read back. The connection belongs to the page, so several tests go home and
 * return to have it built anew. Faults are planted before the words or the visit that they are
 * meant to hit.
 */
#include "assets/sound/SoundManager.h"
#include "guild/chat/FamilyChatManager.h"
#include "realtime/channel/WebsocketClient.h"
#include "standin/rooms/Rooms.h"
#include "tests/journeys/social/FounderJourney.h"
#include "tests/standin/rooms/RoomsTest.h"

namespace
{
using testing::ElementsAre;

// A player who has founded his guild, and looks at its chat.
class GuildChatJourney : public FounderJourney
{
protected:
    GuildChatJourney()
    {
        // The guild must exist before its number is read; until then the books hold 0.
        FoundGuild();
        guild = Books().guild;
    }
    static constexpr int SILENT = 987; // An error of which the player hears nothing.
    void Say(const std::string& text) { player.Type("INPUT_inputField", text); }
    // Going home closes the connection and coming back opens a new one; the pauses leave time for
    // both.
    void LookIntoChatAgain() { player.Tap("HomeButton").Wait(2).Tap("FamButtom").Wait(3); }

    // Another phone of his guild, which looks at the chat as well.
    void Bring(Guest& member)
    {
        // The order matters: the member must belong to the guild before he connects, and his line
        // must be open before he asks to join. The topic comes from the game's own
        // FamilyChatManager, so the player has to be in the guild already.
        server.ChangeBooks(std::stoll(member.phone.userId),
                           [this](standin::Player& books) { books.guild = guild; });
        member.Connect();
        player.WaitUntil("the other's line", [&] { return member.socket->IsOpen(); });
        member.Say(game::FamilyChatManager::FamilyTopic(), game::ENetEvent::phx_join);
        player.Wait(1);
    }
    static std::vector<std::string> WhatMembersSaidTo(const Guest& member)
    {
        std::vector<std::string> texts;
        for (const game::MsgMap& shout : member.Heard(game::ENetEvent::shout))
        {
            // The body is itself JSON in a string: {"content":"Hello!"} yields "Hello!". Shouts
            // without a body carry no words and are passed over.
            const std::string body = game::PacketMessageExtension::GetString(shout, "body");
            if (!body.empty())
                texts.push_back(platform::JsonNode::Parse(body)["content"].Text());
        }
        return texts;
    }

    int64_t guild = 0;
};

TEST_F(GuildChatJourney, WhatHeSaysIsThereAfterARestart)
{
    // Takes the existence of a source for the chat's sound as the sign that it was played. After
    // the restart there must be none, as old lines are loaded silently.
    const auto hasSounded = []
    { return game::SoundManager::Instance().GetSoundSource("sfx_chat", "sfx") != nullptr; };
    Say("Hello, nuts!");
    player.WaitFor("Hello, nuts!").Wait(1);
    EXPECT_TRUE(hasSounded());
    EXPECT_EQ(player.Reads("INPUT_inputField/Window/label"), "");
    // An emoticon is a line of another kind, and has to survive the restart as well; IMG_Content
    // stands for it below.
    player.Tap("BTN_Emoticon").Wait(1).Tap("EmojiKey").Wait(2);
    player.Restart().Tap("FamButtom");
    AwaitChat();
    player.WaitFor("Hello, nuts!").WaitFor("IMG_Content");
    EXPECT_FALSE(hasSounded()) << "nobody has spoken since";
}

TEST_F(GuildChatJourney, AsksForHeartsOnceInFourHours)
{
    player.Tap("BTN_HeartRequest").WaitFor("0/5").Wait(2);
    // The four hours have just begun, so a little less than four are left and the text says more
    // than three.
    player.Tap("BTN_HeartRequest").WaitFor("More than 3h until you can ask for hearts again.");
}

TEST_F(GuildChatJourney, HeartsForWhichHeHasAskedAreAnnouncedWhileHeWaitsAtHome)
{
    constexpr double SOME_MINUTES = 300;
    // Tells whether a visit to the server asked about mail, whatever else it called for.
    const auto asksForMail = [](const standin::Visit& visit)
    { return std::ranges::count(visit.calls, "message/stat", &standin::Visit::Call::name) > 0; };
    server.ChangeBooks(Books().id,
                       [](standin::Player& books)
                       {
                           // With the mailbox empty, the alarm cannot be on before the hearts
                           // arrive.
                           books.hearts = 1;
                           books.mail.clear();
                       });
    player.Tap("HomeButton").Wait(3);
    // Begins after he has settled at home, so that the calls made on the way do not count.
    server.KeepVisits();
    player.Wait(SOME_MINUTES);
    // The first half is the control: without a request to his guild, five minutes at home must
    // bring no question about mail.
    EXPECT_EQ(std::ranges::count_if(server.Visits(), asksForMail), 0) << "he expects nothing";

    player.Tap("FamButtom").Tap("BTN_HeartRequest").WaitFor("0/5").Tap("HomeButton").Wait(3);
    // An alarm that was already on would fulfil the wait below at once and prove nothing, so the
    // test stops here if there is one.
    ASSERT_FALSE(player.Sees("BTN_Mail/IMG_Alarm"));
    const auto isAnnounced = [this] { return player.Sees("BTN_Mail/IMG_Alarm"); };
    player.WaitUntil("hearts of his guild", isAnnounced, SOME_MINUTES);
}

TEST_F(GuildChatJourney, IsConnectedOnItsPageAlone)
{
    const auto isConnected = [] { return game::WebsocketClient::Instance().IsConnected(); };
    player.Tap("HomeButton").Wait(2);
    EXPECT_FALSE(isConnected());
    player.LetHoursPass(25).FindWayHome(); // the key to the channel has expired
    // The key takes 4 seconds, while the four taps below are 0.8 apart: he is home for good after
    // about 2.4. The answer thus arrives when the page is gone, and the ten seconds that follow
    // give it time to open a connection wrongly.
    server.Spoil({.kind = standin::Fault::LATE, .call = "royal/token", .seconds = 4});
    for (const char* page : {"FamButtom", "HomeButton", "FamButtom", "HomeButton"})
        player.Tap(page).Wait(0.8);
    player.Wait(10);
    EXPECT_FALSE(isConnected());
    player.Tap("FamButtom");
    AwaitChat();
}

TEST_F(GuildChatJourney, KeepsWhatHeWritesWithoutANetwork)
{
    phone.ExpectFailedRequests();
    phone.SetOnline(false);
    Say("In a tunnel");
    player.WaitFor("ButtonReConnect");
    // Words that could not be sent stay in the field, so he need not write them again.
    EXPECT_EQ(player.Reads("INPUT_inputField/Window/label"), "In a tunnel");
    phone.SetOnline(true);
    player.Tap("ButtonReConnect").Wait(2);
    Say("In the light again");
    player.WaitFor("In the light again");
}

TEST_F(GuildChatJourney, OthersHearEachOfHisLinesOnceAlsoAfterADeadLine)
{
    Guest owl(server.Url(), "owl");
    Bring(owl);
    Say("Hello!");
    player.WaitFor("Hello!");
    LookIntoChatAgain();
    EXPECT_THAT(WhatMembersSaidTo(owl), ElementsAre("Hello!"));

    // The server leaves his next shout unanswered, as on a line that is dead without having been
    // closed.
    server.Spoil({.kind = standin::Fault::NO_ANSWER, .call = "says shout"});
    Say("Anybody here?");
    player.Wait(2);
    // Unconfirmed words are not shown as said.
    EXPECT_FALSE(player.Sees("Anybody here?"));
    // The first visit has to bring the line that was held back. The second would reveal one that
    // is sent or shown again.
    for (int visit = 0; visit < 2; ++visit)
    {
        LookIntoChatAgain();
        EXPECT_EQ(player::Sight::Find("Anybody here?").size(), 1);
    }
    EXPECT_THAT(WhatMembersSaidTo(owl), ElementsAre("Hello!", "Anybody here?"));
}

TEST_F(GuildChatJourney, OthersHearWhatHeSaysWhileTheServerBeginsTheChatAnew)
{
    const std::string chat = game::FamilyChatManager::FamilyTopic();
    Guest owl(server.Url(), "owl");
    Bring(owl);
    // Hands the client the frame with which the server ends a channel, while the connection itself
    // stays open. The shout that follows is left unanswered too, so the game must join again and
    // repeat it by itself.
    game::WebsocketClient::Instance().Receive(standin::Rooms::Frame(chat, game::ENetEvent::phx_error, {}));
    server.Spoil({.kind = standin::Fault::NO_ANSWER, .call = "says shout"});
    Say("Still there?");
    player.WaitFor("Still there?");
    EXPECT_THAT(WhatMembersSaidTo(owl), ElementsAre("Still there?"));
}

TEST_F(GuildChatJourney, OthersHearOnceOfHisPlaceInAMatch)
{
    Guest owl(server.Url(), "owl");
    Bring(owl);
    player.Tap("HomeButton").Wait(2);
    // Queued at home, where no chat is connected, so it has to wait for the next visit. The second
    // visit shows that the queue was emptied and nothing is sent twice.
    game::FamilyChatManager::Instance().AddChatMessageToQueue("First!"); // as the match does
    for (int visit = 0; visit < 2; ++visit)
        LookIntoChatAgain();
    EXPECT_THAT(WhatMembersSaidTo(owl), ElementsAre("First!"));
}

TEST_F(GuildChatJourney, SeesThatItWasLostWhileHeLookedAtAnotherTab)
{
    // The connection is lost while another tab covers the chat; the button to reconnect must await
    // him when he returns to it.
    player.Tap("MyTeamTab/Off").LetHoursPass(1).Wait(1).Tap("ChatTab/Off").Tap("ButtonReConnect");
    AwaitChat();
}

TEST_F(GuildChatJourney, KnowsThatHeIsThereHimselfAfterAWhileInAnotherApp)
{
    EXPECT_EQ(player.Reads("TXT_MemberCnt"), "1/1");
    // His own presence must be counted again after 90 seconds away, or the page would leave him
    // out of his guild.
    player.LeaveFor(90).Wait(1);
    EXPECT_EQ(player.Reads("TXT_MemberCnt"), "1/1");
}

TEST_F(GuildChatJourney, MayTryAgainWhenTheServerGivesNoKey)
{
    player.LetHoursPass(25).FindWayHome();
    // The 25 hours have outlasted the old key, and the new one is refused four times. After the
    // alert the button must still lead to a working chat, without a restart.
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "royal/token", .times = 4, .code = SILENT});
    player.Tap("FamButtom").WaitForPopup("PopupSimple").Tap("ButtonCenter").Tap("ButtonReConnect");
    AwaitChat();
}

TEST_F(GuildChatJourney, GoesOnAfterADayInThePocket)
{
    player.LetHoursPass(24).FindWayHome().Tap("FamButtom");
    AwaitChat();
    Say("Good morning");
    player.WaitFor("Good morning");
}
}
