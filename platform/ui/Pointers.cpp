/*
 * Turns fingers, the mouse and its wheel into calls on the handlers of scene objects. Run drops
 * contacts whose finger is gone, follows the rest, then begins new ones. Begin settles at the
 * touch who gets the press, click and drag; Follow updates the place, tells of hovering and may
 * start a drag; End sends the closing calls. The contacts carry this from frame to frame. Handlers
 * may destroy objects, so these are held by Ref wherever calls come between.
 */
#include "platform/ui/Pointers.h"

#include "platform/device/Display.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/output/Drawing.h"
#include "platform/draw/output/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Guard.h"
#include "platform/scene/World.h"
#include "platform/time/Time.h"

namespace platform
{
namespace
{
// The handler classes aren't related to Behaviour, so only a dynamic cast gets from one base of
// the object to the other. It gives null where the behaviour doesn't implement the handler.
template <class Handler>
Handler* HandlerIn(Behaviour* behaviour)
{
    return behaviour->IsActive() ? dynamic_cast<Handler*>(behaviour) : nullptr;
}

// The nearest object, from here upwards, on which somebody takes such events.
template <class Handler>
Object* Nearest(Object* object)
{
    const auto takes = [](Behaviour* behaviour) { return HandlerIn<Handler>(behaviour) != nullptr; };
    while (object && std::ranges::none_of(object->Behaviours(), takes))
        object = object->Parent();
    return object;
}

// The next one above, unless a handler has destroyed the last.
template <class Handler>
Object* NearestAbove(const Ref<Object>& object)
{
    return object ? Nearest<Handler>(object->Parent()) : nullptr;
}

// All handlers on one object; they may change what is on it.
template <class Handler, class Call>
void Tell(const Ref<Object>& object, const char* event, Call call)
{
    // The object and the number of behaviours are looked at again in each round, because the last
    // call may have destroyed the one or changed the other.
    for (size_t i = 0; object && i < object->Behaviours().size(); ++i)
    {
        Behaviour* behaviour = object->Behaviours()[i];
        if (auto* handler = HandlerIn<Handler>(behaviour))
            Guarded(*behaviour, event, [&] { call(*handler); });
    }
}
}

// ---- PointerEvent

Vec2 PointerEvent::WorldIn(const Object& object) const
{
    const Canvas* canvas = nullptr;
    for (const Object* above = &object; above; above = above->Parent())
    {
        // Goes on after a find, so the outermost canvas decides.
        if (const auto* found = above->Get<Canvas>())
            canvas = found;
    }
    // Only a canvas that isn't in WORLD mode has its own camera asked; all else goes by the main
    // one. With no camera, the screen converts the place.
    const bool isFlat = canvas && canvas->mode != Canvas::Mode::WORLD;
    const Camera* camera = isFlat ? canvas->DrawnBy() : Camera::Main();
    return camera ? camera->ToWorld(position) : Screen::ToWorld(position);
}

Vec2 PointerEvent::PlaceIn(const Object& object) const
{
    return object.World().Inverse() * Vec3(WorldIn(object));
}

// ---- Pointers

Pointers& Pointers::Current()
{
    return World::Current().System<Pointers>();
}

Pointers::Pointers()
{
    Input::Current(); // The input is made first, and so runs first.
}

// For half a second after this call, a press close to the latest finger reaches no handler, so a
// quick double tap doesn't press what has just appeared. Without a finger down nothing changes.
void Pointers::IgnoreSecondTap(Object& newcomer)
{
    constexpr double SLOWEST = 0.5; // second
    const std::vector<Finger>& fingers = Input::FingersAndMouse();
    if (fingers.empty())
        return;
    _newcomer = &newcomer;
    _tapped = fingers.back().position; // Others may just rest there.
    _deafUntil = Time::UnscaledNow() + SLOWEST;
}

bool Pointers::IsSecondTap(Vec2 position) const
{
    constexpr float FINGERTIP = 0.5f; // inch
    // At 160 dots an inch, presses less than 80 pixels away count.
    return _newcomer && Time::UnscaledNow() < _deafUntil &&
           (position - _tapped).Length() < FINGERTIP * Display::Current().DotsPerInch();
}

Object* Pointers::FindAt(Vec2 position)
{
    Renderer* found = World::Current().System<Drawing>().FindAt(position);
    return found ? &found->GetObject() : nullptr;
}

const PointerEvent* Pointers::Find(int finger) const
{
    const auto found =
        std::ranges::find_if(_contacts, [finger](const Contact& c) { return c.event.finger == finger; });
    return found == _contacts.end() ? nullptr : &found->event;
}

// Finds the contact only once Run has begun it in this frame. If several fingers came down
// together, just the first is told. The result points into _contacts, which Run changes, so don't
// keep it for later frames.
const PointerEvent* Pointers::NewPress() const
{
    for (const Finger& finger : Input::FingersAndMouse())
    {
        if (finger.phase == FingerPhase::BEGAN)
            return Find(finger.id);
    }
    return nullptr;
}

void Pointers::Run()
{
    const std::vector<Finger>& fingers = Input::FingersAndMouse();
    const auto isGone = [&fingers](const Contact& contact)
    {
        const auto finger = std::ranges::find(fingers, contact.event.finger, &Finger::id);
        // An id that begins anew is another touch, so its old contact goes and Begin makes a fresh
        // one.
        return finger == fingers.end() || finger->phase == FingerPhase::BEGAN;
    };
    // Has to come before the loop below, which uses the finger it finds without a check.
    std::erase_if(_contacts, isGone);
    for (Contact& contact : _contacts)
        Follow(contact, *std::ranges::find(fingers, contact.event.finger, &Finger::id));
    for (const Finger& finger : fingers)
    {
        if (finger.phase == FingerPhase::BEGAN)
            _contacts.push_back(Begin(finger));
    }
    TurnWheel();
}

Pointers::Contact Pointers::Begin(const Finger& finger)
{
    Object* target = FindAt(finger.position);
    Contact contact;
    contact.event.finger = finger.id;
    contact.event.position = contact.event.pressPosition = finger.position;
    // Set before the checks, so that even a contact that reaches no handler tells NewPress what it
    // came down on.
    contact.event.pressed = target;
    // A group without input keeps its touches from what lies behind it, too.
    if (!target || !CanvasGroup::AllowsInput(*target) || Current().IsSecondTap(finger.position))
        return contact;

    contact.press = Nearest<PressHandler>(target);
    contact.click = Nearest<ClickHandler>(target);
    contact.drag = Nearest<DragHandler>(target);
    const PointerEvent& event = contact.event;
    Hover(contact.event, target);
    bool hasStopped = false;
    // All drag handlers up the tree are asked, even after one has said yes; that is why the call
    // stands before the || and not after it.
    for (Ref<Object> next = contact.drag; next; next = NearestAbove<DragHandler>(next))
        Tell<DragHandler>(next, "OnDragPrepare",
                          [&](DragHandler& h) { hasStopped = h.OnDragPrepare(event) || hasStopped; });
    // The drag stays, so the touch that stopped something can still go on to drag it.
    if (hasStopped)
        contact.press = contact.click = nullptr;
    Tell<PressHandler>(contact.press, "OnPointerDown", [&event](PressHandler& h) { h.OnPointerDown(event); });
    return contact;
}

void Pointers::Follow(Contact& contact, const Finger& finger)
{
    PointerEvent& event = contact.event;
    event.position = finger.position;
    event.delta = finger.delta;
    event.velocity = finger.velocity;
    const bool hasMoved = finger.delta != Vec2{};
    if (event.pressed && (hasMoved || finger.IsOver())) // Something may have come over it meanwhile.
    {
        Object* over = FindAt(finger.position);
        Hover(event, over && CanvasGroup::AllowsInput(*over) ? over : nullptr);
    }
    // Measured from where the finger came down, so slow movement adds up over frames.
    if (!event.isDragging && (event.position - event.pressPosition).Length() > dragThreshold)
        BeginDrag(contact);
    if (event.isDragging && hasMoved)
        Tell<DragHandler>(contact.drag, "OnDrag", [&event](DragHandler& h) { h.OnDrag(event); });
    if (finger.IsOver())
        End(contact, finger.phase == FingerPhase::CANCELED);
}

void Pointers::Hover(PointerEvent& event, Object* over)
{
    // While the exits are told, event.over is already the new object. Both are held by Ref, as a
    // handler may destroy either.
    const Ref<Object> before = std::exchange(event.over, over);
    const Ref<Object> now = event.over;
    if (before == now)
        return;
    // Climbs from the old object up to the first one that also holds the new. Between two buttons
    // of one panel, the first hears an exit and the second an enter, but the panel hears nothing.
    for (Ref<Object> left = before; left && !(now && now->IsInside(*left));
         left = NearestAbove<HoverHandler>(left))
        Tell<HoverHandler>(left, "OnPointerExit", [&event](HoverHandler& h) { h.OnPointerExit(event); });
    for (Ref<Object> entered = now; entered && !(before && before->IsInside(*entered));
         entered = NearestAbove<HoverHandler>(entered))
        Tell<HoverHandler>(entered, "OnPointerEnter", [&event](HoverHandler& h) { h.OnPointerEnter(event); });
}

// The nearest handler that wants the drag has all of it. What was pressed is let go, so that
// dragging a list by one of its buttons doesn't click.
void Pointers::BeginDrag(Contact& contact)
{
    PointerEvent& event = contact.event;
    // If nobody wants the drag, contact.drag ends up null, and later calls for this contact find
    // nothing to ask.
    for (; contact.drag && !event.isDragging; contact.drag = NearestAbove<DragHandler>(contact.drag))
    {
        bool isWanted = false;
        Tell<DragHandler>(contact.drag, "OnDragBegin",
                          [&](DragHandler& h) { isWanted = h.OnDragBegin(event) || isWanted; });
        if (!isWanted)
            continue;
        event.isDragging = true;
        contact.click = nullptr;
        // An object that is both pressed and dragged stays pressed; its OnPointerUp then comes
        // from End.
        if (contact.press != contact.drag)
        {
            Tell<PressHandler>(contact.press, "OnPointerUp", [&](PressHandler& h) { h.OnPointerUp(event); });
            contact.press = nullptr;
        }
        return;
    }
}

// The order is release, click, drop, end of drag, exits. A canceled touch still gets the release,
// the end of its drag and the exits, so handlers can put back their state, but neither click nor
// drop.
void Pointers::End(Contact& contact, bool isCanceled)
{
    PointerEvent& event = contact.event;
    const Ref<Object> over = event.over;
    Tell<PressHandler>(contact.press, "OnPointerUp", [&event](PressHandler& h) { h.OnPointerUp(event); });
    // Compares click handlers and not the touched objects: down on a button's label and up on its
    // icon is still a click.
    if (!isCanceled && over && contact.click == Nearest<ClickHandler>(over.Get()))
        Tell<ClickHandler>(contact.click, "OnPointerClick",
                           [&](ClickHandler& h) { h.OnPointerClick(event); });
    if (event.isDragging)
    {
        if (!isCanceled && over)
            Tell<DropHandler>(Nearest<DropHandler>(over.Get()), "OnDrop",
                              [&](DropHandler& h) { h.OnDrop(event); });
        Tell<DragHandler>(contact.drag, "OnDragEnd", [&event](DragHandler& h) { h.OnDragEnd(event); });
    }
    // The finger is over nothing now, so whatever was entered hears its exit.
    Hover(event, nullptr);
}

void Pointers::TurnWheel()
{
    const float notches = Input::Wheel();
    // The lookup is made only when the wheel has turned.
    Object* target = notches != 0 ? FindAt(Input::MousePosition()) : nullptr;
    if (!target || !CanvasGroup::AllowsInput(*target))
        return;
    bool isTaken = false;
    // Climbs until a handler takes the notches. The others on that same object still hear of them,
    // but nothing above it does.
    for (Ref<Object> next = Nearest<WheelHandler>(target); next && !isTaken;
         next = NearestAbove<WheelHandler>(next))
        Tell<WheelHandler>(next, "OnWheel",
                           [&](WheelHandler& h) { isTaken = h.OnWheel(notches) || isTaken; });
}
}
