/*
 * Answers what is visible and what a finger would hit, by walking the active objects of the
 * current world and filtering them. Being shown and being reachable are separate questions:
 * IsShown looks at fading, the screen's edge and masks, while Reach sends a hit test through
 * Pointers and so notices what lies on top. Both judge an object by the middle of its AreaOf, in
 * pixels. No result is kept between calls, so the answers hold for the scene as it is at that
 * moment.
 */
#include "tests/player/Sight.h"

#include "framework/ui/popups/QelPopupManager.h"
#include "platform/data/Files.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/pictures/Image.h"
#include "platform/scene/Guard.h"
#include "platform/scene/World.h"
#include "platform/ui/Control.h"
#include "platform/ui/Label.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Pointers.h"

#include <regex>

namespace player::Sight
{
using namespace platform;

namespace
{
constexpr float FAINTEST = 0.05f;

template <class Visit>
void VisitActive(const std::vector<Object*>& objects, const Visit& visit)
{
    for (Object* object : objects)
    {
        // An inactive object hides its whole subtree, so its children aren't visited either.
        // Parents come before their children in the results.
        if (!object->IsActive())
            continue;
        visit(*object);
        VisitActive(object->Children(), visit);
    }
}

template <class Test>
std::vector<Object*> AllActive(const Test& test)
{
    std::vector<Object*> found;
    VisitActive(World::Current().Roots(),
                [&](Object& object)
                {
                    if (test(object))
                        found.push_back(&object);
                });
    return found;
}

template <class Test>
std::vector<Object*> AllShown(const Test& test)
{
    return AllActive([&](const Object& object) { return test(object) && IsShown(object); });
}

// Multiplies the label's own alpha with that of the enabled groups from the object upwards. A
// group that ignores those above still counts itself: a label at 0.5 in such a group at 0.5 gives
// 0.25, even if a group further up is at 0. Two groups at 0.2 give 0.04, which is below FAINTEST.
float AlphaOf(const Object& object)
{
    const auto* label = object.Get<Label>();
    float alpha = label ? label->GetColor().a : 1;
    for (const Object* above = &object; above; above = above->Parent())
    {
        const auto* group = above->Get<CanvasGroup>();
        if (!group || !group->IsEnabled())
            continue;
        alpha *= group->Alpha();
        if (group->ignoresGroupsAbove)
            break;
    }
    return alpha;
}

bool IsFaded(const Object& object)
{
    return AlphaOf(object) < FAINTEST || object.World().a == 0;
}

bool IsMasked(const Object& object, Vec2 place)
{
    // Starts at the parent, so an object's own mask doesn't hide it.
    for (const Object* above = object.Parent(); above; above = above->Parent())
    {
        if (above->Get<Mask>() && !AreaOf(*above).Contains(place))
            return true;
    }
    return false;
}

bool IsNamed(const Object& object, std::string_view path)
{
    // "PopupShop/BTN_Close" splits into the object's own name and the rest, which some object
    // above has to match, not necessarily the direct parent. Without a slash, npos + 1 wraps to 0
    // and the whole path is the name.
    const size_t slash = path.rfind('/');
    if (object.Name() != path.substr(slash + 1))
        return false;
    if (slash == path.npos)
        return true;
    for (const Object* above = object.Parent(); above; above = above->Parent())
    {
        if (IsNamed(*above, path.substr(0, slash)))
            return true;
    }
    return false;
}

bool TakesFingers(const Object& object)
{
    return std::ranges::any_of(object.Behaviours(),
                               [](Behaviour* behaviour)
                               {
                                   return behaviour->IsActive() && (dynamic_cast<ClickHandler*>(behaviour) ||
                                                                    dynamic_cast<PressHandler*>(behaviour));
                               });
}

// Who hears of a touch on the object.
const Object* TakerOf(const Object* object)
{
    while (object && !TakesFingers(*object))
        object = object->Parent();
    return object;
}

const game::QelPopup* Uppermost()
{
    const auto* popups = World::Current().FindBehaviour<game::QelPopupManager>();
    return popups ? popups->topPopup() : nullptr;
}
}

Rect AreaOf(const Object& object)
{
    // The inverse of the way that a finger takes into the world.
    constexpr float SPAN = 100;
    // Two samples of the finger's way, at its default position, taken as pixel 0, and at x = 100,
    // give origin and scale. If they land at world x = -5 and -3, a unit is 100 / 2 = 50 pixels,
    // and a centre at -4 lies at pixel 50. The same scale serves for y.
    PointerEvent finger;
    const Vec2 origin = finger.WorldIn(object);
    finger.position.x = SPAN;
    const float scale = SPAN / (finger.WorldIn(object).x - origin.x);

    const UiRect* rect = UiRect::Of(object);
    const Rect area = rect ? rect->WorldArea() : Rect::Around(object.WorldPosition(), {1, 1});
    return Rect::Around((area.Center() - origin) * scale, area.Size() * scale);
}

bool IsShown(const Object& object)
{
    if (!object.IsActive() || IsFaded(object))
        return false;
    // An object that is half off the screen still counts while its middle is on it, and so does
    // one that something else covers.
    const Vec2 middle = AreaOf(object).Center();
    return Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(middle) && !IsMasked(object, middle);
}

std::vector<Object*> Find(std::string_view nameOrWords)
{
    std::vector<Object*> found = AllShown(
        [nameOrWords](const Object& object)
        {
            const auto* label = object.Get<Label>();
            return IsNamed(object, nameOrWords) || (label && WordsOf(*label) == nameOrWords);
        });
    // Stable, so within the popup's objects and within the rest the order of the scene stays.
    // Callers that take the front one thus get the popup's first.
    if (const game::QelPopup* popup = Uppermost())
        std::ranges::stable_partition(found,
                                      [popup](Object* one) { return one->IsInside(popup->GetObject()); });
    return found;
}

std::optional<Vec2> Reach(const Object& object)
{
    const Vec2 middle = AreaOf(object).Center();
    const Object* touched = Pointers::FindAt(middle);
    const Object* taker = TakerOf(touched);
    // A taker implies that something was touched, so `touched` may be dereferenced after the first
    // test.
    if (!taker || !CanvasGroup::AllowsInput(*touched))
        return std::nullopt;
    const auto* control = taker->Get<Control>();
    // The touch may land on a part of the object, or on the control that the object belongs to: a
    // label on a button is reached because both lead to the same button. If a popup's button lies
    // over it, the taker is another one and there is no place.
    const bool isMeant = taker->IsInside(object) || taker == TakerOf(&object);
    return isMeant && (!control || control->IsUsable()) ? std::optional(middle) : std::nullopt;
}

std::vector<Object*> Controls()
{
    std::vector<Object*> controls = AllShown(TakesFingers);
    std::erase_if(controls,
                  [](const Object* control)
                  {
                      const std::optional<Vec2> place = Reach(*control);
                      // Reach also accepts a control inside the object. A list with a button in
                      // its middle would pass by that button, so those that don't take the touch
                      // themselves are dropped.
                      return !place || TakerOf(Pointers::FindAt(*place)) != control;
                  });
    return controls;
}

std::vector<Object*> ReadyControls()
{
    const auto isReady = [](const Object& object)
    {
        const auto* control = object.Get<Control>();
        return TakesFingers(object) && !IsFaded(object) && CanvasGroup::AllowsInput(object) &&
               (!control || control->IsUsable());
    };
    return AllActive(isReady);
}

std::vector<Label*> Labels()
{
    std::vector<Label*> labels;
    for (const Object* object : AllShown([](const Object& object) { return object.Get<Label>() != nullptr; }))
    {
        if (auto* label = object->Get<Label>(); label->IsActive() && !WordsOf(*label).empty())
            labels.push_back(label);
    }
    return labels;
}

std::string WordsOf(const Label& label)
{
    // With tags on, "<b>4</b>" reads "4"; tags other than these three stay in the words. Static,
    // since building a regex for each label would be slow.
    static const std::regex TAG("</?(color|size|b)(=[^>]*)?>");
    const std::string& text = label.text;
    const TextStyle& style = label.style;
    return style.tags && text.find('<') != text.npos ? std::regex_replace(text, TAG, "") : text;
}

std::string WordsIn(const Object& object)
{
    std::string words;
    for (const Label* label : object.GetAllInChildren<Label>())
    {
        if (const std::string more = WordsOf(*label); !more.empty() && IsShown(label->GetObject()))
            words += (words.empty() ? "" : " ") + more;
    }
    return words;
}

std::string TopPopup()
{
    const game::QelPopup* popup = Uppermost();
    const std::string name = popup ? ClassName(typeid(*popup)) : "";
    // "game::PopupShop" becomes "PopupShop". Without a colon, or with no popup, npos + 1 is 0 and
    // the name stays as it is.
    return name.substr(name.rfind(':') + 1);
}

std::string PathOf(const Object& object)
{
    return object.Parent() ? PathOf(*object.Parent()) + "/" + object.Name() : object.Name();
}

std::string Describe()
{
    std::string text = "scene: " + World::Current().ActiveScene() + "\npopup: " + TopPopup() + "\ncontrols:";
    for (const Object* control : Controls())
        text += "\n  " + PathOf(*control) + "  " + WordsIn(*control);
    text += "\ntexts:";
    for (const Label* label : Labels())
        text += "\n  " + label->GetObject().Name() + ": " + WordsOf(*label);
    return text;
}

void SavePicture(const std::string& file)
{
    const std::vector<uint8_t> png = Screen::Capture().EncodePng();
    Files::Write(file, {reinterpret_cast<const char*>(png.data()), png.size()});
}
}
