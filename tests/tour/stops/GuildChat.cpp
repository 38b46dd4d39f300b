// The guild's chat: each kind of line, the player's own and another member's.
#include "guild/chat/EmojiIME.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/chat/TabMessageController.h"
#include "guild/page/HasFamPage.h"
#include "guild/page/PageFamilyManager.h"
#include "tests/guild/chat/GuildTalk.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
using namespace game;

constexpr int FULL_STAGE = 31;
// The other member's id. The model text below spells it out again, so both must change together,
// or his lines would come from somebody the guild doesn't know.
constexpr const char* FOX = "700011";

// Makes the player a member by filling the model, then feeds the chat line by line. The pictures
// build on one another: each batch is added to the talk that is already there, and End() closes it
// before the picture.
void GuildChat(Visitor& visitor)
{
    visitor.Arrive(FULL_STAGE).Tap("FamButtom");
    visitor.player.Wait(1);
    const std::string me = GuildTalk::Me();
    // Its chat lets him in, though the server knows no more of that guild.
    visitor.server.ChangeBooks(visitor.Books().id, [](standin::Player& books) { books.guild = 7; });
    FillModel(GuildTalk::GUILD);
    // The text is cut in two places to insert the player's own id. He becomes the master and the
    // other one a plain member.
    FillModel(R"(adventure_user_profile_set: {"700011": {id: "700011", name: "700011", nickname: MUMMYHAMSTER,
                                                         custom_ids: "11002"}},
                 family_member_info_list: [{user_id: ")" +
              me + R"(", family_info_id: "7", member_type: MASTER},
                                        {user_id: "700011", family_info_id: "7", member_type: MEMBER}])");
    PageFamilyManager& page = *PageFamilyManager::Instance();
    // The page was opened before the model knew of a guild, so it has to check and draw itself
    // again. Only then is the chat's controller fetched.
    page.CheckPageUnLock();
    page.UpdatePageFamily(0);
    TabMessageController& tab = page.FamilyTabContainer->tabChatController();
    GuildTalk talk;
    // Ended with nothing said, for the picture of an empty chat.
    talk.End();
    visitor.Look("nobody");

    // Several scripts and symbols in one line, a text long enough to wrap, and two emojis, whose
    // names are sent in place of a text.
    talk.Say(FOX, "Hello!")
        .Say(me, "안녕! 오늘도 반가워요 ❤️ ☀️ สวัสดี 龙哥")
        .Say(FOX, "I have been stuck at stage 120 since yesterday. Does anybody know how to get rid of all "
                  "that honey before the moves run out?")
        .Say(me, "emoji_b_1-2", EChatMsgID::EMOJI_MESAAGE)
        .Say(FOX, "emoji_a_1-1", EChatMsgID::EMOJI_MESAAGE)
        .End();
    visitor.Look("talk");
    // 40 short lines make a tall message. The answer is the opposite: 20,000 letters without a
    // space or line break at which to wrap.
    std::string tower;
    for (int i = 0; i < 40; ++i)
        tower += "nuts\n";
    talk.Say(FOX, tower).Say(me, std::string(20'000, 'w')).End();
    visitor.Look("endless");
    talk.Tell("line1", FOX, EChatMsgID::FAM_IN_MESSAGE).Tell("line2", FOX, EChatMsgID::FAM_OUT_MESSAGE).End();
    visitor.Look("members");

    talk.Tell("line3", FOX, EChatMsgID::HEART_SEND_MESSAGE, R"(limit_res_cnt: "5", responses: "2")")
        .Tell("line4", me, EChatMsgID::HEART_SEND_MESSAGE, R"(limit_res_cnt: "5", responses: "4")")
        .End();
    visitor.Look("hearts");
    // Requests at different points: one answer of five, then five of five, which is full, then one
    // of ten. The pocket has -1 as its limit and no count of answers.
    talk.Tell("line5", FOX, EChatMsgID::THREE_STAR_MESSAGE,
              R"(limit_res_cnt: "5", responses: "1", value: "50")")
        .Tell("line6", me, EChatMsgID::FIFTY_STAGE_MESSAGE,
              R"(limit_res_cnt: "5", responses: "5", value: "150")")
        .Tell("line7", FOX, EChatMsgID::GEN_RANDOM_POCKET_MESSAGE,
              R"(limit_res_cnt: "10", responses: "1", value: "3:14001:1")")
        .Tell("line8", FOX, EChatMsgID::FAMILY_POCKET_MESSAGE, R"(limit_res_cnt: "-1", value: "120")")
        .Tell("line9", FOX, EChatMsgID::MESSAGE_APPLY_MESSAGE)
        .End();
    // One waiting room of the other member and one of his own, each with its own game id. The
    // status is handed straight to the manager, as if it had come in on the guild's topic.
    for (const std::string& owner : {std::string(FOX), me})
    {
        WSShoutFriendlyStatusUpdate room;
        room.SetSenderId(owner)
            .SetGameId("game:" + owner)
            .SetStatus("WAITING")
            .SetUserCount(3)
            .SetTm(static_cast<int64_t>(ServerTime::Now().UnixMilliseconds()));
        FamilyChatManager::Instance().OnNewGameStatus(FamilyChatManager::FamilyTopic(), room);
    }
    visitor.Look("requests");

    visitor.player.Tap("BTN_Emoticon");
    visitor.Look("emojis");
    // The emojis are put away, with a second to go, so that they don't cover the next two
    // pictures.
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
