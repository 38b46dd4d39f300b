#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/Watched.h"

namespace platform
{
// Places the children of its object. Hidden children and those that ignore groups don't count.
class LayoutGroup : public Behaviour, public LayoutContent, public Watcher
{
public:
    static void Prepare(Object& object) { UiRect::On(object); }

    Watched<Border> padding{*this}; // left, bottom, right, top
    // Where the children lie when there is more room than they need: shares of width and height.
    Watched<Vec2> align{*this, {0, 1}};

    // Gives every child its place on the axis. The width is settled before the height is asked for.
    virtual void Arrange(int axis) = 0;

protected:
    float Inside(int axis) const; // The side without the padding.
    float PaddingBefore(int axis) const { return axis == 0 ? padding->left : padding->bottom; }
    float Padding(int axis) const;
    template <class Call>
    void ForMembers(Call call) const;
    int MemberCount() const;

    void SettingChanged() override;
};

// Children in one line.
class LineGroup : public LayoutGroup
{
public:
    Watched<float> spacing{*this};
    Watched<bool> isReversed{*this};

    float PreferredSize(int axis) const override;
    void Arrange(int axis) override;

protected:
    explicit LineGroup(int along) : _along(along) {}

private:
    void ArrangeAlong();
    void ArrangeAcross();

    int _along;
};

// Lays its children out from left to right.
class HorizontalGroup final : public LineGroup
{
public:
    HorizontalGroup() : LineGroup(0) {}
};

// Lays its children out from top to bottom.
class VerticalGroup final : public LineGroup
{
public:
    VerticalGroup() : LineGroup(1) {}
};

// Cells of one size, line after line from the upper left.
class GridGroup final : public LayoutGroup
{
public:
    Watched<Vec2> cell{*this, {100, 100}};
    Watched<Vec2> spacing{*this};
    Watched<int> columns{*this}; // 0: as many as the width holds

    float PreferredSize(int axis) const override;
    void Arrange(int axis) override;

private:
    int Columns() const;
    int Lines() const;
};
}
