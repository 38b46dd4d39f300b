/*
 * Exercises the ways one part of the game hears from another: events dispatched by key, typed
 * subjects and data filled from JSON. Receivers register with the shared hub, and a dispatch calls
 * those listed under its key; much of the checking concerns receivers that vanish, arrive or throw
 * while this goes on. Subjects are added under a number, then fetched by number and type. Bound
 * data takes values from a node and can be exported again.
 */
#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/core/collections/CollectionExtension.h"
#include "framework/core/news/BindableData.h"
#include "framework/core/news/ObserverManager.h"
#include "framework/core/news/RxSubManager.h"
#include "framework/core/text/QELCommon.h"
#include "platform/scene/World.h"
#include "tests/platform/FreshStart.h"

#include <stdexcept>

using namespace game;
using enum EObserverEventKey;

namespace
{
struct Receiver : IHashReceiver
{
    explicit Receiver(std::function<void(const Hashtable&)> theAction = {}) : action(std::move(theAction)) {}
    virtual ~Receiver() = default;
    void ReceiveEvent(EObserverEventKey, const Hashtable& parameters) override
    {
        // Counted before the action runs, so a receiver whose action throws has still been
        // counted.
        ++count;
        if (action)
            action(parameters);
    }
    int count = 0;
    std::function<void(const Hashtable&)> action;
};

class Hearing : public QELBehaviour, public IHashReceiver
{
public:
    // The count lives outside the behaviour because it is read after the behaviour has been
    // destroyed.
    explicit Hearing(int& heard) : _heard(heard) {}
    void ReceiveEvent(EObserverEventKey, const Hashtable&) override { ++_heard; }

private:
    int& _heard;
};

class ObserverTest : public FreshStart
{
protected:
    ObserverManager& hub = ObserverManager::it();
};

TEST_F(ObserverTest, ReceiversHearTheirKeys)
{
    std::string from;
    Receiver a([&](const Hashtable& table) { CollectionExtension::TryGetValue(table, "from", from); });
    hub.AddEventListener(a, BLITZ_ATTACKED);
    // Registering twice under one key must not double the call: the dispatch below leaves the
    // count at 1.
    hub.AddEventListener(a, BLITZ_ATTACKED);
    hub.AddEventListener(a, APPLICATION_FOCUS);
    hub.Dispatch(BLITZ_ATTACKED, QELCommon::Hash("from", "user7", "blockType", 3));
    EXPECT_EQ(a.count, 1);
    EXPECT_EQ(from, "user7");

    // Without a key the receiver leaves both of its keys, so neither of the next two dispatches
    // raises the count.
    hub.RemoveEventListener(a);
    hub.Dispatch(BLITZ_ATTACKED, nullptr);
    hub.Dispatch(APPLICATION_FOCUS, nullptr);
    EXPECT_EQ(a.count, 1);
}

TEST_F(ObserverTest, ComingAndGoingDuringADispatchIsSafe)
{
    Receiver late;
    auto leaving = std::make_unique<Receiver>();
    Receiver first(
        [&](const Hashtable&)
        {
            // The second receiver dies while the dispatch that lists it is still running. The hub
            // has to skip it, carry on past the exception and reach last, while late, which joined
            // halfway, has to wait for the next dispatch.
            leaving.reset();
            hub.AddEventListener(late, APPLICATION_FOCUS);
            throw std::runtime_error("and a receiver that fails");
        });
    Receiver last;
    hub.AddEventListener(first, APPLICATION_FOCUS);
    hub.AddEventListener(*leaving, APPLICATION_FOCUS);
    hub.AddEventListener(last, APPLICATION_FOCUS);
    hub.Dispatch(APPLICATION_FOCUS, nullptr);
    EXPECT_EQ(last.count, 1);
    EXPECT_EQ(late.count, 0);
}

TEST_F(ObserverTest, DestroyedBehavioursHearNothing)
{
    int heard = 0;
    platform::Object& object = platform::Object::Create("hearing");
    hub.AddEventListener(object.Add<Hearing>(heard), APPLICATION_FOCUS);
    hub.Dispatch(APPLICATION_FOCUS, nullptr);
    object.Destroy();
    // Dispatched once between Destroy and the step and once after it: the behaviour is deaf from
    // the moment of Destroy, so only the very first dispatch counts.
    hub.Dispatch(APPLICATION_FOCUS, nullptr);
    world->Step();
    hub.Dispatch(APPLICATION_FOCUS, nullptr);
    EXPECT_EQ(heard, 1);
}

TEST(RxSubManager, SubjectsKeepTheirType)
{
    RxSubManager<int> manager;
    EXPECT_TRUE(manager.AddSubject<int64_t>(1));
    // The first type added under a number holds. Another type is refused, and asking for the
    // stream with the wrong type gives null, not a stream of converted values.
    EXPECT_FALSE(manager.AddSubject<int>(1));
    EXPECT_EQ(manager.GetStream<int>(1), nullptr);
    EXPECT_EQ(manager.GetType(1), typeid(int64_t));

    int64_t last = 0;
    const auto subscription = manager.GetStream<int64_t>(1)->Subscribe([&](int64_t value) { last = value; });
    manager.GetSub<int64_t>(1)->Send(5);
    EXPECT_EQ(last, 5);
    EXPECT_TRUE(manager.DisposeSub(1));
    EXPECT_FALSE(manager.DisposeSub(1));
    EXPECT_EQ(manager.GetType(1), std::nullopt);
}

struct Room : BindableData<Room>
{
    int user_count = 4;
    std::string status;
    int shown = 9;
    JSON_FIELDS(user_count, status, shown)
    BINDABLE(user_count, status)
};

TEST(BindableData, OnlyMarkedFieldsAreFilled)
{
    Room room;
    room.user_count = 1;
    // user_count is bindable but absent from the JSON, so it goes from 1 back to its initial 4.
    // shown is present as 2 but not bindable, so it keeps 9; it is still exported, since export
    // follows JSON_FIELDS.
    room.Bind(platform::JsonNode::Parse(R"({"status": "open", "shown": 2})"));
    EXPECT_EQ(room.status, "open");
    EXPECT_EQ(room.shown, 9);
    EXPECT_EQ(room.user_count, 4) << "back to its first value";
    EXPECT_EQ(room.Export().ToText(), R"({"user_count":4,"status":"open","shown":9})");
    EXPECT_EQ(BindableDataExtension::Export(std::vector{room})[0]["status"].Text(), "open");
}
}
