// The made-up people in their guilds.
#include "realtime/chat/EChatMsgID.h"
#include "standin/server/books/Moment.h"
#include "tests/standin/rooms/RoomsTest.h"

namespace
{
using namespace game;
using namespace game::PacketMessageExtension;
using standin::Moment;

// Fox is invited by the constructor because he is kept as a reference, and he starts every test at
// stage 20 with 1000 coins and a nickname that can be looked for in the chat.
class GuildLifeTest : public RoomsTest
{
protected:
    GuildLifeTest()
        : fox(Invite("fox",
                     [](Player& player)
                     {
                         player.SkipTo(20);
                         player.coins = 1000;
                         player.profile.nickname = "Fox";
                     }))
    {
        Pass(5);
    }

    // The search result is used whole as the id, so the name has to match a single guild. The id
    // is returned whether or not the guild lets him in at once.
    std::string Join(const std::string& name)
    {
        const JsonNode found = fox.phone.Call("familyinfo/search/family", {{"keyword", name}});
        const std::string id = found["family_filter_result"]["family_info_ids"].Text();
        fox.phone.Call("familymanagement/join/family", {{"family_info_id", id}});
        return id;
    }
    // Counts the members of fox's own guild as the server tells them, himself included; it is 0
    // while he is in none.
    size_t CountMembers() const
    {
        return fox.phone.Call("familyinfo/get/my/family/member")["family_member_info_list"].Size();
    }
    // What was written in the chat.
    std::vector<std::string> Lines() const
    {
        std::vector<std::string> lines;
        for (const MsgMap& shout : fox.Heard(ENetEvent::shout))
            if (const std::string body = GetString(shout, "body"); !body.empty())
                lines.push_back(JsonNode::Parse(body)["content"].Text());
        return lines;
    }
    void PassMinutes(int minutes)
    {
        // Twelve steps of 5 seconds make a minute. Settling at every sixth step means every 30
        // seconds, which keeps the guests connected while the guild's people act.
        for (int step = 1; step <= minutes * 12; ++step)
        {
            Pass(5);
            if (step % 6 == 0)
                Settle(); // Who is silent for long is taken for gone.
        }
    }

    Guest& fox;
};

TEST_F(GuildLifeTest, AClosedGuildAnswersWithinAMinute)
{
    Join("수달네항구");
    // Asking to join a closed guild does not make him a member. The guild answers within the
    // minute, and the recommendation then brings his new guild and its members.
    EXPECT_EQ(CountMembers(), 0u);
    PassMinutes(1);
    // The game asks nothing else meanwhile.
    const JsonNode news = fox.phone.Call("familyinfo/recommend/family");
    EXPECT_EQ(news["family_info"]["name"].Text(), "수달네항구");
    EXPECT_GT(news["family_member_info_list"].Size(), 1u);
}

TEST_F(GuildLifeTest, WhoWritesIsAnsweredAndWhoAsksIsHelped)
{
    const std::string guild = Join("AcornClub");
    const std::string chat = "chat:" + guild;
    fox.Say(chat, ENetEvent::phx_join);
    Settle();
    // This is the chat as it was before he wrote anything, so its lines come from the made-up
    // members.
    EXPECT_GT(GetArray(fox.Heard(ENetEvent::last_chat).at(0), "list")->size(), 10u);

    fox.Say(chat, ENetEvent::shout,
            Payload({{"name", "Fox"}, {"body", R"({"content": "Thank you!", "m_id": "10001"})"}}));
    fox.phone.Call("rtmessage/send/heart/message", {{"sender_id", fox.phone.userId}, {"fam_id", guild}});
    Settle();
    PassMinutes(3);
    // Lines holds what fox has heard, and he hears himself too. His own line comes first, so four
    // lines mean at least three from others.
    const std::vector<std::string> lines = Lines();
    EXPECT_EQ(lines.at(0), "Thank you!");
    EXPECT_THAT(lines, testing::Contains(testing::HasSubstr("Fox"))) << "he is welcomed";
    EXPECT_GE(lines.size(), 4u);
    const auto mail = server.Books(std::stoll(fox.phone.userId)).mail;
    // The call for hearts must bring exactly five such mails, no more and no fewer.
    EXPECT_EQ(std::ranges::count(mail, "5:0:1", &Player::Mail::goods), 5);
}

TEST_F(GuildLifeTest, WhoGreetsTwoAtOnceIsHeardTwice)
{
    Guest& owl = Invite("owl",
                        [](Player& player)
                        {
                            player.SkipTo(20);
                            player.profile.nickname = "Owl";
                        });
    // Both join with no time between them, so both greetings are due together.
    const std::string guild = Join("AcornClub");
    owl.phone.Call("familymanagement/join/family", {{"family_info_id", guild}});
    fox.Say("chat:" + guild, ENetEvent::phx_join);
    PassMinutes(1);
    // Lines with the same key overwrite each other in this map. Both names can be found only if
    // the two greetings have different keys.
    std::map<std::string, std::string> lines; // The game keeps them by their keys, too.
    for (const MsgMap& shout : fox.Heard(ENetEvent::shout))
        if (const JsonNode line = JsonNode::TryParse(GetString(shout, "body")).value_or(JsonNode());
            line.IsObject())
            lines[line["key"].Text()] = line["content"].Text();
    for (const char* name : {"Fox", "Owl"})
        EXPECT_THAT(lines, testing::Contains(testing::Pair(testing::_, testing::HasSubstr(name))));
}

TEST_F(GuildLifeTest, YesterdaysBagIsSharedWhenTheDayBegins)
{
    const std::string guild = Join("AcornClub");
    Pass(DAY);
    fox.phone.Call("familymanagement/attend");
    const auto now = static_cast<int64_t>(platform::PhoneTime::Now().Utc().UnixMilliseconds());
    // Moves the clock to the start of the next day. The difference is in milliseconds and Pass
    // takes seconds: three hours before midnight it is 10,800,000, which gives 10,800.
    Pass(static_cast<double>(Moment::StartOf(Moment::DayOf(now) + 1) - now) / Moment::SECOND);
    PassMinutes(1);
    // The coins are noted after the day has changed and before any message is answered, so the
    // gain at the end comes from the bag.
    const int64_t coins = server.Books(std::stoll(fox.phone.userId)).coins;
    const JsonNode messages =
        fox.phone.Call("rtmessage/get/messages", {{"fam_id", guild}, {"message_count", "30"}});
    // Goes through all messages to find those of the bag, and answers them under their own keys,
    // since other messages may stand around them.
    for (const auto& [key, message] : messages["adventure_message_set"].Members())
        if (message["m_id"].Int() == EChatMsgID::FAMILY_POCKET_MESSAGE)
            fox.phone.Call(
                "rtmessage/response",
                {{"family_info_id", guild}, {"m_id", message["m_id"].Text()}, {"message_key", key}});
    EXPECT_GT(server.Books(std::stoll(fox.phone.userId)).coins, coins);
}

TEST_F(GuildLifeTest, NobodyGreetsWhoHasLeftAlready)
{
    const std::string guild = Join("AcornClub");
    // He leaves before any time has passed, while his greeting would still be due. Owl is put into
    // the guild through the books and listens in the chat for five minutes.
    fox.phone.Call("familymanagement/leave/family");
    Guest& owl = Invite("owl", [&](Player& player) { player.guild = std::stoll(guild); });
    owl.Say("chat:" + guild, ENetEvent::phx_join);
    PassMinutes(5);
    std::string heard;
    for (const MsgMap& shout : owl.Heard(ENetEvent::shout))
        heard += GetString(shout, "body");
    EXPECT_THAT(heard, testing::Not(testing::HasSubstr("Fox")));
}

TEST_F(GuildLifeTest, AFounderDoesNotStayAlone)
{
    fox.phone.Call(
        "familymanagement/family/create",
        {{"name", "foxhole"}, {"desc", "cosy"}, {"badge", "1"}, {"type", "1"}, {"req_user_stage", "0"}});
    PassMinutes(4);
    // The founder and three who have joined him make four.
    EXPECT_EQ(CountMembers(), 4u);
}

// The server is away while nobody plays.
TEST_F(GuildLifeTest, WhoGoesAtOnceIsAnsweredWhenHeComesBack)
{
    const std::string guild = Join("수달네항구");
    // Nobody plays for five days. What was due in that time has to be made up for when he is back,
    // so one minute is enough.
    Pass(5 * DAY);
    PassMinutes(1);
    fox.phone.Call("familyinfo/recommend/family");
    EXPECT_GT(CountMembers(), 1u) << "he was let in";
    fox.phone.Call("rtmessage/send/heart/message", {{"sender_id", fox.phone.userId}, {"fam_id", guild}});
    // The books are read without another minute of play, so the hearts must have been sent for the
    // time he was away.
    Pass(2 * DAY);
    EXPECT_EQ(
        std::ranges::count(server.Books(std::stoll(fox.phone.userId)).mail, "5:0:1", &Player::Mail::goods),
        5);

    Guest& owl = Invite("owl",
                        [](Player& player)
                        {
                            player.SkipTo(20);
                            player.coins = 1000;
                        });
    owl.phone.Call(
        "familymanagement/family/create",
        {{"name", "owlhole"}, {"desc", "cosy"}, {"badge", "1"}, {"type", "1"}, {"req_user_stage", "0"}});
    // The guild's id is taken from the books because the answer to the founding was not kept.
    owl.phone.Call("rtmessage/send/heart/message",
                   {{"sender_id", owl.phone.userId},
                    {"fam_id", std::to_string(server.Books(std::stoll(owl.phone.userId)).guild)}});
    // Half a day away and one minute of play must lead to the same four members that a founder who
    // stays has after four minutes.
    Pass(DAY / 2);
    PassMinutes(1);
    EXPECT_EQ(owl.phone.Call("familyinfo/get/my/family/member")["family_member_info_list"].Size(), 4u);
}
}
