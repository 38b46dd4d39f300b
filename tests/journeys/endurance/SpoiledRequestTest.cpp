#include "tests/journeys/endurance/Errand.h"
#include "tests/journeys/endurance/Stretch.h"

#include <gtest/gtest.h>

using standin::Fault;

namespace
{
struct NamedErrand
{
    const char* name;
    std::unique_ptr<Errand> (*begin)(const std::string& folder);
};
const NamedErrand ERRANDS[]{{"FirstVictory", FirstVictory}, {"Defeat", Defeat}, {"Shopping", Shopping}};

// The game repeats a request once without a word; the second failure in a row reaches the player.
const std::pair<const char*, Fault> MISHAPS[]{
    {"no answer", {.kind = Fault::NO_ANSWER, .times = 2}},
    {"a lost answer", {.kind = Fault::LOST_ANSWER, .times = 2}},
    {"garbage", {.kind = Fault::GARBAGE, .times = 2}},
    {"an error with an alert", {.kind = Fault::ERROR_CODE, .code = 100}},
    {"an error that leads to the title", {.kind = Fault::ERROR_CODE, .code = 102}},
    {"an unknown error", {.kind = Fault::ERROR_CODE, .code = 4711}},
};

class SpoiledRequest : public testing::TestWithParam<NamedErrand>
{
protected:
    // Gives the requests of the errand.
    static std::vector<standin::Visit> RunWith(const std::optional<Fault>& fault)
    {
        const std::unique_ptr<Errand> errand = GetParam().begin(testing::TempDir() + GetParam().name);
        errand->Prepare();
        const auto before = std::ssize(errand->server.Visits());
        if (fault)
            errand->server.Spoil(*fault);
        EXPECT_NO_THROW({
            errand->Run();
            errand->CheckBooks();
            errand->CheckCounters();
        });
        const std::vector<standin::Visit> visits = errand->server.Visits();
        return {visits.begin() + before, visits.end()};
    }
};
}

TEST_P(SpoiledRequest, HeIsNeverStuckAndTheBooksAreRight)
{
    const std::vector<standin::Visit> requests = RunWith(std::nullopt);
    const int count = static_cast<int>(requests.size());
    // The short stretch spoils the last few, where the goods change hands, each in two ways.
    for (int nth = count; nth > std::max(count - Stretch(6, count), 0); --nth)
    {
        const standin::Visit& request = requests[nth - 1];
        SCOPED_TRACE("request " + std::to_string(nth) + ": " +
                     (request.calls.empty() ? request.path : request.calls[0].name));
        for (size_t way = nth % Stretch(3, 1); way < std::size(MISHAPS); way += Stretch(3, 1))
        {
            auto [name, fault] = MISHAPS[way];
            SCOPED_TRACE(name);
            fault.nth = nth;
            RunWith(fault);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(In, SpoiledRequest, testing::ValuesIn(ERRANDS),
                         [](const auto& one) { return one.param.name; });
