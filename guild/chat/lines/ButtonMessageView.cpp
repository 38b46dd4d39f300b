/*
 * Shows chat lines with a button that answers them, such as greetings and pockets with rewards.
 * The message's row in the ChatMsg table supplies the text key, the pictures and the kind of
 * button, while the JSON content fills in the text. A click goes through Answer of the base class,
 * and the rewards it hands back are put into a thank-you message for the chat.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/chat/lines/RewardMessageView.h"
#include "guild/model/FamilyHelper.h"
#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/statics/guild/ChatMsg.h"

namespace game
{
using platform::Color;
using platform::JsonNode;
using ProjectExtensions::Locale;
using QelExtensionMethod::IsNullOrEmpty;

FIELDS(ButtonMessageView, IMG_Background, IMG_Icon, TXT_content, TXT_SendCount, TXT_Send, BTN_Send)

namespace
{
using EThanks = FamilyHelper::ERanomMessageType;

// What the button says, and what the player says in the chat when he has pressed it.
struct ThanksButton
{
    std::string label;
    EThanks thanks;
};

ThanksButton ThanksButtonOf(const std::string& btn1)
{
    if (btn1 == "BT_WELCOME")
        return {btn1, EThanks::COME};
    if (btn1 == "BT_THX")
        return {btn1, EThanks::THX};
    // Shares its label with BT_THX but leads to other words in the chat, which is why label and
    // thanks are kept apart.
    if (btn1 == "BT_PAYMENT_BAG")
        return {"BT_THX", EThanks::PAYMENT_BAG};
    // Other values, an empty one included, keep their own text as the label and congratulate.
    return {btn1, EThanks::CONG};
}

// Pockets differ by what is in them.
struct PocketLook
{
    const char* icon = "";
    const char* card = "";
};

PocketLook PocketLookOf(const RewardData& pocket)
{
    // The pocket's item carries its content as text, which is read as a reward of its own to learn
    // the type.
    const auto item = pocket.GetItem();
    switch (static_cast<ERewardType>(item ? RewardData(item->value).reward_type : 0))
    {
    case ERewardType::COIN:
        return {"CoinBag", "CoinBag"};
    case ERewardType::CONTRIBUTION_POINT:
        return {"CPRank", "CPpackage"};
    default:
        // Empty endings leave the picture names from the table as they are.
        return {};
    }
}

void SayThanks(EThanks thanks, bool isMine, const std::string& name, const std::vector<RewardData>& rewards)
{
    // Only the last reward is named. Without rewards a default one fills the places in the text.
    const RewardData last = rewards.empty() ? RewardData() : rewards.back();
    FamilyChatManager::Instance().SendChatMessage(
        StringHelper::Format(FamilyHelper::GetRandomMessageByType(thanks, isMine), name, last.reward_count,
                             last.name()),
        false);
}
}

void ButtonMessageView::OnCreated()
{
    RewardMessageView::OnCreated();
    ListenTo(*BTN_Send, [this] { OnClickSend(); });
}

void ButtonMessageView::UpdateMessageView()
{
    ShowContent();
    SetButton();
}

void ButtonMessageView::ShowContent()
{
    const auto row = ServerStatics::ChatMsg::GetData(_model->m_id());
    const JsonNode content = JsonNode::TryParse(_model->content()).value_or(JsonNode());
    const std::string key = row && !IsNullOrEmpty(row->msg) ? row->msg : "CHAT_MESSAGE_JOIN_TEXT";
    const std::string& value = content["value"].Text();
    PocketLook look;
    // Three ways to fill the text: without a value the key stands alone, a pocket adds its name
    // and its limit, and other messages insert the value itself.
    if (IsNullOrEmpty(value))
        TXT_content->text = Locale(key);
    else if (EChatMsgID::IsPocektMessage(_model->m_id()))
    {
        const RewardData pocket(value);
        look = PocketLookOf(pocket);
        TXT_content->text = Locale(key, pocket.name(), content["limit_res_cnt"].Text());
    }
    else
        TXT_content->text = Locale(key, value);
    // The pocket's ending is appended to the name from the table. Without a table row the picture
    // is left blank.
    IMG_Icon->sprite = row ? FamilyHelper::GetMessageSprite(row->icon_img + look.icon) : platform::Sprite();
    IMG_Background->sprite =
        row ? FamilyHelper::GetMessageSprite(row->bg_img + look.card) : platform::Sprite();
    PlaceBubble(*IMG_Background);
}

void ButtonMessageView::SetButton()
{
    constexpr float ABOVE_LABEL = -14;
    const Answers answers = CountAnswers();
    const bool isBag = _model->m_id() == EChatMsgID::FAMILY_POCKET_MESSAGE;
    // Nobody answers his own line, except for a family pocket, where the sender is treated like
    // the others.
    const bool isMine = _isMy && !isBag;
    // A pocket also needs a share for this player. For other messages that check is skipped.
    const bool isOpen =
        !answers.IsFull() && !IsAnswered() && !isMine && (!isBag || FamilyHelper::HasShareIn(*_model));
    BTN_Send->takesInput = isOpen;
    ColourWords(*TXT_SendCount, isOpen ? Color::Of255(255, 223, 73) : Color::Of255(215, 215, 215));
    ColourWords(*TXT_Send, isOpen ? Color::Of255(234, 244, 177) : Color::Of255(215, 215, 215));

    const bool isCounted = answers.limit > 0;
    TXT_SendCount->GetObject().SetActive(isCounted);
    TXT_SendCount->text = platform::Format("{0}/{1}", answers.given, answers.limit);
    // A limit of 0 means no counter, and the label sits at 0. With a counter, such as 3/10, it
    // moves down by 14 to make room.
    TXT_Send->GetObject().SetPosition({0, isCounted ? ABOVE_LABEL : 0, 0});
    const auto row = ServerStatics::ChatMsg::GetData(_model->m_id());
    TXT_Send->text = Locale(ThanksButtonOf(row ? row->btn1 : "").label);
}

void ButtonMessageView::OnClickSend()
{
    const auto row = ServerStatics::ChatMsg::GetData(_model->m_id());
    // Uses the same mapping as SetButton, so the words in the chat fit the label that was pressed.
    const EThanks thanks = ThanksButtonOf(row ? row->btn1 : "").thanks;
    // Name and ownership are copied now, because the cell may show another line when the rewards
    // arrive.
    Answer(*BTN_Send, [thanks, isMine = _isMy, name = SenderName()](const Rewards& rewards)
           { SayThanks(thanks, isMine, name, rewards); });
}
}
