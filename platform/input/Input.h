#pragma once

#include "platform/input/Finger.h"
#include "platform/input/Key.h"
#include "platform/scene/FrameSystem.h"

#include <bitset>
#include <string>
#include <vector>

namespace platform
{
// What arrives from the keyboard for a text field. While a syllable is being put together it
// comes as a composition, which each next event replaces; an empty one ends it.
struct TextInput
{
    std::string text;
    bool isComposition = false;
    int caret = 0; // in the composition, counted in characters
};

// What the player does, frame by frame. The window reports it, or a test: it is seen from the next
// frame on. All that arrived since the last frame counts as one moment, only a finger that came
// and went at once is shown as begun first and as ended a frame later.
class Input final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::INPUT;

    // ---- This frame
    // All that touch the screen, those that lie still too; one that has left is there once more.
    static const std::vector<Finger>& Fingers();
    // The same with the pressed mouse button as a finger more.
    static const std::vector<Finger>& FingersAndMouse();
    static Vec2 MousePosition();
    static float Wheel(); // notches, up is positive
    static bool WasPressed(Key key);
    static bool IsHeld(Key key);
    static const std::vector<TextInput>& Texts(); // only between StartText and StopText

    // ---- Text fields
    // Shows the keyboard where there is one, and lets syllables be composed.
    static void StartText();
    static void StopText();
    static bool TakesText();

    // ---- What has happened, from the window or a test
    void Touch(int finger, Vec2 position); // down or moved
    void Release(int finger, bool canceled = false);
    void MoveMouse(Vec2 position);
    void PressMouse(bool down);
    void TurnWheel(float notches);
    void PressKey(Key key, bool down);
    void Type(TextInput text);
    void Type(std::string text) { Type(TextInput{std::move(text)}); }
    void SetFocus(bool focused);

    void Run() override;
};
}
