/*
 * Prepares a film in a coroutine, waits a few seconds at most, then either starts it or discards
 * the file, shows a notice and closes. What opening the film changes outside this object, the
 * dimmer and the muted music, is put back in OnDestroyed.
 */
#include "events/celebrity/TovelaPlayer.h"

#include "assets/sound/SoundManager.h"
#include "events/celebrity/FilmShelf.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/net/Url.h"
#include "platform/scene/template/Fields.h"
#include "platform/video/VideoPlayer.h"

namespace game
{
FIELDS(TovelaPlayer, _videoPlayer, Close)

void TovelaPlayer::OnCreated()
{
    _cover = ScreenCover(ScreenCover::DIMMED);
}

void TovelaPlayer::OnDestroyed()
{
    // Only a film that muted the music unmutes it, so a silent film or a player with music turned
    // off leaves the sound manager alone.
    if (_bgm)
        SoundManager::Instance().SetMuteBGM(false);
    if (imgDimmed)
        imgDimmed->SetActive(false);
}

void TovelaPlayer::InitFromFile(std::string file, platform::Object& dimmer)
{
    imgDimmed = &dimmer;
    dimmer.SetActive(true);
    StartRoutine(Co_PlayWhenReady(std::move(file)));
}

platform::Routine TovelaPlayer::Co_PlayWhenReady(std::string file)
{
    constexpr float PATIENCE = 5;
    _videoPlayer->Prepare(platform::Url::OfFile(file));
    const double start = platform::Time::Now();
    // Five seconds bound the wait, so a film that never gets ready can't keep the cover up for
    // good.
    while (_videoPlayer->IsPreparing() && platform::Time::Now() < start + PATIENCE)
        co_await platform::NextFrame();
    _cover.Lift();
    if (_videoPlayer->IsPrepared())
    {
        const bool wantsMusic = UserConfig::Instance().GetKey(UserConfig::MUSIC);
        _videoPlayer->SetMute(!wantsMusic);
        _bgm = wantsMusic && _videoPlayer->HasSound();
        if (_bgm)
            SoundManager::Instance().SetMuteBGM(true);
        _videoPlayer->Play();
        co_return;
    }
    FilmShelf::Discard(file);
    PopupNoticeText::Toast(ProjectExtensions::Locale("TOVELA_NO_FILM"));
    Close();
}
}
