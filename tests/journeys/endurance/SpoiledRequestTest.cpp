#include "tests/journeys/endurance/Catalogue.h"
#include "tests/journeys/endurance/Errand.h"
#include "tests/journeys/endurance/Requests.h"
#include "tests/journeys/endurance/Stretch.h"
#include "tests/player/EventDates.h"

#include <gtest/gtest.h>
#include <span>

using standin::Fault;
using standin::Visit;

namespace
{
// The game repeats a request once without a word; the second failure in a row reaches the player.
const std::pair<const char*, Fault> MISHAPS[]{
    {"no answer", {.kind = Fault::NO_ANSWER, .times = 2}},
    {"a lost answer", {.kind = Fault::LOST_ANSWER, .times = 2}},
    {"garbage", {.kind = Fault::GARBAGE, .times = 2}},
    {"a late answer", {.kind = Fault::LATE}},
    {"an error with an alert", {.kind = Fault::ERROR_CODE, .code = 100}},
    {"an error that leads to the title", {.kind = Fault::ERROR_CODE, .code = 102}},
    {"an unknown error", {.kind = Fault::ERROR_CODE, .code = 4711}},
    {"a double", {.kind = Fault::TWICE}},
};

constexpr size_t FOR_REQUESTS = std::size(MISHAPS) - 1; // the last is for frames alone

// Frames are lost, damaged, late or doubled. A request that comes twice is answered once.
bool CanHappenTo(const Visit& request, Fault::Kind mishap)
{
    constexpr Fault::Kind TO_FRAMES[]{Fault::NO_ANSWER, Fault::GARBAGE, Fault::LATE, Fault::TWICE};
    return Requests::IsFrame(request) ? std::ranges::count(TO_FRAMES, mishap) > 0 : mishap != Fault::TWICE;
}

// Where goods or accounts change hands.
bool IsDeal(const Visit& request)
{
    constexpr std::string_view OF_ACCOUNTS[]{"register/un", "yad/platform/add", "yad/platform/userinfo"};
    return request.movesGoods || std::ranges::find_first_of(request.calls, OF_ACCOUNTS, {},
                                                            &Visit::Call::name) != request.calls.end();
}

// Whole, each errand has a test for each mishap, so that several processes can share them.
class SpoiledRequest : public testing::TestWithParam<std::tuple<Errand::Kind, int>>
{
public:
    static std::string NameOf(const ParamType& param)
    {
        const auto& [errand, mishap] = param;
        return errand.name + (IsWholeLength() ? std::to_string(mishap + 1) : "");
    }

protected:
    // While each errand runs, some event begins or ends. It is the same one however often it runs.
    static double UntilEventsTurn(const platform::ManualClock& clock)
    {
        const auto& [errand, mishap] = GetParam();
        return player::EventDates::UntilNearOne(clock, std::hash<std::string_view>()(errand.name) + mishap);
    }
    // Gives the requests of the errand.
    static std::vector<Visit> RunWith(const std::optional<Fault>& fault, bool isDeal = false)
    {
        const Errand::Kind& kind = std::get<0>(GetParam());
        const std::unique_ptr<Errand> errand = kind.begin(testing::TempDir() + NameOf(GetParam()));
        if (errand->clock->seconds == 0) // it needs no day of its own
            errand->clock->Advance(UntilEventsTurn(*errand->clock));
        errand->Prepare();
        const auto before = std::ssize(errand->server.Visits());
        if (fault)
            Spoil(*errand, *fault, isDeal);
        EXPECT_NO_THROW({
            errand->Run();
            errand->CheckBooks();
            errand->CheckCounters();
        });
        constexpr int GREETING = 1; // an event that begins meanwhile may come in his way
        EXPECT_TRUE(fault || errand->Setbacks() <= GREETING);
        const std::vector<Visit> visits = errand->server.Visits();
        if (!fault)
            Catalogue::Note(kind.name, visits);
        return {visits.begin() + before, visits.end()};
    }

    // Of a deal, the answer that gets through in the end is late as well. Until then he taps all that he can
    // reach, and must neither pay nor get anything by that.
    static void Spoil(Errand& errand, const Fault& fault, bool isDeal)
    {
        errand.server.Spoil(fault);
        if (!isDeal)
            return;
        if (fault.times > 1)
            errand.server.Spoil({.kind = Fault::LATE, .call = fault.call, .nth = fault.nth + fault.times});
        errand.player.BeImpatientWhile([&errand] { return errand.server.OwesAnswer(); });
    }

    // Each request in each way; of the beacon only the first, for it is spoiled from then on, and of frames
    // the first of each name. The short stretch takes some deals alone, each in one way.
    static bool IsDue(std::span<const Visit> requests, size_t at, size_t mishap)
    {
        if (!CanHappenTo(requests[at], MISHAPS[mishap].second.kind))
            return false;
        if (const char* alone = std::getenv("AT"); alone && std::to_string(at + 1) != alone)
            return false;
        constexpr int MOST_DEALS = 3;
        if (!IsWholeLength())
            return IsDeal(requests[at]) && mishap == at % FOR_REQUESTS &&
                   std::ranges::count_if(requests.first(at), IsDeal) < MOST_DEALS;
        const auto isSame = [&](const Visit& earlier)
        {
            return Requests::IsFrame(requests[at])
                       ? Requests::IsFrame(earlier) && earlier.calls[0].name == requests[at].calls[0].name
                       : Requests::IsBeacon(requests[at]) && Requests::IsBeacon(earlier);
        };
        const bool isRepeated = std::ranges::any_of(requests.first(at), isSame);
        return std::cmp_equal(mishap, std::get<1>(GetParam())) && !isRepeated;
    }
};
}

TEST_P(SpoiledRequest, HeIsNeverStuckAndTheBooksAreRight)
{
    const std::vector<Visit> requests = RunWith(std::nullopt);
    ASSERT_FALSE(HasFailure()) << "while nothing goes wrong";
    ASSERT_FALSE(requests.empty());
    for (size_t at = 0; at < requests.size(); ++at)
    {
        const Visit& request = requests[at];
        SCOPED_TRACE("request " + std::to_string(at + 1) + ": " +
                     (request.calls.empty() ? request.path : request.calls[0].name));
        for (size_t mishap = 0; mishap < std::size(MISHAPS); ++mishap)
        {
            SCOPED_TRACE(MISHAPS[mishap].first);
            if (IsDue(requests, at, mishap))
                RunWith(Requests::Aimed(MISHAPS[mishap].second, requests, at), IsDeal(request));
        }
    }
}

const auto SHARES = testing::Range(0, Stretch(1, std::size(MISHAPS)));
constexpr auto NAME = [](const auto& one) { return SpoiledRequest::NameOf(one.param); };
INSTANTIATE_TEST_SUITE_P(WithGoods, SpoiledRequest,
                         testing::Combine(testing::ValuesIn(Errand::WithGoods()), SHARES), NAME);
INSTANTIATE_TEST_SUITE_P(WithGifts, SpoiledRequest,
                         testing::Combine(testing::ValuesIn(Errand::WithGifts()), SHARES), NAME);
INSTANTIATE_TEST_SUITE_P(WithRaces, SpoiledRequest,
                         testing::Combine(testing::ValuesIn(Errand::WithRaces()), SHARES), NAME);
INSTANTIATE_TEST_SUITE_P(WithGuilds, SpoiledRequest,
                         testing::Combine(testing::ValuesIn(Errand::WithGuilds()), SHARES), NAME);
INSTANTIATE_TEST_SUITE_P(WithMatches, SpoiledRequest,
                         testing::Combine(testing::ValuesIn(Errand::WithMatches()), SHARES), NAME);
INSTANTIATE_TEST_SUITE_P(WithAccounts, SpoiledRequest,
                         testing::Combine(testing::ValuesIn(Errand::WithAccounts()), SHARES), NAME);
