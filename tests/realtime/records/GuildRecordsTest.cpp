// What a guild's chat is told, live and from its history, and the lines that it becomes.
#include "realtime/records/WSShout.h"
#include "realtime/records/guild/WSAdventureMessageData.h"
#include "realtime/records/guild/WSLastChatData.h"
#include "tests/realtime/records/Payloads.h"
#include "tests/server/ModelFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace game
{
namespace
{
constexpr int64_t HOUR = 3'600'000;

// Each has all that a server sends, so that the live and the stored form are accepted.
constexpr std::string_view CHAT = R"({user_id: 8, name: Bo, body: "{\"m_id\": 10001}", tm: 5})";
// The fam_id is beyond 32 bits, and responses and value are numbers written as texts, so the
// unchanged message covers both.
constexpr std::string_view NOTICE = R"({
    m_id: 4, m_type: star_rank, message_key: k, sender_id: 8, nickname: Bo, fam_id: 5000000000, created: 5,
    exp: 6, limit_res_cnt: 3, responses: "1", value: "20", completed: false, aud: a, iss: i})";
// Carries no exp. Whether the request is still open follows from created and the row 14 of
// chat_msg.
constexpr std::string_view HEARTS = R"({
    m_id: 14, m_type: req_heart, message_key: k, sender_id: 8, nickname: Bo, fam_id: 3, created: 5,
    limit_res_cnt: 5, responses: 2, completed: false})";
// Has no message_key, so the key of its line is made from m_id and sender_id: "5|8".
constexpr std::string_view APPLICATION = R"({
    m_id: 5, m_type: CHAT_MESSAGE_APPLY, sender_id: 8, nickname: Bo, fam_id: 3, created: 5, exp: 6,
    completed: false})";
constexpr std::string_view ARRIVAL = R"({
    m_id: 18, m_type: CHAT_MESSAGE_FAM_IN, message_key: k, sender_id: 8, nickname: Bo, fam_id: 3, created: 5,
    expire_at: 6, exp: 7, aud: a, iss: i, sender_name: Bo, req_id: 1})";

class GuildRecordsTest : public ModelFixture
{
protected:
    GuildRecordsTest()
    {
        RunServerClock();
        FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}");
        // The hearts need this row: without one for 14 the record is refused.
        FillTable("chat_msg", "{id: 14, expiry_date: 24}");
    }

    static int64_t Now() { return static_cast<int64_t>(ServerTime::Now().UnixMilliseconds()); }
    // The message with some members changed, or gone where they are null.
    static platform::JsonNode Changed(std::string_view message, std::string_view changes)
    {
        platform::JsonNode node = Json(message);
        const platform::JsonNode changed = Json(changes);
        for (const auto& [key, value] : changed.Members())
        {
            // A null in the changes removes the member, so a null value can't be set this way. The
            // text "null" in quotes can, and several cases rely on the difference.
            if (value.IsNull())
                node.Remove(key);
            else
                node.Set(key, value);
        }
        return node;
    }

    // What is expected of one changed message: isLive for the payload of a frame, isStored for
    // JSON from the history. The two are kept apart because their rules differ.
    struct Case
    {
        std::string_view changes;
        bool isLive;
        bool isStored;
    };
    template <class Record>
    static void ExpectAccepted(std::string_view message, std::initializer_list<Case> cases)
    {
        for (const auto& [changes, isLive, isStored] : cases)
        {
            const platform::JsonNode node = Changed(message, changes);
            // One node feeds both overloads of Create, first turned into a payload and then as
            // JSON, so a difference in the results comes from the overloads and not from the data.
            EXPECT_EQ(Record::Create(*ValueOf(node).AsMap()).has_value(), isLive) << changes;
            EXPECT_EQ(Record::Create(node).has_value(), isStored) << changes;
        }
    }

    static std::string Describe(const std::shared_ptr<ChatMessageModel>& line)
    {
        // Gives m_id, key, sender id, sender name and content, with " done" added to a completed
        // line. A null pointer is an accepted record that has nothing to show.
        return line ? platform::Format("{0} {1} {2} {3} {4}{5}", line->m_id(), line->key(), line->senderId(),
                                       line->senderName(), line->content(), line->completed() ? " done" : "")
                    : "no line";
    }
    static std::string LineOf(std::string_view message, std::string_view changes = "{}")
    {
        // Takes the whole live path: ReadShout picks the record and ChatLineOf makes its line.
        // "refused" means that no record came about, "no line" that a record has none.
        const auto shout = ReadShout(*ValueOf(Changed(message, changes)).AsMap());
        return shout ? Describe(ChatLineOf(*shout)) : "refused";
    }
};

TEST_F(GuildRecordsTest, WhichMessagesAreAccepted)
{
    // The live form does without tm, or with one that is no number, but refuses the name "null".
    // The stored form is the other way round. Name, body and user_id have to be there in both.
    ExpectAccepted<WSChatData>(CHAT, {{"{}", true, true},
                                      {"{name: \"null\"}", false, true},
                                      {"{name: null}", false, false},
                                      {"{body: none}", false, false},
                                      {"{user_id: None}", false, false},
                                      {"{tm: null}", true, false},
                                      {"{tm: soon}", true, false}});
    // The kinds 4 and 21 pass in both forms, 32 only live, and 5, 12 and 14 in neither. The live
    // form also lets through a created of 0, a missing aud and an unreadable completed, while exp
    // is needed by both.
    ExpectAccepted<WSButtonSysyemData>(NOTICE,
                                       {{"{}", true, true},
                                        {"{m_id: 21}", true, true},
                                        {"{m_id: 32}", true, false},
                                        {"{m_id: 5}", false, false},
                                        {"{m_id: 12}", false, false},
                                        {"{m_id: 14}", false, false},
                                        {"{sender_id: -1}", false, false},
                                        {"{created: 0}", true, false},
                                        {"{exp: null}", false, false},
                                        {"{aud: null}", true, false},
                                        {"{completed: perhaps}", true, false},
                                        {"{value: null, responses: null, nickname: null}", true, true}});
    // A message_key of none is refused live and accepted from the history. Missing completed and
    // responses are accepted by both.
    ExpectAccepted<WSHeartSystemData>(HEARTS, {{"{}", true, true},
                                               {"{m_id: 4}", false, false},
                                               {"{message_key: none}", false, true},
                                               {"{created: 0}", true, false},
                                               {"{limit_res_cnt: null}", true, false},
                                               {"{fam_id: null}", false, false},
                                               {"{completed: null, responses: null}", true, true}});
    // A created of -1 is the reverse of the other cases here: refused live, accepted when stored.
    ExpectAccepted<WSJoinSysyemData>(APPLICATION, {{"{}", true, true},
                                                   {"{m_type: apply}", false, false},
                                                   {"{m_id: 0}", true, false},
                                                   {"{nickname: null}", true, false},
                                                   {"{exp: 0}", true, false},
                                                   {"{created: -1}", false, true}});
    // The id has to suit the record: 17 and 18 pass, 16 doesn't. The text "null" is enough of an
    // m_type for the live form, but a missing one never is.
    ExpectAccepted<WSSystemData>(ARRIVAL, {{"{}", true, true},
                                           {"{m_id: 17}", true, true},
                                           {"{m_id: 16}", false, false},
                                           {"{m_type: \"null\"}", true, false},
                                           {"{m_type: null}", false, false},
                                           {"{req_id: null}", true, false},
                                           {"{expire_at: null}", true, false}});
}

TEST_F(GuildRecordsTest, WhatTheGameTellsBecomesALine)
{
    // Doubled braces stand for single ones in the format, so a time of 1000 gives {created: 1000}.
    const std::string now = platform::Format("{{created: {0}}}", Now());
    EXPECT_EQ(LineOf(NOTICE), R"(4 k 8 Bo {"limit_res_cnt":"3","value":"20","responses":"1"})");
    // Read live, a missing value becomes "0" in the content.
    EXPECT_EQ(LineOf(NOTICE, "{value: null}"),
              R"(4 k 8 Bo {"limit_res_cnt":"3","value":"0","responses":"1"})");
    // Needs a fresh created, as the 5 in HEARTS is far more than 24 hours ago and the line would
    // be marked as done.
    EXPECT_EQ(LineOf(HEARTS, now), "14 k 8 Bo {\"limit_res_cnt\":\"5\",\"responses\":\"2\"}\n");
    EXPECT_EQ(LineOf(APPLICATION), "5 8|5 8 Bo 5");
    // An application that is completed leaves the chat altogether, where a request for hearts
    // stays as a line marked done.
    EXPECT_EQ(LineOf(APPLICATION, "{completed: true}"), "no line");
    EXPECT_EQ(LineOf(ARRIVAL), "18 k 8 Bo 18");
}

TEST_F(GuildRecordsTest, ARequestForHeartsEnds)
{
    // The extra members go inside the braces after created, so they have to begin with a comma.
    const auto requestOf = [](int64_t age, std::string_view more = "")
    { return Changed(HEARTS, platform::Format("{{created: {0}{1}}}", Now() - age, more)); };
    const auto isDone = [](const platform::JsonNode& request)
    { return WSHeartSystemData::Create(*ValueOf(request).AsMap())->ParseToChatMessage()->completed(); };
    // One millisecond short of 24 hours is still open, and exactly 24 hours is done.
    EXPECT_FALSE(isDone(requestOf(24 * HOUR - 1)));
    EXPECT_TRUE(isDone(requestOf(24 * HOUR)));
    EXPECT_TRUE(isDone(requestOf(0, ", completed: null"))) << "who doesn't say so wants no more";

    // This record is stricter than the hearts' own: a completed request gives no line, and one
    // that is too old isn't even created.
    EXPECT_TRUE(WSAdventureMessageData::Create(requestOf(0))->ParseToChatMessage());
    EXPECT_FALSE(WSAdventureMessageData::Create(requestOf(0, ", completed: true"))->ParseToChatMessage());
    EXPECT_FALSE(WSAdventureMessageData::Create(requestOf(24 * HOUR)));

    // With no row for 14 left there is no limit to measure the age against, and the record is
    // refused.
    FillTable("chat_msg", "{id: 15}");
    EXPECT_FALSE(WSHeartSystemData::Create(requestOf(0)));
}

TEST_F(GuildRecordsTest, NobodyWritesAsSomebodyElse)
{
    const auto lineOf = [](const std::string& body)
    { return Describe(WSChatData("8", "Bo", Json(body).ToText(), 9).ParseToChatMessage()); };
    // The time in the key is the body's created, 5, and not the 9 that came with the message.
    EXPECT_EQ(lineOf("{m_id: 10001, created: 5, content: hi}"), "10001 8|5|10001 8 Bo hi");
    // The body claims another key, sender and name. They give way to the id and name outside the
    // body, and the key is built anew from sender, created and m_id.
    EXPECT_EQ(
        lineOf("{m_id: 10002, key: \"9|4\", sender_id: 9, sender_name: Al, created: 5, content: smile}"),
        "10002 8|5|10002 8 Bo smile");
    // The kind 18 belongs to messages of the game, so a player's body with it is dropped.
    EXPECT_EQ(lineOf("{m_id: 18, created: 5, content: \"18\"}"), "no line");
    EXPECT_EQ(lineOf("[]"), "no line");
}

TEST_F(GuildRecordsTest, TheHistoryShowsWhatIsStillOpen)
{
    platform::JsonNode arrival = Json(ARRIVAL);
    // An empty aud is still a member that is there, and the stored arrival is accepted with it.
    arrival.Set("aud", "");
    // Three entries that give no line: a number, a text that isn't JSON, and a game. They must not
    // spoil the entries after them.
    MsgList entries{5, "no json", R"({"m_type": "CREATE_GAME", "game_id": "g", "owner": "8", "tm": "5"})"};
    // The hearts are too old and the first notice is completed, so four of these six remain, in
    // the order of the list.
    for (const platform::JsonNode& entry :
         {Changed(CHAT, R"({name: none, body: "{\"m_id\": 10001, \"created\": 5, \"content\": \"hi\"}"})"),
          Json(HEARTS), arrival, Json(APPLICATION), Changed(NOTICE, "{completed: true}"),
          Changed(NOTICE, "{value: null, responses: null}")})
        entries.push_back(entry.ToText());
    const auto history = WSLastChatData::Create(Payload({{"list", entries}}));
    ASSERT_TRUE(history);
    Texts lines;
    for (const auto& line : history->Lines())
        lines.push_back(Describe(line));
    // The first sender is named 8 because his name is "none" and no profile is known. The notice
    // shows empty texts for its missing numbers, where the live form would give "0" for value.
    EXPECT_THAT(lines, ElementsAre("10001 8|5|10001 8 8 hi", "18 k 8 Bo 18", "5 8|5 8 Bo 5",
                                   R"(4 k 8 Bo {"limit_res_cnt":"3","value":"","responses":""})"));

    // The list has to survive being written and read again, entries without a line included.
    const auto stored = WSLastChatData::CreateFromJson(Json(history->ToMessage()));
    ASSERT_TRUE(stored);
    EXPECT_EQ(stored->list, history->list);
    // A list that is a map is refused, while an empty list is a valid history.
    EXPECT_FALSE(WSLastChatData::Create(Payload({{"list", MsgMap()}})));
    EXPECT_THAT(WSLastChatData::Create(PayloadOf("{list: []}"))->list, IsEmpty());
}

TEST_F(GuildRecordsTest, LogsNameTheFields)
{
    const auto application = WSJoinSysyemData::Create(Json(APPLICATION));
    ASSERT_TRUE(application);
    // Named fields are printed alone. Without names a fixed choice is printed, which leaves out
    // exp and created and shows an empty message_key.
    EXPECT_EQ(application->ToString({"exp", "completed"}), "exp: 6\ncompleted: false\n");
    EXPECT_EQ(application->ToString(), "m_type: CHAT_MESSAGE_APPLY\nsender_id: 8\nfam_id: 3\nm_id: 5\n"
                                       "nickname: Bo\ncompleted: false\nmessage_key: \n");
}
}
}
