/*
 * Tests asking for a record that belongs to a season. Until an answer has come the record is
 * unknown, which differs from known but empty. Ask takes the component with its season, the call
 * to send and a callback; the tests then run frames so that the fake server can answer, and
 * compare what the callbacks heard with what the model shows.
 */
#include "server/model/Asking.h"

#include "server/api/Server.h"
#include "server/records/events/UserWinningStreak.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"

using testing::ElementsAre;

namespace game
{
namespace
{
class AskingTest : public ModelFixture
{
protected:
    using Key = EServerModelUpdateEventKey;

    void AskForStreak(const std::string& season)
    {
        Ask(
            {{Key::user_winning_streak}, season},
            [](const auto& answered) { Server::Instance().winningstreak(answered, 1); },
            [this](bool success) { heard.push_back(success); });
    }
    // What the player reads of his streak.
    std::string Streak() const
    {
        const auto streak = model().user_winning_streak();
        return streak ? streak->win() : "unknown";
    }

    FakeGameServer server;
    std::vector<bool> heard;
};

TEST_F(AskingTest, ARecordIsUnknownUntilItsAnswerHasCome)
{
    EXPECT_EQ(Streak(), "unknown");
    // An unknown record can be tested like a null pointer, but reading through it throws.
    EXPECT_THROW((void)model().user_winning_streak()->win(), std::logic_error);
    server.answer = [](const auto&) { return FakeGameServer::Failure(100); };
    AskForStreak("first");
    Frames(3);
    EXPECT_EQ(Streak(), "unknown");

    server.answer = [](const auto&) { return "{}"; };
    AskForStreak("first");
    Frames(3);
    EXPECT_EQ(Streak(), "") << "the server has nothing to tell of a newcomer";
    EXPECT_THAT(heard, ElementsAre(false, true));
}

TEST_F(AskingTest, WhoAsksMeanwhileHearsTheSameAnswer)
{
    server.seconds = 1;
    AskForStreak("first");
    AskForStreak("first");
    // Seventy frames outlast the second that the server takes, so both callers have been answered
    // by the single call.
    Frames(70);
    EXPECT_EQ(server.calls.size(), 1u);
    EXPECT_THAT(heard, ElementsAre(true, true));
}

TEST_F(AskingTest, WhatWasKnownOfAnEarlierSeasonIsForgottenWhenTheNextIsAskedFor)
{
    server.answer = [](const auto&) { return R"({"user_winning_streak": {"win": "3"}})"; };
    AskForStreak("first");
    Frames(3);
    EXPECT_EQ(Streak(), "3");
    server.answer = [](const auto&) { return FakeGameServer::Failure(100); };
    AskForStreak("second");
    // No frame has run since the question, so the old streak is forgotten on asking, not when the
    // answer fails.
    EXPECT_EQ(Streak(), "unknown");
}

TEST_F(AskingTest, WhatTheSignInHasToldStaysKnownThoughTheFirstAnswerIsLost)
{
    // This record came without a season, so the first question does not count as a change of
    // season and keeps it.
    FillModel(R"(user_winning_streak: {win: "3"})");
    server.answer = [](const auto&) { return FakeGameServer::Failure(100); };
    AskForStreak("first");
    Frames(3);
    EXPECT_EQ(Streak(), "3");
}
}
}
