#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/ui/PointerHandlers.h"

#include <vector>

namespace platform
{
struct Finger;

// Brings fingers and the mouse to the widgets below them, before all other callbacks of the frame.
class Pointers final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::INPUT;

    static Pointers& Current();
    Pointers();

    // What a finger does that is down, or was lifted in this frame; none for others.
    const PointerEvent* Find(int finger) const;
    // One that has come down in this frame, if any has.
    const PointerEvent* NewPress() const;
    // The object that would take a touch at that place of the screen, if any.
    static Object* FindAt(Vec2 position);
    // Called with what comes up over the screen. Who taps twice means what he saw, and not what has come
    // below his finger: so for a moment that place takes no press.
    void IgnoreSecondTap(Object& newcomer);
    bool IsSecondTap(Vec2 position) const; // True if a press there would be ignored now.

    void Run() override;

    float dragThreshold = 12; // How far a finger goes before it drags, in pixels.

private:
    // A finger, and who hears of it since it came down.
    struct Contact
    {
        PointerEvent event;
        Ref<Object> press;
        Ref<Object> click;
        Ref<Object> drag;
    };

    static Contact Begin(const Finger& finger);
    void Follow(Contact& contact, const Finger& finger);
    static void Hover(PointerEvent& event, Object* over);
    static void BeginDrag(Contact& contact);
    static void End(Contact& contact, bool isCanceled);
    static void TurnWheel();

    std::vector<Contact> _contacts;

    // While the newcomer is there, nothing around this place takes a press before that moment.
    Ref<Object> _newcomer;
    Vec2 _tapped;
    double _deafUntil = 0;
};
}
