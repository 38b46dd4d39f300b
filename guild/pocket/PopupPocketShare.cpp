/*
 * Lets the player use one pocket for his guild, with a number of members and a message. PrevOpen
 * takes the pocket from the parameters; without one nothing is filled in, and only closing and
 * emptying the field still work. Share checks the words first, then asks the server to use the
 * item, and only a success sends the words to the chat and clears the popups. A delivery that
 * arrives meanwhile refreshes just the owned count, so the chosen number of members stays.
 */
#include "guild/pocket/PopupPocketShare.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELExtension.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/model/FamilyHelper.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/MessageBus.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/TextField.h"
#include "server/api/Server.h"
#include "services/words/Checker.h"
#include "shell/calls/CoverCall.h"
#include "shell/shop/Delivery.h"

#include <cmath>

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupPocketShare, BTN_Close, BTN_NameClose, BTN_Minus, BTN_Plus, BTN_Share, TXT_CoinCnt, TXT_UserHave,
       TXT_ItemName, TXT_PersonCnt, IMG_CoinPocket, _inputDec)
TEMPLATE(PopupPocketShare, "Prefab/Popup/PopupFamPocket/PopupPocketShare")

namespace
{
// What the player is told of words that he can't send along.
std::optional<std::string> ObjectionTo(const std::string& words)
{
    constexpr int LEAST = 1;
    constexpr int MOST = 20;
    // Goes only into the message. At 1.5 for a Korean letter, 13 letters make 19.5 and still fit
    // into 20, while 14 would make 21.
    constexpr int MOST_KOREAN = 13;
    // CheckLength is given the upper limit alone, so the lower one is kept by the test for empty
    // words; LEAST itself serves just the message.
    if (words.empty() || !QELExtension::CheckLength(words, MOST))
        return Locale("GUILD_POCKET_WORDS_LENGTH", LEAST, MOST_KOREAN, LEAST, MOST);
    if (QelBannedWords::Checker::Instance().Check(QelBannedWords::ECheckStyle::CAREFULLY, false, words))
        return Locale("E_PROFILE_NAME_BANNED_3");
    return std::nullopt;
}
}

void PopupPocketShare::PrevOpen()
{
    QelPopup::PrevOpen();
    _poketData = GetParam<Pockets::Pocket>(KEY_POCKET);
    // Must come before SetUI and the subscription, since both lead to code that dereferences the
    // pocket.
    if (!_poketData)
        return;
    SetUI();
    platform::MessageBus::Of<Delivery::Arrival>().Subscribe(*this,
                                                            [this](Delivery::Arrival) { ShowOwned(); });
}

void PopupPocketShare::SetUI()
{
    // The proposal is the size of the guild's member list, which SetPersonCnt then brings into the
    // range that the pocket allows.
    SetPersonCnt(static_cast<int>(FamilyHelper::GetSortedFamilyInfoList().size()));
    TXT_CoinCnt->text = std::to_string(Pockets::CoinsIn(*_poketData));
    TXT_ItemName->text = Locale(_poketData->name);
    IMG_CoinPocket->sprite = Pockets::PictureOf(*_poketData);
    ShowOwned();
}

void PopupPocketShare::ShowOwned()
{
    TXT_UserHave->text = std::to_string(Pockets::Owned(*_poketData));
}

void PopupPocketShare::SetPersonCnt(int count)
{
    // Keeps the number within the pocket's range, so the plus and minus buttons need no checks of
    // their own. With a range of 5 to 30, 4 becomes 5 and 31 becomes 30. If the minimum were above
    // the maximum, the maximum would win.
    _personCnt = std::min(std::max(count, _poketData->min_recipient_cnt), _poketData->max_recipient_cnt);
    TXT_PersonCnt->text = Locale("GUILD_POCKET_MEMBERS", _personCnt);
}

void PopupPocketShare::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        return Exit();
    if (&button == BTN_NameClose.Get())
        _inputDec->text = "";
    // The buttons below need the pocket; those above don't, which is why they are handled before
    // this test.
    if (!_poketData)
        return;
    if (&button == BTN_Minus.Get())
        SetPersonCnt(_personCnt - 1);
    else if (&button == BTN_Plus.Get())
        SetPersonCnt(_personCnt + 1);
    else if (&button == BTN_Share.Get())
        Share();
}

void PopupPocketShare::Share()
{
    const std::string words = _inputDec->text;
    if (const auto objection = ObjectionTo(words))
        return PopupNoticeText::Toast(*objection);
    auto items = platform::JsonNode::Object();
    // One pocket is used per share, keyed by its item id as text: item 501 gives {"501": 1}. The
    // number of members travels separately in etc.
    items.Set(std::to_string(_poketData->item_id), 1);
    auto etc = platform::JsonNode::Object();
    etc.Set("member_count", _personCnt);
    // Holds its own copy of the words, because the answer comes after Share has returned. The chat
    // thus gets the text that was checked, even if the field has been edited since.
    const auto answered = [words](bool success)
    {
        if (!success)
            return;
        // Sent only after the server has agreed, so a failed use announces nothing in the chat.
        FamilyChatManager::Instance().SendChatMessage(words, false);
        GuildPagePort::Current().ShowFirstTab();
        PopupManager::Instance().Clear();
    };
    Server::Instance().aitem_use(CoverCall(*this, answered), 0, 0, items, etc);
}
}
