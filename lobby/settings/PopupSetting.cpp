/*
 * Fills the settings popup before it opens and answers its buttons and switches. PrevOpen writes
 * the labels, sets the three switches from what is stored and connects the clicks. A click on a
 * switch changes the stored value first and then reads it back to draw the switch. Sound changes
 * on the device at once, while the push setting goes to the server and is followed here only after
 * a yes.
 */
#include "lobby/settings/PopupSetting.h"

#include "account/AccountManager.h"
#include "account/profile/ProfilePhoto.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/ToggleUI.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/rewards/PopupCoupon.h"
#include "lobby/settings/SoundSwitches.h"
#include "native/push/MorvelantFcmExtension.h"
#include "platform/device/Clipboard.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/player/UserData.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "shell/profile/PopupUserProfile.h"
#include "tutorial/TutorialManager.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;

FIELDS(PopupSetting, BTN_Close, BTN_UnRegister, BTN_Copy, BTN_Logout, BTN_AppleLogout, BTN_LinkAccount,
       BTN_Coupon, BTN_Notice, BTN_Policy, BTN_Support, BTN_ProfileEdit, BTN_GameGuide, TXT_Title,
       TXT_PlayerInfoNumber, TXT_CurVersionNumber, TXT_LastetVersionNumber, BTN_Sound, BTN_Music, BTN_Noti,
       _profile)
TEMPLATE(PopupSetting, "Prefab/Popup/PopupSetting")

namespace
{
// Writes 1234567890 as "1234 5678 90".
std::string InGroups(std::string_view number)
{
    constexpr size_t GROUP = 4;
    std::string text;
    // 1234567890 goes through the loop twice, which gives "1234 5678 ", and the remaining "90" is
    // added without a blank. An empty number gives an empty text.
    for (; number.size() >= GROUP; number.remove_prefix(GROUP))
        text.append(number.substr(0, GROUP)).append(" ");
    return text.append(number);
}

// The stored flag says that push is off, so the switch shows its opposite.
bool IsPushDisabled()
{
    return ServerModel::Instance().user_data()->IsPushDisabled();
}

// Runs once the server has taken the setting. Turning push off only sets the status; turning it on
// sets the status first and then subscribes.
void FollowPushSetting(bool isDisabled)
{
    using ESubscribed = MorvelantFcmExtension::ESubscribed;
    MorvelantFcmExtension& push = MorvelantFcmExtension::Instance();
    push.SetSubscribedStatus(isDisabled ? ESubscribed::UNSUBSCRIBED : ESubscribed::SUBSCRIBED);
    if (!isDisabled)
        push.SubscribeAllUser();
}
}

void PopupSetting::PrevOpen()
{
    QelPopup::PrevOpen();
    const Statics& statics = Statics::Instance();
    const auto* user = AccountManager::Instance().UserInfo();
    const std::string latestVersion = statics.GetSystemsValue(ESystem::AOS_MARKET_VERSION);
    TXT_Title->text = Locale("POPUP_OPTION_TITLE");
    // Without user info the number stays empty and the popup still opens.
    TXT_PlayerInfoNumber->text = InGroups(user ? user->PLUMO_PlayerId() : "");
    TXT_CurVersionNumber->text = QelBuildSettings::CLIENT_VERSION();
    TXT_LastetVersionNumber->text = latestVersion.empty() ? "1.0.0" : latestVersion;
    RefreshToggleToBGM();
    RefreshToggleToSFX();
    RefreshToggleToPush();
    BTN_Coupon->GetObject().SetActive(Statics::IsEnabledCoupon() && !statics.IsiOSReviewMode());
    BTN_Notice->GetObject().SetActive(!statics.IsiOSReviewMode());
    ConnectButtons();
    ShowAccountButtons();
    _profile->SetUI(ServerModel::Instance().adventure_user_profile());
}

void PopupSetting::ConnectButtons()
{
    // Takes a Behaviour so that plain buttons and ToggleUI switches both fit. The click comes from
    // the Button found through it, so a switch needs one too.
    const auto connect = [this](const Behaviour& button, auto action)
    { button.Get<Button>()->Clicks().Subscribe(*this, [action](Button*) { action(); }); };
    connect(*BTN_Sound, [this] { OnClickChangedSFX(); });
    connect(*BTN_Music, [this] { OnClickChangedBGM(); });
    connect(*BTN_Noti, [this] { OnClickChangedPush(); });
    connect(*BTN_Copy, [this] { OnClickCopy(); });
    connect(*BTN_Policy, OnShowPolicy);
    // OnShowSupport has a default argument, which is lost when a function is passed by name, so a
    // lambda makes the call.
    connect(*BTN_Support, [] { OnShowSupport(); });
    connect(*BTN_Coupon, OnClickCoupon);
    connect(*BTN_Notice, OnClickNotice);
    connect(*BTN_UnRegister, [this] { OnClickUnregister(); });
    connect(*BTN_Close, [this] { Close(); });
    connect(*BTN_ProfileEdit, OnClickProfileEdit);
    connect(*BTN_GameGuide, OnClickGameGuide);
    connect(*BTN_Logout, [this] { OnLogout(); });
    connect(*BTN_AppleLogout, [this] { OnLogout(); });
    connect(*BTN_LinkAccount, [this] { OnLinkAccount(); });
}

void PopupSetting::OnClickCopy() const
{
    // Takes the label's text, so the copy has the blanks that InGroups put in.
    Clipboard::Current().SetText(TXT_PlayerInfoNumber->text);
    PopupNoticeText::Toast(Locale("TEXT_COPY_COMPLETE"));
}

void PopupSetting::OnClickCoupon()
{
    PopupManager::Instance().ShowUnlessOpen<PopupCoupon>();
}

void PopupSetting::OnClickProfileEdit()
{
    PopupManager::Instance().ShowUnlessOpen<PopupUserProfile>();
}

void PopupSetting::OnClickGameGuide()
{
    TutorialManager::Instance().ShowGameGuide();
}

// ---- The switches

void PopupSetting::RefreshToggleToBGM()
{
    BTN_Music->SetOn(SoundSwitches::IsMusicOn());
}

void PopupSetting::RefreshToggleToSFX()
{
    BTN_Sound->SetOn(SoundSwitches::AreEffectsOn());
}

void PopupSetting::RefreshToggleToPush()
{
    BTN_Noti->SetOn(!IsPushDisabled());
}

void PopupSetting::OnClickChangedBGM()
{
    SoundSwitches::FlipMusic();
    RefreshToggleToBGM();
    // Read after the flip, so this is the new state. FlipMusic only stores and unmutes; the
    // lobby's music has to be started here.
    if (SoundSwitches::IsMusicOn())
        SoundManager::Instance().Play("bgm_lobby", ESOUND_TYPE::BGM);
}

void PopupSetting::OnClickChangedSFX()
{
    SoundSwitches::FlipEffects();
    RefreshToggleToSFX();
}

void PopupSetting::OnClickChangedPush()
{
    // The state that is wanted, fixed before the request. With push on, IsPushDisabled is false,
    // so this is true, and a yes leads to UNSUBSCRIBED and the text for off.
    const bool disables = !IsPushDisabled();
    const ScreenCover cover(ScreenCover::UNSEEN);
    cover.ShowSignLater();
    // Holds a copy of the cover until the answer is done with. The popup is held as a Ref, for it
    // can be closed before then.
    const auto answered = [self = Ref(this), disables, cover](bool success)
    {
        if (!success)
            return;
        FollowPushSetting(disables);
        // Only the switch needs the popup; the subscription and the alert go on without it. The
        // refresh reads ServerModel, which must hold the new flag by now.
        if (self)
            self->RefreshToggleToPush();
        const std::string now = ServerTime::Now().ToText("yyyy.MM.dd  HH:mm:ss");
        PopupSimple::Alert(Locale(disables ? "SETTINGS_PUSH_OFF_DESC" : "SETTINGS_PUSH_ON_DESC", now));
    };
    Server::Instance().register_pushtoken_disable(request::Leavable(answered), disables, true);
}
}
