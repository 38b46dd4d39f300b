#include "tests/journeys/endurance/Arrival.h"
#include "tests/journeys/endurance/Diary.h"
#include "tests/journeys/endurance/Requests.h"
#include "tests/journeys/endurance/Stretch.h"
#include "tests/player/Sight.h"

#include <gtest/gtest.h>

#include <filesystem>

using player::Evening;
using standin::Fault;
using standin::Visit;

namespace
{
// The game repeats a request whose line has broken, so the second loss is the one that its caller hears of.
const std::pair<const char*, Fault> LOSSES[]{
    {"is lost", {.kind = Fault::NO_ANSWER}},
    {"is lost twice", {.kind = Fault::NO_ANSWER, .times = 2}},
    {"has no answer", {.kind = Fault::LATE, .seconds = 3600}},
};

// Not those of a stage, nor the one that tells of the loss.
bool IsGreeting(std::string_view popup)
{
    return !popup.starts_with("PopupGame") && popup != "PopupStageQuit" && popup != "PopupSimple";
}

// Whole, each arrival has a test for each kind of loss, so that several processes can share them.
class LostRequest : public testing::TestWithParam<std::tuple<Arrival, int>>
{
public:
    static std::string NameOf(const ParamType& param)
    {
        const auto& [arrival, loss] = param;
        return arrival.name + (IsWholeLength() ? std::to_string(loss + 1) : "");
    }

protected:
    LostRequest()
    {
        std::filesystem::remove_all(_folder);
        std::filesystem::create_directories(_folder);
    }

    // He has something everywhere: a guild, talents, coins, and a part in each event.
    void LiveUntilYesterday() const
    {
        constexpr double THIRTY_HOURS = 30 * 3600;
        Evening evening(_folder / "yesterday");
        evening.clock->SetDate(_arrival.date);
        evening.clock->Advance(-THIRTY_HOURS);
        evening.server.StartPlayersWith(
            [this](standin::Player& books)
            {
                books.SkipTo(_arrival.stage);
                books.coins = 50'000;
                books.profile.age = 30;
                books.profile.ageTold = books.created;
                books.flags["TUTORIAL_CLEAR"] = "210,211,212,213";
                books.flags["royal_test_cnt"] = "5"; // the matches against bots on the phone
            });
        evening.phone.Start();
        evening.player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
        evening.player.Tap("FamButtom").Tap("BTN_Agree").Wait(3).FindWayHome();
        evening.player.Tap("FamButtom").Tap("CreateTab/Off").Type("_inputFamName", "Hazelnuts");
        evening.player.Type("_inputFamDec", "Nuts!").Tap("BTN_Create").WaitFor("BTN_FamInfo").Wait(5);
        evening.player.FindWayHome();
        evening.phone.Quit();
        evening.server.ChangeBooks(evening.server.LatestPlayer(), Arrival::TakePartInAll);
    }

    // The first evening tells which requests there are, and when the others are to agree with it.
    Diary Live(const std::optional<Fault>& fault)
    {
        constexpr double TWO_MINUTES = 120;
        constexpr double LONGEST_SILENCE = 30;
        const std::filesystem::path today = _folder / "today";
        std::filesystem::remove_all(today);
        std::filesystem::copy(_folder / "yesterday", today, std::filesystem::copy_options::recursive);
        Evening evening(today, Evening::Files::KEPT);
        evening.clock->SetDate(_arrival.date);
        evening.phone.settings.seed = _luck;
        evening.phone.ExpectFailedRequests();
        evening.player.ReadFor(3);
        evening.server.KeepVisits();
        _arrival.prepare(evening);

        Diary diary;
        std::set<std::string> popups;
        evening.phone.aroundFrame = [&popups](const auto& frame)
        {
            frame();
            popups.insert(player::Sight::TopPopup());
        };
        const auto before = std::ssize(evening.server.Visits());
        if (fault)
            evening.server.Spoil(*fault);
        _arrival.arrive(evening);
        if (!fault)
        {
            const std::vector<Visit> visits = evening.server.Visits();
            _requests.assign(visits.begin() + before, visits.end());
            _readsAt = evening.phone.Now() + LONGEST_SILENCE + TWO_MINUTES;
            _isMeant = _arrival.isMeant(evening.Books());
        }
        while (evening.phone.Now() < _readsAt) // He also sees to what greets him meanwhile.
            evening.player.Wait(3).FindWayHome();
        evening.phone.aroundFrame = {};
        evening.player.ReadFor(0);
        for (const std::string& popup : popups)
            if (IsGreeting(popup))
                diary.Note("greetings", popup);
        diary.Write(evening, _readsAt);
        for (const std::string& complaint : evening.phone.TakeComplaints())
            diary.Note("the log", complaint);
        evening.phone.Quit();
        return diary;
    }

    Diary LiveAsUsual()
    {
        constexpr int MOST_TRIES = 20;
        for (_luck = 1; _luck <= MOST_TRIES; ++_luck)
            if (Diary diary = Live(std::nullopt); _isMeant)
                return diary;
        throw std::runtime_error("The evening never went as it was meant to.");
    }

    static bool IsPicture(const Visit& request) { return request.path.ends_with(".png"); }

    // Frames have a test of their own. Who begins a stage waits for it, and would find another board. One
    // picture stands for all, and the beacon is lost from its first time on.
    bool CanBeLost(size_t at) const
    {
        const std::span<const Visit> earlier(_requests.data(), at);
        const Visit& request = _requests[at];
        return !Requests::IsFrame(request) &&
               std::ranges::count(request.calls, "userattr/heart/decr", &Visit::Call::name) == 0 &&
               !(IsPicture(request) && std::ranges::any_of(earlier, IsPicture)) &&
               !(Requests::IsBeacon(request) && std::ranges::any_of(earlier, Requests::IsBeacon));
    }

    // A lost game is reported once: a second report might count twice towards a free continue.
    bool MayLeaveTrace(size_t at, size_t loss) const
    {
        return LOSSES[loss].second.times > 1 && NameOf(_requests[at]) == "failmanagement/inc";
    }

    // Requests, each with a loss. The short stretch takes a few from all over the evening.
    std::vector<std::pair<size_t, size_t>> Due() const
    {
        constexpr size_t FEW = 6;
        std::vector<size_t> requests;
        for (size_t at = 0; at < _requests.size(); ++at)
            if (const char* alone = std::getenv("AT");
                alone ? std::to_string(at + 1) == alone : CanBeLost(at))
                requests.push_back(at);
        std::vector<std::pair<size_t, size_t>> due;
        if (IsWholeLength())
            for (const size_t at : requests)
                due.emplace_back(at, std::get<1>(GetParam()));
        else
            for (size_t i = 0; i < FEW; ++i)
                due.emplace_back(requests[i * requests.size() / FEW], i % std::size(LOSSES));
        std::erase_if(due, [this](const auto& one) { return MayLeaveTrace(one.first, one.second); });
        return due;
    }

    static std::string NameOf(const Visit& request)
    {
        std::string names;
        for (const Visit::Call& call : request.calls)
            names += (names.empty() ? "" : " + ") + call.name;
        return names.empty() ? request.path : names;
    }

    const Arrival& _arrival = std::get<0>(GetParam());
    const std::filesystem::path _folder = testing::TempDir() + "LostRequest" + NameOf(GetParam());
    std::vector<Visit> _requests;
    uint64_t _luck = 1;
    bool _isMeant = false;
    double _readsAt = 0;
};
}

TEST_P(LostRequest, LeavesNoTraceAfterTwoMinutes)
{
    LiveUntilYesterday();
    const Diary usual = LiveAsUsual();
    for (const auto& [at, loss] : Due())
    {
        SCOPED_TRACE("request " + std::to_string(at + 1) + ": " + NameOf(_requests[at]) + " " +
                     LOSSES[loss].first);
        EXPECT_NO_THROW({
            const Diary diary = Live(Requests::Aimed(LOSSES[loss].second, _requests, at));
            if (const std::string differences = diary.DifferencesFrom(usual); !differences.empty())
                ADD_FAILURE() << differences;
        });
    }
}

INSTANTIATE_TEST_SUITE_P(From, LostRequest,
                         testing::Combine(testing::ValuesIn(Arrival::All()),
                                          testing::Range(0, Stretch(1, std::size(LOSSES)))),
                         [](const auto& one) { return LostRequest::NameOf(one.param); });
