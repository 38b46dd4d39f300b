#pragma once

#include "platform/input/FingerTrack.h"
#include "platform/input/Key.h"
#include "platform/scene/FrameSystem.h"

#include <bitset>
#include <string>
#include <vector>

namespace platform
{
// What arrives for a text field: a text, or a key. While a syllable is being put together it comes
// as a composition: each replaces the last one, and an empty one takes it away.
struct TextInput
{
    std::string text{};
    bool isComposition = false;
    int caret = 0; // Its place in the composition, counted in characters.
    Key key = Key::NONE;
};

// What the player does, frame by frame. The window reports it, or a test does: the frame that
// begins next shows it. What a finger did in between is shown in its turn, one phase a frame: begun,
// moved, ended.
class Input final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::INPUT;

    static Input& Current();
    Input();

    // ---- This frame
    // All that touch the screen, also those that lie still; one that has left is there once more.
    static const std::vector<Finger>& Fingers() { return Current()._fingers; }
    // The same, and the pressed mouse as one finger more.
    static const std::vector<Finger>& FingersAndMouse() { return Current()._fingersAndMouse; }
    static Vec2 MousePosition() { return Current()._mouse; }
    static float Wheel() { return Current()._wheel; } // In notches; away from the player is positive.
    static bool WasPressed(Key key) { return Current()._pressed[static_cast<size_t>(key)]; }
    static bool IsHeld(Key key) { return Current()._held[static_cast<size_t>(key)]; }
    // In the order in which it was typed; a key that is held long comes again and again. Empty while no
    // text field takes it.
    static const std::vector<TextInput>& Typed() { return Current()._typed; }

    // While it is off, a finger that comes down beside another goes unnoticed; unless that one just rests
    // there, as the thumb of a hand that holds the phone does: then it is canceled.
    static void SetMultiTouch(bool enabled) { Current()._multiTouch = enabled; }

    // ---- For text fields
    static void StartText();
    static void StopText();
    static bool TakesText() { return Current()._takesText; }

    // ---- What happens, told by the window or by a test. Places are pixels, y up; `age` is how many seconds
    // before the frame it was; below 0, if several frames catch up with it.
    void Touch(int finger, Vec2 position, double age = 0); // The finger comes down or moves.
    void Move(int finger, Vec2 position, double age = 0);  // Does nothing unless its coming down was noticed.
    void Release(int finger, bool canceled = false);
    void MoveMouse(Vec2 position, double age = 0);
    void PressMouse(bool down);
    void TurnWheel(float notches);
    void PressKey(Key key, bool down); // A key that is down already repeats.
    void Type(std::string text) { Take({.text = std::move(text)}); }
    void Compose(std::string text, int caret) { Take({std::move(text), true, caret}); }
    // Without the focus nothing is touched or held.
    void SetFocus(bool focused);

    void Run() override;

private:
    class Focus;
    using Keys = std::bitset<static_cast<size_t>(Key::COUNT)>;

    FingerTrack* Find(int finger);
    bool HasRoom() const;
    void CancelResting();
    void Take(TextInput input);
    void ShowFingers();

    std::vector<FingerTrack> _tracks;
    std::vector<Finger> _fingers;
    std::vector<Finger> _fingersAndMouse;
    Vec2 _mouse;
    float _wheel = 0;
    Keys _pressed;
    Keys _held;
    std::vector<TextInput> _typed;
    bool _takesText = false;
    bool _multiTouch = true;

    // What the next frame will show.
    float _nextWheel = 0;
    Keys _nextPressed;
    std::vector<TextInput> _nextTyped;
    bool _focused = true;
};
}
