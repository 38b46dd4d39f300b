/*
 * Changes one coordinate of a rectangle's pivot, anchors, position, offsets or size: the current
 * pair is read, and written back with the other coordinate kept. The setters return the rectangle
 * they were given, so calls can be nested. An anchor type is looked up in a table of spans and
 * then goes through the setters for the lower and the upper anchor.
 */
#include "framework/ui/screen/RectTransformExtension.h"

#include "platform/ui/UiRect.h"

#include <stdexcept>

namespace game::RectTransformExtension
{
using platform::Vec2;

namespace
{
// The lower and the upper anchor of each type.
constexpr Vec2 SPANS_X[]{{0, 0}, {0.5f, 0.5f}, {1, 1}, {0, 1}};
// The enum's value is the index, so the rows have to keep the order of EAnchorTypeY. Y points up:
// TOP is 1, 1 and BOTTOM is 0, 0.
constexpr Vec2 SPANS_Y[]{{1, 1}, {0.5f, 0.5f}, {0, 0}, {0, 1}};

Vec2 SpanOf(std::span<const Vec2> spans, int type)
{
    // An enum may hold any int after a cast, so negative values are refused as well, before the
    // cast to size_t makes them huge.
    if (type < 0 || type >= std::ssize(spans))
        throw std::out_of_range("there is no anchor type " + std::to_string(type));
    return spans[static_cast<size_t>(type)];
}
}

UiRect& SetPivotX(UiRect& rect, float pivot)
{
    rect.SetPivot({pivot, rect.Pivot().y});
    return rect;
}

UiRect& SetPivotY(UiRect& rect, float pivot)
{
    rect.SetPivot({rect.Pivot().x, pivot});
    return rect;
}

UiRect& SetAnchorMinX(UiRect& rect, float anchor)
{
    // Both anchors are set in one call, so the upper one is read and handed back unchanged.
    rect.SetAnchors({anchor, rect.AnchorMin().y}, rect.AnchorMax());
    return rect;
}

UiRect& SetAnchorMinY(UiRect& rect, float anchor)
{
    rect.SetAnchors({rect.AnchorMin().x, anchor}, rect.AnchorMax());
    return rect;
}

UiRect& SetAnchorMaxX(UiRect& rect, float anchor)
{
    rect.SetAnchors(rect.AnchorMin(), {anchor, rect.AnchorMax().y});
    return rect;
}

UiRect& SetAnchorMaxY(UiRect& rect, float anchor)
{
    rect.SetAnchors(rect.AnchorMin(), {rect.AnchorMax().x, anchor});
    return rect;
}

UiRect& SetAnchorTypeX(UiRect& rect, EAnchorTypeX type)
{
    const Vec2 span = SpanOf(SPANS_X, static_cast<int>(type));
    // Here x is the lower anchor and y the upper one, both for the same axis: STRETCH gives 0 and
    // 1.
    return SetAnchorMaxX(SetAnchorMinX(rect, span.x), span.y);
}

UiRect& SetAnchorTypeY(UiRect& rect, EAnchorTypeY type)
{
    const Vec2 span = SpanOf(SPANS_Y, static_cast<int>(type));
    return SetAnchorMaxY(SetAnchorMinY(rect, span.x), span.y);
}

UiRect& SetAnchoredPositionX(UiRect& rect, float position)
{
    rect.SetAnchoredPosition({position, rect.AnchoredPosition().y});
    return rect;
}

UiRect& SetAnchoredPositionY(UiRect& rect, float position)
{
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, position});
    return rect;
}

UiRect& SetOffsetLeft(UiRect& rect, float offset)
{
    rect.SetOffsets({offset, rect.OffsetMin().y}, rect.OffsetMax());
    return rect;
}

UiRect& SetOffsetBottom(UiRect& rect, float offset)
{
    rect.SetOffsets({rect.OffsetMin().x, offset}, rect.OffsetMax());
    return rect;
}

UiRect& SetOffsetRight(UiRect& rect, float offset)
{
    // The parameter counts inwards but the upper offset counts outwards, hence the sign: 20 is
    // stored as -20.
    rect.SetOffsets(rect.OffsetMin(), {-offset, rect.OffsetMax().y});
    return rect;
}

UiRect& SetOffsetTop(UiRect& rect, float offset)
{
    rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, -offset});
    return rect;
}

UiRect& SetSizeDeltaWidth(UiRect& rect, float width)
{
    rect.SetSizeDelta({width, rect.SizeDelta().y});
    return rect;
}

UiRect& SetSizeDeltaHeight(UiRect& rect, float height)
{
    rect.SetSizeDelta({rect.SizeDelta().x, height});
    return rect;
}
}
