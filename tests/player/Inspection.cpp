#include "tests/player/Inspection.h"

#include "platform/device/Display.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextField.h"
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

bool LeavesSafeArea(const Object& control)
{
    const Rect safe = Display::Current().SafeArea();
    const Rect area = Sight::AreaOf(control);
    const bool isBackdrop = area.width >= safe.width - SLACK;
    const auto* list = control.GetInParents<ScrollView>();
    const bool isAbove = area.Top() > safe.Top() + SLACK || area.y < safe.y - SLACK;
    const bool isBeside = area.x < safe.x - SLACK || area.Right() > safe.Right() + SLACK;
    return !isBackdrop && (isBeside || (isAbove && !(list && list->isVertical)));
}
}

std::vector<std::string> InspectScreen()
{
    std::vector<std::string> flaws;
    for (const Label* label : Sight::Labels())
    {
        const std::string words = Sight::WordsOf(*label);
        const std::string where = Sight::PathOf(label->GetObject()) + " \"" + words + "\"";
        if (LeavesItsBox(*label))
            flaws.push_back("leaves its box: " + where);
        if (IsRaw(words))
            flaws.push_back("no text for a player: " + where);
    }
    for (const Object* control : Sight::Controls())
    {
        if (LeavesSafeArea(*control))
            flaws.push_back("outside of the safe area: " + Sight::PathOf(*control));
    }
    return flaws;
}
}
