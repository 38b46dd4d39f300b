// The guild's chat: each kind of line, the player's own and another member's.
#include "guild/chat/EmojiIME.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/chat/TabMessageController.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/PageFamilyManager.h"
#include "server/model/ServerModel.h"
#include "tests/server/FillModel.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
using namespace game;

constexpr int FULL_STAGE = 31;
constexpr const char* FOX = "700011";

// Fills the chat as the channel does when the player comes in.
class Talk
{
public:
    Talk& Say(const std::string& sender, const std::string& text, int kind = EChatMsgID::GEN_MESSAGE)
    {
        ChatMessageModel line(kind);
        line.SetSenderInfo(sender, NameOf(sender)).SetContent(text).SetCreated(Next());
        platform::JsonNode entry = platform::JsonNode::Object();
        entry.Set("user_id", sender).Set("name", NameOf(sender));
        entry.Set("body", line.ToJsonString());
        entry.Set("tm", std::to_string(line.created()));
        _history.list.push_back(entry.ToText());
        return *this;
    }
    // By the game server, with the rest of its record.
    Talk& Tell(const std::string& sender, int kind, const std::string& rest = "")
    {
        const std::string key = "line" + std::to_string(++_told);
        FillModel("adventure_message_set: {" + key + ": {message_key: " + key + R"(, fam_id: "7", m_id: ")" +
                  std::to_string(kind) + R"(", sender_id: ")" + sender + R"(", created: ")" +
                  std::to_string(Next()) + "\"" + (rest.empty() ? "" : ", ") + rest + "}}");
        return *this;
    }
    void End()
    {
        FamilyChatManager& chat = FamilyChatManager::Instance();
        chat.OnLastChat(FamilyChatManager::FamilyTopic(), std::exchange(_history, {}));
    }

private:
    static std::string NameOf(const std::string& sender) { return sender == FOX ? "Fox" : "Me"; }
    int64_t Next()
    {
        constexpr int64_t MINUTE = 60'000;
        return static_cast<int64_t>(platform::DateTime::UtcNow().UnixMilliseconds()) -
               MINUTE * (60 - ++_written);
    }

    WSLastChatData _history;
    int _told = 0;
    int _written = 0;
};

void GuildChat(Visitor& visitor)
{
    visitor.Arrive(FULL_STAGE).Tap("FamButtom");
    visitor.player.Wait(1);
    const std::string me = ServerModel::Instance().user_id().value();
    FillModel(R"(user_flag_list: [{key: FAM_OPERATIONAL_POLICY, value: "true"}],
        family_info: {id: "7", name: Acorns, badge: "3", level: "4", exp: "1200", left_member_cnt: "9"},
        adventure_user_profile_set: {"700011": {id: "700011", name: "700011", nickname: Fox}})");
    PageFamilyManager& page = *PageFamilyManager::Instance();
    page.CheckPageUnLock();
    page.UpdatePageFamily(0);
    TabMessageController& tab = page.FamilyTabContainer->tabChatController();
    Talk talk;
    talk.End();
    visitor.Look("nobody");

    talk.Say(FOX, "Hello!")
        .Say(me, "안녕! 오늘도 반가워요")
        .Say(FOX, "I have been stuck at stage 120 since yesterday. Does anybody know how to get rid of all "
                  "that honey before the moves run out?")
        .Say(me, "emoji_b_1-2", EChatMsgID::EMOJI_MESAAGE)
        .Say(FOX, "emoji_a_1-1", EChatMsgID::EMOJI_MESAAGE);
    talk.Tell(FOX, EChatMsgID::FAM_IN_MESSAGE).Tell(FOX, EChatMsgID::FAM_OUT_MESSAGE).End();
    visitor.Look("members");

    talk.Tell(FOX, EChatMsgID::HEART_SEND_MESSAGE, R"(limit_res_cnt: "5", responses: "2")")
        .Tell(me, EChatMsgID::HEART_SEND_MESSAGE, R"(limit_res_cnt: "5", responses: "4")")
        .Tell(FOX, EChatMsgID::THREE_STAR_MESSAGE, R"(limit_res_cnt: "5", responses: "1", value: "50")")
        .Tell(me, EChatMsgID::FIFTY_STAGE_MESSAGE, R"(limit_res_cnt: "5", responses: "5", value: "150")")
        .Tell(FOX, EChatMsgID::GEN_RANDOM_POCKET_MESSAGE,
              R"(limit_res_cnt: "10", responses: "1", value: "3:14001:1")")
        .Tell(FOX, EChatMsgID::FAMILY_POCKET_MESSAGE, R"(limit_res_cnt: "-1", value: "120")")
        .Tell(FOX, EChatMsgID::MESSAGE_APPLY_MESSAGE)
        .End();
    for (const std::string& owner : {std::string(FOX), me})
    {
        WSShoutFriendlyStatusUpdate room;
        room.SetSenderId(owner)
            .SetGameId("game:" + owner)
            .SetStatus("WAITING")
            .SetUserCount(3)
            .SetTm(static_cast<int64_t>(platform::DateTime::UtcNow().UnixMilliseconds()));
        FamilyChatManager::Instance().OnNewGameStatus(FamilyChatManager::FamilyTopic(), room);
    }
    visitor.Look("requests");

    visitor.player.Tap("BTN_Emoticon");
    visitor.Look("emojis");
    EmojiIME::Instance()->CloseIME();
    visitor.player.Wait(1);
    tab.ShowLoading();
    visitor.Look("loading");
    visitor.player.Wait(5);
    tab.SetFamilyDisconnectNoticeEnable(true);
    visitor.Look("cut-off");
}

const Stop GUILD_CHAT("guild-chat", GuildChat);
}
}
