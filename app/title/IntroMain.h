#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace platform
{
class Button;
class Label;
class VideoPlayer;
}

namespace game
{
class Gauge;

// Plays the intro film: for new players after the start-up, and behind the first download. Its own
// object stays active, so that the film is prepared early; what is seen of it is a child.
class IntroMain final : public QELBehaviour
{
public:
    static constexpr int SHOW_INTRO_STAGE = 1; // The last stage at which a player counts as new.

    void ShowIntro(bool inIsDownload);
    void OnSkip(); // Does nothing unless the skip button shows.
    void SkipActivate(bool inValue);

    // True from ShowIntro until the film has ended, was skipped, or turned out not to play. It always ends.
    bool IsShown() const { return _isShown; }
    int IsPlayCount() const { return _playCount; }

    platform::Object& OBJ_Downloading() const { return *_downloadParent; }
    Gauge& OBJ_Gauge() const { return *_gauge; }
    platform::Label& TXT_Downloading() const { return *_txtDownloading; }

    void OnCreated() override;
    void OnFrame() override;

    // ---- Given by the interface, not used by the game
    bool IsPlaying() const { return _isPlaying; }

private:
    platform::Routine Co_PlayWhenReady();
    void StopVideo();
    platform::Routine Co_FadeOut();

    platform::Ref<platform::Object> _panel;
    platform::Ref<platform::VideoPlayer> _player;
    platform::Ref<platform::Button> _skip;
    platform::Ref<platform::Object> _downloadParent;
    platform::Ref<Gauge> _gauge;
    platform::Ref<platform::Label> _txtDownloading;

    bool _isShown = false;
    bool _isPlaying = false;
    int _playCount = 0;
};
}
