// Which lines the chat keeps, wherever they come from.
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/statics/guild/ChatMsg.h"
#include "tests/guild/chat/InChat.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Sends lines over the family topic and finds them again by key. The helpers speak on the channel,
// while GuildTalk tells lines through the record; several tests check how the chat brings the two
// together.
class ChatLinesTest : public InChat
{
protected:
    static std::shared_ptr<ChatMessageModel> Find(const std::string& key)
    {
        for (const auto& line : Chat().ChatMessages())
        {
            if (line->key() == key)
                return line;
        }
        return nullptr;
    }
    // The default time is taken anew at each call. The room's id, game:1, is also the key of its
    // line.
    static void Update(const std::string& status, int players, int64_t time = GuildTalk::Now())
    {
        WSShoutFriendlyStatusUpdate room;
        room.SetSenderId("8").SetGameId("game:1").SetStatus(status).SetUserCount(players).SetTm(time);
        Chat().OnNewGameStatus(FamilyChatManager::FamilyTopic(), room);
    }
    static void AskForHearts(const std::string& key, int responses, int64_t created)
    {
        WSHeartSystemData wish;
        wish.m_id = EChatMsgID::HEART_SEND_MESSAGE;
        wish.StaticData = ServerStatics::ChatMsg::GetData(wish.m_id);
        // The key wish comes from 8 and any other from 9, so that two wishes can have two senders.
        wish.sender_id = key == "wish" ? 8 : 9;
        wish.message_key = key;
        wish.responses = responses;
        wish.limit_res_cnt = 5;
        wish.created = created;
        Chat().OnShout(FamilyChatManager::FamilyTopic(), wish);
    }
    static void Shout(const std::string& sender, const std::string& body)
    {
        Chat().OnShout(FamilyChatManager::FamilyTopic(), WSChatData(sender, sender, body, GuildTalk::Now()));
    }
};

TEST_F(ChatLinesTest, StandInTheOrderInWhichTheyWereWritten)
{
    GuildTalk early(60);
    GuildTalk late(30);
    // The later talk is ended first, so the order can't come from the arrival.
    late.Say("8", "third").Say("9", "fourth").End();
    early.Say("9", "first").Say("8", "second").End();
    EXPECT_THAT(Lines(), ElementsAre("first", "second", "third", "fourth"));
}

TEST_F(ChatLinesTest, OfThoseByMembersTheLast150Stay)
{
    GuildTalk talk(400);
    talk.Tell("pocket", "8", EChatMsgID::GEN_RANDOM_POCKET_MESSAGE, R"(limit_res_cnt: "5")");
    for (int i = 0; i < 199; ++i)
        talk.Tell("told" + std::to_string(i), "8", EChatMsgID::THREE_STAR_MESSAGE, R"(limit_res_cnt: "5")");
    for (int i = 0; i < 151; ++i)
        talk.Say("8", "said" + std::to_string(i));
    talk.End();
    const std::vector<std::string> lines = Lines();
    // Of 1 pocket, 199 told and 151 said lines, 351 in all, just one goes: the limit of 150 counts
    // what members say themselves. The first 200 are the told ones, so lines[200] is said1, after
    // the loss of said0.
    ASSERT_THAT(lines, SizeIs(350));
    EXPECT_EQ(lines[200], "said1");
}

TEST_F(ChatLinesTest, WhatIsDoneOrFromBeforeHisTimeGoes)
{
    const auto joined = ServerTime::Now() - platform::TimeSpan::FromMinutes(30);
    FillModel(R"(family_member_info_list: [{user_id: "7", family_info_id: "7", created: ")" +
              joined.ToText() + "\"}]");
    GuildTalk talk(33);
    talk.Say("8", "before").Tell("old", "8", EChatMsgID::HEART_SEND_MESSAGE, R"(value: "1")");
    talk.Tell("done", "9", EChatMsgID::THREE_STAR_MESSAGE, R"(completed: "true")");
    talk.Tell("first", "9", EChatMsgID::HEART_SEND_MESSAGE)
        .Tell("again", "9", EChatMsgID::HEART_SEND_MESSAGE);
    talk.Say("8", "after").End();
    Frames(1);
    std::vector<std::string> keys;
    for (const auto& line : Chat().ChatMessages())
        keys.push_back(line->content() == "after" ? "after" : line->key());
    // The line before was written ahead of his joining, done is completed, and of the two wishes
    // by 9 the later one stays. The line after was given no key, so it is named by its content.
    EXPECT_THAT(keys, ElementsAre("again", "after"));
}

TEST_F(ChatLinesTest, AFriendlyGameShowsWhileItCanBeJoined)
{
    struct Case
    {
        const char* status;
        int players;
        int minutes;
        bool isShown;
    };
    // A waiting room with players shows at 2 minutes of age and no longer at 4; an empty one and
    // one that is starting don't show.
    for (const Case& room : {Case{"WAITING", 1, 0, true},
                             {"WAITING", 20, 2, true},
                             {"WAITING", 0, 0, false},
                             {"STARTING", 5, 0, false},
                             {"WAITING", 5, 4, false}})
    {
        SCOPED_TRACE(testing::Message() << room.status << room.players << " " << room.minutes);
        Update(room.status, room.players, GuildTalk::Now() - room.minutes * GuildTalk::MINUTE);
        EXPECT_THAT(Lines(), SizeIs(room.isShown ? 1 : 0));
        // Takes the line away again: all cases use the room game:1, and the next one must begin
        // with an empty chat.
        Update("STARTING", 1);
        Frames(1);
    }
}

TEST_F(ChatLinesTest, AnAbsurdTimeHarmsNoOtherLine)
{
    const auto say = [](const char* text, int64_t writersTime, int64_t serversTime)
    {
        ChatMessageModel line(EChatMsgID::GEN_MESSAGE);
        line.SetContent(text).SetCreated(writersTime);
        Chat().OnShout(FamilyChatManager::FamilyTopic(),
                       WSChatData("8", "8", line.ToJsonString(), serversTime));
    };
    const int64_t now = GuildTalk::Now();
    // The server's times, now - 2, now - 1 and now, give the order; the writer's, from 0 to
    // INT64_MAX, don't. A server's time of INT64_MAX brings no line.
    say("first", INT64_MAX, now - 2);
    say("second", now + 300'000, now - 1);
    say("third", 0, now);
    say("never", now, INT64_MAX);
    EXPECT_THAT(Lines(), ElementsAre("first", "second", "third"));
}

TEST_F(ChatLinesTest, NobodyWritesOverTheLineOfAnother)
{
    Update("WAITING", 3);
    ChatMessageModel forged(EChatMsgID::FRIENDLY_STATUS_UPDATE_MESSAGE);
    forged.SetKey("game:1").SetSenderInfo("8", "8").SetContent("{}");
    Shout("9", forged.ToJsonString());
    ChatMessageModel text(EChatMsgID::GEN_MESSAGE);
    text.SetKey("game:1").SetSenderInfo("8", "8").SetContent("gone").SetCreated(GuildTalk::Now());
    Shout("9", text.ToJsonString());
    const std::vector<std::string> lines = Lines();
    // The room of 8, unchanged, and the text of 9 as a line of its own. The status sent by 9 is
    // dropped, and the text bears the sender of the message around it, 9, although it names 8.
    ASSERT_THAT(lines, SizeIs(2));
    EXPECT_THAT(Find("game:1")->content(), testing::HasSubstr("WAITING"));
    EXPECT_EQ(Chat().ChatMessages().back()->senderId(), "9");
}

// The model still has the record as it was when the game server was last asked.
TEST_F(ChatLinesTest, AnOldRecordDoesNotUndoWhatTheChannelHasTold)
{
    GuildTalk talk;
    talk.Tell("wish", "8", EChatMsgID::HEART_SEND_MESSAGE, R"(limit_res_cnt: "5", responses: "1")").End();
    Frames(1);
    // Same key and time as in the record, but with 2 responses instead of 1.
    AskForHearts("wish", 2, Find("wish")->created());
    talk.Tell("news", "9", EChatMsgID::FAM_IN_MESSAGE);
    Frames(1);
    EXPECT_EQ(platform::JsonNode::Parse(Find("wish")->content())["responses"].Int(), 2);
    // Shows that the record was read again; otherwise the 2 above would prove nothing.
    EXPECT_TRUE(Find("news"));
}

// The answer tells of the wish that he has granted, and of no other.
TEST_F(ChatLinesTest, AWishStaysWhenHeGrantsANewerOne)
{
    AskForHearts("wish", 0, GuildTalk::Now() - 2 * GuildTalk::MINUTE);
    AskForHearts("newer", 0, GuildTalk::Now() - GuildTalk::MINUTE);
    GuildTalk(2).Tell("newer", "9", EChatMsgID::HEART_SEND_MESSAGE, R"(limit_res_cnt: "5", responses: "1")");
    Frames(1);
    // The answer lacks this wish, which is older and from 8; newer, from 9, has taken over the 1
    // of the answer.
    EXPECT_TRUE(Find("wish"));
    EXPECT_EQ(platform::JsonNode::Parse(Find("newer")->content())["responses"].Int(), 1);
}

TEST_F(ChatLinesTest, TheLaterStateOfALineCountsWhicheverComesFirst)
{
    const auto tell = [](GuildTalk& talk, const char* responses)
    {
        talk.Tell("wish", "8", EChatMsgID::HEART_SEND_MESSAGE,
                  std::string(R"(limit_res_cnt: "5", responses: ")") + responses + "\"");
    };
    GuildTalk talk;
    for (const char* responses : {"3", "1"})
    {
        tell(talk, responses);
        talk.End();
        Frames(1);
        // The second round brings 1 after 3, and the higher count has to stay.
        EXPECT_EQ(platform::JsonNode::Parse(Find("wish")->content())["responses"].Int(), 3);
    }
}

TEST_F(ChatLinesTest, AnApplicationGoesOnceAnotherLeaderHasDecidedIt)
{
    WSJoinSysyemData application(EChatMsgID::MESSAGE_APPLY_MESSAGE, "CHAT_MESSAGE_APPLY");
    application.SetSenderId(8).SetFamId(7).SetNickname("Owl").SetCreated(GuildTalk::Now());
    Chat().OnShout(FamilyChatManager::FamilyTopic(), application);
    EXPECT_THAT(Lines(), SizeIs(1));
    // The same application, changed in this flag alone, removes its line.
    application.SetCompleted(true);
    Chat().OnShout(FamilyChatManager::FamilyTopic(), application);
    EXPECT_THAT(Lines(), IsEmpty());
}

TEST_F(ChatLinesTest, OnAnotherPageNothingIsHeard)
{
    Lobby().OnMoveScreen(EPageType::HOME);
    // The page need not change at once, so the message is held back until HOME is reached.
    Await([] { return Lobby().CurrentPageType() == EPageType::HOME; });
    Update("WAITING", 3);
    EXPECT_THAT(Lines(), IsEmpty());
}
}
}
