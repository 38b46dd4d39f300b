#pragma once

#include "guild/chat/FamilyChatManager.h"
#include "platform/data/JsonNode.h"
#include "server/model/ServerModel.h"
#include "tests/server/FillModel.h"

namespace game
{
// What is said in the chat of guild 7, a minute after the other, told as the game hears it.
class GuildTalk
{
public:
    static constexpr const char* GUILD =
        R"(family_info: {id: "7", name: Acorns, badge: "3", level: "4", exp: "1200",
        left_member_cnt: "9"}, user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "true"}])";
    static constexpr int64_t MINUTE = 60'000; // milliseconds

    // The talk begins so many minutes ago.
    explicit GuildTalk(int begin = 60) : _time(Now() - begin * MINUTE) {}

    // A member's line, in the channel's history until End.
    GuildTalk& Say(const std::string& sender, const std::string& text, int kind = EChatMsgID::GEN_MESSAGE)
    {
        ChatMessageModel line(kind);
        line.SetSenderInfo(sender, sender).SetContent(text).SetCreated(Next());
        platform::JsonNode entry = platform::JsonNode::Object();
        entry.Set("user_id", sender).Set("name", sender).Set("body", line.ToJsonString());
        entry.Set("tm", std::to_string(line.created()));
        _history.list.push_back(entry.ToText());
        return *this;
    }
    // A line of the game server, with the rest of its record.
    GuildTalk& Tell(const std::string& key, const std::string& sender, int kind, const std::string& rest = "")
    {
        FillModel("adventure_message_set: {" + key + ": {message_key: " + key + R"(, fam_id: "7", m_id: ")" +
                  std::to_string(kind) + R"(", sender_id: ")" + sender + R"(", created: ")" +
                  std::to_string(Next()) + "\"" + (rest.empty() ? "" : ", ") + rest + "}}");
        return *this;
    }
    void End()
    {
        FamilyChatManager::Instance().OnLastChat(FamilyChatManager::FamilyTopic(),
                                                 std::exchange(_history, {}));
    }

    static std::string Me() { return ServerModel::Instance().user_id().value(); }
    static int64_t Now() { return static_cast<int64_t>(ServerTime::Now().UnixMilliseconds()); }

private:
    int64_t Next() { return _time += MINUTE; }

    WSLastChatData _history;
    int64_t _time;
};
}
