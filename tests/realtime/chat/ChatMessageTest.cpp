/*
 * Checks a line of the chat: its key, sender and expiry, its way to JSON and back, and the merge
 * of a newer line into a stored one. The fixture supplies what the answers depend on: player 7,
 * family member 8, three rows of chat_msg, and itself as the guild channel, which knows a name for
 * 9 alone. Several checks compare with Now() to the millisecond, so they need it to give the same
 * value twice within a test.
 */
#include "realtime/chat/ChatMessageModel.h"
#include "realtime/ports/GuildChannelPort.h"
#include "tests/server/ModelFixture.h"

using testing::ElementsAre;

namespace game
{
namespace
{
using namespace ChatMessageModelCollectionExtension;

constexpr int64_t HOUR = 3'600'000;

class ChatMessageTest : public ModelFixture, GuildChannelPort
{
protected:
    ChatMessageTest()
    {
        // The deleter does nothing because the test framework owns the fixture. The cast stands
        // inside the class since the base is private.
        GuildChannelPort::Use({static_cast<GuildChannelPort*>(this), [](auto*) {}});
        RunServerClock();
        FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}, "
                  "family_member_info_list: [{user_id: 8}], adventure_user_profile_set: {8: {id: 8, "
                  "nickname: Bo}}");
        FillTable("chat_msg", "{id: 14, expiry_date: 24, item_ids1: \"7001:1\", item_ids2: \"7001:1\"}, {id: "
                              "5, item_ids1: \"1:1\", item_ids2: none}, {id: 32}");
    }

    static int64_t Now() { return static_cast<int64_t>(ServerTime::Now().UnixMilliseconds()); }
    static ChatMessageModel Of(int32_t kind, int64_t age = 0)
    {
        ChatMessageModel line(kind);
        line.SetCreated(Now() - age);
        return line;
    }

private:
    std::optional<std::string> ProfileName(const std::string& userId) const override
    {
        return userId == "9" ? std::optional("A guest with a long name") : std::nullopt;
    }
};

TEST_F(ChatMessageTest, WhatThePlayerWritesIsHisOwn)
{
    ChatMessageModel line;
    line.SetContent("안녕 \"친구\"");
    EXPECT_TRUE(line.isMyMessage());
    // A line made without arguments takes the player's id and the current time, and its key joins
    // the two with a bar.
    EXPECT_EQ(line.key(), "7|" + std::to_string(Now()));

    const std::string json = line.ToJsonString();
    EXPECT_TRUE(json.ends_with("}\n"));
    EXPECT_EQ(Text(json), Text("{key: \"7|" + std::to_string(Now()) +
                               "\", sender_id: \"7\", sender_name: Me, created: \"" + std::to_string(Now()) +
                               "\", m_id: \"10001\", content: \"안녕 \\\"친구\\\"\"}"));
    const auto read = ChatMessageModel::Parse(json);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->ToJsonString(), json);
}

TEST_F(ChatMessageTest, OnlyALineIsReadAsOne)
{
    for (const char* text :
         {"no json", "{}", "[]", R"({"m_id": "abc"})", R"({"m_id": "10001", "created": "soon"})"})
        EXPECT_FALSE(ChatMessageModel::Parse(text)) << text;
    // Text that holds no message gives an empty result, but a JSON node without m_id throws.
    EXPECT_THROW(ChatMessageModel::Parse(Json("{key: k}")), MessageModel::InvalidMessageModelException);
    const auto line = ChatMessageModel::Parse(R"({"m_id": 10002, "sender_id": "8", "sender_name": ""})");
    ASSERT_TRUE(line);
    EXPECT_EQ(line->m_id(), EChatMsgID::EMOJI_MESAAGE);
    EXPECT_EQ(line->senderName(), "Bo");
}

TEST_F(ChatMessageTest, ANamelessSenderIsCalledAsHeIsKnown)
{
    // The name falls back in steps: the one given, the family member's profile, the guild channel,
    // and at last the id itself. An empty name and the word "null" both count as none.
    const auto nameOf = [](const std::string& id, const std::string& name)
    { return ChatMessageModel(5).SetSenderInfo(id, name).senderName(); };
    EXPECT_EQ(nameOf("8", "Other"), "Other");
    EXPECT_EQ(nameOf("8", "null"), "Bo");
    EXPECT_EQ(nameOf("9", ""), "A guest with a long name");
    EXPECT_EQ(nameOf("10", ""), "10");
}

TEST_F(ChatMessageTest, MessagesOfTheGameServerExpire)
{
    EXPECT_FALSE(Of(EChatMsgID::GEN_MESSAGE, 1000 * HOUR).IsExpired());
    EXPECT_TRUE(Of(EChatMsgID::GEN_MESSAGE).SetCreated(-1).IsExpired());
    // The 24 of expiry_date counts hours, and the limit itself is already too late: 86,399,999 ms
    // is still open, 86,400,000 ms is not.
    EXPECT_FALSE(Of(EChatMsgID::HEART_SEND_MESSAGE, 24 * HOUR - 1).IsExpired());
    EXPECT_TRUE(Of(EChatMsgID::HEART_SEND_MESSAGE, 24 * HOUR).IsExpired());
    EXPECT_TRUE(Of(EChatMsgID::WINNING_MESSAGE).IsExpired()) << "it has no row";

    std::vector<int> kinds;
    // Starts below zero and ends past the highest known id, so the gaps at 12, 13 and 15 and both
    // outer ends are covered.
    for (int kind = -1; kind < 40; ++kind)
    {
        if (Of(kind).IsGSMessage())
            kinds.push_back(kind);
    }
    EXPECT_THAT(kinds, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 14, 16, 17, 18, 19, 20, 21));
    EXPECT_TRUE(EChatMsgID::IsRewardMessage(14));
    EXPECT_FALSE(EChatMsgID::IsRewardMessage(5));
    EXPECT_TRUE(EChatMsgID::IsPocektMessage(32));
    EXPECT_FALSE(EChatMsgID::IsPocektMessage(33));
}

TEST_F(ChatMessageTest, ANewerOneChangesOnlyTheContent)
{
    const auto line = [](const std::string& content)
    {
        const auto made = std::make_shared<ChatMessageModel>(15);
        made->SetContent(content);
        return made;
    };
    ChatMessages lines;
    AddOrUpdateChatMessageModel(lines, "k", line("first"));
    // Keeps the pointer from the first insertion, to show that updates write into this object and
    // leave its completed flag alone.
    const auto stored = lines["k"];
    stored->SetCompleted(true);
    AddOrUpdateChatMessageModel(lines, "k", line("second"));
    // The predicate decides whether the newer line is taken. It is false for "third", so "second"
    // stays.
    AddOrUpdateChatMessageModel(lines, "k", line("third"),
                                [](const auto&, const auto& newer) { return newer.content() == "fourth"; });
    EXPECT_EQ(lines["k"], stored);
    EXPECT_TRUE(stored->completed());
    EXPECT_EQ(stored->content(), "second");
}
}
}
