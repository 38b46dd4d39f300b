#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/data/TimeSpan.h"
#include "platform/time/Routine.h"

#include <string>

namespace platform
{
class Label;
class Skeleton;
class TextField;
class UiRect;
}

namespace game
{
class CommonButton;
class EmojiIME;
class MessageScrollViewController;

// The guild page's tab with the chat: the lines, and below them what the player says himself.
class TabMessageController final : public QelUI
{
public:
    void UpdateUI(); // Called after every change of membership.
    // The notice covers the lines and offers to connect again. It shows only to a player who is here.
    void SetFamilyDisconnectNoticeEnable(bool inValue);
    // Shows until the history has come, or for 5 s, but not while the server has switched the chat off.
    void ShowLoading();

    void OnFirstFrame() override;
    void OnEnabled() override;

    // ---- Given by the interface, not used by the game
    MessageScrollViewController& MessageController() const { return *messageController; }

private:
    void ListenToChat();
    void ListenToKeyboard();
    void ListenToButtons();

    void UpdateMessage(int count);
    void ShowWhetherEmpty();
    void OnUpdatePageButton();
    void PlaceList();
    void LoadGSMessage();

    bool MaySend();
    void SendText();
    void SendEmoji(const std::string& emoji);
    void RequestHearts();
    void ShowHeartAlert(platform::TimeSpan inRemainTime);
    void OnBtnReconnect();

    platform::Routine Co_PlayEmoticon();
    platform::Routine Co_PlayHeartRequest();

    platform::Ref<MessageScrollViewController> messageController;
    platform::Ref<platform::TextField> INPUT_inputField;
    platform::Ref<platform::Button> BTN_Emoticon;
    platform::Ref<platform::Skeleton> Ani_Emoticon;
    platform::Ref<platform::Button> BTN_HeartRequest;
    platform::Ref<platform::Skeleton> Ani_HeartRequest;
    platform::Ref<platform::UiRect> OBJ_Buttom;
    platform::Ref<platform::Button> BTN_PageDown; // Leads to what waits for the player out of sight.
    platform::Ref<platform::Label> TXT_PageDown;
    platform::Ref<platform::Button> BTN_PageUp;
    platform::Ref<platform::Label> TXT_PageUp;
    platform::Ref<platform::Button> BTN_CS;
    platform::Ref<platform::UiRect> RTS_LoadingArea;
    platform::Ref<platform::Object> OBJ_DisconnectNotice;
    platform::Ref<CommonButton> ButtonReConnect;
    platform::Ref<platform::Object> OBJ_Empty; // Nobody has said anything yet.
    platform::Ref<EmojiIME> _emojiKeyboard;
};
}
