/*
 * Plays the same evening several times and compares its traces: what was asked of the server, the
 * final books and the time that passed on the phone. Equal seeds must agree in all three.
 */
#include "tests/player/Journey.h"

namespace
{
struct Record
{
    std::vector<std::string> calls{};
    std::string books;
    double seconds = 0;
};

// From the first start through a won stage and a lost one.
Record Play(uint64_t seed)
{
    player::Evening evening(testing::TempDir() + "Repeat");
    // The seed and the keeping of visits have to be set before the player starts, or the first
    // requests would escape them.
    evening.phone.settings.seed = seed;
    evening.server.KeepVisits();
    evening.player.StartAsGuestAt(9).ClearStage().EnterStage().PlayUntilLost().GiveUp();
    EXPECT_THAT(evening.phone.TakeComplaints(), testing::IsEmpty());

    Record record{.books = game::ToNode(evening.Books()).ToText(), .seconds = evening.phone.Now()};
    for (const standin::Visit& visit : evening.server.Visits())
    {
        // Calls are listed in order without regard to how they were bundled into visits.
        for (const standin::Visit::Call& call : visit.calls)
            record.calls.push_back(call.name + "?" + platform::EncodeForm(call.parameters));
    }
    return record;
}

TEST(Repeat, TheSameSeedGivesTheSameEveningAndAnotherSeedAnother)
{
    const Record first = Play(7);
    const Record again = Play(7);
    EXPECT_THAT(again.calls, testing::ElementsAreArray(first.calls));
    EXPECT_EQ(again.books, first.books);
    EXPECT_EQ(again.seconds, first.seconds);

    // One difference is enough, and the time shows it.
    EXPECT_NE(Play(8).seconds, first.seconds);
}
}
