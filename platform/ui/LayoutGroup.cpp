/*
 * Measures the children of an object and places them, one axis at a time. PreferredSize adds up
 * what the members want, and Arrange hands each its offset and side through PutInGroup, counted
 * from the left or the bottom. Lines share spare room among spanning children or shift by align;
 * grids give each member the same cell. A grid's height depends on how many columns its width
 * holds, so the width must be settled first.
 */
#include "platform/ui/LayoutGroup.h"

#include "platform/scene/template/Fields.h"

#include <cmath>

namespace platform
{
FIELDS(LayoutGroup, padding, align)
FIELDS(LineGroup, spacing, isReversed)
FIELDS(HorizontalGroup)
FIELDS(VerticalGroup)
FIELDS(GridGroup, cell, spacing, columns)

// ---- LayoutGroup

template <class Call>
void LayoutGroup::ForMembers(Call call) const
{
    for (const Object* child : GetObject().Children())
    {
        UiRect* rect = UiRect::Of(*child);
        if (rect && rect->IsInGroup())
            call(*rect);
    }
}

int LayoutGroup::MemberCount() const
{
    int count = 0;
    ForMembers([&count](const UiRect&) { ++count; });
    return count;
}

float LayoutGroup::Padding(int axis) const
{
    return axis == 0 ? padding->left + padding->right : padding->bottom + padding->top;
}

float LayoutGroup::Inside(int axis) const
{
    return UiRect::On(GetObject()).Side(axis) - Padding(axis);
}

void LayoutGroup::SettingChanged()
{
    // Without a rectangle there is nothing to lay out again.
    if (UiRect* rect = UiRect::Of(GetObject()))
        rect->Changed();
}

// ---- LineGroup

float LineGroup::PreferredSize(int axis) const
{
    float sum = 0;
    float largest = 0;
    ForMembers(
        [&](const UiRect& child)
        {
            const float wanted = child.WantedSize(axis);
            sum += wanted + spacing;
            largest = std::max(largest, wanted);
        });
    // The sum has one spacing too many, after the last child: three of 50 with spacing 10 give
    // 180, less 10 is 170. The maximum keeps an empty line from going below 0. Across the line the
    // largest child decides.
    return Padding(axis) + (axis == _along ? std::max(0.f, sum - spacing) : largest);
}

void LineGroup::Arrange(int axis)
{
    if (axis == _along)
        ArrangeAlong();
    else
        ArrangeAcross();
}

// What is left, or lacks, goes to the children whose anchors span the line.
void LineGroup::ArrangeAlong()
{
    int spanning = 0;
    ForMembers([&](const UiRect& child) { spanning += child.Spans(_along); });
    // The full side, padding included, because PreferredSize includes it too.
    const float whole = Inside(_along) + Padding(_along);
    const float spare = whole - PreferredSize(_along);
    // With 300 inside, two children of 50 and spacing 10, spare is 190. If one of them spans, it
    // becomes 240 and the line uses all 300; if none does, the line uses 110 and align places it.
    const float share = spanning ? spare / static_cast<float>(spanning) : 0;
    const float used = spanning ? Inside(_along) : Inside(_along) - spare;

    // Counted from where the line begins: the left, or the top.
    const float before = _along == 0 ? padding->left : padding->top;
    // align counts upwards, but a column begins at the top, so its share is turned round: 1 gives
    // no shift.
    const float alignment = _along == 0 ? align->x : 1 - align->y;
    const float start = before + (spanning ? 0 : spare * alignment);
    float next = 0;
    ForMembers(
        [&](UiRect& child)
        {
            const float wanted = child.WantedSize(_along);
            const float side = child.Spans(_along) ? std::max(0.f, wanted + share) : wanted;
            // Reversed, places count back from the end of the used length: of two children of 50
            // with spacing 10, the first gets 60 and the second 0.
            const float from = start + (isReversed ? used - next - side : next);
            // A column's offset is counted from the top and turned into one from the bottom here:
            // 10 down in 200, with a side of 30, gives 160.
            child.PutInGroup(_along, _along == 0 ? from : whole - from - side, side);
            next += side + spacing;
        });
}

void LineGroup::ArrangeAcross()
{
    const int across = 1 - _along;
    const float inside = Inside(across);
    ForMembers(
        [&](UiRect& child)
        {
            const float side = child.Spans(across) ? inside : child.WantedSize(across);
            const float from = PaddingBefore(across) + (inside - side) * Along(align, across);
            child.PutInGroup(across, from, side);
        });
}

// ---- GridGroup

int GridGroup::Columns() const
{
    if (columns > 0)
        return columns;
    const float step = cell->x + spacing->x;
    // The last column needs no spacing after it, so one is added to the width: 320 with cells of
    // 100 and spacing 10 gives 330 / 110 = 3. The 0.01 keeps a rounding error from losing a column
    // that just fits.
    return step > 0 ? std::max(1, static_cast<int>((Inside(0) + spacing->x + 0.01f) / step)) : 1;
}

int GridGroup::Lines() const
{
    // Rounded up: 7 members in 3 columns take 3 lines.
    return (MemberCount() + Columns() - 1) / Columns();
}

float GridGroup::PreferredSize(int axis) const
{
    // Without a set number, the wanted width is that of one column, since Columns would need the
    // very width being asked for.
    const int count = axis == 1 ? Lines() : std::max<int>(columns, 1);
    const float step = Along(cell, axis) + Along(spacing, axis);
    return Padding(axis) + std::max(0.f, static_cast<float>(count) * step - Along(spacing, axis));
}

void GridGroup::Arrange(int axis)
{
    const int perLine = Columns();
    const int count = axis == 0 ? std::min(perLine, MemberCount()) : Lines();
    const float step = Along(cell, axis) + Along(spacing, axis);
    const float spare = Inside(axis) - (static_cast<float>(count) * step - Along(spacing, axis));
    const float start = PaddingBefore(axis) + spare * Along(align, axis);
    int member = 0;
    ForMembers(
        [&](UiRect& child)
        {
            // Lines fill from the top, but places count from the bottom: with 3 lines of 3, member
            // 0 gets place 2 and member 6 place 0.
            const int place = axis == 0 ? member % perLine : count - 1 - member / perLine;
            child.PutInGroup(axis, start + static_cast<float>(place) * step, Along(cell, axis));
            ++member;
        });
}
}
