// What templates say of rectangles. Any of these attributes gives an object its UiRect.
#include "platform/scene/template/ObjectAttribute.h"

#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/template/FromText.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/Widget.h"

namespace platform
{
namespace
{
// An edge that a word names: the axis (0 across, 1 upwards) and the share of the way along it, so
// "top" is 1 on axis 1.
struct AnchorWord
{
    std::string_view word;
    int axis;
    float share;
};
constexpr AnchorWord ANCHOR_WORDS[]{
    {"left", 0, 0},
    {"right", 0, 1},
    {"bottom", 1, 0},
    {"top", 1, 1},
};

// Quotes the whole attribute, not just the word that failed, as in: bad anchor "top lfet".
[[noreturn]] void Refuse(std::string_view what, std::string_view text)
{
    throw std::invalid_argument("bad " + std::string(what) + " \"" + std::string(text) + '"');
}

// Calls take for each word between spaces. Doubled spaces give no empty word: in "top  left" the
// second round starts and ends at 4 and is skipped. After the last word end is the text's size, so
// start passes it and the loop stops.
template <class Take>
void ForWords(std::string_view text, Take take)
{
    for (size_t start = 0; start < text.size();)
    {
        const size_t end = std::min(text.find(' ', start), text.size());
        if (end > start)
            take(text.substr(start, end - start));
        start = end + 1;
    }
}

// An axis that no word names is in the middle, or spanned where the text says "stretch".
bool SetAnchor(Object& object, std::string_view text)
{
    UiRect& rect = UiRect::On(object);
    std::array<float, 4> n;
    // Four numbers are the lower left and the upper right anchor: "0 0 1 1" spans both axes. Any
    // other count is read as words.
    if (NumbersFromText(text, n) == 4)
    {
        rect.SetAnchors({n[0], n[1]}, {n[2], n[3]});
        return true;
    }
    std::array<float, 2> min{0.5f, 0.5f};
    std::array<float, 2> max{0.5f, 0.5f};
    std::array<bool, 2> isNamed{};
    bool stretches = false;
    const auto take = [&](std::string_view word)
    {
        const auto* known = std::ranges::find(ANCHOR_WORDS, word, &AnchorWord::word);
        if (known != std::end(ANCHOR_WORDS))
        {
            const auto axis = static_cast<size_t>(known->axis);
            // Both anchors meet at the edge, so the axis isn't spanned. Of two words for one axis
            // the later wins.
            min[axis] = max[axis] = known->share;
            isNamed[axis] = true;
        }
        else if (word == "stretch")
            stretches = true;
        else if (word != "center")
            Refuse("anchor", text);
    };
    ForWords(text, take);
    // Done after all words are read, so their order doesn't matter: "stretch top" and "top
    // stretch" both span 0 to 1 across and stay at 1 upwards.
    for (size_t axis = 0; axis < 2; ++axis)
    {
        if (stretches && !isNamed[axis])
        {
            min[axis] = 0;
            max[axis] = 1;
        }
    }
    rect.SetAnchors({min[0], min[1]}, {max[0], max[1]});
    return true;
}

// "auto" follows the content.
bool SetSize(Object& object, std::string_view text)
{
    UiRect& rect = UiRect::On(object);
    int axis = 0;
    const auto take = [&](std::string_view word)
    {
        if (axis > 1)
            Refuse("size", text);
        // A number for an axis that the anchors span is read but not used, so the anchors must be
        // set before the size. With "stretch top", "200 50" sets only the height.
        if (word == "auto")
            rect.FitContent(axis);
        else if (const auto size = ValueOf<float>(word); !rect.Spans(axis))
            rect.SetSize(axis, size);
        ++axis;
    };
    ForWords(text, take);
    // A third word was refused above; this catches none or one.
    if (axis != 2)
        Refuse("size", text);
    return true;
}

// Margins count from the edges between which the anchors hold it; for one that isn't held so, all four.
bool SetMargins(Object& object, std::string_view text)
{
    UiRect& rect = UiRect::On(object);
    const auto margins = ValueOf<Border>(text);
    // One spanned axis is enough to leave the anchors alone, so they must be set before the
    // margins too.
    if (!rect.Spans(0) && !rect.Spans(1))
        rect.SetAnchors({0, 0}, {1, 1});
    rect.SetMargins(margins);
    return true;
}

// Makes a UiRect only for an object with a widget. Another object without one is left as it is,
// and false says that the place wasn't taken.
bool SetPlace(Object& object, std::string_view text)
{
    UiRect* rect = object.Get<Widget>() ? &UiRect::On(object) : UiRect::Of(object);
    if (rect)
        rect->SetAnchoredPosition(ValueOf<Vec2>(text));
    return rect != nullptr;
}

// Each of these pairs an attribute's name with the function that applies its text.
const ObjectAttribute ANCHOR("anchor", SetAnchor);
const ObjectAttribute PIVOT("pivot",
                            [](Object& object, std::string_view text)
                            {
                                UiRect::On(object).SetPivot(ValueOf<Vec2>(text));
                                return true;
                            });
const ObjectAttribute SIZE("size", SetSize);
const ObjectAttribute MARGINS("margins", SetMargins);
const ObjectAttribute AT("at", SetPlace);
const ObjectAttribute FREE("ignoresGroup",
                           [](Object& object, std::string_view text)
                           {
                               UiRect::On(object).SetIgnoresGroup(ValueOf<bool>(text));
                               return true;
                           });
}
}
