/*
 * Tests a pager that scrolls sideways and comes to rest on one of its pages. The fixture builds
 * five pages by hand and starts on page 2; a Hand then presses and releases, with frames run in
 * between, as drags need time. The tests read the page once the pager has settled, or listen to
 * its streams: WillPageChange for a page on its way and DidPageChanged for one that is reached.
 */
#include "platform/draw/Canvas.h"
#include "platform/ui/Picture.h"
#include "platform/ui/ScrollView.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "tests/platform/FreshStart.h"
#include "tests/puzzle/hud/Hand.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using platform::Object;
using testing::Each;
using testing::ElementsAre;

// Five pages as large as the screen.
class PagerTest : public FreshStart
{
protected:
    PagerTest()
    {
        Object& canvas = Object::Create("Canvas");
        canvas.Add<platform::Canvas>();
        Object& view = Object::Create("Pager", &canvas);
        content = &Object::Create("Content", &view);
        for (int i = 0; i < 5; ++i)
            Object::Create("Page", content).Add<platform::Picture>();
        auto& scroll = view.Add<platform::ScrollView>();
        scroll.content = &platform::UiRect::On(*content);
        scroll.isHorizontal = true;
        scroll.isVertical = false;
        pager = &view.Add<HorizontalScrollSnap>();
        // Needs the content and its pages in place already, and makes page 2 the current one.
        pager->InitScroll({720, 1280}, 2, {});
        Frames(3);
    }

    // To the left for a way above 0.
    void Swipe(float way, int frames)
    {
        // Starting near the edge leaves room for the longest swipe, 560, on a screen 720 wide: 660
        // - 560 = 100.
        const float start = way > 0 ? 660 : 60;
        hand.Press({start, 600});
        hand.Press({start - way / 10, 600});
        for (int frame = 1; frame < frames; ++frame)
            hand.Press({start - way, 600});
        hand.Release();
        Frames(90);
    }

    Object* content = nullptr;
    HorizontalScrollSnap* pager = nullptr;
    const Hand hand{[this] { Frames(1); }};
};

TEST_F(PagerTest, TurnsByAFastSwipeOrByMoreThanHalfAPage)
{
    struct Case
    {
        int from;
        float way;
        int frames;
        int to;
    };
    // Below half a page, 360, a swipe must be both quick and long enough: 250 turns the page in 30
    // frames but not in 31, and 190 does not even in 5. 400 turns it even in 60, and past the
    // outer pages there is nowhere to go.
    for (const Case& swipe :
         {Case{2, 250, 30, 3}, Case{2, 250, 31, 2}, Case{2, -250, 5, 1}, Case{2, 190, 5, 2},
          Case{2, 400, 60, 3}, Case{4, 560, 5, 4}, Case{0, -560, 5, 0}})
    {
        pager->JumpToScreen(swipe.from);
        Frames(2);
        Swipe(swipe.way, swipe.frames);
        EXPECT_EQ(pager->CurrentPage(), swipe.to) << swipe.way << " in " << swipe.frames;
        EXPECT_EQ(pager->visibleIndex(), swipe.to);
        EXPECT_FALSE(pager->isMove() || pager->IsLerp());
    }
}

TEST_F(PagerTest, KnowsThatTwoPagesShowDuringADrag)
{
    hand.Press({100, 600});
    hand.Press({120, 600});
    hand.Press({220, 600});
    EXPECT_EQ(pager->visibleIndex(), 1);
    EXPECT_TRUE(pager->isMove());
}

TEST_F(PagerTest, WaitsForTheLastFingerThatHoldsIt)
{
    for (const int finger : {1, 2})
        for (const float x : {600.f, 580.f, 500.f})
            hand.Press({x, 300.f * static_cast<float>(finger)}, finger);
    hand.Release(2);
    Frames(60);
    EXPECT_TRUE(pager->isMove());
    hand.Release(1);
    Frames(90);
    EXPECT_FALSE(pager->isMove());
}

TEST_F(PagerTest, NamesAPageOnlyWhileItIsActiveAndItsArrivalOnce)
{
    std::vector<int> coming;
    std::vector<int> reached;
    pager->WillPageChange.Subscribe([&](int page) { coming.push_back(page); });
    pager->DidPageChanged.Subscribe([&](int page) { reached.push_back(page); });
    content->Child(4).SetActive(false);
    // An inactive page and the indices 5 and -1, outside the five pages, must announce nothing.
    pager->GoToScreen(4);
    pager->GoToScreen(5);
    pager->JumpToScreen(-1);
    Frames(5);
    EXPECT_TRUE(coming.empty());

    content->Child(4).SetActive(true);
    Frames(90);
    pager->GoToScreen(4);
    Frames(5);
    EXPECT_FALSE(coming.empty());
    EXPECT_THAT(coming, Each(4));
    EXPECT_THAT(reached, ElementsAre(4));
}

TEST_F(PagerTest, NamesAPageBeforeItsArrivalAlsoWhereOneFrameLeadsAllTheWay)
{
    std::vector<std::string> heard;
    pager->WillPageChange.Subscribe([&](int) { heard.emplace_back("will"); });
    pager->DidPageChanged.Subscribe([&](int) { heard.emplace_back("did"); });
    pager->Scrolled.Subscribe([&](int index) { content->Child(index).SetActive(true); }); // as the lobby does
    content->Child(3).SetActive(false);
    pager->GoToScreen(3);
    // A single frame of 0.3 seconds covers the whole way, so the inactive page is switched on and
    // reached within the same frame.
    Frames(1, 0.3);
    EXPECT_THAT(heard, ElementsAre("will", "did"));
}

TEST_F(PagerTest, StaysOnAPageWhenTheCurrentOneIsTakenAway)
{
    pager->JumpToScreen(4);
    // The last page goes while it is the current one, so the pager has to fall back to index 3.
    pager->RemoveChild(4)->Destroy();
    Frames(2);
    EXPECT_EQ(pager->ScreenCount(), 4);
    EXPECT_EQ(pager->CurrentScreen(), 3);
    EXPECT_FALSE(pager->isMove());
}
}
}
