#include "tests/player/Monkey.h"

#include "tests/journeys/endurance/Stretch.h"
#include "tests/player/EventDates.h"
#include "tests/player/Journey.h"

namespace
{
using player::BoardSense::Aim;

constexpr int ACTIONS_IN_A_ROUND = 100;
constexpr int LAST_STAGE = player::Player::LAST_STAGE;

// Left to itself it would hardly ever begin a stage, and never see the end of one. So the player hands it the
// phone at each of these in turn. At home and on the title it is about to see events begin or end.
enum Place
{
    OUT_OF_MOVES,
    HOME,
    LAST_MOVE,
    BEFORE_A_STAGE,
    ON_THE_BOARD,
    TITLE,
    PLACES,
};

// The parameter is the seed, and decides with which stage and goods the monkey finds the game.
class MonkeyJourney : public Journey, public testing::WithParamInterface<int>
{
protected:
    static void Furnish(standin::Player& books, int seed)
    {
        constexpr int ADULT = 30;
        books.SkipTo(1 + seed * 7 % (LAST_STAGE + 1));
        if (seed % 3 != 0) // he is shown ads
        {
            books.profile.age = ADULT;
            books.profile.ageTold = books.created;
        }
        if (seed % 4 < 2)
            return;
        books.coins = 0;
        books.hearts = 1;
        books.items.clear();
    }

    double UntilEventsTurn(int round) const
    {
        return player::EventDates::UntilNearOne(*clock, GetParam() + round);
    }

    void GoTo(Place place, int round)
    {
        if (place == TITLE)
        {
            phone.Quit();
            clock->Advance(UntilEventsTurn(round));
            return phone.Start();
        }
        if (place == HOME)
            return void(player.LeaveFor(UntilEventsTurn(round)));
        if (Books().stage > LAST_STAGE)
            return;
        player.FindWayHome(); // An event that has just ended may greet him with its reward.
        if (place == BEFORE_A_STAGE)
            return void(player.Tap("BTN_Stage"));
        if (Books().hearts == 0)
            player.LetHoursPass(1).FindWayHome();
        player.EnterStage();
        if (place != ON_THE_BOARD)
            PlayToTheEnd(place == LAST_MOVE ? Aim::WIN : Aim::LOSE);
    }

    // No further: the monkey is to have the bonus time too.
    void PlayToTheEnd(Aim aim)
    {
        constexpr double LONGEST_GAME = 1200;
        player.AwaitTurn().WaitUntil(
            "the end of the stage", [&] { return !player.MakeMove(aim) && player::BoardSense::IsDecided(); },
            LONGEST_GAME);
    }
};
}

TEST_P(MonkeyJourney, NothingBreaksAndEveryScreenCanBeLeft)
{
    const int seed = GetParam();
    phone.settings.seed = seed;
    phone.settings.language = seed % 2 == 0 ? "Korean" : "English";
    server.StartPlayersWith([seed](standin::Player& books) { Furnish(books, seed); });
    // It may leave for hours while the chat connects, and the token expires.
    phone.Expect("handshake was declined");
    clock->Advance(UntilEventsTurn(0));
    player.SignInAsGuest().ReachHome();
    player::Monkey monkey(player, seed);
    for (int round = 0; round < Stretch(PLACES, 50); ++round)
    {
        GoTo(static_cast<Place>(round % PLACES), round);
        for (int action = 0; action < ACTIONS_IN_A_ROUND; ++action)
        {
            monkey.Act();
            ASSERT_THAT(phone.TakeComplaints(), testing::IsEmpty()) << monkey.LastActions();
        }
        SCOPED_TRACE(monkey.LastActions());
        ASSERT_NO_THROW(player.FindWayHome());
    }
}

INSTANTIATE_TEST_SUITE_P(Seed, MonkeyJourney, testing::Range(1, 1 + Stretch(2, 40)),
                         testing::PrintToStringParamName());
