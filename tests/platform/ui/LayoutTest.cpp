/*
 * Places rectangles by anchors, groups and text and compares their areas with numbers worked out
 * by hand. No test steps the world: each answer must already take the last change into account,
 * whether that was a size, a child's state or the order of children. Most expected places are
 * counted from the parent's lower left corner through `In`.
 */
#include "platform/draw/Canvas.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/LayoutGroup.h"

#include <gtest/gtest.h>

using namespace platform;

namespace
{
class LayoutTest : public testing::Test
{
protected:
    static UiRect& Add(UiRect& parent, Vec2 size, const char* name = "child")
    {
        UiRect& rect = UiRect::On(Object::Create(name, &parent.GetObject()));
        rect.SetSize(size);
        return rect;
    }
    // Where it lies, counted from the parent's lower left corner.
    static Rect In(const UiRect& parent, const UiRect& rect)
    {
        // `AreaIn` counts from the parent's origin, its middle here. In a panel of 400 x 200 the
        // area starts at -200, -100, so a child at -40, -25 comes out as 160, 75.
        const Rect area = rect.AreaIn(parent.GetObject());
        return {area.x - parent.Area().x, area.y - parent.Area().y, area.width, area.height};
    }

    World world;
    Object& canvas = Object::Create("canvas");
    Canvas& screen = canvas.Add<Canvas>();
    UiRect& panel = UiRect::On(Object::Create("panel", &canvas));
};

TEST_F(LayoutTest, AnchorsHoldARectangleWhileItsParentChanges)
{
    struct Case
    {
        const char* name;
        Vec2 min, max, pivot, position, delta;
        Rect before; // In a parent of 400 x 200.
        Rect after;  // In a parent of 600 x 300.
    };
    // With equal anchors, `delta` is the size; with anchors apart, it is added to the span between
    // them. So -40 on a width of 400 gives 360. The upper right corner ends 20 short of 400, at
    // 380, and being 100 wide starts at 280.
    const Case cases[]{
        {"middle",
         {0.5f, 0.5f},
         {0.5f, 0.5f},
         {0.5f, 0.5f},
         {10, 0},
         {100, 50},
         {160, 75, 100, 50},
         {260, 125, 100, 50}},
        {"upper right corner",
         {1, 1},
         {1, 1},
         {1, 1},
         {-20, -10},
         {100, 50},
         {280, 140, 100, 50},
         {480, 240, 100, 50}},
        {"all edges",
         {0, 0},
         {1, 1},
         {0.5f, 0.5f},
         {0, 0},
         {-40, -20},
         {20, 10, 360, 180},
         {20, 10, 560, 280}},
        {"the top edge", {0, 1}, {1, 1}, {0.5f, 1}, {0, 0}, {0, 60}, {0, 140, 400, 60}, {0, 240, 600, 60}},
    };
    for (const Case& c : cases)
    {
        SCOPED_TRACE(c.name);
        panel.SetSize({400, 200});
        UiRect& rect = Add(panel, {});
        rect.SetAnchors(c.min, c.max);
        rect.SetPivot(c.pivot);
        rect.SetSizeDelta(c.delta);
        rect.SetAnchoredPosition(c.position);
        EXPECT_EQ(In(panel, rect), c.before);
        // Just the parent changes. Position and delta must stay as set while the area follows the
        // anchors.
        panel.SetSize({600, 300});
        EXPECT_EQ(In(panel, rect), c.after);
        EXPECT_EQ(rect.AnchoredPosition(), c.position);
        EXPECT_EQ(rect.SizeDelta(), c.delta);
    }
}

TEST_F(LayoutTest, APositionSetByHandCountsFromTheAnchorsOn)
{
    panel.SetSize({400, 200});
    UiRect& rect = Add(panel, {100, 50});
    rect.SetAnchors({1, 1});
    // Counted from the panel's middle, where the anchor lies at 200, 100; hence -100, -50. At a
    // width of 600 the anchor moves to 300 and x to 200, while the depth is kept.
    rect.GetObject().SetPosition({100, 50, -3});
    EXPECT_EQ(rect.AnchoredPosition(), Vec2(-100, -50));
    panel.SetSize({600, 200});
    EXPECT_EQ(rect.GetObject().Position(), Vec3(200, 50, -3));
}

TEST_F(LayoutTest, AWidgetStaysWhereItIsOnAnotherCanvas)
{
    panel.SetSize({400, 200});
    UiRect& rect = Add(panel, {100, 50});
    rect.SetAnchoredPosition({30, 40});
    const Rect place = rect.WorldArea();
    UiRect& other = UiRect::On(Object::Create("other", &canvas));
    other.SetAnchoredPosition({0, 300});
    // With `true` the place on the screen is kept and the anchored position is worked out anew.
    // The way back must therefore give 30, 40 again.
    rect.GetObject().SetParent(&other.GetObject(), true);
    EXPECT_EQ(rect.WorldArea(), place);
    rect.GetObject().SetParent(&panel.GetObject(), true);
    EXPECT_EQ(rect.AnchoredPosition(), Vec2(30, 40));
}

TEST_F(LayoutTest, ALineGivesWhatIsLeftToTheChildThatSpansIt)
{
    panel.SetSize({400, 100});
    auto& line = panel.GetObject().Add<HorizontalGroup>();
    line.spacing = 10;
    // Left, bottom, right and top, as the expected areas show.
    line.padding = Border{20, 5, 30, 15};
    UiRect& first = Add(panel, {50, 40});
    UiRect& wide = Add(panel, {});
    // Anchors apart in both directions make it take what is left: 400 less 50 of padding, 110 for
    // the others and two gaps of 10 is 220 wide, and 100 less 20 is 80 high.
    wide.SetAnchors({0, 0}, {1, 1});
    UiRect& last = Add(panel, {60, 40});
    EXPECT_EQ(In(panel, first), Rect(20, 45, 50, 40));
    EXPECT_EQ(In(panel, wide), Rect(80, 5, 220, 80));
    EXPECT_EQ(In(panel, last), Rect(310, 45, 60, 40));

    // Whatever changes shows in the next answer.
    first.GetObject().SetActive(false);
    // The hidden child gives up its 50 and one gap. A last child of 100 then leaves 240, and
    // without it the whole 350 is free.
    EXPECT_EQ(wide.Width(), 280);
    last.SetSize({100, 40});
    EXPECT_EQ(wide.Width(), 240);
    last.GetObject().SetAsFirstSibling();
    EXPECT_EQ(In(panel, wide).x, 130);
    last.GetObject().Destroy();
    EXPECT_EQ(wide.Width(), 350);
}

TEST_F(LayoutTest, AGroupGrowsWithItsContent)
{
    auto& outer = panel.GetObject().Add<VerticalGroup>();
    outer.spacing = 10;
    UiRect& row = UiRect::On(Object::Create("row", &panel.GetObject()));
    // A group in a group: the row's size comes from its children and in turn counts in the
    // panel's.
    row.GetObject().Add<HorizontalGroup>();
    UiRect& a = Add(row, {50, 40});
    Add(row, {70, 60});
    UiRect& below = Add(panel, {200, 30});
    // The wider child gives the 200; the heights 60 and 30 and the gap make 100. Later the row is
    // the wider one, with 150 + 70.
    EXPECT_EQ(panel.Size(), Vec2(200, 100));
    EXPECT_EQ(In(panel, row), Rect(0, 40, 120, 60));
    a.SetSize({150, 90});
    EXPECT_EQ(panel.Size(), Vec2(220, 130));
    EXPECT_EQ(In(panel, below).y, 0);
}

TEST_F(LayoutTest, AGridFillsLinesFromTheUpperLeft)
{
    // Three cells of 100 and two gaps of 10 take 320, so a fourth has no room and starts the next
    // line, at 400 - 100 - 20 - 100 = 180.
    panel.SetSize({330, 400});
    auto& grid = panel.GetObject().Add<GridGroup>();
    grid.spacing = Vec2{10, 20};
    std::vector<UiRect*> cells;
    for (int i = 0; i < 4; ++i)
        cells.push_back(&Add(panel, {}));
    EXPECT_EQ(In(panel, *cells[0]), Rect(0, 300, 100, 100));
    EXPECT_EQ(In(panel, *cells[2]), Rect(220, 300, 100, 100));
    EXPECT_EQ(In(panel, *cells[3]), Rect(0, 180, 100, 100));
    // Fits the height alone, to two lines and the gap between them: 220.
    panel.FitContent(1);
    EXPECT_EQ(panel.Height(), 220);
}

// Lists do this when they size their rows before they show them.
TEST_F(LayoutTest, AHiddenTextTellsItsHeight)
{
    Object& row = Object::Create("row", &canvas, false);
    auto& label = row.Add<Label>();
    label.text = "One line";
    // The height of one line, kept as the measure for the wrapped text. No frame has run and the
    // row is inactive, so it must be worked out on asking.
    const float line = label.GetRect().Height();
    EXPECT_GT(line, 0);
    // Sets the width alone; the height is left to follow from the text.
    label.GetRect().SetSize(0, 200);
    label.text = "아주 긴 글은 여러 줄로 나뉘고 그만큼 높아진다. It takes more lines.";
    EXPECT_GE(label.GetRect().Height(), 3 * line - 3);
    const float height = label.GetRect().Height();
    label.GetRect().SetSize(0, 2000);
    EXPECT_LT(label.GetRect().Height(), height);
}

TEST_F(LayoutTest, ACloneKeepsItsOwnPlaceAmongNewNeighbours)
{
    panel.SetSize({400, 200});
    UiRect& rect = Add(panel, {100, 50});
    rect.SetAnchors({1, 0.5f});
    rect.SetAnchoredPosition({-60, 0});
    // The copy keeps anchors and position, not the place on the screen. At a width of 800 its
    // middle is at 740, so it starts at 690. Resizing it must leave the original alone.
    UiRect& copy = Clone(rect, &panel.GetObject());
    panel.SetSize({800, 200});
    EXPECT_EQ(In(panel, copy), Rect(690, 75, 100, 50));
    copy.SetSize({10, 10});
    EXPECT_EQ(rect.Size(), Vec2(100, 50));
}

TEST_F(LayoutTest, CanvasEdgesFollowTheScreen)
{
    panel.SetAnchors({0, 0}, {1, 1});
    panel.SetMargins({});
    EXPECT_EQ(panel.Size(), Vec2(720, 1280));
    // The screen stays 720 x 1280 but is now counted in units twice as large, so a panel without
    // margins measures half as many.
    screen.SetReference({360, 640});
    EXPECT_EQ(panel.Size(), Vec2(360, 640));
}
}
