#pragma once

#include "account/EAccountType.h"
#include "framework/core/behaviours/QELBehaviour.h"

#include <functional>

namespace platform
{
class Button;
class Label;
class Picture;
class Skeleton;
}

namespace game
{
class IntroMain;
class TitleSplashPlayer;

// The first scene, EScene::TITLE. It begins the start-up, shows how far that is, and asks how to sign in.
class TitleMain final : public QELBehaviour
{
public:
    using LoginChosen = std::function<void(EAccountType type)>;

    void ShowSnsLoginButton(bool active, const LoginChosen& doneCallback = {});
    void ChangeProgress(int cur, int max);
    void ShowIntro(bool isDownload);

    IntroMain& introMain() const { return *_introMain; }
    bool HasEntered() const { return _hasEntered; }     // The splash is gone, and all stands in its place.
    bool IsClickLogin() const { return _isClickLogin; } // He has chosen how to sign in, on this very title.

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void WarnGuest();
    void Submit(EAccountType type);
    platform::Routine Co_PlayCharacter();

    platform::Ref<platform::Picture> IMG_Gauge;
    platform::Ref<platform::Label> TXT_Gauge;
    platform::Ref<platform::Object> Progress; // Hidden while the player is asked, as it would seem to hang.
    platform::Ref<platform::Button> BTN_SNSLogin;
    platform::Ref<platform::Button> BTN_SNSLoginAsGuest;
    platform::Ref<platform::Button> BTN_AppleLogin;
    platform::Ref<TitleSplashPlayer> titleSplashPlayer;
    platform::Ref<platform::Skeleton> titleCharacter;
    platform::Ref<platform::Object> ParticleFireWorks;
    platform::Ref<IntroMain> _introMain;

    LoginChosen _loginChosen;
    bool _hasEntered = false;
    bool _isClickLogin = false;
};
}
