#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
class ProfilePhoto;
class ToggleUI;

// Sound and messages, the player's account, and the way to terms, support, notices and coupons. It keeps
// nothing: each switch is stored at once. The web pages are in SettingPages.cpp, the account in
// SettingAccount.cpp.
class PopupSetting final : public QelPopup
{
public:
    static void OnShowPolicy();
    static void OnShowPrivacy();
    static void OnShowSupport(Closed closed = {});

    void PrevOpen() override;

private:
    void ConnectButtons();
    void OnClickCopy() const;
    static void OnClickCoupon();
    static void OnClickProfileEdit();
    static void OnClickGameGuide();
    static void OnClickNotice();

    // ---- The switches
    void RefreshToggleToBGM();
    void RefreshToggleToSFX();
    void RefreshToggleToPush();
    void OnClickChangedBGM();
    void OnClickChangedSFX();
    void OnClickChangedPush();

    // ---- The account
    void ShowAccountButtons();
    void OnClickUnregister();
    void OnLogout();
    void OnLinkAccount();
    // These two go on when the popup has gone while an answer was under way.
    static void Unregister(const platform::Ref<PopupSetting>& popup);
    static void OnUnregisterUnanswered(const platform::Ref<PopupSetting>& popup);
    static void GotoTitle(const platform::Ref<PopupSetting>& popup);

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_UnRegister;
    platform::Ref<platform::Button> BTN_Copy;
    platform::Ref<platform::Button> BTN_Logout;
    platform::Ref<platform::Button> BTN_AppleLogout;
    platform::Ref<platform::Button> BTN_LinkAccount;
    platform::Ref<platform::Button> BTN_Coupon;
    platform::Ref<platform::Button> BTN_Notice;
    platform::Ref<platform::Button> BTN_Policy;
    platform::Ref<platform::Button> BTN_Support;
    platform::Ref<platform::Button> BTN_ProfileEdit;
    platform::Ref<platform::Button> BTN_GameGuide;
    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_PlayerInfoNumber;
    platform::Ref<platform::Label> TXT_CurVersionNumber;
    platform::Ref<platform::Label> TXT_LastetVersionNumber;
    platform::Ref<ToggleUI> BTN_Sound;
    platform::Ref<ToggleUI> BTN_Music;
    platform::Ref<ToggleUI> BTN_Noti;
    platform::Ref<ProfilePhoto> _profile;
};
}
