// Whoever signs in next starts as in a fresh program, wherever the last player's session has ended.
#include "tests/journeys/versus/MatchJourney.h"
#include "tests/standin/rooms/RoomsTest.h"

namespace
{
using player::Player;
using player::BoardSense::AwaitsMove;

constexpr int PAST_ALL_LOCKS = 31;
constexpr const char* ALL_LESSONS = "210,211,212,213"; // before the first match

standin::GameServer::Change Begin(const char* lessons, int stage = PAST_ALL_LOCKS)
{
    // Copies the pointer and not the text, so lessons must outlive the returned change. The
    // callers here pass literals.
    return [=](standin::Player& books)
    {
        books.SkipTo(stage);
        books.flags["TUTORIAL_CLEAR"] = lessons;
    };
}

// A guest's first minutes, from the title's question on: what he could tap, his counters, and what the server
// was asked for.
std::set<std::string> FirstMinutes(player::Evening& evening)
{
    // A set drops repeats and sorts, so only whether something was seen counts, not how often or
    // when. The sorting is also what the comparison in StartsClean relies on.
    std::set<std::string> minutes;
    Player& player = evening.player;
    const auto look = [&](const std::string& place)
    {
        for (const platform::Object* control : player::Sight::Controls())
            minutes.insert(place + ": " + player::Sight::PathOf(*control));
    };
    const auto lookAtHome = [&](const std::string& place)
    {
        look(place);
        // The value is part of the entry. If a counter read 110 here and 100 in the fresh program,
        // both entries would show up as differences.
        for (const char* counter : {"TXT_Cash", "TXT_Heart", "BTN_Stage"})
            minutes.insert(place + ": " + counter + " " + player.Reads(counter));
    };

    // Replaces the beginning that the last player had, such as the stage 5 of "Film", so that the
    // guest is the same in both runs.
    evening.server.StartPlayersWith(Begin(ALL_LESSONS));
    // Taken before the first tap, so that what was asked for the last player is left out. SignIn
    // has called KeepVisits long before.
    const size_t visitsBefore = evening.server.Visits().size();
    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();
    lookAtHome("home");
    player.EnterStage().AwaitTurn();
    look("stage");
    player.PlayUntilLost().GiveUp();
    lookAtHome("after the stage");
    player.Tap("BlitzButton").WaitFor("BTN_QuickMatch").Wait(2);
    look("versus");
    player.Tap("FamButtom").Wait(3);
    look("guild");

    const std::vector<standin::Visit> visits = evening.server.Visits();
    for (size_t i = visitsBefore; i < visits.size(); ++i)
        for (const standin::Visit::Call& call : visits[i].calls)
            minutes.insert("asked for " + call.name);
    minutes.erase("asked for logs/ad"); // the ads that were loaded for the last player serve the next
    return minutes;
}

void FoundGuild(Player& player)
{
    // Expects him at home. The first visit only gets the agreement out of the way, and the second
    // one finds the tab for founding.
    player.Tap("FamButtom").Tap("BTN_Agree").Wait(3).FindWayHome();
    player.Tap("FamButtom").Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts");
    player.Type("_inputFamDec", "Nuts!").Tap("BTN_Create").WaitFor("BTN_FamInfo").Wait(5);
}

// Where the last player is when his session ends. He has just chosen his account.
struct Moment
{
    // Becomes the last part of the test's name, as in After/NextPlayer.StartsClean/Film, so it
    // must be unique and hold only letters and digits.
    const char* name;
    void (*arrive)(Player& player);
    // These defaults suit most moments. "Lesson" lowers the lessons and "Film" the stage, because
    // there the game must still have something to teach.
    const char* lessons = ALL_LESSONS;
    int stage = PAST_ALL_LOCKS;
};

const Moment MOMENTS[]{
    {"Download",
     [](Player& player)
     {
         // Set before the download is asked for. An answer that is an hour late keeps it under way
         // when his session ends.
         player.Phone().Server().Spoil(
             {.kind = standin::Fault::LATE, .call = "/pds/AssetBundles", .seconds = 3600});
         const auto isAsked = [&player]
         {
             // The condition also acts: a notice that lies over the question is closed on the way,
             // whenever one turns up during the wait.
             if (player.CanTap("BTN_Close")) // of a notice
                 player.Tap("BTN_Close");
             return player.CanTap("_btnStartDownload");
         };
         player.Type("IV_INP_Age", "30").Tap("IV_BTN_Ok").WaitUntil("the download", isAsked);
         player.Tap("_btnStartDownload").Wait(1);
     }},
    {"Home", [](Player& player) { player.ReachHome(); }},
    {"Stage", [](Player& player) { player.ReachHome().EnterStage().AwaitTurn(); }},
    {"WaitingRoom", [](Player& player)
     { player.ReachHome().Tap("BlitzButton").Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady"); }},
    {"Match",
     [](Player& player)
     {
         player.ReachHome().Tap("BlitzButton").Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
         player.WaitUntil("a board to play on", AwaitsMove, 60);
     }},
    {"Practice",
     [](Player& player)
     {
         player.ReachHome().Tap("BlitzButton").Tap("BTN_OfflineMode");
         player.WaitUntil("a board to play on", AwaitsMove, 60);
     }},
    {"Lesson",
     [](Player& player)
     {
         player.ReachHome().Tap("BlitzButton").WaitFor("BTN_QuickMatch").Wait(1);
         // With only lesson 210 behind him, the same button leads to PopupTutorial and not to
         // PopupBlitzReady as in "WaitingRoom".
         player.Tap("BTN_QuickMatch").WaitForPopup("PopupTutorial").Tap("BTN_Training").AwaitTutorial();
     },
     "210"},
    {"Film",
     [](Player& player)
     {
         player.ReachHome().Tap("BTN_Stage").WaitForPopup("PopupGameStart").Tap("BTN_MainStart");
         player.AwaitTutorial();
         // Follows the guide step by step until the film is on top. The loop also ends when the
         // guide does, and then the wait below fails instead of the test running forever.
         while (player.SeesTutorial() && player::Sight::TopPopup() != "PopupTutoVideo")
         {
             player.FollowGuide();
             player.Wait(0.5);
         }
         player.WaitForPopup("PopupTutoVideo");
     },
     ALL_LESSONS, 5},
    {"Chat",
     [](Player& player)
     {
         FoundGuild(player.ReachHome());
         player.Type("INPUT_inputField", "Hello, nuts!").WaitFor("Hello, nuts!");
     }},
    {"Purchase", [](Player& player)
     { player.ReachHome().Tap("ShopButton").Wait(1).Tap("BasicPackage/BTN_Buy").WaitFor("BTN_StoreBuy"); }},
};

class NextPlayer : public Journey, public testing::WithParamInterface<Moment>
{
protected:
    // Static and given its evening, as OfAFreshProgram uses it on one of its own. It stops right
    // after the account is chosen, because "Download" needs the time before he is home.
    static void SignIn(player::Evening& evening, const standin::GameServer::Change& begin)
    {
        evening.clock->SetDate("2026-01-01 12:00"); // No event begins or ends meanwhile.
        evening.server.KeepVisits();
        evening.server.StartPlayersWith(begin);
        evening.phone.Start();
        evening.player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1");
    }
    // So the next title asks who plays.
    static void Ban(player::Evening& evening)
    {
        evening.server.ChangeBooks(evening.Books().id,
                                   [](standin::Player& books) { books.status = standin::Player::BANNED; });
    }
    static const std::set<std::string>& OfAFreshProgram()
    {
        // Computed at the first call and kept for the other moments, so the reference run is
        // played once in a program.
        static const std::set<std::string> minutes = []
        {
            player::Evening evening(testing::TempDir() + "FreshProgram");
            SignIn(evening, Begin(ALL_LESSONS));
            evening.player.ReachHome();
            // The ban comes here too, so that both runs reach the title by the same refusal. What
            // sets this one apart is the Quit and Start below.
            Ban(evening);
            evening.phone.Quit();
            evening.phone.Start();
            evening.player.Tap("PopupSimple/ButtonCenter");
            return FirstMinutes(evening);
        }();
        return minutes;
    }
};

TEST_P(NextPlayer, StartsClean)
{
    // Must come before SignIn, so that the other evening is over before the phone of this one
    // starts.
    const std::set<std::string>& fresh = OfAFreshProgram();
    SignIn(*this, Begin(GetParam().lessons, GetParam().stage));
    GetParam().arrive(player);
    Ban(*this);
    // Until the title is there, he may read of the last reports that were refused.
    player.LetHoursPass(5).Wait(5).Tap("PopupSimple/ButtonCenter");
    // No Quit or Start has been called since the last player's session, so whatever he left in
    // memory is still there to be found.
    const std::set<std::string> minutes = FirstMinutes(*this);
    std::vector<std::string> differences;
    // Gives what only one of the two runs has: leftovers of the last player as well as things that
    // are missing for the next. Both ranges must be sorted, which sets are.
    std::ranges::set_symmetric_difference(minutes, fresh, std::back_inserter(differences));
    EXPECT_THAT(differences, testing::IsEmpty());
    player.Tap("HomeButton").Wait(1);
    EXPECT_THAT(FindWrongCounters(), testing::IsEmpty());
}
INSTANTIATE_TEST_SUITE_P(After, NextPlayer, testing::ValuesIn(MOMENTS),
                         [](const auto& test) { return test.param.name; });

// ---- Among others

class NextRacer : public MatchJourney
{
protected:
    // Gives his id.
    std::string SignIn(const char* account)
    {
        // Home must be reached before the books are read, as Books() follows whoever is playing.
        player.Tap("BTN_SNSLogin").Tap(account).ReachHome();
        return std::to_string(Books().id);
    }
    void SignOut() { player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight"); }
};

TEST_F(NextRacer, IsHimselfToTheOthers)
{
    server.StartPlayersWith(
        [](standin::Player& books)
        {
            // Begin only makes the change, so it is applied here at once and the flag is added on
            // top.
            Begin(ALL_LESSONS)(books);
            books.flags["royal_test_cnt"] = std::to_string(TEST_ROOMS);
        });
    phone.Start();
    // Stands outside SignIn, because the second sign-in on the same phone goes straight to the
    // account.
    player.Tap("BTN_AgreeAll");
    const std::string last = SignIn("BTN_Account1");
    player.Tap("BlitzButton");
    EnterMatch();
    PlayOn(0.5);
    player.WaitFor("Play again").Tap("BTN_Close").Tap("HomeButton").ReachHome();
    SignOut();

    const std::string own = SignIn("BTN_Account2");
    player.Tap("BlitzButton").Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
    // A second client of the same server. It sees the match as other players do, which the screen
    // of the phone could not show.
    Guest owl(server.Url(), "owl");
    owl.Connect();
    player.WaitUntil("another's line", [&] { return owl.socket->IsOpen(); });
    owl.Say(owl.FindGame(), game::ENetEvent::phx_join);
    // Without this wait the list could still be empty, and the check that the last player is
    // absent would then prove nothing.
    player.WaitUntil("his look around", [&] { return !owl.Others().empty(); });
    EXPECT_THAT(owl.Others(), testing::Contains(own));
    EXPECT_THAT(owl.Others(), testing::Not(testing::Contains(last)));
    PlayOn(0.5);
    // At least one player must be counted: "7/20" passes and "0/20" does not.
    EXPECT_THAT(player.WaitFor("Play again").Reads("TXT_PlayerCnt"), testing::MatchesRegex("[1-9][0-9]*/20"));

    FoundGuild(player.Tap("BTN_Close").Tap("HomeButton").ReachHome());
    // The founder is the only member. A guild carried over from the last player would show here,
    // or would leave no way to found one.
    EXPECT_EQ(player.Reads("TXT_MemberCnt"), "1/1");
    player.Type("INPUT_inputField", "Hello, nuts!").WaitFor("Hello, nuts!");
}
}
