/*
 * Checks lists that make cells just for the lines in view and use them again while the content
 * moves. The fixture builds a canvas, a view, a viewport and a content object, puts a scroll view
 * and a list on them and steers the list through counts, refreshes, scrolling and simulated drags.
 * Cells and lists write each bind, recycle and reload to one shared text, so its order can be
 * compared. Upright lists, sideways lists and lists with rows of several kinds share the fixture,
 * and a last test puts a list inside a pager.
 */
#include "framework/ui/lists/QELHorizontalTableView.h"
#include "framework/ui/lists/QELMuiltVerticalTableView.h"
#include "framework/ui/lists/ScrollRectEx.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"
#include "tests/platform/ui/Player.h"

#include <gmock/gmock.h>

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game
{
// Notes what happens to its cells: "r3" is item 3 being bound, "-" a cell that goes, "+" a reload.
struct Log
{
    std::string text;
    // Hands out the text and empties it, so that each check sees what has happened since the one
    // before.
    std::string Take() { return std::exchange(text, {}); }
};
static Log notes;

class NoteCell : public QELBaseTableViewCell
{
public:
    void OnRecycle() override { notes.text += "- "; }
    void OnReload() override { notes.text += "+ "; }
};
FIELDS(NoteCell)

template <class View>
class NoteList : public View
{
public:
    // Counts how often the list reports that its set of cells in use has changed.
    int changes = 0;

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override
    {
        // Just the item's index is noted. The tests look at the cell itself through the list.
        notes.text += "r" + std::to_string(index) + " ";
    }
    void UpdateEnableCellDic() override { ++changes; }
};
using VerticalList = NoteList<QELVerticalTableView>;
using HorizontalList = NoteList<QELHorizontalTableView>;
using MixedList = NoteList<QELMuiltVerticalTableView>;

namespace
{
// A view of 300 x 300 in the middle of the screen, with cells of 100 x 100.
template <class List>
class ListTest : public Player
{
protected:
    static constexpr Vec2 VIEW{300, 300};

    // The view is still inactive here, so tests can set up spacing, borders and templates before
    // Show wakes the list. The notes are static and may hold text from the test before, so they
    // are emptied first.
    ListTest()
    {
        notes.Take();
        canvas.Add<Canvas>();
        view.Add<Picture>().showsBox = true;
        UiRect::On(view).SetSize(VIEW);
        UiRect::On(viewport).SetSize(VIEW);
        scroll.viewport = &UiRect::On(viewport);
        scroll.content = &UiRect::On(content);
        list._templateCell = &MakeCell({100, 100});
        SetBasis(list._basis);
    }
    // The cell becomes a child of content, as the cells that the list makes do. It therefore
    // counts in CellObjects, which takes off no more than the one template.
    QELBaseTableViewCell& MakeCell(Vec2 size)
    {
        Object& object = Object::Create("cell", &content);
        UiRect::On(object).SetSize(size);
        return object.Add<NoteCell>();
    }
    void SetBasis(EOrientationBasis basis)
    {
        // Indexed by the value of the basis, so the order must follow the enum. Anchors and pivot
        // lie on the same edge, which makes an anchored position of 0 the beginning of the list.
        constexpr Vec2 EDGES[]{{0.5f, 1}, {0.5f, 0}, {0, 0.5f}, {1, 0.5f}};
        list._basis = basis;
        UiRect::On(content).SetAnchors(EDGES[static_cast<int>(basis)]);
        UiRect::On(content).SetPivot(EDGES[static_cast<int>(basis)]);
        UiRect::On(content).SetSize(VIEW);
    }
    // Activates first, then gives the count, then refreshes. The notes of this first fill are
    // dropped, so tests start with an empty text.
    void Show(int count)
    {
        view.SetActive(true);
        list.SetTotalCellCount(count);
        list.Refresh();
        notes.Take();
    }
    // Callers take the front as the first line in view and the back as the last, so this relies on
    // the list handing out its lines in ascending order.
    std::vector<int> Lines() const
    {
        std::vector<int> lines;
        for (const auto& [line, cells] : list.GetEnabledTableViewCell())
            lines.push_back(line);
        return lines;
    }
    // Turns a distance from the beginning into a position of the content, whose sign depends on
    // the edge: 100 becomes (0, 100) for TOP, (0, -100) for BOTTOM and (100, 0) for RIGHT. The
    // list sees the change in the frame that follows.
    void ScrollTo(float distance)
    {
        const bool isUpright =
            list._basis == EOrientationBasis::TOP || list._basis == EOrientationBasis::BOTTOM;
        const bool isForward =
            list._basis == EOrientationBasis::TOP || list._basis == EOrientationBasis::RIGHT;
        const float way = isForward ? distance : -distance;
        UiRect::On(content).SetAnchoredPosition(isUpright ? Vec2{0, way} : Vec2{way, 0});
        Frames(1);
    }
    int CellObjects() const { return content.ChildCount() - 1; } // Leaves out the template.

    // Each object is the parent of the next, so the order of these members matters. The view is
    // created inactive and its components wait for Show.
    Object& canvas = Object::Create("canvas");
    Object& view = Object::Create("view", &canvas, false);
    Object& viewport = Object::Create("Viewport", &view);
    Object& content = Object::Create("Content", &viewport);
    ScrollRectEx& scroll = view.Add<ScrollRectEx>();
    List& list = view.Add<List>();
};

using VerticalTest = ListTest<VerticalList>;

// A finger flicks through a long list. In each frame, every line in view has its cell, and no other.
TEST_F(VerticalTest, OnlyVisibleLinesHaveCells)
{
    Show(10'000);
    const Vec2 start = MiddleOf(view);
    for (int frame = 0; frame < 1200; ++frame)
    {
        // 60 frames make one flick: the finger moves 60 units a frame for eight frames, lets go,
        // and the content coasts for the rest. 1200 frames are 20 flicks.
        const int step = frame % 60;
        if (step < 8)
            Input::Current().Touch(1, start + Vec2{0, static_cast<float>(step) * 60});
        else if (step == 8)
            Input::Current().Release(1);
        Frames(1);
        const int first = static_cast<int>(list.currentContentLocation() / 100);
        const int last = static_cast<int>(std::ceil((list.currentContentLocation() + VIEW.y) / 100)) - 1;
        ASSERT_EQ(Lines().front(), first) << frame;
        ASSERT_EQ(Lines().back(), last) << frame;
        const auto isActive = [](const Object* cell) { return cell->IsActive(); };
        // The template is a child of content too and has to stay inactive, or this count would be
        // one too high.
        ASSERT_EQ(std::ranges::count_if(content.Children(), isActive), last - first + 1) << frame;
    }
    EXPECT_GT(Lines().front(), 100);
    // More than 100 lines have gone by with no more than 8 cells, so cells are used again and not
    // made anew.
    EXPECT_LE(CellObjects(), 8);
}

TEST_F(VerticalTest, ALineComesAndGoesWithItsCell)
{
    Show(20);
    const auto cell = list.GetEnabledTableViewCell().at(0)[0];
    ScrollTo(100); // Line 0 touches the edge.
    EXPECT_EQ(notes.Take(), "- r3 ");
    EXPECT_THAT(Lines(), ElementsAre(1, 2, 3));
    EXPECT_EQ(list.GetEnabledTableViewCell().at(3)[0], cell);
    ScrollTo(110);
    EXPECT_EQ(notes.Take(), "r4 ");
    ScrollTo(100);
    ScrollTo(110);
    EXPECT_EQ(notes.Take(), "- r4 ");
    EXPECT_EQ(CellObjects(), 4);
}

TEST_F(VerticalTest, RefreshRecyclesThenBindsThenReloads)
{
    Show(2);
    const auto cell = list.GetEnabledTableViewCell().at(1)[0];
    const int changes = list.changes;
    list.Refresh();
    EXPECT_EQ(notes.Take(), "- - r0 r1 + + ");
    EXPECT_EQ(list.GetEnabledTableViewCell().at(1)[0], cell);
    EXPECT_EQ(list.changes, changes + 1);
    EXPECT_TRUE(cell->GetObject().IsActive());
}

// The lists of a page that nobody has opened yet are like this.
TEST_F(VerticalTest, WhatAHiddenListIsGivenItShowsWhenItOpens)
{
    // The view is inactive at this point, so the list has to keep the count and fill itself once
    // it wakes.
    list.ShowFromStart(20);
    view.SetActive(true);
    Frames(1);
    EXPECT_THAT(Lines(), ElementsAre(0, 1, 2));
}

TEST_F(VerticalTest, CellsOfLostLinesStayUntilTheNextRefresh)
{
    Show(20);
    ScrollTo(600);
    list.SetTotalCellCount(5);
    list.OnLateFrame();
    EXPECT_THAT(Lines(), ElementsAre(6, 7, 8));
    list.Refresh();
    Frames(60); // The content comes back to its end.
    EXPECT_EQ(Lines().back(), 4);
    list.Clear();
    EXPECT_THAT(Lines(), IsEmpty());
    // Clear drops the count as well as the cells, or this refresh would bring the lines back.
    list.Refresh();
    EXPECT_THAT(Lines(), IsEmpty());
}

TEST_F(VerticalTest, LinesHoldSeveralCells)
{
    list._cellCountPerLine = 0; // 0 means 1.
    list._cellSpace = {10, 20};
    Show(0);
    EXPECT_EQ(list._cellCountPerLine, 1);
    list.SetCellCountInBlock(3);
    list.SetTotalCellCount(7);
    // 7 items at 3 a line need 3 lines: 3 * 100 and two gaps of 20.
    EXPECT_EQ(list.contentSize(), 340);
    list.Refresh();
    EXPECT_EQ(notes.Take(), "r0 r1 r2 r3 r4 r5 r6 + + + + + + + ");
    const float places[]{-110, 0, 110};
    for (int place = 0; place < 3; ++place)
        EXPECT_EQ(list.GetPosition(2, place), (Vec2{places[place], -240}));
    EXPECT_EQ(list.GetEnabledTableViewCell().at(2).size(), 1);
}

TEST_F(VerticalTest, BordersAndHeaderCellsTakeRoom)
{
    list._cellSpace = {0, 10};
    list._frontBorder = list._backBorder = 20;
    list._customCells = {&MakeCell({300, 40}), &MakeCell({300, 60})};
    Show(5);
    // The border of 20 and three steps of 100 + 10. The whole is 20 + 5 * 100 + 4 * 10 + 20 = 580.
    EXPECT_EQ(list.GetPosition(3, 0).y, -350);
    EXPECT_EQ(list.contentSize(), 580);
    list.Refresh(std::array{1, 7, 0});
    EXPECT_EQ(list.GetPosition(0, 0).y, -140);
    EXPECT_EQ(list._customCells[1]->rectTransfrom().AnchoredPosition().y, -20);
    EXPECT_EQ(list._customCells[0]->rectTransfrom().AnchoredPosition().y, -90);
    EXPECT_EQ(list.GetCustomCellFirstPosition(1).y, -40);
    EXPECT_EQ(list.GetCustomCellPosition(2), Vec2());
    EXPECT_EQ(list.contentSize(), 700);
    list.LocateCell(1, QELBaseTableView::ERangeAnchor::BACK);
    EXPECT_EQ(list.currentContentLocation(), 190);
    list.LocateCell(0, QELBaseTableView::ERangeAnchor::FRONT);
    EXPECT_EQ(list.currentContentLocation(), 0); // The header cells stay in view.
    list.Refresh();
    // A refresh that names no header cells hides those shown before.
    EXPECT_FALSE(list._customCells[0]->GetObject().IsActive());
}

TEST_F(VerticalTest, AListMayGrowUpwards)
{
    SetBasis(EOrientationBasis::BOTTOM);
    Show(20);
    EXPECT_THAT(Lines(), ElementsAre(0, 1, 2, 3)); // The last only touches the edge.
    // Positions grow upwards from the lower edge, so going forward moves the content down and its
    // position below 0.
    EXPECT_EQ(list.GetPosition(2, 0).y, 200);
    list.LocateCell(10, QELBaseTableView::ERangeAnchor::FRONT);
    EXPECT_EQ(UiRect::On(content).AnchoredPosition().y, -1000);
}

TEST_F(VerticalTest, LocatesLines)
{
    using enum QELBaseTableView::ERangeAnchor;
    list._frontBorder = 20;
    Show(20);
    struct Case
    {
        int line;
        QELBaseTableView::ERangeAnchor anchor;
        float location;
    };
    const Case cases[]{{5, FRONT, 500}, {5, CENTER, 420},  {5, BACK, 320},
                       {0, BACK, 0},    {19, FRONT, 1720}, {99, CENTER, 1720}};
    for (const Case& test : cases)
    {
        int calls = 0;
        list.LocateCell(test.line, test.anchor, 0, [&] { ++calls; });
        EXPECT_EQ(list.currentContentLocation(), test.location) << test.line;
        // Without a duration the call is made before LocateCell returns.
        EXPECT_EQ(calls, 1);
    }
    int calls = 0;
    // Starts from 1720, where the last case has left the list. Inertia is off on the way, so that
    // it can't work against the movement, and comes back at the end.
    list.LocateCell(0, FRONT, 0.5f, [&] { ++calls; });
    Frames(15);
    EXPECT_LT(list.currentContentLocation(), 1720);
    EXPECT_GT(list.currentContentLocation(), 0);
    EXPECT_FALSE(scroll.hasInertia);
    Frames(20);
    EXPECT_EQ(list.currentContentLocation(), 0);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(scroll.hasInertia);
}

TEST_F(VerticalTest, LinesFlyIn)
{
    Show(20);
    int calls = 0;
    list.EnableInitTween(0.3f, 0.1f, Ease::LINEAR, [&] { ++calls; });
    list.Refresh();
    // Scrolling is locked while lines are in flight and free again once the last has landed.
    EXPECT_FALSE(list.ScrollEnabled());
    Frames(10);
    // Looks the cell up anew each time, as a line may have another cell after a refresh.
    const auto place = [this](int line)
    { return list.GetEnabledTableViewCell().at(line)[0]->rectTransfrom().AnchoredPosition().y; };
    EXPECT_EQ(place(0), 0);
    EXPECT_LT(place(2), -50);
    EXPECT_GT(place(2), -200);
    Frames(35);
    EXPECT_EQ(place(2), -200);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(list.ScrollEnabled());
}

TEST_F(VerticalTest, ARefreshEndsTheFlight)
{
    Show(20);
    int calls = 0;
    list.EnableInitTween(0.3f, 0.1f, Ease::LINEAR, [&] { ++calls; });
    list.Refresh();
    Frames(5);
    list.Refresh();
    // Ending the flight early still makes its call, once, so whoever waits for it is not left
    // waiting. The places are right a frame later.
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(list.ScrollEnabled());
    Frames(1);
    EXPECT_EQ(list.GetEnabledTableViewCell().at(2)[0]->rectTransfrom().AnchoredPosition().y, -200);
}

TEST_F(VerticalTest, MovesItsContentInTheTimeThatTheWayTakes)
{
    Show(1000);
    // The time grows with the way, but far less than in proportion. The checks leave two frames to
    // either side: not there after 28, there after 32.
    const std::pair<float, int> cases[]{{-2000, 30}, {-52'000, 180}};
    for (const auto& [place, frames] : cases)
    {
        bool isThere = false;
        list.MoveContentRectY([&] { isThere = true; }, place, Ease::LINEAR);
        Frames(frames - 2);
        EXPECT_FALSE(isThere);
        Frames(4);
        EXPECT_TRUE(isThere);
    }
}

// ---- Sideways

class HorizontalTest : public ListTest<HorizontalList>
{
protected:
    HorizontalTest()
    {
        list._isAutoLocation = true;
        // As wide as the view, so each line fills it. This has to be done before Show makes cells
        // from the template.
        UiRect::On(list._templateCell->GetObject()).SetSize({300, 100}); // Its lines are pages.
    }
};

TEST_F(HorizontalTest, DragsEndOnAPage)
{
    Show(10);
    EXPECT_EQ(list.GetPosition(2, 0), (Vec2{600, 0}));
    // Each drag starts where the one before ended. A way of 40 is enough to turn the page, while
    // one of 14 falls back to where it was. The last two lead from 300 to 300 and from 300 to 0.
    const std::pair<float, float> cases[]{{-40, 300}, {-200, 600}, {60, 300}, {14, 300}, {100, 0}};
    for (const auto& [way, location] : cases)
    {
        Drag(MiddleOf(view), {way, 0});
        EXPECT_FLOAT_EQ(list.currentContentLocation(), location) << way;
    }
}

TEST_F(HorizontalTest, AListMayBeginAtTheRight)
{
    SetBasis(EOrientationBasis::RIGHT);
    Show(10);
    // The list runs to the left from the right edge, so dragging to the right goes forward.
    EXPECT_EQ(list.GetPosition(2, 0).x, -600);
    Drag(MiddleOf(view), {100, 0});
    EXPECT_FLOAT_EQ(list.currentContentLocation(), 300);
    EXPECT_THAT(Lines(), testing::Contains(1));
}

// ---- Rows of several kinds

class MixedTest : public ListTest<MixedList>
{
protected:
    // One template for each kind of row. The third number of a CellData is the index into this
    // array.
    MixedTest() { list._tempCellArray = {&MakeCell({300, 50}), &MakeCell({300, 120})}; }
    void Show(std::vector<CellData> rows)
    {
        view.SetActive(true);
        // Taken before the rows are moved, since the order in which arguments are evaluated is not
        // fixed. This Show hides the one of the base and leaves the notes as they are.
        const int count = static_cast<int>(rows.size());
        list.SetTotalCellCount(count, std::move(rows));
        list.Refresh();
    }
};

TEST_F(MixedTest, RowsHaveTheirOwnHeights)
{
    // The height comes from the row and not from the template: the last row is 80 high although
    // its kind has a template of 50.
    Show({{300, 50, 0}, {300, 120, 1}, {300, 80, 0}});
    EXPECT_EQ(list.GetPosition(1, 0), (Vec2{0, -50}));
    EXPECT_EQ(list.GetPosition(2, 0).y, -170);
    // The rows make up 250, but the content is not made smaller than the view.
    EXPECT_EQ(list.contentSize(), 300);
    EXPECT_EQ(list.GetEnabledTableViewCell().at(1)[0]->cellNumber, 1);
    bool isCalled = false;
    // Row 3 does not exist. This list drops the request, call included, where the plain vertical
    // one goes to its end.
    list.LocateCell(3, QELBaseTableView::ERangeAnchor::FRONT, 0, [&] { isCalled = true; });
    EXPECT_FALSE(isCalled);
}

TEST_F(MixedTest, CellsServeTheirOwnKindAlone)
{
    std::vector<CellData> rows(4, {300, 120, 0});
    rows.resize(8, {300, 120, 1});
    Show(rows);
    const auto first = list.GetEnabledTableViewCell().at(0)[0];
    ScrollTo(600);
    for (const auto& [line, cells] : list.GetEnabledTableViewCell())
        EXPECT_EQ(cells[0]->height(), 120) << line;
    // The lines in view are now all of kind 1, so this cell of kind 0 has to wait unused, though
    // it has the same height.
    EXPECT_FALSE(first->GetObject().IsActive());

    list.IsUpdateLock = true;
    // While locked, the list keeps the lines it had even though its content has moved. It catches
    // up in the first frame after the lock.
    ScrollTo(0);
    EXPECT_THAT(Lines(), ElementsAre(5, 6, 7));
    list.IsUpdateLock = false;
    Frames(1);
    EXPECT_THAT(Lines(), ElementsAre(0, 1, 2));
}

// ---- Drags of others

TEST_F(VerticalTest, PassesDragsAcrossItToThePagerAround)
{
    Object& page = Object::Create("page", &canvas);
    Object& pageContent = Object::Create("content", &page);
    UiRect::On(page).SetSize(VIEW);
    UiRect::On(pageContent).SetSize({900, 300});
    auto& pager = page.Add<ScrollView>();
    pager.content = &UiRect::On(pageContent);
    pager.isHorizontal = true;
    pager.isVertical = false;
    pager.elasticity = 0;
    // The list now lies on the pager's content, so a drag that begins on the list could belong to
    // either of them.
    view.SetParent(&pageContent);
    Show(20);
    int ends = 0;
    scroll.OnScrollRectExEndDrag().Subscribe(view, [&](const PointerEvent&) { ++ends; });

    struct Case
    {
        Vec2 way;
        bool movesPager;
    };
    // The larger part of the way decides: mostly sideways goes to the pager, mostly upright to the
    // list. With equal parts the list keeps the drag.
    const Case cases[]{{{-60, -15}, true}, {{15, 60}, false}, {{30, 30}, false}};
    for (const Case& test : cases)
    {
        const float before = UiRect::On(pageContent).AnchoredPosition().x;
        const float listBefore = list.currentContentLocation();
        Drag(MiddleOf(view), test.way);
        EXPECT_EQ(UiRect::On(pageContent).AnchoredPosition().x != before, test.movesPager);
        EXPECT_EQ(list.currentContentLocation() != listBefore, !test.movesPager);
        EXPECT_FALSE(scroll.isDrag);
    }
    // The end is reported for all three drags, also for the one that moved the pager.
    EXPECT_EQ(ends, 3);
}
}
}
