/*
 * Opens the cross-promotion popup on tables made up for each test and checks its covers, its
 * layout, and what a selected cell launches and asks of the server. The fixture itself stands in
 * for the device's installed apps and notes the packages launched. Open fills the tables, loads
 * them, shows the popup and hands it back; the tests then scroll, touch or select cells and let
 * frames pass. Answers of the server are queued before the selection that asks for them.
 */
#include "framework/ui/popups/PopupManager.h"
#include "platform/device/InstalledApps.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/output/Window.h"
#include "platform/input/Input.h"
#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "tests/xpromo/manager/PromotionTest.h"
#include "xpromo/popup/PopupCrossPromotion.h"

namespace game::CrossPromotion
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

// App 2 has promotion 2, app 3 has promotion 3, and so on. All are installed.
class OtherGamesPopupTest : public PromotionTest, platform::InstalledApps
{
protected:
    OtherGamesPopupTest()
    {
        // The deleter does nothing because the fixture is not owned by this pointer; an ordinary
        // one would delete it a second time.
        InstalledApps::Use({static_cast<InstalledApps*>(this), [](InstalledApps*) {}});
        PopupManager::Instance().Initialize();
        SetTable("system",
                 "{key: enable_get_all_user_promo_v2, value: 1}, {key: promo_count_by_weight, value: 0},"
                 "{key: promo_count_by_order, value: 9}");
    }

    PopupCrossPromotion& Open(int apps, const std::string& requiredKey = "install",
                              const Texts& progress = {})
    {
        std::string appRows;
        std::string frequencies;
        // This row has source app 9 where the rows below have 1, so it adds no cell: Open(0) still
        // shows the empty popup.
        std::string order = "{id: 1, src_app_id: 9},"; // An empty table would leave the one before.
        Texts promotions;
        // Numbering starts at 2 because app 1 is the source in the rows below. Open(2) thus makes
        // apps 2 and 3 with the packages p2 and p3.
        for (int app = 2; app < apps + 2; ++app)
        {
            const std::string id = std::to_string(app);
            appRows += "{id: " + id + ", name: app" + id + ", enabled: 1, country_codes: KR, packageId: p" +
                       id + ", google_url: \"https://s.example\"},";
            frequencies +=
                "{id: " + id + ", app_id: 1, target_app_id: " + id + ", value: 1, version_compare: 1},";
            order += "{id: " + id + ", src_app_id: 1, dest_app_id: " + id + ", xpromo_id_order: \"" + id +
                     "\", order: " + id + "},";
            promotions.push_back("id: " + id + ", dest_app_id: " + id +
                                 ", banner_text: 'Play\\\\n\\\\nit', rqre_key: " + requiredKey);
        }
        SetTable("app", appRows);
        SetTable("app_frequency", frequencies);
        SetTable("xpromo_order", order);
        SetPromotions(promotions);
        SetProgress(progress);
        EXPECT_TRUE(Load());
        // Drops the calls that loading has made, so that a test which takes the calls later finds
        // just those that came after the popup was opened.
        TakeCalls();
        PopupManager::Instance().ShowXPromoPopup();
        return *PopupManager::Instance().GetObject().GetInChildren<PopupCrossPromotion>();
    }

    static bool IsOpen() { return PopupManager::Instance().IsActiveXPromoPopup(); }
    // Answers in place of the device: the package is noted and the launch reported as done,
    // without starting anything.
    bool Launch(const std::string& package) override
    {
        launched.push_back(package);
        return true;
    }

    Texts launched;
};

TEST_F(OtherGamesPopupTest, CoversTellWhereTheListGoesOn)
{
    PopupCrossPromotion& popup = Open(6);
    auto& list = *popup.GetObject().GetInChildren<platform::ScrollView>();
    const auto covers = [&]
    {
        // Joins the names of the active covers in a fixed order, upper and lower before left and
        // right, so one comparison also shows that the others are hidden.
        std::string shown;
        for (const char* cover : {"Cover_T", "Cover_B", "Cover_L", "Cover_R"})
            shown += popup.GetObject().FindBelow(cover)->IsActive() ? cover : "";
        return shown;
    };
    EXPECT_EQ(covers(), "Cover_B");
    list.SetPosition({0, 0.5f});
    Frames(2);
    EXPECT_EQ(covers(), "Cover_TCover_B");
    // Position 0 is the lower end of the list, where nothing follows below and the upper cover
    // alone remains. The frames let the popup notice the new position before the covers are read.
    list.SetPosition({0, 0});
    Frames(2);
    EXPECT_EQ(covers(), "Cover_T");

    Open(2); // The same popup with less in it.
    EXPECT_EQ(covers(), "");
    EXPECT_EQ(popup.GetObject().GetAllInChildren<CellCrossPromotionInfo>().size(), 2);
    EXPECT_FALSE(popup.GetObject().FindBelow("Empty")->IsActive());
    Open(0);
    EXPECT_TRUE(popup.GetObject().FindBelow("Empty")->IsActive());
}

TEST_F(OtherGamesPopupTest, OnAScreenThatLiesItIsARowAsWideAsThat)
{
    // Has to be there before the popup opens and last until the test ends, so that the popup is
    // laid out for a view wider than it is high.
    const platform::Window window({.title = "Test", .width = 1600, .height = 1000});
    const PopupCrossPromotion& popup = Open(6);
    const auto areaOf = [](const platform::Behaviour& part)
    { return platform::UiRect::Of(part.GetObject())->WorldArea(); };
    const auto cells = popup.GetObject().GetAllInChildren<CellCrossPromotionInfo>();
    const auto isSeen = [&](int cell)
    {
        const platform::Rect view = areaOf(*popup.GetObject().GetInChildren<platform::ScrollView>());
        const platform::Rect area = areaOf(*cells.at(cell));
        // A cell counts as seen when its whole width lies in the view, with one unit allowed for
        // rounding. Its lower edge is not looked at.
        return area.x >= view.x - 1 && area.Right() <= view.Right() + 1 && area.Top() <= view.Top() + 1;
    };
    Frames(60);
    EXPECT_TRUE(isSeen(0) && isSeen(1) && isSeen(2));
    EXPECT_FALSE(isSeen(3));

    // A finger that moves the list takes no part in what lies below it.
    const platform::Rect screen = platform::Screen::View();
    // Turns the middle of cell 1 from world units into pixels: first relative to the corner of the
    // view, then multiplied by the pixels per unit of height.
    const platform::Vec2 finger = (areaOf(*cells.at(1)).Center() - platform::Vec2{screen.x, screen.y}) *
                                  (platform::Screen::Size().y / screen.height);
    // The finger goes 190 pixels to the left in steps of 10, with a frame after each so that it
    // drags and does not jump. The first step has length 0 and just puts it down.
    for (int step = 0; step < 20; ++step)
    {
        platform::Input::Current().Touch(1, finger - platform::Vec2{10.f * static_cast<float>(step), 0});
        Frames(1);
    }
    platform::Input::Current().Release(1);
    Frames(60);
    EXPECT_FALSE(isSeen(0));
    // The drag began on cell 1, yet no request was made and the popup stays open, so it did not
    // count as a selection.
    EXPECT_THAT(TakeCalls(), IsEmpty());
    EXPECT_TRUE(IsOpen());
}

TEST_F(OtherGamesPopupTest, ATapTakesPartOnceAndLeadsToTheGame)
{
    PopupCrossPromotion& popup = Open(2);
    // Cells count from 0 and apps from 2, so cell 1 leads to app 3, with promotion 3 and package
    // p3.
    popup.OnCellSelected(1);
    EXPECT_TRUE(IsOpen()); // It stays until the server has answered.
    EXPECT_TRUE(RunUntil([] { return !IsOpen(); }));
    EXPECT_THAT(launched, ElementsAre("p3"));
    EXPECT_THAT(TakeCalls(), ElementsAre(testing::HasSubstr("requestUserPromos/v1.json xpromo_ids=3 ")));
}

TEST_F(OtherGamesPopupTest, LeadsToTheGameAlsoWithoutTheServer)
{
    PopupCrossPromotion& popup = Open(1);
    AnswerNext({Response(500)});
    popup.OnCellSelected(0);
    EXPECT_TRUE(RunUntil([] { return !IsOpen(); }));
    EXPECT_THAT(launched, ElementsAre("p2"));
}

TEST_F(OtherGamesPopupTest, KeepsNobodyWaitingForASlowServer)
{
    PopupCrossPromotion& popup = Open(1);
    Response late("{}");
    late.delay = std::chrono::seconds(1);
    // One late answer for each of the two selections below.
    AnswerNext({late, late});
    popup.OnCellSelected(0);
    // Twenty frames of 0.3 seconds make 6 seconds of game time, within which the popup has to
    // close and launch the game.
    Frames(20, 0.3);
    EXPECT_FALSE(IsOpen());
    EXPECT_THAT(launched, ElementsAre("p2"));

    PopupManager::Instance().ShowXPromoPopup();
    popup.OnCellSelected(0);
    PopupManager::Instance().CloseXPromoPopup(); // The player has left the game.
    Frames(20, 0.3);
    // Still the one launch of the first round: closing the popup calls off the launch that the
    // second selection was waiting for.
    EXPECT_THAT(launched, ElementsAre("p2"));
}

TEST_F(OtherGamesPopupTest, AsksNothingForWhatRunsOrIsDoneOrOnlyALink)
{
    for (const auto& [key, progress, staysOpen] : {std::tuple{"install", Texts{"2:1"}, false},
                                                   {"install", Texts{"2:2"}, false},
                                                   {"app_link", Texts{}, true}})
    {
        // The fixture lasts through all three cases, so without this the second would find p2
        // twice.
        launched.clear();
        Open(1, key, progress).OnCellSelected(0);
        // No frame passes after the selection, so the game has to be launched at once in all three
        // cases. The link alone leaves the popup open.
        EXPECT_EQ(IsOpen(), staysOpen) << key;
        EXPECT_THAT(launched, ElementsAre("p2")) << key;
        EXPECT_THAT(TakeCalls(), IsEmpty()) << key;
    }
}

TEST_F(OtherGamesPopupTest, BreaksTheServersLinesOnce)
{
    const platform::Object& cell = Open(1).GetObject().GetInChildren<CellCrossPromotionInfo>()->GetObject();
    // The text given to SetPromotions has two written-out breaks in a row; the label has to show a
    // single real one.
    EXPECT_EQ(*cell.FindBelow("info")->Get<platform::Label>()->text, "Play\nit");
}
}
}
