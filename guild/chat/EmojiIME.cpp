/*
 * Slides a panel of emoji buttons up and down and reports the name of the picked emoji's sprite.
 * Opening and closing each start one routine, held in IMEMoveEvent, and a request made during a
 * slide, or for the state already reached, returns at once. _isOpen changes only when a slide has
 * ended or the object is disabled.
 */
#include "guild/chat/EmojiIME.h"

#include "framework/ui/screen/SafeAreaHelper.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"
#include "platform/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

namespace game
{
using platform::Button;
using platform::Ref;
using platform::Routine;

FIELDS(EmojiIME, IMG_ScrollShadow_Top, SCR_Emoji, BTN_CloseEmoji)

namespace
{
platform::Global<Ref<EmojiIME>> lastKeyboard;
constexpr platform::Vec2 TOP{0, 1};
}

EmojiIME* EmojiIME::Instance()
{
    return lastKeyboard->Get();
}

void EmojiIME::OnCreated()
{
    BTN_CloseEmoji->Clicks().Subscribe(*this, [this](Button*) { CloseIME(); });
    for (Button* key : SCR_Emoji->GetObject().GetAllInChildren<Button>(true))
        key->Clicks().Subscribe(*this, [this](Button* pressed) { Pick(*pressed); });
}

void EmojiIME::OnEnabled()
{
    *lastKeyboard = this;
}

void EmojiIME::OnFrame()
{
    constexpr float SCROLL_THRESHOLD = 0.1f;
    IMG_ScrollShadow_Top->SetActive(std::abs(SCR_Emoji->Velocity().y) > SCROLL_THRESHOLD);
}

// A screen that goes takes the keyboard along, wherever it is on its way.
void EmojiIME::OnDisabled()
{
    _isOpen = false;
    GetObject().SetActive(false);
}

void EmojiIME::Pick(const Button& key)
{
    constexpr double SECONDS_BETWEEN = 1;
    // The first pick passes because no time is stored yet. A further one within a second of the
    // last accepted pick is dropped, and doesn't close the keyboard either.
    if (_lastEmojiSendTime && _lastEmojiSendTime->Age().TotalSeconds() <= SECONDS_BETWEEN)
        return;
    _lastEmojiSendTime = platform::RunningTime::Now();
    _emojiSelectSubject.Send(key.GetObject().Get<platform::Picture>()->sprite->Name());
    CloseIME();
}

// ---- Slides

void EmojiIME::OpenIME(bool inIsPopup)
{
    if (IMEMoveEvent.IsRunning() || _isOpen)
        return;
    constexpr float SCREEN_WIDTH = 720;
    const float unitsPerPixel = SCREEN_WIDTH / platform::Screen::Size().x;
    // The layout is 720 units wide, so on a screen of 1440 pixels an inset of 68 pixels makes 34
    // units. Both ends of the slide then lie lower by that much: it runs from -483 to -34.
    const float corners = inIsPopup ? 0 : unitsPerPixel * SafeAreaHelper::SafeAreaBottomSize();
    GetObject().SetPosition({0, EMOJI_CLOSE_POSITION_Y - corners, 0});
    GetObject().SetActive(true);
    SCR_Emoji->SetPosition(TOP);
    IMEMoveEvent = StartRoutine(Co_Open(EMOJI_OPEN_POSITION_Y - corners));
}

void EmojiIME::CloseIME()
{
    if (!IMEMoveEvent.IsRunning() && _isOpen)
        IMEMoveEvent = StartRoutine(Co_Close());
}

Routine EmojiIME::Co_Open(float end)
{
    co_await Co_Slide(GetObject().Position().y, end, _onOpenTransitionSub);
    _isOpen = true;
}

Routine EmojiIME::Co_Close()
{
    co_await Co_Slide(EMOJI_CLOSE_POSITION_Y, EMOJI_CLOSE_POSITION_Y, _onCloseTransitionSub);
    _isOpen = false;
    GetObject().SetActive(false);
}

// The keyboard is fast at first, and ever slower.
Routine EmojiIME::Co_Slide(float start, float end, platform::Subject<float>& progress)
{
    constexpr float EMOJI_TRANSITION_SPEED = 10;
    constexpr float CLOSE_ENOUGH = 1;
    float y = GetObject().Position().y;
    while (std::abs(end - y) >= CLOSE_ENOUGH)
    {
        co_await platform::NextFrame();
        // Each frame covers a share of what is left: with a delta of 0.02 the share is 0.2, so a
        // slide from -449 to 0 first reaches -359.2. The cap of 1 keeps a long frame from
        // overshooting the end.
        y = std::lerp(y, end, std::min(1.f, platform::Time::Delta() * EMOJI_TRANSITION_SPEED));
        GetObject().SetPosition({0, y, 0});
        progress.Send(start - y);
    }
}
}
