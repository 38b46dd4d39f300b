// What no game sends. It is refused, and the others go on.
#include "tests/standin/rooms/RoomsTest.h"

#include <random>

namespace
{
using namespace game;
using namespace game::PacketMessageExtension;

class AbuseTest : public RoomsTest
{
protected:
    // Tries a key with the first guest, who must already be in the list. It is true when the
    // connection is closed before he has heard anything. The closings are not reset here, so a
    // caller who tries again has to set them to 0 first, or the wait would end at once.
    bool IsTurnedAway(const std::string& key)
    {
        Guest& guest = guests.front();
        guest.key = key;
        guest.Connect();
        return RunUntil([&] { return guest.closings > 0; }) && guest.heard.empty();
    }
};

TEST_F(AbuseTest, OnlyAKeyThatHoldsOpensTheDoor)
{
    Guest& fox = guests.emplace_back(server.Url(), "fox");
    const std::string key = fox.key;
    EXPECT_TRUE(IsTurnedAway("")) << "no key";
    fox.closings = 0;
    EXPECT_TRUE(IsTurnedAway(key + "0"));
    fox.closings = 0;
    // This is the untouched key, which is refused merely because 61 minutes have passed. Asking
    // for a game then gives an empty topic as well.
    Pass(61 * MINUTE);
    EXPECT_TRUE(IsTurnedAway(key));
    EXPECT_EQ(fox.FindGame(), "");
}

TEST_F(AbuseTest, NobodySpeaksForOthersOrWhereHeIsNot)
{
    // The guilds differ so that the chat of guild 5 is open to fox and closed to owl, while both
    // may enter the same game.
    Guest& fox = Invite("fox", [](Player& player) { player.guild = 5; });
    Guest& owl = Invite("owl", [](Player& player) { player.guild = 6; });
    const std::string game = fox.FindGame();
    for (const std::string& topic : {game, std::string("chat:5")})
        fox.Say(topic, ENetEvent::phx_join);
    owl.Say(game, ENetEvent::phx_join);
    // After 16 seconds the room is loading, and that is when the players report that they have
    // loaded.
    Play(16);
    Settle();

    const std::string foxId = fox.phone.userId;
    const std::string owlId = owl.phone.userId;
    struct Attempt
    {
        std::string topic;
        ENetEvent event;
        MsgMap payload{};
    };
    // Owl tries rooms that are not his, shouts and events that belong to the room, another
    // player's id, a target who is not there, numbers at the edge of their range and a text of
    // 20,000 characters.
    const Attempt ATTEMPTS[] = {
        {"chat:5", ENetEvent::phx_join},
        {"chat:0", ENetEvent::phx_join},
        {"quick:1:" + foxId + ":7", ENetEvent::phx_join},
        {"game:1:" + owlId + ":7", ENetEvent::phx_join},
        {"", ENetEvent::phx_join},
        {"chat:5", ENetEvent::shout, Payload({{"name", "owl"}, {"body", "let me in"}})},
        {game, ENetEvent::shout, Payload({{"m_type", "FINISH_GAME"}, {"name", "room"}, {"body", "over"}})},
        {game, ENetEvent::set_game_status, Payload({{"value", "STARTING"}})},
        {game, ENetEvent::presence_diff},
        {game, ENetEvent::battle},
        {game, ENetEvent::battle,
         Payload({{"type", "attack"}, {"user_id", foxId}, {"target", foxId}, {"count", 1}})},
        {game, ENetEvent::battle, Payload({{"type", "attack"}, {"target", "nobody"}, {"count", 1}})},
        {game, ENetEvent::battle, Payload({{"type", "attack"}, {"target", foxId}, {"count", 1 << 30}})},
        {game, ENetEvent::battle, Payload({{"type", "attack_point"}, {"value", INT64_MAX}})},
        {game, ENetEvent::battle, Payload({{"type", "bomb_explosion"}, {"value", INT64_MIN}})},
        {game, ENetEvent::chat, Payload({{"type", "emoji"}, {"chat_value", std::string(20'000, 'x')}})},
    };
    fox.Say(game, ENetEvent::user_status, Payload({{"state", "loaded"}}));
    owl.Say(game, ENetEvent::user_status, Payload({{"state", "loaded"}}));
    Play(1);
    // Both lists are emptied after the loading, so that what is counted below comes from the
    // attempts.
    fox.heard.clear();
    owl.heard.clear();
    for (const Attempt& attempt : ATTEMPTS)
        owl.Say(attempt.topic, attempt.event, attempt.payload);
    Settle();
    // There must be as many errors as attempts, so an attempt that is silently dropped fails the
    // test just like one that is accepted.
    EXPECT_EQ(owl.Heard(ENetEvent::phx_reply, "status", "error").size(), std::size(ATTEMPTS));
    EXPECT_THAT(fox.heard, testing::SizeIs(1)) << "the answer to his heartbeat";
    Play(1);
    EXPECT_EQ(fox.CountShouts("RUNNING_GAME"), 2);

    // Fox is a member of this chat and may write there. What is wrong is the sender_id inside the
    // body, which names owl. The body is JSON within a text, so the room has to look into it to
    // notice.
    const MsgMap forged = Payload({{"name", "fox"}, {"body", R"({"sender_id": ")" + owlId + R"("})"}});
    fox.Say("chat:5", ENetEvent::shout, forged);
    Settle();
    EXPECT_EQ(fox.Heard(ENetEvent::phx_reply, "status", "error").size(), 1u);
}

TEST_F(AbuseTest, NobodyIsBuriedUnderOnePlayersAttacks)
{
    Guest& fox = Invite("fox");
    Guest& owl = Invite("owl");
    const std::string game = fox.FindGame();
    for (Guest* guest : {&fox, &owl})
        guest->Say(game, ENetEvent::phx_join);
    Play(16);
    for (Guest* guest : {&fox, &owl})
        guest->Say(game, ENetEvent::user_status, Payload({{"state", "loaded"}}));
    Play(1);
    // The attacks are sent in one go, without playing any time in between. Of the thousand, 30 to
    // 60 may reach fox: some get through as in a normal match, and the rest are dropped.
    for (int i = 0; i < 1000; ++i)
        owl.Say(game, ENetEvent::battle,
                Payload({{"type", "attack"}, {"target", fox.phone.userId}, {"value", 3}, {"count", 1}}));
    Settle();
    EXPECT_THAT(fox.Heard(ENetEvent::battle, "user_id", owl.phone.userId),
                testing::SizeIs(testing::AllOf(testing::Ge(30), testing::Le(60))));
}

// Frames are cut off, damaged, doubled and out of order.
TEST_F(AbuseTest, AnyFramesLeaveTheRoomsStanding)
{
    Guest& fox = Invite("fox", [](Player& player) { player.guild = 5; });
    const std::string game = fox.FindGame();
    const std::string id = fox.phone.userId;
    std::vector<std::string> frames;
    // Frames are built with the game's own formatter, so they are well formed until the loop below
    // damages them.
    const auto add = [&](const std::string& topic, ENetEvent event, MsgMap payload = {})
    {
        MsgPacket packet;
        packet.Topic = topic;
        packet.Event = platform::EnumName(event);
        packet.Message = std::move(payload);
        frames.push_back(MsgPacketFormatter::Serialize(packet));
    };
    for (const std::string& topic : {game, std::string("chat:5")})
    {
        add(topic, ENetEvent::phx_join);
        // The chat is left again but the game is not, because the test waits for that game's
        // ranking.
        if (topic != game)
            add(topic, ENetEvent::phx_leave);
        add(topic, ENetEvent::create_game);
        add(topic, ENetEvent::shout, Payload({{"name", "fox"}, {"body", R"({"sender_id": )" + id + "}"}}));
        add(topic, ENetEvent::user_status, Payload({{"state", "loaded"}}));
        add(topic, ENetEvent::battle,
            Payload({{"type", "attack"}, {"target", "bot_1t0@1"}, {"value", 3}, {"count", 1}}));
        add(topic, ENetEvent::battle, Payload({{"type", "attack_point"}, {"value", 15000}}));
        add(topic, ENetEvent::battle,
            Payload({{"type", "bomb_explosion"}, {"from_user", id}, {"value", 500}}));
        add(topic, ENetEvent::battle, Payload({{"type", "add_block"}, {"value", 3}}));
        add(topic, ENetEvent::chat, Payload({{"type", "emoji"}, {"chat_value", "emoji_a_1-1"}}));
    }
    // The seed is fixed, so the random numbers are the same in every run and a failure can be
    // repeated.
    std::mt19937 random(1);
    int ranking = 0;
    for (int round = 0; round < 3'000; ++round)
    {
        std::string frame = frames[random() % frames.size()];
        // About one frame in three gets a random byte and one in ten is cut. The byte comes first
        // because a cut can leave an empty frame, and a remainder by its size would then divide by
        // zero.
        if (random() % 3 == 0)
            frame[random() % frame.size()] = static_cast<char>(random());
        if (random() % 10 == 0)
            frame.resize(random() % frame.size());
        fox.socket->SendBinary(frame);
        // The clock moves in every hundredth round, beginning with round 0: 30 times 8 seconds
        // make 240 seconds of play. The frames of the rounds between are sent without a pause.
        if (round % 100 != 0)
            continue;
        // What was heard is thrown away each time, so the count of finished games is saved in
        // ranking before that.
        ranking = std::max(ranking, fox.CountShouts("FINISH_GAME"));
        fox.heard.clear();
        Play(8);
    }
    EXPECT_GT(ranking, 0) << "of the game that went on meanwhile";
    EXPECT_TRUE(fox.socket->IsOpen());
    EXPECT_THAT(errors, testing::IsEmpty());
}
}
