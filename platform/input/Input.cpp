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

Input::Contact* Input::Find(int finger)
{
    const auto found = std::ranges::find_if(_contacts, [finger](const Contact& c)
                                            { return c.finger.id == finger && !c.isReleased; });
    return found == _contacts.end() ? nullptr : &*found;
}

void Input::Touch(int finger, Vec2 position)
{
    if (Find(finger))
        Move(finger, position);
    else if (_multiTouch || std::ranges::all_of(_contacts, &Contact::isReleased))
        _contacts.push_back({{finger, position, {}, FingerPhase::BEGAN}, position});
}

void Input::Move(int finger, Vec2 position)
{
    if (Contact* contact = Find(finger))
        contact->target = position;
}

void Input::Release(int finger, bool canceled)
{
    if (Contact* contact = Find(finger))
    {
        contact->isReleased = true;
        contact->isCanceled = canceled;
    }
}

void Input::MoveMouse(Vec2 position)
{
    _mouse = position;
    Move(Finger::MOUSE, position);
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
    for (Contact& contact : _contacts)
        Release(contact.finger.id, true);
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
    ShowContacts();
    _wheel = std::exchange(_nextWheel, 0.f);
    _pressed = std::exchange(_nextPressed, {});
    _typed = std::exchange(_nextTyped, {});
}

// One phase for each finger in a frame: what came more quickly waits for the next.
void Input::ShowContacts()
{
    _fingers.clear();
    _fingersAndMouse.clear();
    for (Contact& contact : _contacts)
    {
        Finger& finger = contact.finger;
        const auto isSame = [&finger](const Finger& other) { return other.id == finger.id; };
        if (std::ranges::any_of(_fingersAndMouse, isSame))
            continue;

        if (!std::exchange(contact.isShown, true))
            finger.phase = FingerPhase::BEGAN;
        else
        {
            finger.delta = contact.target - finger.position;
            finger.position = contact.target;
            finger.phase = contact.isReleased
                               ? (contact.isCanceled ? FingerPhase::CANCELED : FingerPhase::ENDED)
                           : finger.delta == Vec2{} ? FingerPhase::STATIONARY
                                                    : FingerPhase::MOVED;
        }
        _fingersAndMouse.push_back(finger);
        if (finger.id != Finger::MOUSE)
            _fingers.push_back(finger);
    }
    std::erase_if(_contacts, [](const Contact& contact) { return contact.finger.IsOver(); });
}
}
