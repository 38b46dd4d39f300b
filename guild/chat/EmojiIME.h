#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/time/Routine.h"
#include "platform/time/RunningTime.h"
#include "platform/time/Subject.h"

#include <optional>
#include <string>

namespace platform
{
class Button;
class ScrollView;
}

namespace game
{
// A keyboard of emojis that slides up from the lower edge of whatever holds it. Its template is
// "Prefab/Common/EmojiIME", which a screen nests hidden. A slide runs to its end: what is asked of the
// keyboard meanwhile does nothing.
class EmojiIME final : public QELBehaviour
{
public:
    static constexpr float EMOJI_CLOSE_POSITION_Y = -449;
    static constexpr float EMOJI_OPEN_POSITION_Y = 0;

    static EmojiIME* Instance(); // The last one that a screen has opened; may be none.

    void OpenIME(bool inIsPopup); // A popup keeps off the screen's round corners by itself.
    void CloseIME();

    // Tells the name of the emoji's picture.
    const platform::Stream<std::string>& OnSelectEmoji() const { return _emojiSelectSubject; }
    // In each frame of a slide: where it started, minus where the keyboard is, in units.
    const platform::Stream<float>& OnOpenTransition() const { return _onOpenTransitionSub; }
    const platform::Stream<float>& OnCloseTransition() const { return _onCloseTransitionSub; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    // ---- Given by the interface, not used by the game
    bool IsOpen() const { return _isOpen; }

private:
    void Pick(const platform::Button& key);
    platform::Routine Co_Open(float end);
    platform::Routine Co_Close();
    platform::Routine Co_Slide(float start, float end, platform::Subject<float>& progress);

    platform::Ref<platform::Object> IMG_ScrollShadow_Top;
    platform::Ref<platform::ScrollView> SCR_Emoji;
    platform::Ref<platform::Button> BTN_CloseEmoji;

    platform::Subject<float> _onOpenTransitionSub;
    platform::Subject<float> _onCloseTransitionSub;
    platform::Subject<std::string> _emojiSelectSubject;
    platform::RoutineHandle IMEMoveEvent; // The running slide.
    std::optional<platform::RunningTime> _lastEmojiSendTime;
    bool _isOpen = false;
};
}
