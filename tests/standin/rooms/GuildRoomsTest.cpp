// A guild's chat, and the games that are opened there.
#include "tests/standin/rooms/RoomsTest.h"

namespace
{
using namespace game;
using namespace game::PacketMessageExtension;
using platform::HttpForm;
using testing::ElementsAre;
using testing::SizeIs;

// CHAT repeats this number in its topic. Both have to change together, because a chat is closed to
// those whose guild it is not.
constexpr int64_t GUILD = 5;
constexpr const char* CHAT = "chat:5";

class GuildRoomsTest : public RoomsTest
{
protected:
    // The guild is simply written into the books, without founding or joining one. Settling before
    // the return means that the next guest finds this one already in the chat.
    Guest& InviteMember(const std::string& name)
    {
        Guest& guest = Invite(name, [](Player& player) { player.guild = GUILD; });
        guest.Say(CHAT, ENetEvent::phx_join);
        Settle();
        return guest;
    }
    static MsgMap Line(const std::string& text) { return Payload({{"name", "anybody"}, {"body", text}}); }
    // Line sends no user_id, so the id shown here is the one the room has added, and a test can
    // check whom it took for the speaker.
    static std::vector<std::string> Lines(const Guest& guest)
    {
        std::vector<std::string> lines;
        for (const MsgMap& shout : guest.Heard(ENetEvent::shout))
            lines.push_back(GetString(shout, "user_id") + ": " + GetString(shout, "body"));
        return lines;
    }
    // The statuses of friendly games that the chat has shown.
    static std::vector<std::string> Statuses(const Guest& guest)
    {
        std::vector<std::string> statuses;
        for (const MsgMap& status : guest.Heard(ENetEvent::new_game_status))
            statuses.push_back(GetString(status, "status") + " " + GetString(status, "user_count"));
        return statuses;
    }
    // That member opens a game and goes there, as his client does.
    std::string OpenGame(Guest& owner)
    {
        // The topic comes as an answer in the chat, so it has to be read before the owner leaves
        // there. The first answer is taken, which is the right one as long as he opens a single
        // game. He enters the game before he leaves the chat.
        owner.Say(CHAT, ENetEvent::create_game);
        Settle();
        const std::string topic = GetString(owner.Heard(ENetEvent::create_game).at(0), "game_id");
        owner.Say(topic, ENetEvent::phx_join);
        owner.Say(CHAT, ENetEvent::phx_leave);
        Settle();
        return topic;
    }
};

TEST_F(GuildRoomsTest, LinesReachAllMembersAndStay)
{
    Guest& fox = InviteMember("fox");
    Guest& owl = InviteMember("owl");
    EXPECT_THAT(fox.Others(), ElementsAre(owl.phone.userId));
    fox.Say(CHAT, ENetEvent::shout, Line("hello"));
    Settle();
    EXPECT_THAT(Lines(owl), ElementsAre(fox.phone.userId + ": hello"));
    // The speaker hears his own line from the room, just as the others do.
    EXPECT_EQ(Lines(fox), Lines(owl));

    // Who comes late gets the earlier lines as one list and not as shouts. Each entry of that list
    // is itself a text of JSON and is parsed once more.
    Guest& late = InviteMember("late");
    const MsgList history = *GetArray(late.Heard(ENetEvent::last_chat).at(0), "list");
    ASSERT_THAT(history, SizeIs(1));
    EXPECT_EQ(JsonNode::Parse(history[0].Text())["body"].Text(), "hello");
    EXPECT_THAT(Lines(late), SizeIs(0));
}

TEST_F(GuildRoomsTest, MembersHearWhoComesAndWhoGoesHearsNoMore)
{
    // This guild is founded by a real call and not written into the books, because joining and
    // being kicked out go through the server, which has to tell the chat about them.
    const auto prepare = [](Player& player)
    {
        player.SkipTo(20);
        player.coins = 100;
    };
    Guest& fox = Invite("fox", prepare);
    Guest& owl = Invite("owl", prepare);
    const HttpForm form{
        {"name", "den12"}, {"desc", "cosy"}, {"badge", "1"}, {"type", "1"}, {"req_user_stage", "0"}};
    const std::string id = fox.phone.Call("familymanagement/family/create", form)["family_info"]["id"].Text();
    const std::string chat = "chat:" + id;
    fox.Say(chat, ENetEvent::phx_join);
    Settle();
    owl.phone.Call("familymanagement/join/family", {{"family_info_id", id}});
    owl.Say(chat, ENetEvent::phx_join);
    Pass(0);
    Settle();
    EXPECT_EQ(fox.CountShouts("CHAT_MESSAGE_FAM_IN"), 1);

    // The first line carries an m_id, as the game's own messages do, and must not reach fox. The
    // plain line sent after it arrives, which shows that owl was refused that one line and not his
    // place in the chat.
    owl.Say(chat, ENetEvent::shout, Line(R"({"m_id": "18", "content": "I am the game"})"));
    owl.Say(chat, ENetEvent::shout, Line("hi fox"));
    Settle();
    EXPECT_THAT(Lines(fox), testing::Not(testing::Contains(testing::HasSubstr("the game"))));
    EXPECT_THAT(Lines(fox), testing::Contains(owl.phone.userId + ": hi fox"));

    // Owl does not leave the chat himself. The kick has to take him out of the room, so that he
    // hears nothing more and fox no longer sees him there.
    fox.phone.Call("familymanagement/kickout/family/member",
                   {{"family_info_id", id}, {"kicked_user_id", owl.phone.userId}});
    Pass(0);
    fox.Say(chat, ENetEvent::shout, Line("just us"));
    Settle();
    EXPECT_THAT(Lines(owl), testing::Not(testing::Contains(testing::HasSubstr("just us"))));
    EXPECT_TRUE(fox.Others().empty());
}

TEST_F(GuildRoomsTest, AFriendlyGameIsStartedByItsOwner)
{
    Guest& fox = InviteMember("fox");
    Guest& owl = InviteMember("owl");
    Guest& cat = InviteMember("cat");
    const std::string topic = OpenGame(fox);
    owl.Say(topic, ENetEvent::phx_join);
    Settle();
    // Cat has stayed in the chat and hears the count change from 1 to 2. Who enters later is told
    // the latest status and not the ones before.
    EXPECT_THAT(Statuses(cat), ElementsAre("WAITING 1", "WAITING 2"));
    EXPECT_THAT(Statuses(InviteMember("late")), ElementsAre("WAITING 2"));

    const MsgMap start = Payload({{"value", "STARTING"}});
    // Owl is in the game but did not open it, so 20 seconds after his attempt nothing has begun.
    // The same message from fox starts it.
    owl.Say(topic, ENetEvent::set_game_status, start);
    Play(20);
    EXPECT_EQ(owl.CountShouts("READY_GAME"), 0);
    fox.Say(topic, ENetEvent::set_game_status, start);
    Play(20);
    EXPECT_EQ(owl.CountShouts("START_LOADING"), 1);
    EXPECT_EQ(Statuses(cat).back(), "STARTING 2");
    Play(5);
    // When fox leaves, owl is the last one in the game. It ends within two seconds, and he is
    // first in the ranking.
    fox.Say(topic, ENetEvent::phx_leave);
    Play(2);
    const auto results = owl.Heard(ENetEvent::shout, "m_type", "FINISH_GAME");
    ASSERT_THAT(results, SizeIs(1));
    EXPECT_EQ(GetString(*GetArray(results[0], "ranked")->at(0).AsMap(), "uid"), owl.phone.userId);
}

TEST_F(GuildRoomsTest, AFriendlyGameIsCalledOffWhenItsOwnerLeaves)
{
    Guest& fox = InviteMember("fox");
    Guest& owl = InviteMember("owl");
    const std::string topic = OpenGame(fox);
    owl.Say(topic, ENetEvent::phx_join);
    Settle();
    // The connection is dropped without a word of leaving, so the rooms have to notice it
    // themselves. Owl hears both the end of the game and the new status, since he has joined the
    // game and never left the chat.
    fox.socket.reset();
    EXPECT_TRUE(RunUntil([&] { return owl.CountShouts("FINISH_GAME") == 1; }));
    EXPECT_TRUE(RunUntil([&] { return Statuses(owl).back() == "STARTING 1"; })) << "the chat's line goes";
}
}
