/*
 * Drives subjects, values, derived streams, intervals and the message bus by hand, and compares
 * what handlers gathered with the values expected. Handlers are mostly made by `Into`, which
 * appends to a list, usually `heard`; a plain `Send` or `Set` reaches them before it returns.
 * Streams that depend on time advance through `world.Step`, so their tests count frames instead of
 * waiting. Subscriptions made with `owner` stop when it is destroyed, the others when their
 * `Subscription` is ended or nothing is sent any more.
 */
#include "platform/scene/World.h"
#include "platform/time/MessageBus.h"

#include <gtest/gtest.h>

namespace platform
{
namespace
{
class StreamTest : public testing::Test
{
protected:
    // The handler holds the list by reference, so a test with a list of its own must send nothing
    // after that list has gone out of scope.
    template <class T>
    auto Into(std::vector<T>& list)
    {
        return [&list](const T& value) { list.push_back(value); };
    }

    // Members are built in this order and destroyed in reverse, so the world is there before
    // `owner` is created and outlives the subject.
    World world;
    Object& owner = Object::Create("owner");
    Subject<int> subject;
    std::vector<int> heard;
};

TEST_F(StreamTest, DeliversInsideSendUntilItsOwnerIsDestroyed)
{
    subject.Subscribe(owner, Into(heard));
    subject.Send(1);
    EXPECT_EQ(heard, std::vector{1});
    owner.Destroy();
    subject.Send(2);
    EXPECT_EQ(heard, std::vector{1});
}

TEST_F(StreamTest, EndsInsideItsOwnHandler)
{
    // Declared ahead of the handler, which captures it by reference and runs no sooner than the
    // first `Send`, when the assignment is done.
    Subscription once;
    once = subject.Subscribe(
        [&](int value)
        {
            heard.push_back(value);
            once.End();
        });
    subject.Subscribe(Into(heard));
    subject.Send(1);
    subject.Send(2);
    // Both handlers hear the 1, although the first leaves during that delivery; the 2 reaches the
    // second alone.
    EXPECT_EQ(heard, (std::vector{1, 1, 2}));
}

TEST_F(StreamTest, AThrowingHandlerDoesNotKeepTheValueFromOthers)
{
    // Subscribed first, so the throw comes before the other handler's turn. It must not leave
    // `Send` either, or the test would fail there.
    subject.Subscribe([](int) { throw std::runtime_error("broken"); });
    subject.Subscribe(Into(heard));
    subject.Send(1);
    EXPECT_EQ(heard, std::vector{1});
}

TEST_F(StreamTest, ASubjectMayBeDestroyedByItsListener)
{
    auto own = std::make_unique<Subject<int>>();
    // The subject dies while its own `Send` is running, and the handler after this one must still
    // get the 1.
    own->Subscribe([&](int) { own.reset(); });
    own->Subscribe(Into(heard));
    own->Send(1);
    EXPECT_EQ(own, nullptr);
    EXPECT_EQ(heard, std::vector{1});
}

TEST_F(StreamTest, AValueSendsThePresentFirstAndDropsRepeats)
{
    Value<int> value(5);
    // Subscribing delivers the 5 at once. Setting 5 again is no change, so 6 is the next value
    // heard.
    value.Subscribe(owner, Into(heard));
    value.Set(5);
    value.Set(6);
    EXPECT_EQ(heard, (std::vector{5, 6}));
}

TEST_F(StreamTest, SetInsideAHandlerLeavesEverybodyWithTheNewestValue)
{
    Value<int> value(0);
    // `Set(7)` calls this handler, which sets 1 while the 7 is still being delivered. The nested
    // `Set(1)` repeats the present value and ends the recursion. Whether the second handler hears
    // the 7 is left open; its last value must be 1.
    value.Subscribe([&](int now) { value.Set(std::min(now, 1)); });
    value.Subscribe(Into(heard));
    value.Set(7);
    EXPECT_EQ(heard.back(), 1);
}

TEST_F(StreamTest, DropsRepeatsThenPairs)
{
    std::vector<std::pair<int, int>> pairs;
    // The order matters: 1, 1, 2, 2, 3 becomes 1, 2, 3 and then two pairs. Pairing first would
    // also give (1, 1) and (2, 2).
    subject.Distinct().Pairs().Subscribe(owner, Into(pairs));
    for (int value : {1, 1, 2, 2, 3})
        subject.Send(value);
    EXPECT_EQ(pairs, (std::vector<std::pair<int, int>>{{1, 2}, {2, 3}}));
}

TEST_F(StreamTest, ThrottleTakesTheFirstThenIsDeaf)
{
    // The values come at 0, 0.3, 0.6, 0.9 and 1.2 s. The 0 opens a second of silence, which
    // swallows 1 to 3 and is over when the 4 comes.
    subject.ThrottleFirst(1).Subscribe(owner, Into(heard));
    for (int frame = 0; frame < 5; ++frame)
    {
        subject.Send(frame);
        world.Step(0.3);
    }
    EXPECT_EQ(heard, (std::vector{0, 4}));
}

TEST_F(StreamTest, DelayedValuesAreDroppedWhenTheSubscriptionEnds)
{
    // The 1 is due at 0.25 s and arrives in the step to 0.4 s. The 2, sent at 0.2 s, is due at
    // 0.45 s, but the subscription ends before that.
    Subscription subscription = subject.Delay(0.25f).Subscribe(owner, Into(heard));
    subject.Send(1);
    world.Step(0.2);
    subject.Send(2);
    EXPECT_TRUE(heard.empty());
    world.Step(0.2);
    EXPECT_EQ(heard, std::vector{1});
    subscription.End();
    world.Step(0.2);
    EXPECT_EQ(heard, std::vector{1});
}

TEST_F(StreamTest, BatchesWaitForQuiet)
{
    std::vector<std::vector<int>> batches;
    // Values 0 to 2 are 0.25 s apart, too close to end a batch. The quiet after the 2 closes the
    // first batch, and the steps after frame 6 leave time for the second.
    subject.Batches(0.5f).Subscribe(owner, Into(batches));
    for (int frame = 0; frame < 9; ++frame)
    {
        if (frame < 3 || frame == 6)
            subject.Send(frame);
        world.Step(0.25);
    }
    EXPECT_EQ(batches, (std::vector<std::vector<int>>{{0, 1, 2}, {6}}));
}

TEST_F(StreamTest, IntervalsKeepTheirTimesAndEndWithTheirOwner)
{
    // The `true` asks for a tick on subscribing. The next are due at 0.5, 1, 1.5 and 2 s, though
    // frames fall at multiples of 0.2 s. Counting anew from each late frame would tick at 0.6, 1.2
    // and 1.8 s and lose one.
    Interval(0.5f, true).Subscribe(owner, Into(heard));
    EXPECT_EQ(heard, std::vector{0});
    for (int frame = 0; frame < 10; ++frame)
        world.Step(0.2); // It is at 2 s then.
    EXPECT_EQ(heard, (std::vector{0, 1, 2, 3, 4}));
    owner.Destroy();
    // Together 0.6 s, longer than the interval, so a living one would have ticked.
    world.Step(0.3);
    world.Step(0.3);
    EXPECT_EQ(heard.size(), 5u);
}

TEST_F(StreamTest, AnIntervalOfNoTimeTicksOnceAFrame)
{
    // Without a first tick on subscribing, the 0 and the 1 come from the two steps, even though
    // the second lasts no time.
    Interval(0).Subscribe(owner, Into(heard));
    world.Step();
    world.Step(0);
    EXPECT_EQ(heard, (std::vector{0, 1}));
}

TEST_F(StreamTest, TheBusTellsMessagesApartByType)
{
    // Both have the same layout, so nothing but the type can keep them apart. Nobody listens to
    // `Closed` here, and sending it must do no harm.
    struct Opened
    {
        int id;
    };
    struct Closed
    {
        int id;
    };
    MessageBus::Of<Opened>().Subscribe(owner, [&](const Opened& message) { heard.push_back(message.id); });
    MessageBus::Send(Opened{1});
    MessageBus::Send(Closed{2});
    EXPECT_EQ(heard, std::vector{1});
}

TEST_F(StreamTest, PairsOfAValueBeginWithItsFirstChange)
{
    // It starts at 0, which is delivered on subscribing but makes no pair yet; the first change
    // completes (0, 1).
    Value<int> page;
    std::vector<std::pair<int, int>> turns;
    page.Pairs().Subscribe(owner, Into(turns));
    page.Set(1);
    page.Set(2);
    EXPECT_EQ(turns, (std::vector{std::pair(0, 1), std::pair(1, 2)}));
}

TEST_F(StreamTest, AFirstDeliveryIsLikeAnyOther)
{
    const Value<int> value;
    owner.Destroy();
    // Both streams deliver inside `Subscribe`. Even there an exception must not reach the caller,
    // and an owner already destroyed must hear nothing.
    for (const Stream<int>& stream : {Stream<int>(value), Interval(1, true)})
    {
        EXPECT_NO_THROW(stream.Subscribe([](int) { throw std::runtime_error("first"); }));
        stream.Subscribe(owner, Into(heard));
    }
    EXPECT_TRUE(heard.empty()) << "its owner is gone";
}
}
}
