/*
 * Shows a friendly match announced in the chat, with the number of waiting players taken from the
 * message's JSON content, and lets the reader join it.
 */
#include "guild/chat/lines/BlitzMessageView.h"

#include "framework/core/text/ProjectExtensions.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/model/FamilyHelper.h"
#include "guild/ports/FriendlyMatchPort.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(BlitzMessageView, IMG_Bg, TXT_Desc, TXT_Content, BTN_Check)

void BlitzMessageView::OnCreated()
{
    IMessageView::OnCreated();
    BTN_Check->Clicks().Subscribe(*this, [this](platform::Button*) { OnClickEnroll(); });
}

void BlitzMessageView::UpdateMessageView()
{
    constexpr int MOST_PLAYERS = 20;
    // Content that cannot be parsed becomes an empty node. Its status is then not WAITING, so the
    // button to join stays hidden.
    const platform::JsonNode room =
        platform::JsonNode::TryParse(_model->content()).value_or(platform::JsonNode());
    const int players = room["user_count"].Int();
    TXT_Desc->text = AfterName(SenderName(), Locale("MESSAGE_ROYAL_FRIENDLY"));
    TXT_Content->text = Locale("CHAT_MATCH_WAITING", players);
    // With 19 players waiting the button still shows; with 20 it is gone.
    BTN_Check->GetObject().SetActive(players < MOST_PLAYERS && room["status"].Text() == "WAITING");
    IMG_Bg->sprite = FamilyHelper::GetMessageSprite(_isMy ? "match_me" : "match_other");
    PlaceBubble(*IMG_Bg);
    // The button is placed by the bubble, so the bubble must have its place first.
    PlaceBeside(*BTN_Check, *IMG_Bg);
}

void BlitzMessageView::OnClickEnroll()
{
    if (!CheckResponsible())
        return;
    FamilyChatManager::Instance().LeaveTopic();
    FriendlyMatchPort::Current().Join(_model->key(), _model->senderId());
}
}
