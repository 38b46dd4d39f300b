// What listeners hear of a message, and who is on which topic.
#include "tests/realtime/channel/ChannelFixture.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace game
{
namespace
{
// Hands frames straight to the client, with no server and no connection, and compares what the
// listener notes and what the client then knows of members and topics.
class MessagesTest : public ChannelFixture
{
protected:
    MessagesTest()
    {
        client.SubscribeWebsocketEvent(listener);
        // Messages for a topic that was never joined are dropped, so this has to come before any
        // of them.
        client.JoinTopic("room");
    }

    void Send(ENetEvent event, MsgMap payload, const std::string& topic = "room")
    {
        client.Receive(Frame(topic, event, std::move(payload)));
    }
    // A member with these references.
    static MsgValue Member(const std::vector<std::string>& references, MsgMap meta = {})
    {
        // One map is reused for all entries: Member({"phone", "tablet"}) gives two that differ
        // only in `phx_ref`, like one user on two devices.
        MsgList metas;
        for (const std::string& reference : references)
        {
            meta.Set("phx_ref", reference);
            metas.push_back(meta);
        }
        return Payload({{"metas", metas}});
    }
    static MsgValue Member(MsgMap meta = {}) { return Member({"r"}, std::move(meta)); }

    NotingListener listener;
};

TEST_F(MessagesTest, EachKindIsToldToItsCallback)
{
    const auto reply = [](const char* status, const char* key, const char* text)
    { return Payload({{"status", status}, {"response", Payload({{key, text}})}}); };
    const MsgMap emoji = Payload({{"type", "emoji"}, {"user_id", 8}, {"chat_value", "smile"}});
    // An empty `heard` means that the message is understood well enough to be ignored: no callback
    // and no failure.
    const struct
    {
        ENetEvent event;
        MsgMap payload;
        NotingListener::Texts heard;
    } cases[] = {
        {ENetEvent::phx_reply, reply("ok", "reply", "joined game channel"), {"room joined"}},
        {ENetEvent::phx_reply, reply("ok", "reply", "something else"), {}},
        {ENetEvent::phx_reply, Payload({{"status", "ok"}, {"response", 3}}), {}},
        {ENetEvent::battle, emoji, {"room emoji 8"}},
        {ENetEvent::chat, emoji, {"room emoji 8"}},
        {ENetEvent::chat, Payload({{"type", "emoji"}}), {}},
        {ENetEvent::shout, Payload({{"m_type", "READY_GAME"}}), {"room shout 7"}},
        {ENetEvent::shout, Payload({{"m_type", "SOMETHING"}}), {}},
        {ENetEvent::shout, {}, {}},
        {ENetEvent::last_chat, Payload({{"list", MsgList{"a", "b"}}}), {"room history 2"}},
        {ENetEvent::last_chat, Payload({{"list", "a"}}), {}},
        {ENetEvent::create_game,
         Payload({{"m_type", "CREATE_GAME"}, {"owner", 8}, {"game_id", "g"}}),
         {"room game g"}},
        {ENetEvent::new_game_status,
         Payload({{"m_type", "FRIENDLY_MATCH_STATUS"}, {"status", "WAITING"}}),
         {"room status WAITING"}},
        {ENetEvent::heartbeat, emoji, {}},
    };
    for (const auto& each : cases)
    {
        Send(each.event, each.payload);
        // Take empties the notes, so each case is compared by itself.
        EXPECT_EQ(listener.Take(), each.heard) << platform::EnumName(each.event);
    }
    // Ignored messages are counted as well as those that were told.
    EXPECT_EQ(listener.messages, std::ssize(cases));

    // Neither text that is no frame nor a message for an unknown topic reaches a callback. The two
    // leave a single error in the log.
    client.Receive("no frame");
    Send(ENetEvent::chat, emoji, "a topic that was never joined");
    EXPECT_THAT(listener.notes, IsEmpty());
    EXPECT_EQ(errors.size(), 1u);
}

TEST_F(MessagesTest, ARefusedJoinIsForgotten)
{
    const MsgMap refusal =
        Payload({{"status", "error"}, {"response", Payload({{"reason", "join crashed"}})}});
    Send(ENetEvent::phx_reply, refusal);
    // The first refusal has removed the topic, so the second one finds nobody to tell.
    Send(ENetEvent::phx_reply, refusal);
    EXPECT_THAT(listener.notes, ElementsAre("room refused"));
}

TEST_F(MessagesTest, MembersAreKnownByWhatPresenceSays)
{
    // Member 8 has nothing but a reference, to show the defaults: his id for a name and 1 for a
    // grade. Member 9 has his grade as text and "none" for a chat, which `game_id` then replaces.
    Send(ENetEvent::presence_diff,
         Payload({{"joins", Payload({{"8", Member()},
                                     {"9", Member(Payload({{"user_name", "Bo"},
                                                           {"user_grade", "3"},
                                                           {"chat_id", "none"},
                                                           {"game_id", "g"},
                                                           {"online_at", 5}}))}})}}));
    const WSPresenceUserData* nameless = client.TryGetSocketUserData("8");
    ASSERT_TRUE(nameless);
    EXPECT_EQ(nameless->user_name, "8");
    EXPECT_EQ(nameless->user_grade, 1);
    const WSPresenceUserData* bo = client.TryGetSocketUserData("9");
    ASSERT_TRUE(bo);
    EXPECT_EQ(platform::Format("{0} {1} {2} {3}", bo->user_name, bo->user_grade, bo->chat_id, bo->online_at),
              "Bo 3 g 5");

    // A time on the message itself wins over the member's own: 1000 and not 5.
    Send(ENetEvent::presence_diff,
         Payload({{"tm", 1000}, {"joins", Payload({{"9", Member(Payload({{"online_at", 5}}))}})}}));
    EXPECT_EQ(client.TryGetSocketUserData("9")->online_at, 1000);
    EXPECT_FALSE(client.TryGetSocketUserData("10"));
}

TEST_F(MessagesTest, WhoIsThereSeveralTimesLeavesWithTheLast)
{
    const auto diff = [&](const char* key, const MsgMap& members)
    { Send(ENetEvent::presence_diff, Payload({{key, members}})); };
    // Two references of one member make one note and count as one person.
    diff("joins", Payload({{"7", Member()}, {"8", Member({"phone", "tablet"})}}));
    // The topic counts as joined because 7, the player himself, is among those who joined.
    EXPECT_TRUE(client.IsJoined("room"));
    EXPECT_EQ(client.GetOnlineIdCount("room"), 2);
    // The filter compares ids as text; only "8" comes after "7".
    EXPECT_EQ(client.GetOnlineIdCount("room", [](const std::string& id) { return id > "7"; }), 1);

    // Only one of his two references goes, so no leaving is told.
    diff("leaves", Payload({{"8", Member({"phone"})}}));
    // A changed name comes as a leaving and a joining at once.
    Send(ENetEvent::presence_diff, Payload({{"joins", Payload({{"8", Member({"renamed"})}})},
                                            {"leaves", Payload({{"8", Member({"tablet"})}})}}));
    // "tablet" is gone, but "renamed" came with the same message, so he never counts as away. The
    // joining is told again, which makes the third note.
    EXPECT_TRUE(client.IsOnlineId("room", "8"));
    EXPECT_THAT(listener.Take(), ElementsAre("room join 7", "room join 8", "room join 8"));

    diff("leaves", Payload({{"8", Member({"renamed"})}}));
    EXPECT_THAT(client.GetOnlineIdList("room"), ElementsAre("7"));
    EXPECT_TRUE(client.IsJoined("room"));
    // The player's own leaving ends the joined state, even though nobody has called LeaveTopic.
    diff("leaves", Payload({{"7", Member()}}));
    EXPECT_FALSE(client.IsJoined("room"));
    EXPECT_THAT(listener.notes, ElementsAre("room leave 8", "room leave 7"));
}

TEST_F(MessagesTest, PresenceThatFailsInPartCountsInPart)
{
    // `tm` stands beside the members and must not be taken for one of them.
    Send(ENetEvent::presence_state, Payload({{"tm", 4}, {"8", Member()}, {"9", Member()}}));
    EXPECT_THAT(listener.Take(), ElementsAre("room state 89"));
    EXPECT_FALSE(client.IsJoined("room")) << "only a joining tells that";

    // Reading stops at 11, which is no member: 10 is already kept, 12 is never reached, and the
    // listener is told nothing.
    Send(ENetEvent::presence_state, Payload({{"10", Member()}, {"11", 5}, {"12", Member()}}));
    EXPECT_THAT(listener.Take(), IsEmpty());
    Send(ENetEvent::presence_diff,
         Payload({{"joins", Payload({{"13", Member()}, {"14", Payload({{"metas", MsgList()}})}})},
                  {"leaves", Payload({{"8", Member()}})}}));
    EXPECT_THAT(listener.Take(), ElementsAre("room join 13", "room leave 8"));
    // 9 is left from the first state, so a later state adds to the members and doesn't replace
    // them. 14 is missing because he came without a single reference.
    EXPECT_THAT(client.GetOnlineIdList("room"), ElementsAre("9", "10", "13"));
    EXPECT_EQ(errors.size(), 2u);
}

TEST_F(MessagesTest, NothingIsHeardOfATopicThatWasLeft)
{
    client.JoinTopic("guild");
    const MsgMap joins = Payload({{"joins", Payload({{"7", Member()}, {"8", Member()}})}});
    Send(ENetEvent::presence_diff, joins, "guild");
    // Drops the notes about the guild before the hook is set, so that only the room's are
    // compared.
    listener.Take();
    // Leaves the room in the middle of a message: 7 has been told, 8 from the same message must
    // not be, and the second message is dropped whole. The guild keeps its two members.
    listener.react = [&](const auto&) { client.LeaveTopic("room"); };
    Send(ENetEvent::presence_diff, joins);
    Send(ENetEvent::presence_diff, joins);
    EXPECT_THAT(listener.notes, ElementsAre("room join 7"));
    EXPECT_EQ(client.CurrentTopicCount(), 1);
    EXPECT_EQ(client.GetOnlineIdCount("room"), 0);
    EXPECT_EQ(client.GetOnlineIdCount("guild"), 2);
}

TEST_F(MessagesTest, ListenersComeAndGoAsTheyLike)
{
    NotingListener other;
    auto third = std::make_unique<NotingListener>();
    // Subscribing twice must count as once, or each note would appear twice.
    for (int i = 0; i < 2; ++i)
    {
        client.SubscribeWebsocketEvent(listener);
        client.SubscribeWebsocketEvent(other);
    }
    client.SubscribeWebsocketEvent(*third);
    // Destroys a listener that subscribed later, while the client is still telling them all, and
    // then throws. The others must still be told, and the exception has to end up in the log.
    listener.react = [&](const auto&)
    {
        third.reset();
        throw std::runtime_error("a clumsy listener");
    };
    const MsgMap state = Payload({{"8", Member()}});
    Send(ENetEvent::presence_state, state);
    EXPECT_THAT(listener.notes, ElementsAre("room state 8"));
    EXPECT_THAT(other.notes, ElementsAre("room state 8"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("a clumsy listener")));

    // One call is enough, although this listener subscribed twice.
    client.UnsubscribeWebsocketEvent(listener);
    Send(ENetEvent::presence_state, state);
    EXPECT_EQ(listener.notes.size(), 1u);
    EXPECT_EQ(other.notes.size(), 2u);
}
}
}
