/*
 * Covers the title with a background for 1.5 seconds, fades it over another 0.5 and then switches
 * its own object off.
 */
#include "app/title/TitleSplashPlayer.h"

#include "platform/draw/CanvasGroup.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(TitleSplashPlayer, _innerBG)

void TitleSplashPlayer::Play()
{
    constexpr float STAY = 1.5f;
    constexpr float FADE = 0.5f;
    // Reset, so that a repeated Play counts as unfinished until its fade ends.
    _playCompleted = false;
    _innerBG->GetObject().SetActive(true);
    const auto complete = [this]
    {
        GetObject().SetActive(false);
        _playCompleted = true;
    };
    platform::Tween::Fade(_innerBG->GetObject(), 0, FADE).SetDelay(STAY).OnComplete(complete);
}
}
