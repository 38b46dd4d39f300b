/*
 * Keeps the size and place of a rectangle as stored wishes plus cached results. Setters store a
 * wish and mark results old, and the marks spread down to children and up to a parent with a
 * layout group. Reading goes the other way: Side asks the screen canvas, the parent's group, the
 * parent's side or the content, and Place turns anchors, pivot and anchored position into the
 * object's position. The axes are handled apart, except that a new width also makes the preferred
 * height old.
 */
#include "platform/ui/UiRect.h"

#include "platform/draw/Canvas.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/LayoutGroup.h"

namespace platform
{
FIELDS(UiRect)

namespace
{
// Takes all four corners, since after a rotation or mirroring any of them can be the outermost.
Rect BoxAround(const Affine& place, const Rect& area)
{
    const Vec2 corners[] = {place * Vec3(area.x, area.y), place * Vec3(area.Right(), area.y),
                            place * Vec3(area.x, area.Top()), place * Vec3(area.Right(), area.Top())};
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, bottom, right - left, top - bottom};
}
}

UiRect* UiRect::Of(const Object& object)
{
    return dynamic_cast<UiRect*>(object.GetPlacement());
}

UiRect& UiRect::On(Object& object)
{
    UiRect* own = Of(object);
    return own ? *own : object.Add<UiRect>();
}

// ---- What it is

Rect UiRect::Area() const
{
    const Vec2 size = Size();
    // The pivot is the origin: 100 wide with a pivot of 0.25 runs from -25 to 75.
    return {-size.x * _axes[0].pivot, -size.y * _axes[1].pivot, size.x, size.y};
}

Rect UiRect::WorldArea() const
{
    return BoxAround(GetObject().World(), Area());
}

Rect UiRect::AreaIn(const Object& other) const
{
    return BoxAround(other.World().Inverse() * GetObject().World(), Area());
}

bool UiRect::Contains(Vec2 world) const
{
    return Area().Contains(GetObject().World().Inverse() * Vec3(world));
}

// The largest wish among the enabled contents counts; without any it is 0.
float UiRect::PreferredSize(int axis) const
{
    Axis& a = _axes[axis];
    if (std::exchange(a.preferredIsOld, false))
    {
        a.preferred = 0;
        for (const Behaviour* behaviour : GetObject().Behaviours())
        {
            const auto* content = dynamic_cast<const LayoutContent*>(behaviour);
            if (content && behaviour->IsEnabled())
                a.preferred = std::max(a.preferred, content->PreferredSize(axis));
        }
    }
    return a.preferred;
}

// ---- What places it

void UiRect::SetAnchors(Vec2 min, Vec2 max)
{
    for (int axis = 0; axis < 2; ++axis)
    {
        _axes[axis].anchorMin = Along(min, axis);
        _axes[axis].anchorMax = Along(max, axis);
        WishChanged(axis);
    }
}

void UiRect::SetPivot(Vec2 pivot)
{
    for (int axis = 0; axis < 2; ++axis)
    {
        _axes[axis].pivot = Along(pivot, axis);
        WishChanged(axis);
    }
}

Vec2 UiRect::AnchoredPosition() const
{
    return Vec2(GetObject().Position()) - Vec2{Reference(0), Reference(1)};
}

void UiRect::SetAnchoredPosition(Vec2 position)
{
    Side(0); // A group that still has to place it must not do so afterwards.
    Side(1);
    _axes[0].position = position.x;
    _axes[1].position = position.y;
    PlaceIsOld();
}

Vec2 UiRect::SizeDelta() const
{
    // Worked out from the real side, not read from `delta`, so it also holds where the content or
    // a group gave the size. A side of 120 in a parent of 200 with anchors at 0.25 and 0.75 gives
    // 120 - 100 = 20.
    const auto delta = [this](int axis)
    { return Side(axis) - ParentSide(axis) * (_axes[axis].anchorMax - _axes[axis].anchorMin); };
    return {delta(0), delta(1)};
}

void UiRect::SetSizeDelta(Vec2 delta)
{
    for (int axis = 0; axis < 2; ++axis)
    {
        _axes[axis].delta = Along(delta, axis);
        // Otherwise WantedSize would go on giving the content's size instead of `delta`.
        _axes[axis].fitsContent = false;
        WishChanged(axis);
    }
}

// The anchored position minus what of the size lies below the pivot.
Vec2 UiRect::OffsetMin() const
{
    return AnchoredPosition() - SizeDelta() * Pivot();
}

Vec2 UiRect::OffsetMax() const
{
    return OffsetMin() + SizeDelta();
}

void UiRect::SetOffsets(Vec2 min, Vec2 max)
{
    SetSizeDelta(max - min);
    SetAnchoredPosition(min + (max - min) * Pivot());
}

void UiRect::SetSize(Vec2 size)
{
    SetSize(0, size.x);
    SetSize(1, size.y);
}

void UiRect::SetSize(int axis, float size)
{
    Axis& a = _axes[axis];
    // Between spanning anchors only the difference is stored: 150 in a parent of 200 with anchors
    // at 0 and 1 becomes -50. The side then follows the parent when that grows.
    a.delta = Spans(axis) ? size - ParentSide(axis) * (a.anchorMax - a.anchorMin) : size;
    a.fitsContent = false;
    WishChanged(axis);
}

void UiRect::FitContent(int axis)
{
    _axes[axis].fitsContent = true;
    WishChanged(axis);
}

// Leaves an axis alone whose anchors coincide, as there are no two edges to keep away from. With
// 10 on the left, 30 on the right and a pivot of 0.5, `delta` is -40 and `position` 10 - 20 = -10;
// in a parent of 200 the rectangle is 160 wide and starts 10 from the left.
void UiRect::SetMargins(const Border& margins)
{
    const auto set = [this](int axis, float low, float high)
    {
        if (!Spans(axis))
            return;
        Axis& a = _axes[axis];
        a.delta = -low - high;
        a.position = low + a.delta * a.pivot;
        WishChanged(axis);
    };
    set(0, margins.left, margins.right);
    set(1, margins.bottom, margins.top);
}

void UiRect::SetIgnoresGroup(bool ignores)
{
    _ignoresGroup = ignores;
    Changed();
}

void UiRect::CopyState(const UiRect& source)
{
    for (int axis = 0; axis < 2; ++axis)
    {
        const Axis& from = source._axes[axis];
        // The fields not named here take their defaults, so the cached results of this rectangle
        // count as old and none of the source's are taken over.
        _axes[axis] = {.anchorMin = from.anchorMin,
                       .anchorMax = from.anchorMax,
                       .pivot = from.pivot,
                       .position = from.position,
                       .delta = from.delta,
                       .fitsContent = from.fitsContent};
    }
    SetIgnoresGroup(source._ignoresGroup);
}

// ---- Working it out. Whoever reads a value that is old first has those worked out on which it
// depends. So what depends on an old value is old itself, and marking can stop there.

void UiRect::LookForOthers() const
{
    // That there is no group or canvas is remembered as well, until Changed has them looked up
    // again.
    if (std::exchange(_othersAreKnown, true))
        return;
    _group = GetObject().Get<LayoutGroup>();
    _canvas = GetObject().Get<Canvas>();
}

LayoutGroup* UiRect::Group() const
{
    LookForOthers();
    // Only the pointer is kept; whether the group is enabled is asked each time.
    return _group && _group->IsEnabled() ? _group : nullptr;
}

UiRect* UiRect::Parent() const
{
    const Object* parent = GetObject().Parent();
    return parent ? Of(*parent) : nullptr;
}

bool UiRect::IsInGroup() const
{
    const UiRect* parent = Parent();
    return !_ignoresGroup && GetObject().IsActiveSelf() && parent && parent->Group();
}

Canvas* UiRect::ScreenCanvas() const
{
    LookForOthers();
    return _canvas && !_canvas->IsNested() ? _canvas : nullptr;
}

// The first case that fits decides, so a screen canvas beats a group, and a group beats the
// anchors. With a parent of 200, anchors at 0 and 1 and a `delta` of -40, the last but one gives
// 160.
float UiRect::Side(int axis) const
{
    Axis& a = _axes[axis];
    if (!a.sideIsOld)
        return a.side;

    // The group's branch assigns nothing here: it counts on the group to write `side` through
    // PutInGroup.
    if (const Canvas* screen = ScreenCanvas())
        a.side = Along(screen->Size(), axis);
    else if (IsInGroup())
        Parent()->Arrange(axis);
    else if (Spans(axis))
        a.side = ParentSide(axis) * (a.anchorMax - a.anchorMin) + a.delta;
    else
        a.side = WantedSize(axis);
    a.sideIsOld = false;
    return a.side;
}

// With spanning anchors `delta` is a difference to the parent's part and no size, so the content's
// wish stands in for it.
float UiRect::WantedSize(int axis) const
{
    const Axis& a = _axes[axis];
    return a.fitsContent || Spans(axis) ? PreferredSize(axis) : a.delta;
}

float UiRect::ParentSide(int axis) const
{
    // A parent without a rectangle can still be a screen canvas, whose size then counts. Failing
    // that the side is 0, and anchors make no difference.
    if (const UiRect* parent = Parent())
        return parent->Side(axis);
    const Object* parent = GetObject().Parent();
    const auto* canvas = parent ? parent->Get<Canvas>() : nullptr;
    return canvas && !canvas->IsNested() ? Along(canvas->Size(), axis) : 0;
}

float UiRect::ParentEdge(int axis) const
{
    const UiRect* parent = Parent();
    // A canvas without a rectangle counts as having its origin in the middle.
    return -ParentSide(axis) * (parent ? parent->_axes[axis].pivot : 0.5f);
}

float UiRect::Reference(int axis) const
{
    const Axis& a = _axes[axis];
    // In a parent of 200 with a central pivot, anchors at 0 and 0.5 and an own pivot of 0.5 give
    // -100 + 200 * 0.25 = -50.
    return ParentEdge(axis) + ParentSide(axis) * std::lerp(a.anchorMin, a.anchorMax, a.pivot);
}

void UiRect::Arrange(int axis)
{
    // The flag goes down before the group starts, so a child that is asked for its side meanwhile
    // doesn't start it again. Side comes here only if IsInGroup holds, so there is a group.
    if (std::exchange(_axes[axis].childrenAreOld, false))
        Group()->Arrange(axis);
}

void UiRect::PutInGroup(int axis, float from, float size)
{
    Axis& a = _axes[axis];
    a.side = size;
    a.sideIsOld = false;
    // Stored relative to the child's own anchors, so that Place can treat it like any other. With
    // a parent of 200, central pivots and anchors, `from` 10 and `size` 40, it is -100 + 10 + 20 -
    // 0 = -70.
    a.position = ParentEdge(axis) + from + a.pivot * size - Reference(axis);
}

void UiRect::Place()
{
    if (!std::exchange(_placeIsOld, false) || ScreenCanvas())
        return;
    Side(0); // Its group may have to place it first.
    Side(1);
    const float z = GetObject().Position().z;
    GetObject().PlaceAt({Reference(0) + _axes[0].position, Reference(1) + _axes[1].position, z});
}

// The reverse of Place: the object was given a position, from which the anchored one is derived.
// The sides come first, because a group still at work would overwrite `position` through
// PutInGroup.
void UiRect::Moved(const Vec3& position)
{
    if (ScreenCanvas())
        return;
    Side(0);
    Side(1);
    _axes[0].position = position.x - Reference(0);
    _axes[1].position = position.y - Reference(1);
    _placeIsOld = false;
}

// ---- News

template <class Call>
void UiRect::ForChildren(Call call) const
{
    for (const Object* child : GetObject().Children())
    {
        if (UiRect* rect = Of(*child))
            call(*rect);
    }
}

void UiRect::PlaceIsOld()
{
    _placeIsOld = true;
    GetObject().PlaceChanged();
}

void UiRect::SideChanged(int axis)
{
    Axis& a = _axes[axis];
    if (std::exchange(a.sideIsOld, true))
        return;
    // The preferred height may rest on the width; nothing goes back from height to width, which
    // keeps this from running in a circle.
    if (axis == 0)
        PreferredChanged(1);
    a.childrenAreOld = true;
    ForChildren(
        [this, axis](UiRect& child)
        {
            // Even a child of fixed size has to move, since its reference point is derived from
            // this side. Its own side only changes if it spans the axis or a group shares out the
            // room.
            child.PlaceIsOld();
            if (child.Spans(axis) || Group())
                child.SideChanged(axis);
        });
}

void UiRect::PreferredChanged(int axis)
{
    Axis& a = _axes[axis];
    // The mark is set in any case, but it goes no further where a fixed size hides what the
    // content would like.
    if (std::exchange(a.preferredIsOld, true) || !(a.fitsContent || Spans(axis)))
        return;
    if (UiRect* parent = Parent(); parent && parent->Group())
        parent->ArrangementChanged(axis);
    else if (!Spans(axis))
        SideChanged(axis);
}

void UiRect::WishChanged(int axis)
{
    SideChanged(axis);
    PlaceIsOld();
    if (UiRect* parent = Parent(); parent && parent->Group())
        parent->ArrangementChanged(axis);
}

// Unlike SideChanged, this reaches the children even if this rectangle's own side is old already
// or stays the same.
void UiRect::ArrangementChanged(int axis)
{
    PreferredChanged(axis);
    _axes[axis].childrenAreOld = true;
    ForChildren(
        [axis](UiRect& child)
        {
            child.PlaceIsOld();
            child.SideChanged(axis);
        });
}

void UiRect::ContentChanged()
{
    PreferredChanged(0);
    PreferredChanged(1);
}

void UiRect::Changed()
{
    // A group or canvas may have come or gone, so the kept pointers can't be relied on.
    _othersAreKnown = false;
    for (int axis = 0; axis < 2; ++axis)
    {
        // Has to reach the children by itself: after CopyState the side is old already, and
        // SideChanged would stop before them.
        ArrangementChanged(axis);
        WishChanged(axis);
    }
}

void UiRect::ChildrenChanged()
{
    // Without a group, siblings have no influence on each other's places.
    if (!Group())
        return;
    ArrangementChanged(0);
    ArrangementChanged(1);
}
}
