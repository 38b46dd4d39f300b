/*
 * Lets the player choose a nickname and whether his profile is public. Opened from the menu, it
 * checks the name, sends the whole profile and clears the popups on success. Opened from a
 * cutscene, saving and cancelling both go through SendFromCutscene, which closes the popup
 * whatever the answer. PrevClose comes last on either way and gives a nickname to a player who
 * cancelled without having one, so _isCanceled must be settled before Close is called.
 */
#include "shell/profile/PopupUserProfile.h"

#include "account/AccountManager.h"
#include "account/profile/ProfilePhoto.h"
#include "analytics/AnalyticsHelper.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/controls/TouchUtil.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/data/Preferences.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/TextField.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/service/ESystem.h"
#include "services/words/Checker.h"
#include "services/words/TextLimits.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using ProjectExtensions::Locale;
using QelExtensionMethod::IsNullOrEmpty;
using ServerDatas::AdventureUserProfile;

FIELDS(PopupUserProfile, TXT_Title, TXT_Save, BTN_Close, BTN_Save, BTN_OpenCheck, BTN_CloseCheck,
       IMG_OpenCheck, IMG_CloseCheck, _inputFieldName, _profile, _openProfile, _closeProfile, _mainCanvas)
TEMPLATE(PopupUserProfile, "Prefab/Popup/PopupUserProfile")

namespace
{
constexpr int PUBLIC = 1;
constexpr int PRIVATE = 0;
constexpr int FIRST_ASKED_AT_STAGE = 3;
constexpr TextLimits NICKNAME_LIMITS{ESystem::MIN_PROFILE_NAME, 3, ESystem::MAX_PROFILE_NAME, 12};

AdventureUserProfile::Ptr Own()
{
    // Without a record this is a new empty one, so callers needn't check for null, but what they
    // write to it isn't kept.
    AdventureUserProfile::Ptr own = ServerModel::Instance().adventure_user_profile();
    return own ? own : std::make_shared<AdventureUserProfile>();
}

std::string PlatformPhoto()
{
    const QelAccount::IUserInfo* user = AccountManager::Instance().UserInfo();
    return user ? user->Thumbnail() : "";
}

// What the player is told of a name that he can't have.
std::optional<std::string> Objection(const std::string& name)
{
    // The first objection wins, so the player hears of one fault at a time. No value means that
    // the name can be had.
    if (const auto objection = NICKNAME_LIMITS.Objection(name, "E_PROFILE_NAME_BANNED_2"))
        return objection;
    if (QELExtension::CheckingSpecialText(name))
        return Locale("E_PROFILE_NAME_BANNED_1");
    if (QelBannedWords::Checker::Instance().Check(QelBannedWords::ECheckStyle::CAREFULLY, true, name))
        return Locale("E_PROFILE_NAME_BANNED_3");
    return std::nullopt;
}

void UpdateProfile(const request::Callback& done, const std::string& nickname, const std::string& imageUrl,
                   int visible)
{
    // The call takes the whole profile, so the fields that aren't edited here are sent back as
    // they are.
    const AdventureUserProfile::Ptr own = Own();
    Server::Instance().aprofile_update(done, own->name(), nickname, imageUrl, own->img_url_ex(), visible,
                                       own->gender(), own->etc(), QelExtensionMethod::ToLong(own->flag()));
}
}

void PopupUserProfile::PrevOpen()
{
    QelPopup::PrevOpen();
    _inputFieldName->Changes().Subscribe(*this, [this](const std::string& text)
                                         { _inputFieldName->text = ProjectExtensions::RemoveEmoji(text); });
    _isFromCutscene = GetParam<bool>(KEY_FROM_CUTSCENE);
    _isOverlay = GetParam<bool>(KEY_CAMEAR_OVERLAY);
    if (_isOverlay)
        LiftOverCameras();
    // Must come before SetUI, where NameOrDefault may already fall back on it.
    DEFAULT_NICKNAME = Locale("GUSET_NAME");
    // At stage 3 the choice starts as public whatever is stored; at other stages it starts from
    // the stored value.
    _isAgree = ServerModel::Instance().currentStage() == FIRST_ASKED_AT_STAGE
                   ? PUBLIC
                   : QelExtensionMethod::ToInt(Own()->img_visible());
    SetUI();
    // From a cutscene the button stays deaf until Co_AwaitReader wakes it.
    BTN_Save->takesInput = !_isFromCutscene;
}

void PopupUserProfile::PostOpen()
{
    if (_isFromCutscene)
        StartRoutine(Co_AwaitReader());
}

// Who taps through the story taps on when this comes, just where the button that saves is. So it hears him
// only after a moment without taps.
platform::Routine PopupUserProfile::Co_AwaitReader()
{
    constexpr double MOMENT = 1;
    // Each touch moves the end: opened at 10.0 it would end at 11.0, but a tap at 10.6 makes that
    // 11.6. A finger held down puts it off in every frame.
    for (double end = platform::Time::Now() + MOMENT; platform::Time::Now() < end;)
    {
        co_await platform::NextFrame();
        if (TouchUtil::IsTouching())
            end = platform::Time::Now() + MOMENT;
    }
    BTN_Save->takesInput = true;
}

void PopupUserProfile::LiftOverCameras()
{
    // The popup and its background change mode together, or one could be drawn in front of the
    // other's cameras. With the background at order 40 the popup gets at least 41, and keeps a
    // higher order that it already has. PostClose sets the background back.
    PopupManager& popups = PopupManager::Instance();
    _mainCanvas->SetMode(platform::Canvas::Mode::OVERLAY);
    popups.SetDimmedRenderMode(platform::Canvas::Mode::OVERLAY);
    // The dimmed background has an order of its own there, and mustn't cover the popup.
    if (popups.dimmedCanvas)
        SetSortingOrder(std::max(sortingOrder(), popups.dimmedCanvas->sorting.order + 1));
}

void PopupUserProfile::SetUI()
{
    const AdventureUserProfile::Ptr own = Own();
    _profile->SetUI(own);
    // A preview of the public choice, made from the platform's name and photo instead of the
    // nickname.
    _openProfile->SetUI(AdventureUserProfile::PaserToAdventureUserProfile(own->Id(), own->name(),
                                                                          PlatformPhoto(), own->custom_ids()),
                        true);
    _closeProfile->SetUI(own->PrivateProfile());
    _inputFieldName->text = IsNullOrEmpty(own->nickname()) ? NameOrDefault() : own->nickname();
    SetCheckBox();
}

void PopupUserProfile::SetCheckBox()
{
    // Whatever isn't PUBLIC shows as private, so exactly one of the two marks is on.
    IMG_OpenCheck->GetObject().SetActive(_isAgree == PUBLIC);
    IMG_CloseCheck->GetObject().SetActive(_isAgree != PUBLIC);
}

void PopupUserProfile::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Save.Get())
        return Save();
    if (&button == BTN_Close.Get())
        return Cancel();
    if (&button != BTN_OpenCheck.Get() && &button != BTN_CloseCheck.Get())
        return;
    _isAgree = &button == BTN_OpenCheck.Get() ? PUBLIC : PRIVATE;
    SetCheckBox();
}

// In the story it counts as the close mark, for the friends' gift comes with the name.
bool PopupUserProfile::OnAndroidBackbutton()
{
    // While the introduction is on its way the key does nothing, so that no second request starts
    // and the popup stays until the answer closes it.
    if (!_isIntroducing)
        Cancel();
    return true;
}

void PopupUserProfile::PrevClose()
{
    // Kept however the popup closes, even if the text was refused or cancelled.
    platform::Preferences::Current().Set("USER_PROFILE_NICKNAME", *_inputFieldName->text);
    // Only a cancelled popup with no stored nickname goes on from here. A failed introduction
    // counts as cancelled too.
    if (!_isCanceled || !IsNullOrEmpty(Own()->nickname()))
        return;
    // Nobody stays without a nickname.
    UpdateProfile(request::Unseen(), NameOrDefault(), Own()->img_url(), PUBLIC);
    if (_isFromCutscene)
        AnalyticsHelper::InitFunnel("init_funnel/nick_name/public");
}

void PopupUserProfile::PostClose()
{
    // Only a popup that lifted the background puts it back; otherwise its mode was never touched
    // here.
    if (_isOverlay)
        PopupManager::Instance().SetDimmedRenderMode();
}

void PopupUserProfile::Cancel()
{
    _isCanceled = true;
    if (!_isFromCutscene)
        return Close();
    // Closing in the story still sends a name that can be had. One that can't gives way to the
    // stored nickname, which may be empty; PrevClose then sees to a default.
    const std::string name = _inputFieldName->text;
    SendFromCutscene(Objection(name) ? Own()->nickname() : name);
}

void PopupUserProfile::Save()
{
    _isCanceled = false;
    const std::string name = _inputFieldName->text;
    // The popup stays open under the notice with its text unchanged. The notice is told of the
    // overlay, as it has to appear above a popup that was lifted over the cameras.
    if (const std::optional<std::string> objection = Objection(name))
    {
        return PopupManager::Instance().Show<PopupNoticeText>(
            {}, {},
            QELCommon::Hash(PopupNoticeText::KEY_TEXT, *objection, PopupNoticeText::KEY_CAMEAR_OVERLAY,
                            _isOverlay));
    }
    if (!_isFromCutscene)
        return SendProfile(name);
    AnalyticsHelper::InitFunnel(_isAgree == PUBLIC ? "nick_name/public" : "nick_name/private");
    SendFromCutscene(name);
}

// The story goes on however this ends. If the friends haven't heard his name, he has the usual one until they
// ask again.
void PopupUserProfile::SendFromCutscene(const std::string& nickname)
{
    // Set before the request goes out, so that the back key is already blocked while it runs.
    _isIntroducing = true;
    const auto ended = [this](bool success)
    {
        // The result and the flag have to be in place before Close, for PrevClose reads the flag.
        // The |= keeps an earlier cancel: saving and then failing makes it true, cancelling and
        // then succeeding leaves it true.
        SetParam(KEY_IS_INTRODUCED, success);
        _isCanceled |= !success;
        Close();
    };
    Server::Instance().murlefeed_init(request::Leavable(CoverCall(*this, ended, 0)), nickname, _isAgree);
}

void PopupUserProfile::SendProfile(const std::string& nickname)
{
    const auto ended = [](bool success)
    {
        // After a failure nothing is closed here, so the text and the choice remain for another
        // try.
        if (success)
            PopupManager::Instance().Clear();
    };
    UpdateProfile(request::Leavable(CoverCall(*this, ended, 0)), nickname,
                  _isAgree == PUBLIC ? Own()->img_url() : PlatformPhoto(), _isAgree);
}

// The platform has longer and shorter names than this game, and with any letters and words.
std::string PopupUserProfile::NameOrDefault() const
{
    // Special characters go first, so that they don't use up the length allowed. What is left can
    // still be refused, for instance for a banned word, and then the default name is taken.
    const std::string name = NICKNAME_LIMITS.Shortened(QELExtension::RemoveSpecialText(Own()->name(), ""));
    return Objection(name) ? DEFAULT_NICKNAME : name;
}
}
