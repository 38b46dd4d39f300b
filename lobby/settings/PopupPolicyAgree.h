/*
 * Declares the popup of the terms, where a tap beside it does nothing, the back key offers to
 * leave the game, and only the button for agreeing to all leads to Close.
 */
#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// The terms, shown once during the first start. It closes only when the player agrees to all.
class PopupPolicyAgree final : public QelPopup
{
public:
    void PrevOpen() override;
    bool OnAndroidBackbutton() override;
    // Left empty on purpose: the terms can't be dismissed by a tap on the dimmed background.
    void PressDimmedExit() override {}

private:
    void OnClickToggle();
    void OnAgreeAllAndStart();
    void OnGotoPolicy() const;
    void OnGotoPrivacy() const;
    void OnClosePopup() { Close(); }

    platform::Ref<platform::Toggle> _togglePolicyAgree;
    platform::Ref<platform::Toggle> _togglePrivacyAgree;
    platform::Ref<platform::Button> _btnAgreeAllAndStart;
    platform::Ref<platform::Label> _txtAgreeAllAndStart;
    platform::Ref<platform::Label> _txtPolicy;
    platform::Ref<platform::Label> _txtPolicySub;
    platform::Ref<platform::Label> _txtPrivacy;
    platform::Ref<platform::Picture> _imgAllAgreeCheck;
    platform::Ref<platform::Button> _btnGotoPolicy;
    platform::Ref<platform::Label> _txtGotoPolicy;
    platform::Ref<platform::Button> _btnGotoPrivacy;
    platform::Ref<platform::Label> _txtGotoPrivacy;
    // Set by the first press on the button. From then on all other input is ignored.
    bool _isAlreadyAgree = false;
};
}
