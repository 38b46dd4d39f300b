#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/ui/popups/ScreenCover.h"

#include <string>

namespace platform
{
class VideoPlayer;
}

namespace game
{
// Shows one of Tovela's films over her popup, again and again until the player closes it. The game's music
// is silent meanwhile if the film has a sound of its own.
class TovelaPlayer final : public QelUI
{
public:
    // `dimmer` shows behind the film for as long as that is there.
    void InitFromFile(std::string file, platform::Object& dimmer);
    void Close() { GetObject().Destroy(); }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    platform::Routine Co_PlayWhenReady(std::string file);

    platform::Ref<platform::VideoPlayer> _videoPlayer;
    platform::Ref<platform::Object> imgDimmed;
    ScreenCover _cover; // Lasts until the film begins.
    bool _bgm = false;  // Whether the film has silenced the music.
};
}
