/*
 * Counts down on a screen of its own and tells the caller, when it is closed, whether the time had
 * run out. OnFrame lowers the time left and ShowTime draws everything from it, while both buttons
 * and the back key end in Close.
 */
#include "standin/ads/AdScreen.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"

namespace standin
{
using namespace platform;
using game::ProjectExtensions::Locale;

FIELDS(AdScreen, Waiting, TXT_AdSeconds, TXT_AdHint, Gauge, BTN_AdClose, BTN_AdDone)
TEMPLATE(AdScreen, "Prefab/StandIn/AdScreen")

namespace
{
constexpr float EMPTY_GAUGE = 26; // So much of it lies under the clock.
constexpr float FULL_GAUGE = 392;
constexpr float GAUGE_HEIGHT = 26;
}

void AdScreen::Open(int seconds, bool hasReward, Closed closed)
{
    auto& screen = Instantiate<AdScreen>();
    screen.GetObject().KeepOnSceneLoad();
    // At least one second, because ShowTime divides by the length.
    screen._length = screen._left = static_cast<float>(std::max(seconds, 1));
    screen.TXT_AdHint->text = Locale(hasReward ? "AD_SHOW_STAY" : "AD_SHOW_THANKS");
    screen._lastHint = Locale(hasReward ? "AD_SHOW_EARNED" : "AD_SHOW_THANKS");
    screen._closed = std::move(closed);
    screen.ShowTime();
}

void AdScreen::OnCreated()
{
    PhoneScreen::OnCreated();
    for (const Ref<Button>& button : {BTN_AdClose, BTN_AdDone})
        button->Clicks().Subscribe(*this, [this](Button*) { Close(); });
    // Close resumes the music, so each way out has to go through it.
    game::SoundManager::Instance().Pause(game::ESOUND_TYPE::BGM);
}

void AdScreen::OnFrame()
{
    if (_left <= 0)
        return;
    // Unscaled time keeps the countdown running while the game's own time is slowed or stopped.
    _left -= Time::UnscaledDelta();
    ShowTime();
}

void AdScreen::ShowTime()
{
    const bool isOver = _left <= 0;
    Waiting->SetActive(!isOver);
    BTN_AdDone->GetObject().SetActive(isOver);
    // Rounded up, so 4.2 seconds show as 5, and 0 appears only when the time is over.
    TXT_AdSeconds->text = std::to_string(static_cast<int>(std::ceil(_left)));
    // With 2 of 5 seconds left, 0.6 of the way is done: 26 + 0.6 * 366 = 245.6 wide.
    Gauge->SetSize({std::lerp(EMPTY_GAUGE, FULL_GAUGE, 1 - _left / _length), GAUGE_HEIGHT});
    if (isOver)
        TXT_AdHint->text = _lastHint;
}

void AdScreen::Close()
{
    // Taken out of the screen before that is destroyed, as the callback has to run last, when the
    // music is back.
    const Closed closed = std::move(_closed);
    GetObject().Destroy();
    game::SoundManager::Instance().Resume(game::ESOUND_TYPE::BGM);
    closed(_left <= 0);
}
}
