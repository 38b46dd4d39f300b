/*
 * Ties the chat store, the list of lines, the emoji keyboard and the buttons of the chat tab
 * together. The subscriptions are made once in the first frame; after that the store's events
 * refresh the list, and the list's own events drive the page buttons and ask the server for more.
 * Whatever the player sends passes the waiting limit first, and the list is told to go to the
 * newest line. The loading display and the disconnect notice exclude each other through a shared
 * key. The list's lower edge follows the input field or the keyboard, whichever reaches higher.
 */
#include "guild/chat/TabMessageController.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "guild/chat/EmojiIME.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/chat/MessageScrollViewController.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextField.h"
#include "realtime/channel/WebsocketClient.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"
#include "shell/system/ServicePages.h"

namespace game
{
using platform::Button;
using platform::Routine;
using ProjectExtensions::Locale;
using ServerStatics::Systems;

FIELDS(TabMessageController, messageController, INPUT_inputField, BTN_Emoticon, Ani_Emoticon,
       BTN_HeartRequest, Ani_HeartRequest, OBJ_Buttom, BTN_PageDown, TXT_PageDown, BTN_PageUp, TXT_PageUp,
       BTN_CS, RTS_LoadingArea, OBJ_DisconnectNotice, ButtonReConnect, OBJ_Empty, _emojiKeyboard)

namespace
{
FamilyChatManager& Chat()
{
    return FamilyChatManager::Instance();
}

// Until then nobody knows what was said there.
bool HasJoinedChannel()
{
    return WebsocketClient::Instance().IsJoined(FamilyChatManager::FamilyTopic());
}
}

void TabMessageController::OnFirstFrame()
{
    // The limit is set before the buttons are connected, because MaySend relies on it.
    FamilyInfoUtil::SetMessageLimit(Systems::GetValue(ESystem::FAM_CHAT_COOLTIME, "60:10"));
    ListenToChat();
    ListenToKeyboard();
    ListenToButtons();
}

void TabMessageController::OnEnabled()
{
    PlaceList(); // The keyboard may have been open when he left.
    // The notice refuses to show while the tab is inactive, so a connection lost in the meantime
    // is caught up with here.
    SetFamilyDisconnectNoticeEnable(Chat().HasLostLine());
    StartRoutine(Co_PlayEmoticon());
    StartRoutine(Co_PlayHeartRequest());
}

// ---- The lines

void TabMessageController::ListenToChat()
{
    Chat().OnReceiveMessage().Subscribe(*this, [this](int count) { UpdateMessage(count); });
    Chat().OnChangedMember().Subscribe(*this, [this](int) { messageController->UpdateProfiles(); });
    Chat().OnConnection().Subscribe(*this, [this](bool isMade) { SetFamilyDisconnectNoticeEnable(!isMade); });
    // The total that is sent along is not used: the handler reads the count of each side from the
    // list.
    messageController->OnOpenRequests().Subscribe(*this, [this](int) { OnUpdatePageButton(); });
    messageController->OnPulledPastEnd().Subscribe(*this, [this](int) { LoadGSMessage(); });
}

// The store is empty while there is no connection; then the last lines stay.
void TabMessageController::UpdateMessage(int count)
{
    // Measures only new and changed lines, since this runs whenever messages come in.
    if (count > 0)
        messageController->Reset(false);
    else if (HasJoinedChannel())
        messageController->ClearMessageView();
    // Has to follow the change above, because it asks the list whether it is empty.
    ShowWhetherEmpty();
}

void TabMessageController::UpdateUI()
{
    // Here all lines are measured anew, not just the changed ones. With an empty store the list is
    // left alone.
    if (Chat().ChatMessageCount() > 0)
        messageController->Reset(true);
    ShowWhetherEmpty();
}

void TabMessageController::ShowWhetherEmpty()
{
    // An empty list means a silent chat only once the channel has been joined; before that it says
    // nothing.
    OBJ_Empty->SetActive(HasJoinedChannel() && messageController->IsEmpty());
}

void TabMessageController::OnUpdatePageButton()
{
    const auto show = [](Button& button, platform::Label& label, int count)
    {
        // A side with nothing to answer hides its button.
        button.GetObject().SetActive(count > 0);
        label.text = std::to_string(count);
    };
    show(*BTN_PageUp, *TXT_PageUp, messageController->Above().count);
    show(*BTN_PageDown, *TXT_PageDown, messageController->Below().count);
}

// What the game server has written since it was last asked.
void TabMessageController::LoadGSMessage()
{
    constexpr int MESSAGE_COUNT = 30;
    // Checked first, because the request takes the guild's id from family_info(). The callback is
    // empty, as nothing in this tab waits for the result.
    if (PlayerHasGuild())
        Server::Instance().rtmessage_get_messages(request::Leavable(CoverCall(*this, [](bool) {})),
                                                  ServerModel::Instance().family_info()->FamilyInfoId(),
                                                  MESSAGE_COUNT, Chat().LatestRecordKey());
}

// ---- What lies over them

void TabMessageController::ShowLoading()
{
    constexpr float DIM = 0.5f;
    constexpr float PATIENCE = 5;
    // Both are hidden before the check for repairs, so they go away even when no loading display
    // follows.
    OBJ_Empty->SetActive(false);
    SetFamilyDisconnectNoticeEnable(false);
    if (FamilyChatManager::IsUnderRepair())
        return;
    // The key matters: SetFamilyDisconnectNoticeEnable looks for a display under LAST_CHAT and
    // holds the notice back while there is one.
    SimpleLoading::ShowByKey(FamilyChatManager::LAST_CHAT, DIM, RTS_LoadingArea.Get())
        .SetIconActive(true)
        .SetMessage(Locale("CHAT_LOADING"))
        .TimeOut(PATIENCE);
}

void TabMessageController::SetFamilyDisconnectNoticeEnable(bool inValue)
{
    // Passing false hides the notice in every case. Passing true is only a wish: it is dropped,
    // not remembered, when the tab is inactive, another page is open or the loading display is up.
    OBJ_DisconnectNotice->SetActive(inValue && IsActive() && Lobby::IsAt(EPageType::FAMILY) &&
                                    !SimpleLoading::GetSimpleLoading(FamilyChatManager::LAST_CHAT));
}

void TabMessageController::OnBtnReconnect()
{
    if (!PlayerHasGuild())
        return;
    // Comes before the attempt to connect, so that a report of a missing connection during the
    // attempt meets the loading display and does not bring the notice back.
    ShowLoading();
    GuildPagePort::Current().LoadFamilyData({}); // Much may have happened meanwhile.
    Chat().BeginConnecting();
}

// ---- The keyboard of emojis takes room from the lines

void TabMessageController::ListenToKeyboard()
{
    // The progress value is ignored, because PlaceList measures where the keyboard stands at that
    // moment.
    _emojiKeyboard->OnOpenTransition().Subscribe(*this, [this](float) { PlaceList(); });
    _emojiKeyboard->OnCloseTransition().Subscribe(*this, [this](float) { PlaceList(); });
    _emojiKeyboard->OnSelectEmoji().Subscribe(*this, [this](const std::string& emoji) { SendEmoji(emoji); });
}

void TabMessageController::PlaceList()
{
    const platform::UiRect& keyboard = platform::UiRect::On(_emojiKeyboard->GetObject());
    const float field = OBJ_Buttom->AreaIn(GetObject()).Top();
    // An inactive keyboard takes the height of the field, so the max below then settles on the
    // field.
    const float keys = _emojiKeyboard->IsActive() ? keyboard.AreaIn(GetObject()).Top() : field;
    platform::UiRect& list = platform::UiRect::On(messageController->GetObject());
    const float floor = platform::UiRect::On(GetObject()).Area().y;
    // Tops are turned into a distance from the tab's lower edge: with the floor at -800, the field
    // at -680 and the keys at -400, the list starts 400 above the floor. Its other edges keep
    // their offsets.
    list.SetOffsets({list.OffsetMin().x, std::max(field, keys) - floor}, list.OffsetMax());
    // The list has to lay out its rows again for the new height, so this comes last.
    messageController->FitView();
}

// ---- What the player says

void TabMessageController::ListenToButtons()
{
    const auto connect = [this](Button& button, std::function<void()> pressed)
    { button.Clicks().Subscribe(*this, [pressed = std::move(pressed)](Button*) { pressed(); }); };
    connect(*BTN_Emoticon, [this] { _emojiKeyboard->OpenIME(false); });
    connect(*BTN_HeartRequest, [this] { RequestHearts(); });
    // Above() is read at the moment of the click, so the way leads to the latest counted row and
    // not to the one known when the button was connected.
    connect(*BTN_PageUp, [this] { messageController->GoTo(messageController->Above()); });
    connect(*BTN_PageDown, [this] { messageController->GoTo(messageController->Below()); });
    connect(*BTN_CS, ServicePages::ShowGuildRules);
    ButtonReConnect->TextButton = Locale("CHAT_RECONNECT");
    ButtonReConnect->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnBtnReconnect(); });
    INPUT_inputField->Submits().Subscribe(*this, [this](platform::TextField*) { SendText(); });
    // Emojis are taken out of the typed text at each change; those from the tab's own keyboard go
    // through SendEmoji instead.
    INPUT_inputField->Changes().Subscribe(*this, [this](const std::string& text)
                                          { INPUT_inputField->text = ProjectExtensions::RemoveEmoji(text); });
}

bool TabMessageController::MaySend()
{
    // A result of 12 refuses the message and names 12 in the toast; 0 lets it pass without a word.
    const int wait = FamilyInfoUtil::CheckMessageLimit();
    if (wait > 0)
        PopupNoticeText::Toast(Locale("TOAST_CHAT_COOLTIME", wait));
    return wait == 0;
}

// What could not be sent stays in the field. Without a connection the notice over the lines tells why.
void TabMessageController::SendText()
{
    const std::string text = *INPUT_inputField->text;
    // Blank text is turned away first, so it does not bring up the toast about waiting. The text
    // itself is sent untrimmed.
    if (platform::Trim(text).empty() || !MaySend())
        return;
    if (!Chat().SendChatMessage(text, true))
    {
        if (!OBJ_DisconnectNotice->IsActiveSelf())
            PopupNoticeText::Toast(Locale("CHAT_NOT_READY"));
        return;
    }
    INPUT_inputField->text = "";
    // This only sets a flag. The list moves when it next takes in rows, even for a reader who is
    // far up.
    messageController->GoToNewest();
}

void TabMessageController::SendEmoji(const std::string& emoji)
{
    // The order counts: MaySend can show a toast, so it is not asked when the player is on another
    // page. The list is told to follow only if the emoji was sent.
    if (Lobby::IsAt(EPageType::FAMILY) && MaySend() && Chat().SendEmojiMessage(emoji))
        messageController->GoToNewest();
}

void TabMessageController::RequestHearts()
{
    const ServerTime next = FamilyChatManager::NextHeartRequest();
    // While the next permitted time lies ahead, the player learns how long is left and no request
    // goes out.
    if (next > ServerTime::Now())
        return ShowHeartAlert(next - ServerTime::Now());

    const auto asked = [this](bool success)
    {
        // Takes back the GoToNewest from below, so that a failed request does not pull the reader
        // down at the next change.
        if (!success)
            return messageController->StayHere();
        Server::Instance().userflag(
            request::Unseen(CoverCall(*this, [](bool) {}))); // The flags tell when he may ask again.
    };
    messageController->GoToNewest(); // His request may stand in the chat before the answer comes.
    Server::Instance().rtmessage_send_heart_message(CoverCall(*this, asked),
                                                    QelExtensionMethod::ToLong(PlayersOwnId()),
                                                    ServerModel::Instance().family_info()->FamilyInfoId());
}

// Tells the time in hours, else in minutes, else in seconds.
void TabMessageController::ShowHeartAlert(platform::TimeSpan inRemainTime)
{
    constexpr float ABOVE_FIELD = 60;
    const platform::Rect field = OBJ_Buttom->WorldArea();
    // Each total is cut to a whole number and the largest unit above zero is used alone: 90
    // minutes show as 1 hour, 59 minutes 59 seconds as 59 minutes.
    const auto hours = static_cast<int>(inRemainTime.TotalHours());
    const auto minutes = static_cast<int>(inRemainTime.TotalMinutes());
    const auto seconds = static_cast<int>(inRemainTime.TotalSeconds());
    const std::string time = hours > 0     ? std::to_string(hours) + Locale("TEXT_HOURLY")
                             : minutes > 0 ? std::to_string(minutes) + Locale("TEXT_MINUTE")
                                           : std::to_string(seconds) + Locale("TXT_SECOND");
    PopupManager::Instance().Show<PopupNoticeText>(
        {}, {},
        QELCommon::Hash(PopupNoticeText::KEY_TEXT, Locale("FAIL_SEND_HEART_MESSAGE", time),
                        PopupNoticeText::KEY_POSX, field.Center().x, PopupNoticeText::KEY_POSY,
                        field.Top() + ABOVE_FIELD));
}

// ---- What moves on the buttons

Routine TabMessageController::Co_PlayEmoticon()
{
    constexpr int LONGEST_REST = 2; // seconds
    while (true)
    {
        // The loop has no end of its own. Each turn waits for the length of the animation and a
        // random rest, so the button does not move in a steady beat.
        Ani_Emoticon->Play("idle", false);
        const int rest = platform::Random::ForLooks().Range(1, LONGEST_REST + 1);
        co_await platform::Seconds(Ani_Emoticon->Length() + static_cast<float>(rest));
    }
}

Routine TabMessageController::Co_PlayHeartRequest()
{
    while (true)
    {
        Ani_HeartRequest->Play("idle", false);
        // No rest is added here, so one play follows the other.
        co_await platform::Seconds(Ani_HeartRequest->Length());
    }
}
}
