#pragma once

#include "platform/draw/Rect.h"
#include "platform/scene/Behaviour.h"

#include <array>

namespace platform
{
class Canvas;
class LayoutGroup;
struct Border;

inline float Along(Vec2 v, int axis)
{
    return axis == 0 ? v.x : v.y;
}

// What fills a rectangle and knows how large that should be: a text, a picture, a row of children.
class LayoutContent
{
public:
    // In units; the height may depend on the width that the rectangle has now. Axis 0 is x.
    virtual float PreferredSize(int axis) const = 0;

protected:
    ~LayoutContent() = default;
};

// The rectangle of an object on a canvas, kept at the parent's edges by its anchors. The object's
// position is that of the pivot. All sizes and places are valid whenever they are asked for, also
// on hidden objects; they are worked out then, and only after something that they depend on has
// changed.
//
// A rectangle whose size nobody has set is as large as its content. Inside a layout group the
// group places it: anchors that span an axis then mean that it takes the room that is left.
//
// In templates: anchor, pivot, size, margins, at; see README.md.
class UiRect final : public Behaviour, public Placement
{
public:
    // Gives the object's own rectangle; `On` adds one where it is missing.
    static UiRect* Of(const Object& object);
    static UiRect& On(Object& object);

    // ---- What it is
    Vec2 Size() const { return {Side(0), Side(1)}; }
    float Width() const { return Side(0); }
    float Height() const { return Side(1); }
    float Side(int axis) const;
    Rect Area() const; // In the object's own coordinates.
    // The smallest upright box around it in the world, and in another object's coordinates.
    Rect WorldArea() const;
    Rect AreaIn(const Object& other) const;
    bool Contains(Vec2 world) const;
    // What the content would like, whatever size it has now.
    float PreferredSize(int axis) const;

    // ---- What places it
    // Shares of the parent's width and height between which it is held.
    Vec2 AnchorMin() const { return {_axes[0].anchorMin, _axes[1].anchorMin}; }
    Vec2 AnchorMax() const { return {_axes[0].anchorMax, _axes[1].anchorMax}; }
    void SetAnchors(Vec2 min, Vec2 max);
    void SetAnchors(Vec2 point) { SetAnchors(point, point); }
    // A share of its own size. Another pivot leaves the anchored position's numbers as they are.
    Vec2 Pivot() const { return {_axes[0].pivot, _axes[1].pivot}; }
    void SetPivot(Vec2 pivot);
    // The place of the pivot, from its own place between the anchors.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    // How much larger it is than the part of the parent that its anchors span.
    Vec2 SizeDelta() const;
    void SetSizeDelta(Vec2 delta);
    // The ways from the lower left and the upper right anchor to the rectangle's corners.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);
    void SetSize(Vec2 size);
    void SetSize(int axis, float size);
    // Makes it as large as its content on that axis.
    void FitContent(int axis);
    // How far it lies inside of the edges between which its anchors hold it.
    void SetMargins(const Border& margins);
    // For children of a group that are placed by their own anchors.
    void SetIgnoresGroup(bool ignores);

    // ---- News. Whatever tells of its own changes calls this; others needn't.
    void ContentChanged();

    // ---- For the group of the parent
    bool IsInGroup() const;
    bool Spans(int axis) const { return _axes[axis].anchorMin != _axes[axis].anchorMax; }
    float WantedSize(int axis) const;
    // `from` counts from the parent's left or lower edge.
    void PutInGroup(int axis, float from, float size);

    void CopyState(const UiRect& source);

    // ---- Placement
    void Place() override;
    void Moved(const Vec3& position) override;
    void Changed() override;
    void ChildrenChanged() override;

private:
    struct Axis
    {
        float anchorMin = 0.5f;
        float anchorMax = 0.5f;
        float pivot = 0.5f;
        float position = 0;
        float delta = 0;
        bool fitsContent = true;
        // These are worked out, and valid while they aren't old.
        float side = 0;
        float preferred = 0;
        bool sideIsOld = true;
        bool preferredIsOld = true;
        bool childrenAreOld = true;
    };

    float ParentSide(int axis) const;
    float ParentEdge(int axis) const; // The left or lower edge, in the parent's coordinates.
    float Reference(int axis) const;  // Where the pivot lies when the anchored position is 0.
    Canvas* ScreenCanvas() const;     // Its own canvas, if that gives it its size.
    void LookForOthers() const;
    void Arrange(int axis);
    LayoutGroup* Group() const;
    UiRect* Parent() const;

    void SideChanged(int axis);
    void PreferredChanged(int axis);
    void ArrangementChanged(int axis);
    void WishChanged(int axis); // Its own settings have changed.
    void PlaceIsOld();
    template <class Call>
    void ForChildren(Call call) const;

    mutable std::array<Axis, 2> _axes;
    // What else is on its object.
    mutable LayoutGroup* _group = nullptr;
    mutable Canvas* _canvas = nullptr;
    mutable bool _othersAreKnown = false;
    bool _placeIsOld = true;
    bool _ignoresGroup = false;
};
}
