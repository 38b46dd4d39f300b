/*
 * Plays whole quick games against the server with scripted guests and checks what each one hears,
 * from the search through loading and the match to the ranking. Join stores the room's topic in
 * the fixture, and later messages are sent to it, so it has to come first. Saying something only
 * sends it; the next Play or Settle lets the server answer. The expectations then read the guests'
 * own records of shouts and presence.
 */
#include "tests/standin/rooms/RoomsTest.h"

namespace
{
using namespace game;
using namespace game::PacketMessageExtension;
using testing::SizeIs;

class QuickGameTest : public RoomsTest
{
protected:
    // Overwrites the topic at every call, so tests with two guests rely on the search giving both
    // of them the same room.
    void Join(Guest& guest)
    {
        topic = guest.FindGame();
        guest.Say(topic, ENetEvent::phx_join);
        Settle();
    }
    void FinishLoading(Guest& guest)
    {
        guest.Say(topic, ENetEvent::user_status, Payload({{"state", "loaded"}}));
    }
    // Goes on to the first second of the game.
    void Start()
    {
        // By 15 seconds START_LOADING has been shouted, and the reports below answer it.
        Play(15);
        for (Guest& guest : guests)
            FinishLoading(guest);
        Play(1);
    }
    // Who ranks where, the best first.
    static std::vector<std::string> Ranking(const Guest& guest)
    {
        // Stays empty until FINISH_GAME is heard, which lets the tests loop on it. A second such
        // shout would append its rows again.
        std::vector<std::string> ids;
        for (const MsgMap& result : guest.Heard(ENetEvent::shout, "m_type", "FINISH_GAME"))
            for (const MsgValue& row : *GetArray(result, "ranked"))
                ids.push_back(GetString(*row.AsMap(), "uid"));
        return ids;
    }

    // Until when his clock runs, as he was last told.
    static int64_t EndOf(const Guest& guest)
    {
        // Needs a game that is already running, since back() of an empty vector is undefined.
        const MsgMap latest = guest.Heard(ENetEvent::shout, "m_type", "RUNNING_GAME").back();
        for (const MsgValue& row : *GetArray(latest, "users"))
            if (GetString(*row.AsMap(), "id") == guest.phone.userId)
                return GetLong(*row.AsMap(), "until_tm");
        return 0;
    }

    std::string topic;
};

TEST_F(QuickGameTest, WhoPlaysAloneFindsAFullRoomAndReachesTheRanking)
{
    Guest& fox = Invite("fox");
    Join(fox);
    Play(9.5);
    // The room has 20 seats, and Others() leaves out the fox himself.
    EXPECT_THAT(fox.Others(), SizeIs(19));
    Play(5.5);
    EXPECT_EQ(fox.CountShouts("READY_GAME"), 5);
    EXPECT_EQ(fox.CountShouts("START_LOADING"), 1);
    FinishLoading(fox);
    Play(10);
    EXPECT_EQ(fox.CountShouts("START_GAME"), 1);
    // Two shouts a second for ten seconds make 20; one more or less may fall on the edges.
    EXPECT_NEAR(fox.CountShouts("RUNNING_GAME"), 20, 1);
    // Gives up after ten minutes of play, so that a missing ranking fails below instead of looping
    // for ever.
    for (int minute = 0; minute < 10 && Ranking(fox).empty(); ++minute)
        Play(60);
    EXPECT_THAT(Ranking(fox), SizeIs(20));
    EXPECT_THAT(Ranking(fox), testing::Contains(fox.phone.userId));
}

// A game takes its connection for lost when it hears nothing for three seconds.
TEST_F(QuickGameTest, TheRoomIsNeverSilentUntilTheRanking)
{
    Guest& fox = Invite("fox");
    Join(fox);
    for (int seconds = 0; Ranking(fox).empty(); seconds += 2)
    {
        // Ends the loop after 300 rounds if no ranking comes.
        ASSERT_LT(seconds, 600);
        const size_t heard = fox.heard.size();
        Play(2.5);
        ASSERT_GT(fox.heard.size(), heard) << "after " << seconds << " seconds";
    }
}

TEST_F(QuickGameTest, TwoWhoSearchMeetAndHearEachOther)
{
    Guest& fox = Invite("fox");
    Join(fox);
    Play(10);
    Guest& owl = Invite("owl"); // The owl takes a bot's seat.
    Join(owl);
    // Still 19 and not 20, so a bot has gone as the owl came.
    EXPECT_THAT(fox.Others(), testing::AllOf(SizeIs(19), testing::Contains(owl.phone.userId)));
    EXPECT_EQ(owl.Others().count(fox.phone.userId), 1u);

    // The payload carries no user_id, yet the fox finds the emoji by one below, so the room has to
    // add the sender's.
    owl.Say(topic, ENetEvent::chat,
            Payload({{"type", "emoji"}, {"name", "owl"}, {"chat_value", "emoji_a_1-1"}}));
    Start();
    fox.Say(topic, ENetEvent::battle,
            Payload({{"type", "attack"},
                     {"user_id", fox.phone.userId},
                     {"target", owl.phone.userId},
                     {"value", 3},
                     {"count", 2}}));
    Play(1);
    const auto emojis = fox.Heard(ENetEvent::chat, "user_id", owl.phone.userId);
    ASSERT_THAT(emojis, SizeIs(1));
    EXPECT_EQ(GetString(emojis[0], "chat_value"), "emoji_a_1-1");
    const auto attacks = owl.Heard(ENetEvent::battle, "user_id", fox.phone.userId);
    ASSERT_THAT(attacks, SizeIs(1));
    EXPECT_EQ(GetInt(attacks[0], "count"), 2);

    fox.Say(topic, ENetEvent::phx_leave);
    Play(1);
    EXPECT_EQ(owl.Others().count(fox.phone.userId), 0u);
    for (int minute = 0; minute < 10 && Ranking(owl).empty(); ++minute)
        Play(60);
    // Who leaves early is still ranked, behind everybody who stayed.
    EXPECT_EQ(Ranking(owl).back(), fox.phone.userId);
    EXPECT_THAT(Ranking(fox), SizeIs(0));
}

// The game gives its boost back as the match begins.
TEST_F(QuickGameTest, BombsCostWhatTheirSendersTalentAndBoostSaidAsHeCame)
{
    constexpr const char* BIG_BOMBS = "3";
    constexpr const char* BIGGER_BOMBS = "8";
    Guest& fox = Invite("fox",
                        [](standin::Player& books)
                        {
                            books.talents[BIG_BOMBS] = 5;
                            books.flags["boost"] = BIGGER_BOMBS;
                        });
    Guest& owl = Invite("owl");
    Join(fox);
    Join(owl);
    // Both have joined but the match hasn't begun. The fox's bombs must still cost the boosted
    // price, so the room has to remember what his books said when he joined.
    server.ChangeBooks(std::stoll(fox.phone.userId),
                       [](standin::Player& books) { books.flags.erase("boost"); });
    Start();
    for (const auto& [victim, sender, cost] :
         {std::tuple(&owl, &fox, 1000 + 1000 + 2000), {&fox, &owl, 1000}})
    {
        // The end is a fixed moment and not the time left, so the second played below doesn't
        // count as cost. The fox's talent and boost together add 3000 to the plain 1000 that the
        // owl's bomb takes.
        const int64_t end = EndOf(*victim);
        victim->Say(topic, ENetEvent::battle,
                    Payload({{"type", "bomb_explosion"},
                             {"user_id", victim->phone.userId},
                             {"from_user", sender->phone.userId},
                             {"value", 1000}}));
        Play(1);
        EXPECT_EQ(end - EndOf(*victim), cost);
    }
}

TEST_F(QuickGameTest, WhoNeverLoadsDoesntHoldTheOthersUp)
{
    Guest& fox = Invite("fox");
    Guest& owl = Invite("owl");
    Join(fox);
    Join(owl);
    Play(15);
    FinishLoading(fox);
    // The room still waits 10 seconds after loading began, and has stopped waiting by 16.
    Play(10);
    EXPECT_EQ(fox.CountShouts("START_GAME"), 0);
    Play(6);
    EXPECT_EQ(fox.CountShouts("START_GAME"), 1);
    Guest& late = Invite("late");
    // Doesn't use Join, which would search for another room and overwrite the topic of the running
    // one.
    late.Say(topic, ENetEvent::phx_join);
    Settle();
    EXPECT_THAT(late.Others(), SizeIs(0));
    EXPECT_NE(late.FindGame(), topic);
}
}
