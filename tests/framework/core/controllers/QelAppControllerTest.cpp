/*
 * Checks how the app controller hands lobby, game, time and focus events to the controllers
 * registered with it. The fixture starts the hub on the manual clock and registers a listener that
 * writes down what it hears; cases then run frames and compare the record. Lobby and game events
 * wait for the hub's loop, while focus changes arrive at once. Since the hub is shared, it has to
 * be released after each case.
 */
#include "framework/core/controllers/QelAppController.h"

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IDailyUpdatable.h"
#include "framework/core/controllers/IExpirable.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/controllers/IInGamePlayable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "platform/scene/Behaviour.h"
#include "platform/time/PhoneTime.h"
#include "tests/framework/FloorsAbove.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
using Heard = std::vector<std::string>;

struct Listener : BaseController, IDailyUpdatable, IExpirable, IFocusUpdatable, IInGamePlayable
{
    explicit Listener(Heard& heard) : heard(heard) {}

    void Init() override { heard.emplace_back("init"); }
    void Release() override { heard.emplace_back("release"); }
    void OnReadyToEnterLobby() override { heard.emplace_back("ready"); }
    void OnEnterLobby() override { heard.emplace_back("enter"); }
    void OnLeaveLobby() override { heard.emplace_back("leave"); }
    void OnNewDay() override { heard.emplace_back("day"); }
    void OnNewMonth() override { heard.emplace_back("month"); }
    bool IsExpired() const override { return isExpired; }
    void OnExpired() override { heard.emplace_back("expired"); }
    // Rounded to whole seconds so that the record can be compared as text.
    void OnEnterFocus(float away) override { heard.push_back("back " + std::to_string(std::lround(away))); }
    void OnLeaveFocus() override { heard.emplace_back("away"); }
    void OnStartGame() override { heard.emplace_back("start"); }
    void OnFailedGame() override { heard.emplace_back("failed"); }
    void OnClearedGame(bool isFirst) override { heard.emplace_back(isFirst ? "first clear" : "clear"); }
    void OnFinishGame() override { heard.emplace_back("finish"); }

    Heard& heard;
    bool isExpired = false;
};

// Each number is a class of its own.
template <int>
struct Countdown : Behaviour, IControllable, ISecondUpdatable
{
    void Release() override { ++releases; }
    void OnNewSecond() override
    {
        // Counted before the callback, so a second whose callback throws is still counted.
        ++seconds;
        if (then)
            then();
    }

    int seconds = 0;
    int releases = 0;
    std::function<void()> then;
};

class Hub : public FreshStart
{
protected:
    Hub()
    {
        above.serverZone = TimeSpan::FromHours(9);
        // The server's time follows the manual clock through PhoneTime, so moving that clock is
        // enough to bring a new day.
        hub.Init([] { return ServerTime::FromUtc(PhoneTime::Now().Utc()); });
        hub.Register(listener);
        // Registering has already written init, which the cases should not have to expect.
        heard.clear();
    }
    ~Hub() override { hub.Release(); } // Released while what they write to still exists.

    template <int N>
    Countdown<N>& NewCountdown()
    {
        auto& countdown = Object::Create("Countdown").Add<Countdown<N>>();
        // Just one of a class is held, so with an N already in use the returned behaviour exists
        // but hears nothing.
        hub.Register(countdown);
        return countdown;
    }

    FloorsAbove above;
    QelAppController& hub = QelAppController::Instance();
    Heard heard;
    const std::shared_ptr<Listener> listener = std::make_shared<Listener>(heard);
};
}

TEST_F(Hub, SituationsAreHandedOutInTheirOrderByTheLoop)
{
    // The first flag says whether the game was cleared, the second whether for the first time. The
    // second has no effect on a failed game, as the third call shows.
    hub.FinishInGame(true, false);
    hub.FinishInGame(true, true);
    hub.FinishInGame(false, true);
    hub.ReadyToEnterLobby();
    hub.EnteredLobby();
    hub.LeftLobby();
    hub.StartInGame();
    EXPECT_THAT(heard, IsEmpty());

    Frames(3);
    EXPECT_THAT(heard, ElementsAre("finish", "clear", "finish", "first clear", "finish", "failed", "ready",
                                   "enter", "leave", "start"));
}

TEST_F(Hub, TheSecondsOfAStallAreMadeUpForOneInEachPass)
{
    const auto& countdown = NewCountdown<0>();
    // One frame of five seconds delivers a single second. The other four follow in later passes,
    // and the 20 short frames are too brief to add a sixth.
    Frames(1, 5);
    EXPECT_EQ(countdown.seconds, 1);
    Frames(20);
    EXPECT_EQ(countdown.seconds, 5);
}

TEST_F(Hub, ItTellsOfDaysMonthsExpiryAndFocus)
{
    const auto passDays = [&](int days)
    {
        clock->utcTicks += days * TimeSpan::TICKS_PER_DAY;
        Frames(1, 1);
        // Returns the record and empties it, so each expectation sees only its own step.
        return std::exchange(heard, {});
    };
    // A jump over many days is still told as one new day, not as 31.
    EXPECT_THAT(passDays(31), ElementsAre("day", "month")); // From one first to the next.
    EXPECT_THAT(passDays(27), ElementsAre("day"));
    listener->isExpired = true;
    EXPECT_THAT(passDays(1), ElementsAre("day", "month", "expired"));
    // Expiry is asked anew with each second and reported again as long as it holds, even without a
    // new day.
    EXPECT_THAT(passDays(0), ElementsAre("expired"));

    world->SetFocus(false);
    clock->Advance(90);
    // No frame runs between this and the check: focus does not wait for the loop.
    world->SetFocus(true);
    EXPECT_THAT(heard, ElementsAre("away", "back 90"));
}

TEST_F(Hub, ASecondOfAClassNeitherTakesThePlaceNorRemovesTheFirst)
{
    auto& first = NewCountdown<0>();
    auto& second = NewCountdown<0>();
    // Removal has to compare the object itself, not just its class, or the first would be thrown
    // out here.
    hub.Unregister(second);
    Frames(61);
    EXPECT_EQ(first.seconds, 1);
    EXPECT_EQ(second.seconds + second.releases + first.releases, 0);

    // A destroyed holder frees the place of its class, and the second can now register.
    first.GetObject().Destroy();
    hub.Register(second);
    Frames(65);
    EXPECT_EQ(second.seconds, 1);
}

TEST_F(Hub, ACallbackMayThrowUnregisterAndRegister)
{
    auto& first = NewCountdown<0>();
    auto& removed = NewCountdown<1>();
    const auto& last = NewCountdown<2>();
    const Countdown<3>* added = nullptr;
    first.then = [&]
    {
        // Runs in each of the two seconds. The first call removes a controller before its turn,
        // the second finds it gone, so it is released just once.
        hub.Unregister(removed);
        // Created only the first time. It joins during the first second and hears from the next
        // one on, which leaves it at 1 after two.
        added = added ? added : &NewCountdown<3>();
        throw std::runtime_error("broken");
    };
    Frames(125);

    EXPECT_EQ(removed.seconds, 0);
    EXPECT_EQ(removed.releases, 1);
    EXPECT_EQ(last.seconds, 2);
    EXPECT_EQ(added->seconds, 1);
    // Each throw is logged, and neither keeps the last controller from its second.
    EXPECT_EQ(errors.size(), 2u);
}

TEST_F(Hub, OneThatCannotBeginDoesNotKeepTheOthersFromIt)
{
    struct Broken final : BaseController
    {
        void Init() override { throw std::runtime_error("broken"); }
    };
    // Empties the hub so that the listener can be registered anew, behind the one that fails. The
    // record is cleared next because releasing writes to it.
    hub.Release();
    heard.clear();
    hub.Register({std::make_shared<Broken>(), listener});
    EXPECT_THAT(heard, ElementsAre("init"));
    EXPECT_THAT(errors, ElementsAre(testing::HasSubstr("broken")));
}

TEST_F(Hub, ASecondInitReleasesAllAndLeavesOneLoop)
{
    // The fixture has already called Init, so this is the second one.
    hub.Init([] { return ServerTime::FromUtc(PhoneTime::Now().Utc()); });
    EXPECT_THAT(heard, ElementsAre("release"));
    EXPECT_FALSE(hub.IsRegistered<Listener>());

    const auto& countdown = NewCountdown<0>();
    Frames(125);
    // A loop left over from the first Init could push the seconds past 2. It would also show among
    // the roots, where one of the two is the countdown's own object.
    EXPECT_EQ(countdown.seconds, 2);
    EXPECT_EQ(world->Roots().size(), 2u);
}
