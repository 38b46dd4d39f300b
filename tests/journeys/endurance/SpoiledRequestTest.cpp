#include "tests/journeys/endurance/Errand.h"
#include "tests/journeys/endurance/Stretch.h"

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
    {"an error with an alert", {.kind = Fault::ERROR_CODE, .code = 100}},
    {"an error that leads to the title", {.kind = Fault::ERROR_CODE, .code = 102}},
    {"an unknown error", {.kind = Fault::ERROR_CODE, .code = 4711}},
};

// The short stretch spoils only these, where goods or accounts change hands, and each in two ways.
constexpr std::string_view DEALS[]{"aitem/use",      "apayment/package", "stage/attr/set",
                                   "message/accept", "starbox/reward",   "payment/cash/item",
                                   "register/un",    "yad/platform/add", "yad/platform/userinfo"};

bool IsDeal(const Visit& request)
{
    return std::ranges::find_first_of(request.calls, DEALS, {}, &Visit::Call::name) != request.calls.end();
}

// By its path: files and the beacon travel beside the calls, and may arrive before or after them.
Fault Aimed(Fault fault, std::span<const Visit> requests, size_t at)
{
    fault.call = requests[at].path;
    fault.nth = static_cast<int>(std::ranges::count_if(requests.first(at + 1), [&](const Visit& request)
                                                       { return request.path.starts_with(fault.call); }));
    return fault;
}

class SpoiledRequest : public testing::TestWithParam<Errand::Kind>
{
protected:
    // Gives the requests of the errand.
    static std::vector<Visit> RunWith(const std::optional<Fault>& fault)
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
        EXPECT_TRUE(fault || errand->Setbacks() == 0);
        const std::vector<Visit> visits = errand->server.Visits();
        return {visits.begin() + before, visits.end()};
    }
};
}

TEST_P(SpoiledRequest, HeIsNeverStuckAndTheBooksAreRight)
{
    const std::vector<Visit> requests = RunWith(std::nullopt);
    ASSERT_FALSE(HasFailure()) << "while nothing goes wrong";
    ASSERT_TRUE(std::ranges::any_of(requests, IsDeal));
    for (size_t at = 0; at < requests.size(); ++at)
    {
        const Visit& request = requests[at];
        if (!IsWholeLength() && !IsDeal(request))
            continue;
        SCOPED_TRACE("request " + std::to_string(at + 1) + ": " +
                     (request.calls.empty() ? request.path : request.calls[0].name));
        for (size_t way = at % Stretch(3, 1); way < std::size(MISHAPS); way += Stretch(3, 1))
        {
            SCOPED_TRACE(MISHAPS[way].first);
            RunWith(Aimed(MISHAPS[way].second, requests, at));
        }
    }
}

constexpr auto NAME = [](const auto& one) { return one.param.name; };
INSTANTIATE_TEST_SUITE_P(WithGoods, SpoiledRequest, testing::ValuesIn(Errand::WithGoods()), NAME);
INSTANTIATE_TEST_SUITE_P(WithAccounts, SpoiledRequest, testing::ValuesIn(Errand::WithAccounts()), NAME);
