/*
 * Shows an intro film on a panel, alone or with a download gauge, until it ends, is skipped or
 * can't be played. The film is prepared on creation; ShowIntro raises the panel and starts a
 * routine that waits for the player. Each of those ends leads through StopVideo, which resets the
 * state, reports the end and starts the fade. Download code reaches the same object through
 * TitlePort. ShowIntro and StopVideo both stop the running routines before starting their own, so
 * waiting and fading don't overlap.
 */
#include "app/title/IntroMain.h"

#include "analytics/AnalyticsHelper.h"
#include "app/startup/QelApplication.h"
#include "assets/download/TitlePort.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/controls/Gauge.h"
#include "framework/ui/controls/TouchUtil.h"
#include "platform/motion/Animator.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/video/VideoPlayer.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

namespace game
{
FIELDS(IntroMain, _panel, _player, _skip, _downloadParent, _gauge, _txtDownloading)

namespace
{
constexpr float LONGEST_PREPARING = 5; // seconds

class IntroBehindDownload final : public TitlePort
{
public:
    void ShowIntroWithDownload() override
    {
        if (IntroMain* intro = Intro())
            intro->ShowIntro(true);
    }
    void ShowDownloadProgress(float ratio, const std::string& text) override
    {
        if (IntroMain* intro = Intro())
        {
            intro->OBJ_Gauge().SetGauge(ratio);
            intro->TXT_Downloading().text = text;
        }
    }
    void HideDownloadPanel() override
    {
        if (IntroMain* intro = Intro())
            intro->OBJ_Downloading().SetActive(false);
    }

private:
    // Nothing is kept between calls: each works on the intro of the current world, and does
    // nothing when there is none.
    static IntroMain* Intro() { return platform::World::Current().FindBehaviour<IntroMain>(); }
};
}

ANSWERS(TitlePort, IntroBehindDownload)

void IntroMain::OnCreated()
{
    _skip->Clicks().Subscribe(*this, [this](platform::Button*) { OnSkip(); });
    SkipActivate(false);
    _downloadParent->SetActive(false);
    _player->Ends().Subscribe(*this, [this](platform::VideoPlayer*) { StopVideo(); });
    _player->Prepare(QELCommon::streamingAssetPath() + "/intro/intro.ogv");
}

void IntroMain::ShowIntro(bool inIsDownload)
{
    // Set at once and not when the film starts, so that IsShown also covers the wait in
    // Co_PlayWhenReady.
    _isShown = true;
    _panel->SetActive(true);
    _panel->Get<platform::Animator>()->Play("appear");
    _downloadParent->SetActive(inIsDownload);
    AnalyticsHelper::SendIntroStart();
    SoundManager::Instance().StopAll();
    // A value above 0 shows the skip button from the start. With the default of 0 it waits for the
    // first press, which OnFrame notices.
    if (ServerStatics::Systems::GetValue(ESystem::PT_INTRO_SKIP, 0) > 0)
        SkipActivate(true);
    // A fade left over from an earlier showing would otherwise switch the panel off in the middle
    // of this one.
    StopRoutines();
    StartRoutine(Co_PlayWhenReady());
}

platform::Routine IntroMain::Co_PlayWhenReady()
{
    // Bounds the wait: begun at second 100, it gives up at 105 even if the player is still
    // preparing.
    const double latest = platform::Time::Now() + LONGEST_PREPARING;
    while (_player->IsPreparing() && platform::Time::Now() < latest)
        co_await platform::NextFrame();
    // True after a failure as well as after a timeout. StopVideo then ends the showing in the
    // usual way, so whoever waits for IsShown to turn false isn't held up.
    if (!_player->IsPrepared())
    {
        StopVideo();
        co_return;
    }
    _isPlaying = true;
    ++_playCount;
    _player->SetMute(!UserConfig::Instance().GetKey(UserConfig::MUSIC));
    _player->Play();
}

void IntroMain::OnFrame()
{
    if (IsShown() && TouchUtil::WasPressed())
        SkipActivate(true);
}

void IntroMain::SkipActivate(bool inValue)
{
    _skip->GetObject().SetActive(inValue);
}

void IntroMain::OnSkip()
{
    if (_skip->IsActive())
        StopVideo();
    SkipActivate(false);
}

void IntroMain::StopVideo()
{
    _player->Stop();
    // Ends the preparing routine too, which could otherwise start the film after a skip.
    StopRoutines();
    // With SHOW_INTRO_STAGE at 1, a player at stage 2 is marked as having seen the intro, while at
    // stage 1 the key is left as it is.
    if (ServerModel::Instance().currentStage() > SHOW_INTRO_STAGE)
        UserConfig::Instance().SetKey(UserConfig::HAS_SEEN_INTRO, true);
    _isPlaying = false;
    AnalyticsHelper::SendIntroEnd();
    SkipActivate(false);
    _isShown = false;
    if (!QelApplication::Instance().IsInited()) // Else the lobby follows, with music of its own.
        SoundManager::Instance().Play("bgm_title", ESOUND_TYPE::BGM);
    StartRoutine(Co_FadeOut());
}

platform::Routine IntroMain::Co_FadeOut()
{
    platform::Animator& panel = *_panel->Get<platform::Animator>();
    panel.Play("leave");
    co_await panel.Finished();
    // The panel goes only after its animation has finished. IsShown has been false since before
    // the fade began, so it doesn't tell whether the panel is still visible.
    _panel->SetActive(false);
}
}
