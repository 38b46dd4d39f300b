/*
 * Gathers touches, mouse, wheel, keys and typed text between frames and shows them a frame at a
 * time. Events write to the tracks and to the members that begin with `_next`; Run moves these to
 * the ones for the current frame and leaves them empty for what follows. The mouse button goes
 * through a track like a finger, under the id Finger::MOUSE. Focus changes are kept at once, but
 * the world hears of them when Focus runs.
 */
#include "platform/input/Input.h"

#include "platform/scene/World.h"

#include <SDL.h>

namespace platform
{
// Tells the world in its own phase, after the input.
class Input::Focus final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::FOCUS;

    void Run() override
    {
        // Compares what was told last with the present state, so a loss and return between two
        // runs goes untold.
        if (std::exchange(told, Current()._focused) != Current()._focused)
            World::Current().SetFocus(told);
    }

private:
    bool told = true;
};

Input& Input::Current()
{
    return World::Current().System<Input>();
}

Input::Input()
{
    World::Current().System<Focus>();
}

// ---- What happens

FingerTrack* Input::Find(int finger)
{
    // Several tracks may share an id while earlier touches are still being shown; only the one not
    // yet released takes events.
    const auto found = std::ranges::find_if(_tracks, [finger](const FingerTrack& track)
                                            { return track.Id() == finger && !track.IsReleased(); });
    return found == _tracks.end() ? nullptr : &*found;
}

bool Input::HasRoom() const
{
    return _multiTouch || std::ranges::all_of(_tracks, &FingerTrack::IsReleased);
}

void Input::CancelResting()
{
    for (FingerTrack& track : _tracks)
    {
        if (!track.IsReleased() && track.Rests())
            track.Release(true);
    }
}

void Input::Touch(int finger, Vec2 position, double age)
{
    if (!Find(finger))
    {
        // Without multi-touch, a finger that lies still gives up its place to the new one.
        if (!_multiTouch)
            CancelResting();
        if (HasRoom())
            _tracks.emplace_back(finger, position);
    }
    // For a new track this is a step of no length, which starts the time its velocity is measured
    // from.
    Move(finger, position, age);
}

void Input::Move(int finger, Vec2 position, double age)
{
    if (FingerTrack* track = Find(finger))
        track->Move(position, age);
}

void Input::Release(int finger, bool canceled)
{
    if (FingerTrack* track = Find(finger))
        track->Release(canceled);
}

void Input::MoveMouse(Vec2 position, double age)
{
    // Kept also while no button is down, since a press begins at this place.
    _mouse = position;
    Move(Finger::MOUSE, position, age);
}

void Input::PressMouse(bool down)
{
    if (down)
        Touch(Finger::MOUSE, _mouse);
    else
        Release(Finger::MOUSE);
}

void Input::TurnWheel(float notches)
{
    _nextWheel += notches;
}

void Input::PressKey(Key key, bool down)
{
    const auto place = static_cast<size_t>(key);
    if (down)
    {
        Take({.key = key});
        // A repeat of a held key is no new press, though Take still gets it. A press earlier in
        // the same frame is kept, so this must read `_held` before it changes.
        _nextPressed[place] = _nextPressed[place] || !_held[place];
    }
    _held[place] = down;
}

void Input::Take(TextInput input)
{
    if (_takesText)
        _nextTyped.push_back(std::move(input));
}

void Input::SetFocus(bool focused)
{
    _focused = focused;
    if (focused)
        return;
    for (const FingerTrack& track : _tracks)
        Release(track.Id(), true);
    // Keys let go elsewhere may never be reported, so none stays held.
    _held.reset();
}

void Input::StartText()
{
    Current()._takesText = true;
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_StartTextInput();
}

void Input::StopText()
{
    Current()._takesText = false;
    Current()._nextTyped.clear();
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_StopTextInput();
}

// ---- The frame

void Input::Run()
{
    ShowFingers();
    _wheel = std::exchange(_nextWheel, 0.f);
    _pressed = std::exchange(_nextPressed, {});
    _typed = std::exchange(_nextTyped, {});
}

// One phase for each finger in a frame: what came more quickly waits for the next.
void Input::ShowFingers()
{
    _fingers.clear();
    _fingersAndMouse.clear();
    for (FingerTrack& track : _tracks)
    {
        track.MeasureVelocity();
        // Tracks stand in order of arrival, so the older touch of an id is shown to its end first.
        if (std::ranges::count(_fingersAndMouse, track.Id(), &Finger::id) > 0)
            continue;
        const Finger& finger = _fingersAndMouse.emplace_back(track.ShowNext());
        if (finger.id != Finger::MOUSE)
            _fingers.push_back(finger);
    }
    // Erased only after showing: the end of a touch is still among this frame's fingers, which are
    // copies.
    std::erase_if(_tracks, [](const FingerTrack& track) { return track.IsOver(); });
}
}
