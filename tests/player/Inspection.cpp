#include "tests/player/Inspection.h"

#include "platform/device/Display.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/World.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextField.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "tests/player/Sight.h"

#include <regex>

namespace player
{
using namespace platform;

namespace
{
constexpr float SLACK = 2;

bool LeavesItsBox(const Label& label)
{
    if (label.GetObject().GetInParents<TextField>())
        return false; // it slides in its window
    TextStyle fitted = label.style;
    fitted.size = label.Block().FittedSize();
    fitted.leastSize = 0;
    const TextBlock block(label.text, fitted);
    const Vec2 box = label.Size();
    const bool isTooWide = !fitted.wraps && block.PreferredWidth() > box.x + SLACK;
    // A line's height has some air above and below its letters.
    return isTooWide || block.PreferredHeight(box.x + SLACK) > box.y + SLACK + fitted.size / 4;
}

bool IsRaw(const std::string& words)
{
    static const std::regex KEY_OR_PLACEHOLDER(R"(\b[A-Z][A-Z0-9]*(_[A-Z0-9]+)+\b|\{[0-9a-z_]+[:}])");
    return std::regex_search(words, KEY_OR_PLACEHOLDER);
}

// A label without a box of its own has the picture that it lies on.
bool LeavesItsGround(const Label& label)
{
    const Object* ground = label.GetObject().Parent();
    if (!ground->Get<Picture>())
        return false;
    const Rect area = Sight::AreaOf(label.GetObject());
    const float written = area.width * std::min(1.f, label.PreferredWidth() / label.Size().x);
    return written > Sight::AreaOf(*ground).width + SLACK;
}

// What fills the screen, as the dark behind a popup does, is no button. Those of a list may scroll into the
// area.
bool LeavesSafeArea(const Object& control)
{
    const Rect safe = Display::Current().SafeArea();
    const Rect area = Sight::AreaOf(control);
    if (area.width + SLACK >= safe.width && area.height >= safe.height / 2)
        return false;
    const auto* list = control.GetInParents<ScrollView>();
    const bool leavesSides = area.x + SLACK < safe.x || area.Right() - SLACK > safe.Right();
    const bool leavesEnds = area.y + SLACK < safe.y || area.Top() - SLACK > safe.Top();
    return (leavesSides && !(list && list->isHorizontal)) || (leavesEnds && !(list && list->isVertical));
}

// A finger that comes down there can't turn the pager's pages, though nothing lies over them: what does, as
// bars and popups, has a canvas of its own.
bool LosesSwipe(const Object& pager, Vec2 place)
{
    const Object* touched = Pointers::FindAt(place);
    if (touched && touched->IsInside(pager))
        return !CanvasGroup::AllowsInput(*touched) && CanvasGroup::AllowsInput(pager);
    return !touched || touched->GetInParents<Canvas>() == pager.GetInParents<Canvas>();
}

bool LosesSwipes(const Object& pager)
{
    constexpr float STEP = 80; // pixels
    const Rect area = Sight::AreaOf(pager);
    const Rect screen{0, 0, Screen::Size().x, Screen::Size().y};
    for (float x = area.x + STEP / 2; x < area.Right(); x += STEP)
    {
        for (float y = area.y + STEP / 2; y < area.Top(); y += STEP)
        {
            if (screen.Contains({x, y}) && LosesSwipe(pager, {x, y}))
                return true;
        }
    }
    return false;
}

std::vector<const Object*> Pagers()
{
    std::vector<const Object*> pagers;
    for (const Object* root : World::Current().Roots())
    {
        for (const auto* pager : root->GetAllInChildren<game::HorizontalScrollSnap>())
            pagers.push_back(&pager->GetObject());
    }
    return pagers;
}
}

std::vector<std::string> InspectScreen()
{
    std::vector<std::string> flaws;
    for (const Label* label : Sight::Labels())
    {
        const std::string words = Sight::WordsOf(*label);
        const std::string where = Sight::PathOf(label->GetObject()) + " \"" + words + "\"";
        if (LeavesItsBox(*label) || LeavesItsGround(*label))
            flaws.push_back("leaves its box: " + where);
        if (IsRaw(words))
            flaws.push_back("no text for a player: " + where);
    }
    for (const Object* control : Sight::ReadyControls())
    {
        if (LeavesSafeArea(*control))
            flaws.push_back("outside of the safe area: " + Sight::PathOf(*control));
    }
    for (const Object* pager : Pagers())
    {
        if (LosesSwipes(*pager))
            flaws.push_back("loses swipes: " + Sight::PathOf(*pager));
    }
    return flaws;
}
}
