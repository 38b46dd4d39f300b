// Whatever a server sends, the game goes on.
#include "tests/realtime/channel/ChannelFixture.h"

namespace game
{
namespace
{
using platform::Random;

// Feeds the client a long mix of whole and damaged messages, without a connection. It passes if
// every one is counted as received and the client still understands a good one afterwards.
class DamagedMessagesTest : public ChannelFixture
{
protected:
    // One of each kind, as a server sends them.
    static std::vector<std::string> GoodMessages()
    {
        const MsgMap member = Payload({{"metas", MsgList{Payload({{"phx_ref", "r"}, {"user_name", "Bo"}})}}});
        // The same member stands under 7, the player himself, and under 8, so both his own coming
        // and going and another's are covered.
        const MsgMap members = Payload({{"7", member}, {"8", member}});
        // 70'000 is more than 16 bits can hold, so a wider number is among the bytes to be
        // damaged.
        const MsgMap player =
            Payload({{"id", 8}, {"grade", 3}, {"until_tm", 70'000}, {"state", "playing"}, {"state_tm", 1}});
        const auto room = [&](const char* type)
        {
            // Holds the fields of all the kinds at once, so that only `m_type` has to change.
            // `loading_users` has an id both as text and as a number.
            return Payload(
                {{"m_type", type},
                 {"name", "n"},
                 {"body", "b"},
                 {"tm", 5},
                 {"left_tm", 3},
                 {"tick", 9},
                 {"users", MsgList{player, player}},
                 {"ranked", MsgList{Payload({{"uid", 8}, {"grade", 1}, {"until_tm", 9}, {"rank", 1}})}},
                 {"loading_users", MsgList{"8", 8}},
                 {"finish_target", MsgList{"8"}},
                 {"damages", MsgList{MsgList{"8", Payload({{"7", 300}})}}}});
        };
        // The body is JSON inside a text, so damage can also hit the inner format while the frame
        // around it stays readable.
        const MsgMap line = Payload(
            {{"user_id", 8}, {"name", "Bo"}, {"body", R"({"m_id": "10001", "content": "hi"})"}, {"tm", 5}});
        const MsgMap notice = Payload({{"m_id", 14},
                                       {"m_type", "CHAT_MESSAGE_APPLY"},
                                       {"sender_id", 8},
                                       {"fam_id", 3},
                                       {"created", 5},
                                       {"exp", 6},
                                       {"message_key", "k"}});

        std::vector<std::string> messages;
        const auto add = [&](ENetEvent event, const MsgMap& payload)
        { messages.push_back(Frame("room", event, payload)); };
        for (const char* type :
             {"READY_GAME", "START_LOADING", "USER_LOADING", "START_GAME", "RUNNING_GAME", "FINISHING_GAME",
              "FINISH_GAME", "UPDATED_USER_STATUS", "FRIENDLY_MATCH_STATUS"})
            add(ENetEvent::shout, room(type));
        add(ENetEvent::shout, line);
        add(ENetEvent::shout, notice);
        // The second entry is a bare number where the first is JSON text.
        add(ENetEvent::last_chat, Payload({{"list", MsgList{R"({"m_id": 14})", 3}}}));
        add(ENetEvent::battle,
            Payload({{"type", "attack"}, {"user_id", 8}, {"target", 7}, {"value", -3}, {"count", 2}}));
        add(ENetEvent::create_game,
            Payload({{"m_type", "CREATE_GAME"}, {"owner", 8}, {"game_id", "g"}, {"tm", 5}}));
        add(ENetEvent::presence_diff, Payload({{"joins", members}, {"leaves", members}}));
        add(ENetEvent::presence_diff, Payload({{"leaves", members}, {"tm", 7}}));
        add(ENetEvent::presence_state, members);
        add(ENetEvent::phx_reply,
            Payload({{"status", "ok"}, {"response", Payload({{"reply", "joined game channel"}})}}));
        add(ENetEvent::phx_reply,
            Payload({{"status", "error"}, {"response", Payload({{"reason", "join crashed"}})}}));
        add(ENetEvent::phx_error, {});
        return messages;
    }

    // Cuts it off, changes single bytes, or puts a piece of another one into it.
    static std::string Damage(std::string message, const std::string& other)
    {
        // The upper end is excluded, so this is a valid index as long as the message is not empty.
        const int place = Random::Range(0, static_cast<int>(message.size()));
        switch (Random::Range(0, 4))
        {
        case 0:
            return message.substr(0, place);
        case 1:
            // substr throws beyond the end, hence the cap: at place 50 with another message of 30
            // bytes, nothing is appended and the first 50 bytes remain.
            return message.substr(0, place) + other.substr(std::min<size_t>(place, other.size()));
        case 2:
            message[place] = static_cast<char>(Random::Range(0, 256));
            [[fallthrough]];
        default:
            // Flips one of the byte's eight bits, so that byte is sure to change. Case 2 comes
            // here as well, after it has overwritten a byte of its own.
            message[Random::Range(0, static_cast<int>(message.size()))] ^=
                static_cast<char>(1 << Random::Range(0, 8));
            return message;
        }
    }
};

TEST_F(DamagedMessagesTest, NeverEndTheGame)
{
    constexpr int MESSAGES = 10'000;
    const std::vector<std::string> good = GoodMessages();
    const auto any = [&] { return good[Random::Range(0, static_cast<int>(good.size()))]; };
    NotingListener listener;
    client.SubscribeWebsocketEvent(listener);
    for (int i = 0; i < MESSAGES; ++i)
    {
        // Some messages end the topic or refuse the join, after which the rest would be dropped
        // early. Joining again every 50 messages, 200 times in all, keeps them going through the
        // whole path.
        if (i % 50 == 0)
        {
            client.JoinTopic("room");
            Frames(1, 0.5);
            listener.notes.clear();
        }
        // About one in three arrives whole, so damaged messages also meet a state that good ones
        // have built up.
        client.Receive(Random::Range(0, 3) == 0 ? any() : Damage(any(), any()));
    }
    // Messages that can't be read count too.
    EXPECT_EQ(listener.messages, MESSAGES);

    client.JoinTopic("room");
    // The member has one empty entry, without even a reference, and is still listed by his id.
    client.Receive(
        Frame("room", ENetEvent::presence_state, Payload({{"9", Payload({{"metas", MsgList{MsgMap()}}})}})));
    EXPECT_EQ(listener.notes.back(), "room state 9") << "it still listens";
}
}
}
