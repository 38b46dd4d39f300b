/*
 * Fills in the texts of the terms and closes once the player has agreed to all with one button.
 * That press sets `_isAlreadyAgree`, ticks both boxes and plays a short motion, at whose end the
 * popup closes. In the meantime the flag silences the boxes, the links and the back key. Ticking
 * both boxes by hand doesn't close it.
 */
#include "lobby/settings/PopupPolicyAgree.h"

#include "framework/core/text/ProjectExtensions.h"
#include "lobby/settings/PopupSetting.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/Toggle.h"
#include "services/ports/BackKeyPort.h"

namespace game
{
using namespace platform;
using ProjectExtensions::Locale;

FIELDS(PopupPolicyAgree, _togglePolicyAgree, _togglePrivacyAgree, _btnAgreeAllAndStart, _txtAgreeAllAndStart,
       _txtPolicy, _txtPolicySub, _txtPrivacy, _imgAllAgreeCheck, _btnGotoPolicy, _txtGotoPolicy,
       _btnGotoPrivacy, _txtGotoPrivacy)
TEMPLATE(PopupPolicyAgree, "Prefab/Popup/PopupPolicyAgree")

namespace
{
constexpr float CHECK_SECONDS = 0.2f;
}

void PopupPolicyAgree::PrevOpen()
{
    QelPopup::PrevOpen();
    _txtPolicy->text = Locale("TERMS_OF_SERVICE");
    _txtPolicySub->text = Locale("TERMS_OF_SERVICE_PUSH");
    _txtPrivacy->text = Locale("TERMS_OF_COLLECT");
    _txtAgreeAllAndStart->text = Locale("AGREE_ALL_AND_START");
    _txtGotoPolicy->text = Locale("POPUP_EVENT_DETAIL_TITLE");
    _txtGotoPrivacy->text = Locale("POPUP_EVENT_DETAIL_TITLE");
    _imgAllAgreeCheck->SetAlpha(0);

    for (Toggle* box : {_togglePolicyAgree.Get(), _togglePrivacyAgree.Get()})
    {
        // Set quietly, so that clearing the boxes on opening doesn't count as a change and play
        // the button's sound.
        box->SetQuietly(false);
        box->Changes().Subscribe(*this, [this](bool) { OnClickToggle(); });
    }
    _btnAgreeAllAndStart->Clicks().Subscribe(*this, [this](Button*) { OnAgreeAllAndStart(); });
    _btnGotoPolicy->Clicks().Subscribe(*this, [this](Button*) { OnGotoPolicy(); });
    _btnGotoPrivacy->Clicks().Subscribe(*this, [this](Button*) { OnGotoPrivacy(); });
}

bool PopupPolicyAgree::OnAndroidBackbutton()
{
    if (!_isAlreadyAgree)
        BackKeyPort::Current().ShowExitPopup();
    // True in either case, whether the exit popup was shown or the key was ignored during the
    // closing motion.
    return true;
}

void PopupPolicyAgree::OnClickToggle()
{
    if (!_isAlreadyAgree)
        PlaySound("sfx_button", "sfx");
}

void PopupPolicyAgree::OnAgreeAllAndStart()
{
    // The first press finds false and goes on. A second one within the 0.2 seconds of the motion
    // finds true and stops here, so the popup is closed only once. The flag must be set before the
    // boxes are ticked below, or each would play its sound.
    if (std::exchange(_isAlreadyAgree, true))
        return;
    _togglePolicyAgree->isOn = true;
    _togglePrivacyAgree->isOn = true;
    _imgAllAgreeCheck->SetAlpha(1);
    Tween::Scale(_imgAllAgreeCheck->GetObject(), 1, CHECK_SECONDS)
        .SetEase(Ease::OUT_BACK)
        .OnComplete([this] { OnClosePopup(); });
}

void PopupPolicyAgree::OnGotoPolicy() const
{
    if (!_isAlreadyAgree)
        PopupSetting::OnShowPolicy();
}

void PopupPolicyAgree::OnGotoPrivacy() const
{
    if (!_isAlreadyAgree)
        PopupSetting::OnShowPrivacy();
}
}
