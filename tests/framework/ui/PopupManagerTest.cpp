#include "PopupStage.h"

#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/output/Window.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"

#include <gmock/gmock.h>

using namespace game;
using platform::Button;
using platform::Object;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class PopupManagerTest : public PopupStage
{
protected:
    static constexpr int WHOLE_CLIP = 30; // frames
};

TEST_F(PopupManagerTest, StacksPopupsWithTheDimmerBehindThem)
{
    EXPECT_EQ(popups.topSortingOrder(), 100);
    DimmedPopup& first = Open("first");
    EXPECT_EQ(first.sortingOrder(), 50);
    EXPECT_EQ(DimmerOrder(), 47);
    DimmedPopup& second = Open("second");
    EXPECT_EQ(second.sortingOrder(), 100);
    EXPECT_EQ(DimmerOrder(), 97);
    PlainPopup& plain = Open<PlainPopup>("plain");
    EXPECT_EQ(plain.sortingOrder(), 150);
    EXPECT_EQ(DimmerOrder(), 97);
    EXPECT_EQ(popups.GetPopup<HookedPopup>(), &first);
    EXPECT_TRUE(popups.Has(typeid(PlainPopup)));
    EXPECT_FALSE(popups.Has(typeid(HookedPopup)));

    plain.Close(true, false);
    EXPECT_EQ(DimmerOrder(), 99);
    second.Close(true, false);
    EXPECT_EQ(DimmerOrder(), 49);
    first.Close(true, false);
    EXPECT_EQ(DimmerOrder(), 0);
    EXPECT_THAT(log, ElementsAre("plain", "second", "first"));
}

TEST_F(PopupManagerTest, TheDimmerShowsAlsoByItself)
{
    popups.SetVisibleDimmed(true);
    Frames(WHOLE_CLIP);
    EXPECT_FLOAT_EQ(popups.dimmedImg->GetColor().a, 0.8f);

    DimmedPopup& popup = Open("popup", {}, true);
    Frames(WHOLE_CLIP);
    popup.Close();
    Frames(5);
    EXPECT_LT(popups.dimmedImg->GetColor().a, 0.7f); // It leaves together with the last popup.
}

TEST_F(PopupManagerTest, APopupGrowsDarkBelowTheNextOneAndIsNotUncoveredAfterIt)
{
    const auto dimmed = [this] { return popups.dimmedImg->GetColor().a; };
    Open("lower");
    Frames(WHOLE_CLIP);
    DimmedPopup& upper = Open("upper", {}, true);
    Frames(1);
    EXPECT_LT(dimmed(), 0.4f);
    Frames(WHOLE_CLIP);
    EXPECT_FLOAT_EQ(dimmed(), 0.8f);

    upper.Close();
    for (int frame = 0; frame < WHOLE_CLIP && popups.displayedPopupCount() > 1; ++frame)
        Frames(1);
    EXPECT_EQ(DimmerOrder(), 49);
    EXPECT_FLOAT_EQ(dimmed(), 0.8f);
}

TEST_F(PopupManagerTest, WhatOpenedWithoutTheDimmerIsLightAgainAfterAPopupOverIt)
{
    Open<PlainPopup>("plain");
    DimmedPopup& upper = Open("upper", {}, true);
    Frames(WHOLE_CLIP);
    EXPECT_FLOAT_EQ(popups.dimmedImg->GetColor().a, 0.8f);
    upper.Close();
    Frames(WHOLE_CLIP);
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    EXPECT_EQ(popups.dimmedImg->GetColor().a, 0);
}

TEST_F(PopupManagerTest, TheScreenStaysDarkBetweenTwoPopupsThatFollowEachOther)
{
    const auto dark = [this] { return popups.dimmedImg->GetColor().a; };
    DimmedPopup& first = Open("first", {}, true);
    first.isFollowed = true;
    Frames(WHOLE_CLIP);
    first.Close();
    while (!popups.hasNoPopup())
    {
        EXPECT_FLOAT_EQ(dark(), 0.8f);
        Frames(1);
    }
    EXPECT_FALSE(popups.dimmedImg->GetObject().IsActive()); // It would take touches.
    Frames(3);
    EXPECT_FLOAT_EQ(dark(), 0.8f);
    DimmedPopup& second = Open("second", {}, true);
    for (int frame = 0; frame < WHOLE_CLIP; ++frame)
    {
        Frames(1);
        EXPECT_FLOAT_EQ(dark(), 0.8f);
    }
    second.isFollowed = true;
    second.Close();
    Frames(2 * WHOLE_CLIP);
    EXPECT_EQ(dark(), 0); // None has followed.
}

TEST_F(PopupManagerTest, TakesInputOnlyBetweenItsClips)
{
    DimmedPopup& popup = Open("closed", {}, true);
    popup.postOpen = [&] { log.push_back("open"); };
    EXPECT_FALSE(popup.IsReady());
    popups.OnClickDimmed();
    EXPECT_FALSE(popup.OnAndroidBackbutton());
    Frames(WHOLE_CLIP);
    EXPECT_TRUE(popup.IsReady());
    popups.OnClickDimmed();
    EXPECT_FALSE(popup.IsReady());
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    Frames(WHOLE_CLIP);
    EXPECT_TRUE(popups.hasNoPopup());
    EXPECT_THAT(log, ElementsAre("open", "closed"));
    EXPECT_THAT(sounds, ElementsAre("popup_open@sfx_ui", "popup_close@sfx_ui"));
}

TEST_F(PopupManagerTest, TakesNoSecondTapThatWasMeantForWhatLayBelow)
{
    Open();
    const platform::Vec2 place = MiddleOf(*popups.topPopup()->GetObject().Find("Background/BTN_exit"));
    popups.Clear();
    Object& canvas = Object::Create("Screen");
    canvas.Add<platform::Canvas>().Follow(popups.viewCamera.Get());
    Object& button = Object::Create("Button", &canvas);
    button.Add<platform::Picture>().GetRect().SetSize({100, 100});
    button.Add<Button>().Clicks().Subscribe([this](Button*) { Open("", {}, true); });
    button.SetWorldPosition(place);

    struct Case
    {
        int frames;
        platform::Vec2 way;
        bool isMeant;
    };
    for (const auto& [frames, way, isMeant] :
         {Case{24, {}, false}, Case{24, {20, 20}, false}, Case{24, {0, 300}, true}, Case{32, {}, true}})
    {
        SCOPED_TRACE(std::to_string(frames) + " " + std::to_string(way.y));
        platform::Input::Current().Touch(7, {5, 5}); // The thumb of the hand that holds the phone.
        Tap(place);
        ASSERT_EQ(popups.displayedPopupCount(), 1);
        Frames(frames);
        ASSERT_TRUE(popups.topPopup()->IsReady());
        Tap(place + way);
        EXPECT_EQ(popups.topPopup()->isClosed(), isMeant);
        popups.Clear();
        Frames(WHOLE_CLIP);
    }
}

TEST_F(PopupManagerTest, AppearsWhenItsPicturesAreThere)
{
    const platform::Window window({"test", 720, 1280});
    const platform::Sprite scene = platform::Sprite::Load("Popups/Scenes/treasure");
    DimmedPopup* popup = nullptr;
    const auto addScene = [&](DimmedPopup& created)
    {
        popup = &created;
        Object::Create("Scene", created.GetObject().Find("Background")).Add<platform::Picture>().sprite =
            scene;
    };
    popups.Show<DimmedPopup>(addScene);
    const auto& group = *popup->GetObject().Find("Background")->Get<platform::CanvasGroup>();
    ASSERT_TRUE(scene.Texture().IsToPreload());
    while (scene.Texture().IsToPreload())
    {
        EXPECT_EQ(group.Alpha(), 0);
        Frames(1);
    }
    Frames(30);
    EXPECT_EQ(group.Alpha(), 1);
    EXPECT_TRUE(popup->IsReady());
}

TEST_F(PopupManagerTest, HandsBackTheTableWithItsResults)
{
    const HashtablePtr given = QELCommon::Hash("count", 3);
    HashtablePtr back;
    popups.Show<DimmedPopup>(
        [](DimmedPopup& popup)
        { popup.prevOpen = [&popup] { popup.SetParam("result", popup.GetParam<int>("count") + 1); }; },
        [&](const HashtablePtr& param) { back = param; }, given);
    const QelPopup& popup = *popups.topPopup();
    EXPECT_EQ(popup.GetParam<std::string>("absent"), "");
    popups.topPopup()->CloseNow();
    EXPECT_EQ(back, given);
    EXPECT_EQ(*back->Find<int>("result"), 4);
}

TEST_F(PopupManagerTest, WholeNumbersConvertAndOtherMismatchesAreNamed)
{
    const QelPopup& popup = Open(
        "", QELCommon::Hash("id", int64_t{7}, "size", size_t{2}, "huge", int64_t{1} << 40, "part", 1.5f));
    EXPECT_EQ(popup.GetParam<int>("id"), 7);
    EXPECT_EQ(popup.GetParam<int64_t>("size"), 2);
    EXPECT_EQ(popup.GetParam<float>("id"), 7);
    EXPECT_THROW(popup.GetParam<int>("huge"), std::invalid_argument);
    EXPECT_THROW(popup.GetParam<bool>("id"), std::invalid_argument);
    EXPECT_THAT([&] { popup.GetParam<int>("part"); },
                testing::ThrowsMessage<std::invalid_argument>(
                    testing::StrEq("DimmedPopup: the parameter \"part\" is no int")));
}

TEST_F(PopupManagerTest, TheCrossPromotionLiesOverTheStack)
{
    popups.ShowXPromoPopup();
    EXPECT_TRUE(popups.IsActiveXPromoPopup());
    EXPECT_EQ(DimmerOrder(), -1);
    auto& overlay = *popups.GetObject().GetInChildren<XPromoOverlay>();
    overlay.OnClose();
    EXPECT_FALSE(popups.dimmedCanvas->GetObject().IsActive());

    Open("first");
    Open("second");
    popups.ShowXPromoPopup();
    EXPECT_EQ(overlay.Get<platform::Canvas>()->sorting.order, 101);
    EXPECT_EQ(DimmerOrder(), 100);
    EXPECT_EQ(overlay.shows, 2);
    const auto orderOfOverlay = [&] { return overlay.Get<platform::Canvas>()->sorting.order; };
    popups.topPopup()->CloseNow();
    EXPECT_EQ(DimmerOrder(), orderOfOverlay() - 1) << "it stays behind the overlay";

    QelPopup& alert = Open("alert");
    EXPECT_GT(alert.sortingOrder(), orderOfOverlay());
    EXPECT_GT(DimmerOrder(), orderOfOverlay());
    alert.CloseNow();
    EXPECT_EQ(DimmerOrder(), orderOfOverlay() - 1);
    popups.topPopup()->CloseNow();
    EXPECT_EQ(DimmerOrder(), orderOfOverlay() - 1);
    EXPECT_TRUE(popups.dimmedCanvas->GetObject().IsActive());
    popups.CloseXPromoPopup();
    EXPECT_FALSE(popups.dimmedCanvas->GetObject().IsActive());

    popups.ShowXPromoPopup();
    popups.Clear();
    EXPECT_FALSE(popups.IsActiveXPromoPopup());
}

// ---- Popups that act inside their own hooks and callbacks

TEST_F(PopupManagerTest, ClosingALowerOneClosesAllAboveIt)
{
    DimmedPopup& first = Open("first");
    DimmedPopup& second = Open("second");
    Open("third");
    second.Close(); // It is still on its way out.
    EXPECT_EQ(popups.displayedPopupCount(), 3);
    first.Close(true, false);
    EXPECT_TRUE(popups.hasNoPopup());
    EXPECT_EQ(DimmerOrder(), 0);
    EXPECT_THAT(log, ElementsAre("third", "second", "first"));
    Frames(WHOLE_CLIP);
    EXPECT_EQ(log.size(), 3u);
}

TEST_F(PopupManagerTest, AClosedCallbackOpensTheNext)
{
    popups.Show<DimmedPopup>({}, [this](const HashtablePtr&) { Open("next"); });
    Open("above");
    popups.GetPopup<DimmedPopup>()->CloseNow();
    ASSERT_EQ(popups.displayedPopupCount(), 1);
    EXPECT_EQ(popups.topPopup()->sortingOrder(), 50);
    EXPECT_EQ(DimmerOrder(), 47);
    EXPECT_THAT(log, ElementsAre("above"));
}

TEST_F(PopupManagerTest, PopupsOpenedWhileThoseAboveCloseStay)
{
    DimmedPopup& first = Open("first");
    popups.Show<DimmedPopup>({},
                             [this](const HashtablePtr&)
                             {
                                 Open("new");
                                 Open("newer");
                             });
    first.Close(true, false);
    EXPECT_EQ(popups.displayedPopupCount(), 2);
    EXPECT_EQ(DimmerOrder(), popups.topSortingOrder() - 1);
    EXPECT_THAT(log, ElementsAre("first"));
}

TEST_F(PopupManagerTest, MayCloseItselfOrOthersInAnyHook)
{
    using Hook = std::function<void()> HookedPopup::*;
    for (const Hook hook :
         {&HookedPopup::prevOpen, &HookedPopup::postOpen, &HookedPopup::prevClose, &HookedPopup::postClose})
    {
        for (const bool closesLower : {false, true})
        {
            const platform::Ref<DimmedPopup> lower = &Open("lower");
            popups.Show<DimmedPopup>(
                [&](DimmedPopup& popup)
                { popup.*hook = [&] { closesLower ? lower->CloseNow() : popup.Exit(); }; },
                [this](const HashtablePtr&) { log.push_back("upper"); }, {}, false);
            if (QelPopup* top = popups.topPopup(); top && top != lower.Get())
                top->Close();
            Frames(2 * WHOLE_CLIP);
            EXPECT_EQ(popups.displayedPopupCount(), closesLower ? 0 : 1);
            if (lower)
                lower->CloseNow();
            EXPECT_TRUE(popups.hasNoPopup());
            EXPECT_EQ(DimmerOrder(), 0);
            std::ranges::sort(log);
            EXPECT_THAT(std::exchange(log, {}), ElementsAre("lower", "upper"));
        }
    }
}

TEST_F(PopupManagerTest, AHandlerMayDestroyItsPopup)
{
    Open("lower");
    DimmedPopup& popup = Open("destroyed");
    Object& button = *popup.GetObject().Find("Background/BTN_exit");
    button.Get<Button>()->Clicks().Subscribe([&popup](Button*) { popup.GetObject().Destroy(); });
    popups.Reserve<PlainPopup>({}, [this](const HashtablePtr&) { log.push_back("reserved"); });
    Frames(1);
    Tap(button);
    Frames(2);
    EXPECT_EQ(popups.displayedPopupCount(), 2);
    EXPECT_TRUE(popups.Has(typeid(PlainPopup)));
    popups.topPopup()->CloseNow();
    EXPECT_THAT(log, ElementsAre("reserved"));
    EXPECT_EQ(DimmerOrder(), 49);
}

TEST_F(PopupManagerTest, AFailedOpeningLeavesNothingBehind)
{
    Open("lower");
    popups.Show<DimmedPopup>([](DimmedPopup& popup)
                             { popup.prevOpen = [] { throw std::runtime_error("no such stage"); }; },
                             [this](const HashtablePtr&) { log.push_back("failed"); });
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    EXPECT_EQ(DimmerOrder(), 49);
    EXPECT_TRUE(popups.topPopup()->IsReady());
    EXPECT_THAT(log, IsEmpty());
}

// ---- Reservations

class ReservationTest : public PopupManagerTest
{
protected:
    void Reserve(const std::string& name, const std::function<void(PlainPopup&)>& created = {})
    {
        popups.Reserve<PlainPopup>(
            [=, this](PlainPopup& popup)
            {
                log.push_back(name + " opens");
                if (created)
                    created(popup);
            },
            [=, this](const HashtablePtr&) { log.push_back(name); });
    }
    void CloseTop() { popups.topPopup()->CloseNow(); }
    std::vector<std::string> Log() { return std::exchange(log, {}); }
};

TEST_F(ReservationTest, OpenOneAfterTheOtherBeforeTheCallbacks)
{
    Reserve("at once");
    EXPECT_THAT(Log(), ElementsAre("at once opens"));
    Open("upper");
    Reserve("one");
    Reserve("two");
    EXPECT_THAT(Log(), IsEmpty());
    CloseTop();
    EXPECT_THAT(Log(), ElementsAre("one opens", "upper"));
    CloseTop();
    EXPECT_THAT(Log(), ElementsAre("two opens", "one"));
    CloseTop();
    EXPECT_THAT(Log(), ElementsAre("two"));
    EXPECT_EQ(popups.displayedPopupCount(), 1);
}

TEST_F(ReservationTest, OneThatClosesItselfOrFailsMakesRoom)
{
    Open("first");
    Reserve("brief", [](PlainPopup& popup) { popup.prevOpen = [&popup] { popup.Exit(); }; });
    Reserve("broken", [](PlainPopup&) { throw std::runtime_error("broken"); });
    Reserve("last");
    CloseTop();
    EXPECT_THAT(Log(), ElementsAre("brief opens", "brief", "broken opens", "last opens", "first"));
}

TEST_F(ReservationTest, CanBeDropped)
{
    DimmedPopup& first = Open("first");
    Reserve("never");
    popups.Remove(first, true);
    EXPECT_THAT(Log(), ElementsAre("first"));

    Open("second");
    Reserve("never");
    popups.Clear();
    Frames(2);
    EXPECT_THAT(Log(), IsEmpty());
    EXPECT_TRUE(popups.hasNoPopup());
    EXPECT_EQ(DimmerOrder(), 0);
}

TEST_F(ReservationTest, OfThoseBehindAPopupThatIsClosedFromBelowOnlyTheFirstOpens)
{
    DimmedPopup& lower = Open("lower");
    Open("upper");
    Reserve("one");
    Reserve("two");
    lower.Close(true, false);
    EXPECT_THAT(Log(), ElementsAre("one opens", "upper", "lower"));
    CloseTop();
    EXPECT_THAT(Log(), ElementsAre("one"));
    EXPECT_TRUE(popups.hasNoPopup());
}
}
