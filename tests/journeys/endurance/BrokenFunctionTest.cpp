/*
 * Checks that an evening goes on when the server fails in calls that the game can do without. The
 * calls are sorted into two lists: one test spends an evening without faults and reports any call
 * that is in neither, and the other breaks the calls of the second list and spends the same
 * evening. Both use the same fixture, which prepares a player with a guild and an open order
 * before any fault of the test begins.
 */
#include "tests/journeys/endurance/Stretch.h"
#include "tests/player/Evening.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using standin::Fault;

namespace
{
// The game can't go on without these, and asks him to try again until they succeed.
constexpr const char* NEEDED[]{
    "init",         "payment/cash/status", "payment/payment/stat",   "stage/attr/set",
    "stage/info",   "stage/info/set",      "userattr/heart/decr",    "winningstreak/ready",
    "yad/platform", "yad/platform/list",   "murlefeed/reply/reward", "winningstreak/complete"};

// All else that an ordinary evening asks of the game server.
constexpr const char* NOT_NEEDED[]{
    "ads/get/ad/info",
    "aopen",
    "aprofile/multi",
    "atalent",
    "failmanagement/inc",
    "familyinfo/get/all/ranking",
    "familyinfo/get/my/family/infos",
    "familyinfo/get/my/family/member",
    "familyinfo/only/infos",
    "logs/ad",
    "logs/stats",
    "message/list",
    "message/stat",
    "payment/cash/item",
    "murlefeed/history",
    "ranking/get/all/user/stage/ranking",
    "royal/chest",
    "royal/token",
    "royalranking",
    "rtmessage/get/messages",
    "rtmessage/history",
    "starcollector/get",
    "starcollector/set",
    "userflag/update",
    "winningstreak",
};

// An Outage keeps places in this array, and Outages() begins a new group at place 0, so the order
// and number of the ways shape the groups.
constexpr Fault::Kind WAYS[]{Fault::NO_ANSWER, Fault::LATE, Fault::ERROR_CODE};

// He leads a guild and is through with his lessons; several events are on.
class OrdinaryEvening : public testing::Test, public player::Evening
{
protected:
    OrdinaryEvening() : Evening(testing::TempDir() + "OrdinaryEvening")
    {
        constexpr int STAGE = 32;
        clock->SetDate("2026-03-03 12:00");
        server.KeepVisits();
        // Has to come before he signs in, as it fills the books of players who start from then on.
        server.StartPlayersWith(
            [](standin::Player& books)
            {
                books.SkipTo(STAGE);
                books.coins = 50'000;
            });
        player.SignInAsGuest().ReachHome();
        OweAnOrder();
        player.Tap("FamButtom").Tap("BTN_Agree").Wait(3).FindWayHome();
        player.Tap("FamButtom").Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts");
        player.Type("_inputFamDec", "Nuts!").Tap("BTN_Create").WaitFor("BTN_FamInfo").FindWayHome();
    }

    void Spend()
    {
        phone.Quit();
        phone.Start();
        ComeHomeFrom("the title");
        // The stage is read once, before the first try. When the server has not recorded a win,
        // the books still show the same stage and he plays it again.
        for (const int64_t stage = Books().stage; Books().stage == stage;)
        {
            player.EnterStage().Play(player::BoardSense::Aim::WIN);
            ComeHomeFrom("a stage that he may have cleared");
        }
        player.EnterStage().Play(player::BoardSense::Aim::LOSE);
        ComeHomeFrom("a stage that he has lost");
        for (const char* button : {"RankButton", "FamButtom", "BlitzButton", "BTN_Mail", "ShopButton"})
        {
            player.Tap(button).Wait(3);
            ComeHomeFrom(button);
        }
    }

private:
    // He has paid for it, and the server has yet to credit it.
    void OweAnOrder()
    {
        // Only one call is spoiled, so the order stays open after the purchase and a later evening
        // has something to ask "payment/cash/item" for.
        server.Spoil({.kind = Fault::ERROR_CODE, .call = "payment/cash/item", .code = 987});
        player.Tap("ShopButton").Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy").Wait(3).FindWayHome();
    }
    void ComeHomeFrom(const char* place)
    {
        constexpr double MINUTE = 60;
        const double before = phone.Now();
        player.FindWayHome();
        // An expectation rather than an assertion, so one slow way home is reported with its place
        // and the evening still goes on to the others.
        EXPECT_LT(phone.Now() - before, MINUTE) << "from " << place;
    }
};
}

// Whoever adds a call decides whether the game can go on without it.
TEST_F(OrdinaryEvening, AsksForNothingThatIsInNeitherList)
{
    // Visits have been kept since the fixture was built, so those of the sign-in, the order and
    // the guild are counted here and skipped below.
    const auto before = std::ssize(server.Visits());
    Spend();
    const std::vector<standin::Visit> visits = server.Visits();
    std::set<std::string> unknown;
    for (const standin::Visit& visit : std::vector(visits.begin() + before, visits.end()))
        for (const standin::Visit::Call& call : visit.calls)
            if (visit.path != standin::Visit::ROOMS)
                unknown.insert(call.name);
    // Erasing a name that isn't there does nothing, so a listed call that the evening never makes
    // goes unnoticed.
    for (const char* call : NEEDED)
        unknown.erase(call);
    for (const char* call : NOT_NEEDED)
        unknown.erase(call);
    std::string names;
    for (const std::string& name : unknown)
        names += name + "\n";
    // Compared as text, so that a failure prints the names themselves, one to a line.
    EXPECT_EQ(names, "");
}

// Functions that are out together, each with its place in WAYS.
using Outage = std::vector<std::pair<const char*, size_t>>;

// Usually there are three to an evening, one of each way. Whole, each is out alone, in all ways.
std::vector<Outage> Outages()
{
    std::vector<Outage> outages;
    for (size_t call = 0; call < std::size(NOT_NEEDED); ++call)
    {
        for (size_t way = 0; way < std::size(WAYS); ++way)
        {
            if (IsWholeLength())
                outages.push_back({{NOT_NEEDED[call], way}});
            else if (way == call % std::size(WAYS))
            {
                // Call 0 goes out in way 0, 1 in way 1 and 2 in way 2; call 3 has way 0 again and
                // opens the next group. The first call thus makes a group before back() is used.
                // The 25 calls give 9 evenings, the last with a single call, or 75 at whole
                // length.
                if (way == 0)
                    outages.emplace_back();
                outages.back().emplace_back(NOT_NEEDED[call], way);
            }
        }
    }
    return outages;
}

class BrokenFunction : public OrdinaryEvening, public testing::WithParamInterface<Outage>
{
};

TEST_P(BrokenFunction, KeepsHimFromNoPartOfIt)
{
    constexpr double TWO_DAYS = 2 * 86'400;
    phone.ExpectFailedRequests();
    // The seconds matter to the late answers: two days, or 172,800 seconds, outlast the evening,
    // so none of them arrives during it.
    for (const auto& [call, way] : GetParam())
        server.Spoil({.kind = WAYS[way], .call = call, .times = Fault::ALWAYS, .seconds = TWO_DAYS});
    Spend();
    // The faults end before the restart, so the game can catch up on what it could not send. Only
    // then are the counters compared.
    server.EndFaults();
    player.Restart();
    EXPECT_THAT(FindWrongCounters(), testing::IsEmpty());
    EXPECT_THAT(phone.TakeComplaints(), testing::IsEmpty());
}

// The groups are made when the tests are registered, before any fixture exists, so Outages() can't
// use a player or a server.
INSTANTIATE_TEST_SUITE_P(Calls, BrokenFunction, testing::ValuesIn(Outages()));
