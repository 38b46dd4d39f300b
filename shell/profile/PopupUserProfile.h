#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
class Picture;
class TextField;
}

namespace game
{
class ProfilePhoto;

// The player chooses his nickname, and whether others see his photo.
class PopupUserProfile final : public QelPopup
{
public:
    static constexpr std::string_view KEY_FROM_CUTSCENE = "KEY_FROM_CUTSCENE";
    // Its answer to the story: whether the friends, whose gift comes with the name, have heard it.
    static constexpr std::string_view KEY_IS_INTRODUCED = "KEY_IS_INTRODUCED";
    // If true, it lies over all cameras.
    static constexpr std::string_view KEY_CAMEAR_OVERLAY = "KEY_CAMEAR_OVERLAY";

    void SetUI();
    void SetCheckBox();

    void PrevOpen() override;
    void PostOpen() override;
    void PrevClose() override;
    void PostClose() override;
    void OnButtonEvent(platform::Button& button) override;
    bool OnAndroidBackbutton() override;
    void PressDimmedExit() override {}

    // ---- Given by the interface, not used by the game
    bool IsCanceled() const { return _isCanceled; }

private:
    void LiftOverCameras();
    platform::Routine Co_AwaitReader();
    void Cancel();
    void Save();
    void SendFromCutscene(const std::string& nickname);
    void SendProfile(const std::string& nickname);
    std::string NameOrDefault() const;

    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Save;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Save;
    platform::Ref<platform::Button> BTN_OpenCheck;
    platform::Ref<platform::Button> BTN_CloseCheck;
    platform::Ref<platform::Picture> IMG_OpenCheck;
    platform::Ref<platform::Picture> IMG_CloseCheck;
    platform::Ref<platform::TextField> _inputFieldName;
    platform::Ref<ProfilePhoto> _profile;
    platform::Ref<ProfilePhoto> _openProfile;
    platform::Ref<ProfilePhoto> _closeProfile;
    platform::Ref<platform::Canvas> _mainCanvas;

    std::string DEFAULT_NICKNAME;
    bool _isFromCutscene = false;
    bool _isOverlay = false;
    bool _isCanceled = false;
    bool _isIntroducing = false; // The story's characters are being told his name.
    int _isAgree = 0;            // 1 shows the photo to others.
};
}
