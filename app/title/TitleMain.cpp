/*
 * Runs the title scene: it registers the scene under its name, begins the start-up on the first
 * frame, shows its progress and offers the ways to sign in. A click leads to Submit, for a guest
 * only after a warning, and Submit takes the buttons down and passes the chosen account type to
 * the callback given to ShowSnsLoginButton. That callback is held only while the buttons are asked
 * for. The splash and the character's entrance run beside the start-up and don't hold it up.
 */
#include "app/title/TitleMain.h"

#include "account/AccountManager.h"
#include "app/startup/QelApplicationHelper.h"
#include "app/title/IntroMain.h"
#include "app/title/TitleSplashPlayer.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/behaviours/Singletons.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"

namespace game
{
using platform::Button;
using TransformExtention::SetActive;

FIELDS(TitleMain, IMG_Gauge, TXT_Gauge, Progress, BTN_SNSLogin, BTN_SNSLoginAsGuest, BTN_AppleLogin,
       titleSplashPlayer, titleCharacter, ParticleFireWorks)

namespace
{
// The file is finished before the world has ended.
struct FriendSetSaver final : platform::Behaviour
{
    void OnQuit() override { ServerModel::Instance().SaveFriendSetAsCacheAsync(); }
};

bool DefineScene()
{
    platform::World::DefineScene(std::string(EScene::TITLE),
                                 [] { platform::Instantiate("Scene/TitleScene"); });
    return true;
}

// Initialising this constant registers the scene, so nobody has to call DefineScene. The bool is
// there only to give it a value.
const bool IS_DEFINED = DefineScene();

void JumpUp(platform::Object& object, float delay)
{
    constexpr float SECONDS = 0.3f;
    // Scaled to nothing at once, so the button isn't seen during its delay. The easing then
    // overshoots full size a little before it settles at 1.
    object.SetScale(0);
    platform::Tween::Scale(object, 1, SECONDS).SetEase(platform::Ease::OUT_BACK).SetDelay(delay);
}
}

void TitleMain::OnCreated()
{
    QelSingletonManager::Create<FriendSetSaver>();
    // Found by the name of its object and not through FIELDS. ShowIntro and introMain use it
    // unchecked, so the scene must keep an object of that name.
    _introMain = QelExtensionMethod::Get<IntroMain>(GetObject(), "IntroController");
    ParticleFireWorks->SetActive(false);
    BTN_SNSLogin->Clicks().Subscribe(*this, [this](Button*) { Submit(EAccountType::PLUMO); });
    BTN_AppleLogin->Clicks().Subscribe(*this, [this](Button*) { Submit(EAccountType::APPLE_LOGIN); });
    BTN_SNSLoginAsGuest->Clicks().Subscribe(*this, [this](Button*) { WarnGuest(); });
}

void TitleMain::OnFirstFrame()
{
    QelApplicationHelper::Instance().Start(*this);
    StartRoutine(Co_PlayCharacter());
    titleSplashPlayer->GetObject().SetActive(true);
    titleSplashPlayer->Play();
}

platform::Routine TitleMain::Co_PlayCharacter()
{
    titleCharacter->Play("start", false);
    // The entrance plays once and is waited out by its length; only then do HasEntered, the
    // fireworks and the idle loop follow.
    co_await platform::Seconds(titleCharacter->Length());
    _hasEntered = true;
    ParticleFireWorks->SetActive(true);
    titleCharacter->Play("idle", true);
}

void TitleMain::ShowSnsLoginButton(bool active, const LoginChosen& doneCallback)
{
    constexpr float BETWEEN_BUTTONS = 0.08f;
    // Hiding the buttons also drops the callback, so a choice that arrives later reaches nobody.
    _loginChosen = active ? doneCallback : nullptr;
    Progress->SetActive(!active);
    SetActive(BTN_SNSLogin.Get(), active);
    SetActive(BTN_SNSLoginAsGuest.Get(), active);
    SetActive(BTN_AppleLogin.Get(), active && AccountManager::Instance().IsAvailableAppleLogin());
    float delay = 0;
    for (const Button* button : {BTN_SNSLogin.Get(), BTN_AppleLogin.Get(), BTN_SNSLoginAsGuest.Get()})
    {
        // The exchange passes the present delay and then raises it, for visible buttons only.
        // Three buttons start at 0, 0.08 and 0.16 seconds; without the Apple one the guest button
        // moves up to 0.08.
        if (button->IsActive())
            JumpUp(button->GetObject(), std::exchange(delay, delay + BETWEEN_BUTTONS));
    }
}

void TitleMain::WarnGuest()
{
    // Nothing is submitted until the popup is answered with consent, so IsClickLogin stays false
    // and the buttons stay as they are until then.
    const auto agreed = platform::WhileAlive(this, [this] { Submit(EAccountType::QEL_GUEST); });
    PopupSimple::ConfirmOneButton(
        {ProjectExtensions::Locale("POPUP_GUEST_LOGIN_WARNING_DESC"), EAlertPicture::Keep}, agreed, {}, {},
        false);
}

// The buttons go first: a sign-in that fails at once asks for them again inside the callback.
void TitleMain::Submit(EAccountType type)
{
    _isClickLogin = true;
    // Copied first, because the next line clears the member. The copy also keeps the function
    // alive while it runs, should it store a new callback through ShowSnsLoginButton.
    const LoginChosen chosen = _loginChosen;
    ShowSnsLoginButton(false);
    // Empty when the buttons were shown without a callback, or were hidden before the guest popup
    // was answered.
    if (chosen)
        chosen(type);
}

void TitleMain::ChangeProgress(int cur, int max)
{
    TXT_Gauge->text = platform::Format("({0}/{1})", cur, max);
    // The casts avoid integer division, which would give 0 for 9 of 18 instead of 0.5. A max of 0
    // leaves the gauge empty and avoids dividing by zero.
    IMG_Gauge->SetFillAmount(max > 0 ? static_cast<float>(cur) / static_cast<float>(max) : 0);
}

void TitleMain::ShowIntro(bool isDownload)
{
    _introMain->ShowIntro(isDownload);
}
}
