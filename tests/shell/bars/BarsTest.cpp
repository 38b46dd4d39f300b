/*
 * Drives the lobby's bottom and top bars as a player would: taps on page buttons, badges and
 * locks, coins that fly to their counter, and the heart timer. The tests open the lobby, feed it
 * server state through FillModel or the server's answers, run frames, and then read labels or
 * active flags. The coin tests compare values that may differ for a while: what the server has
 * booked, what the bar shows and what a popup shows.
 */
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/rewards/RewardData.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "lobby/stage/buying/PopupHeartLack.h"
#include "shell/bars/BottomUI.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/pages/Page.h"
#include "shell/rewards/PopupReward.h"
#include "tests/lobby/InLobby.h"

#include <set>

namespace game
{
namespace
{
using testing::ElementsAre;

class BarsTest : public InLobby
{
protected:
    static std::vector<int> ActivePages()
    {
        std::vector<int> active;
        for (const Page* page : Lobby().PageHelper().Pages())
        {
            if (page->IsActive())
                active.push_back(PageIndex(page->PageType));
        }
        return active;
    }
    // Dereferences both lookups unchecked, so the lobby must be open and the name must exist below
    // the top bar.
    static platform::Object& InTop(std::string_view name)
    {
        return *Lobby().TopUI->GetObject().FindBelow(name);
    }
    static float Middle(const platform::Object& widget)
    {
        return platform::UiRect::Of(widget)->WorldArea().Center().x;
    }

    void HaveUnlimitedHearts(int seconds)
    {
        // expire_at is in milliseconds. The extra 500 set the end half a second off a whole
        // second, so that a small shift in time does not turn an expected 59:05 into 59:04.
        const auto end = static_cast<int64_t>(ServerTime::Now().UnixSeconds() + seconds) * 1000 + 500;
        FillModel("adventure_item_set: {8001: {item_id: 8001, count: 1, expire_at: " + std::to_string(end) +
                  "}}");
        Frames(1);
    }
};

TEST_F(BarsTest, EachButtonLeadsToItsPageAndNoOtherStaysActive)
{
    Open();
    EXPECT_THAT(ActivePages(), ElementsAre(2));
    std::vector<int> turns;
    Lobby().WillPageChange().Subscribe([&](int page) { turns.push_back(page); });

    for (const auto& [name, page] :
         {std::pair("RankButton", 4), std::pair("ShopButton", 0), std::pair("FamButtom", 3),
          std::pair("BlitzButton", 1), std::pair("HomeButton", 2)})
    {
        const platform::Object& button = Find(name);
        hand.Tap(*button.Find("root/root2/IMG/IMG_off"));
        Frames(90);
        ASSERT_TRUE(AwaitRest());
        // A popup that opened on arrival would lie over the next button.
        PopupManager::Instance().Clear();
        EXPECT_THAT(ActivePages(), ElementsAre(page));
        EXPECT_TRUE(button.FindBelow("TXT_NaviText")->IsActive());
        EXPECT_NEAR(Middle(Find("RTS_Slider")), Middle(button), 1);
        // The top bar shows on pages 0 to 2 and is hidden on 3 and 4.
        EXPECT_EQ(Lobby().TopUI->IsActive(), page < 3);
    }
    EXPECT_THAT(turns, ElementsAre(4, 0, 3, 1, 2));
}

TEST_F(BarsTest, ABadgeShowsOnlyOnAButtonThatIsNotSelected)
{
    struct Calling final : Page
    {
        bool IsAlarm() const override { return true; }
    };
    Open();
    Page* page = &platform::Object::Create("Page").Add<Calling>();
    const auto shows = [&](EPageType type, std::string_view button, std::string_view badge)
    {
        // One page object plays all the parts: its type is changed, and checkAlarm gets a list of
        // just that page.
        page->PageType = type;
        Lobby().BottomUI->checkAlarm({&page, 1});
        return Find(button).FindBelow(badge)->IsActive();
    };
    EXPECT_TRUE(shows(EPageType::RANKING, "RankButton", "Ani_Alarm"));
    EXPECT_FALSE(shows(EPageType::HOME, "HomeButton", "Ani_Alarm"));
    EXPECT_FALSE(shows(EPageType::FAMILY, "FamButtom", "IMG_BigAlarm")); // he has no guild
    Lobby().BottomUI->SelectedNaviButton(EPageType::SHOP);
    // The bar has kept the alarm of the home page from the call above, so the badge appears as
    // soon as another button is selected, with no new checkAlarm.
    EXPECT_TRUE(Find("HomeButton").FindBelow("Ani_Alarm")->IsActive());
}

TEST_F(BarsTest, AButtonWearsALockWhileACoverLiesOverItsPage)
{
    Open();
    const auto locked = []
    {
        std::vector<std::string> names;
        for (const char* name : {"ShopButton", "BlitzButton", "HomeButton", "FamButtom", "RankButton"})
        {
            if (Find(name).FindBelow("Lock")->IsActive())
                names.emplace_back(name);
        }
        return names;
    };
    EXPECT_THAT(locked(), ElementsAre("BlitzButton", "FamButtom"));
    Find("IMG_CloseBG").SetActive(false);
    // CheckLocks looks for covers again; with the one over the blitz page gone, one lock is left.
    Lobby().BottomUI->CheckLocks(Lobby().PageHelper().Pages());
    EXPECT_THAT(locked(), ElementsAre("FamButtom"));
}

TEST_F(BarsTest, ComesBackToTheReservedPage)
{
    Open();
    int arrivals = 0;
    // No page is reserved yet, so just one of the two callbacks may have run by the end.
    Lobby().PageHelper().MoveToReservedPage([&] { ++arrivals; });
    Lobby().PageHelper().SetReservedPage();
    Lobby().OnMoveScreen(EPageType::BLITZ);
    Frames(90);
    Lobby().PageHelper().MoveToReservedPage([&] { ++arrivals; });
    ASSERT_TRUE(AwaitRest());
    EXPECT_EQ(arrivals, 1);
    EXPECT_THAT(ActivePages(), ElementsAre(2));
    EXPECT_EQ(Lobby().PageHelper().ReservedPage(), -1);
}

TEST_F(BarsTest, FlyingCoinsClimbToWhatTheServerHasBooked)
{
    Open();
    EXPECT_EQ(Reads("TXT_Cash"), "1,500");
    FillModel("adventure_user_attr: {heart: 3, cash: 2003}");
    // 1,500 and the 503 coins make 2003. The server's total is known before the coins land, so the
    // limit in the loop catches coins that are counted on top of it.
    Lobby().BottomUI->ShowRewaredEffect(RewardData::ParseItemIDs("1:0:503,5:0:1", false));
    Frames(2);
    EXPECT_EQ(Reads("TXT_Cash"), "1,500");
    for (int frame = 0; frame < 180; ++frame)
    {
        Frames(1);
        ASSERT_LE(AttrHelper::Instance()->GetAttr(AttrHelper::EAttrType::Cash), 2003);
    }
    EXPECT_EQ(Reads("TXT_Cash"), "2,003");
    EXPECT_EQ(Lobby().BottomUI->GetObject().GetInChildren<RewardEffector>(true), nullptr);

    // A loss has nothing to fly and shows at once.
    FillModel("adventure_user_attr: {heart: 3, cash: 0}");
    EXPECT_EQ(Reads("TXT_Cash"), "0");
}

TEST_F(BarsTest, CoinsThatAPopupCoversAreCountedOnceItHasGone)
{
    Open();
    PopupManager::Instance().Show<PopupReward>();
    FillModel("adventure_user_attr: {heart: 3, cash: 1530}");
    Frames(60);
    EXPECT_EQ(Reads("TXT_Cash"), "1,500");

    PopupManager::Instance().Clear();
    std::vector<std::string> shown{"1,500"};
    for (int frame = 0; frame < 180; ++frame)
    {
        Frames(1);
        if (Reads("TXT_Cash") != shown.back())
            shown.push_back(Reads("TXT_Cash"));
        FillModel("adventure_user_attr: {heart: 3, cash: 1530}"); // an answer counts none that still fly
    }
    // The 30 coins land in five steps of 6. Answers with the same total arrive after each frame
    // and must not let the counter jump ahead.
    EXPECT_THAT(shown, ElementsAre("1,500", "1,506", "1,512", "1,518", "1,524", "1,530"));
}

TEST_F(BarsTest, CoinsThatAreEarnedDuringAFlightWaitForTheirOwn)
{
    Open();
    FillModel("adventure_user_attr: {heart: 3, cash: 1530}");
    Frames(10);
    PopupManager::Instance().Show<PopupReward>();
    FillModel("adventure_user_attr: {heart: 3, cash: 1550}");
    // The first 30 were already in flight and land under the popup; the 20 that came later wait
    // until it is gone.
    Frames(180);
    EXPECT_EQ(Reads("TXT_Cash"), "1,530");
    PopupManager::Instance().Clear();
    Frames(180);
    EXPECT_EQ(Reads("TXT_Cash"), "1,550");
}

TEST_F(BarsTest, APopupWithCountersNeverShowsMoreThanThePlayerOwns)
{
    Open();
    FillModel("adventure_user_attr: {heart: 3, cash: 1530}");
    Frames(10);
    // The popup opens in mid-flight. Its counter must read the full 1,530 from the first frame,
    // and the coins still landing must not be added on top.
    PopupManager::Instance().Show<PopupHeartLack>();
    const platform::Object& popup = PopupManager::Instance().topPopup()->GetObject();
    for (int frame = 0; frame < 120; ++frame)
    {
        FillModel("adventure_user_attr: {heart: 3, cash: 1530}");
        Frames(1);
        ASSERT_EQ(popup.FindBelow("TXT_Cash")->Get<platform::Label>()->text, "1,530");
    }
}

// He may need them there, and has seen them then.
TEST_F(BarsTest, APopupWithCountersTellsOfCoinsAtOnceAndThenNoneFly)
{
    Open();
    PopupManager::Instance().Show<PopupHeartLack>();
    FillModel("adventure_user_attr: {heart: 3, cash: 1530}");
    Frames(1);
    const platform::Object& popup = PopupManager::Instance().topPopup()->GetObject();
    EXPECT_EQ(popup.FindBelow("TXT_Cash")->Get<platform::Label>()->text, "1,530");

    PopupManager::Instance().Clear();
    Frames(2);
    EXPECT_EQ(Reads("TXT_Cash"), "1,530");
    EXPECT_EQ(Lobby().BottomUI->GetObject().GetInChildren<RewardEffector>(true), nullptr);
}

TEST_F(BarsTest, TheTimerTellsOfFullAndOfUnlimitedHearts)
{
    SetLocalServerTime({2026, 3, 1});
    Open();
    FillModel("adventure_user_attr: {heart: 5}");
    Frames(1);
    EXPECT_EQ(Reads("TXT_HeartTime"), "MAX");

    // From an hour up the bar gives whole hours, so 2 h 10 min reads "2"; below that it gives
    // minutes and seconds.
    HaveUnlimitedHearts(2 * 3600 + 600);
    EXPECT_EQ(Reads("TXT_FreeTime"), "2");
    EXPECT_FALSE(InTop("TXT_HeartTime").IsActive() || InTop("TXT_Heart").IsActive());
    HaveUnlimitedHearts(59 * 60 + 5);
    EXPECT_EQ(Reads("TXT_HeartTime"), "59:05");
    EXPECT_TRUE(InTop("IMG_Free").IsActive() && !InTop("OBJ_FreeTime").IsActive());
    // An end already past brings the usual counter back.
    HaveUnlimitedHearts(-1);
    EXPECT_TRUE(InTop("TXT_Heart").IsActive() && !InTop("IMG_Free").IsActive());
}

TEST_F(BarsTest, ThePopupOfHeartsNamesTheSameTimeAsTheBarAboveIt)
{
    Open();
    RunServerClock();
    // With the last change set to now, the wait for the next heart starts from its full length.
    FillModel("adventure_user_attr: {heart: 3, heart_last_changed: " +
              std::to_string(static_cast<int64_t>(ServerTime::Now().UnixMilliseconds())) + "}");
    Frames(30); // Popups hear of a new second before or after the hearts do.
    ServerModel::Instance().heartSimulator().Restart();
    PopupManager::Instance().Show<PopupHeartLack>();
    const platform::Label& timer =
        *PopupManager::Instance().topPopup()->GetObject().FindBelow("TXT_Timer")->Get<platform::Label>();
    std::set<std::string> times;
    for (int frame = 0; frame < 150; ++frame)
    {
        Frames(1);
        const std::string time = timer.text;
        ASSERT_EQ(time, Reads("TXT_HeartTime"));
        times.insert(time);
    }
    // Guards against a clock that stands still, which would pass each comparison above.
    EXPECT_GE(times.size(), 3);
}

TEST_F(BarsTest, OffersHeartsOnlyToWhoLacksSome)
{
    Open();
    hand.Tap(InTop("BTN_HeartPlus"));
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupHeartLack)));
    PopupManager::Instance().Clear();

    FillModel("adventure_user_attr: {heart: 5}");
    hand.Tap(InTop("BTN_HeartPlus"));
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupNoticeText)));
    // A count of 1 shows that the heart popup was not opened as well.
    EXPECT_EQ(PopupManager::Instance().displayedPopupCount(), 1);
}

TEST_F(BarsTest, ShowsThatMailWaits)
{
    // The answer must be in place before Open, during which the lobby asks for it; the count comes
    // as a string.
    server.answer = [](const auto& call)
    {
        return call.method == EServerMethod::MESSAGE_STAT ? R"({"message_stat": {"unread_cnt": "2"}})" : "{}";
    };
    Open();
    EXPECT_TRUE(InTop("IMG_Alarm").IsActive());
}

// The popup before a stage closes by that callback.
TEST_F(BarsTest, APopupsHeartFliesAndReportsEachTime)
{
    Open();
    GoodsTopUI& bar = GoodsTopUI::GetInstance(Lobby().HUDCanvas->GetObject(), "Popup", "Popup", 40);
    bar.SetVisibleUI({.heart = true});
    std::vector<std::string> told;
    bar.ShowHeartUseMotion({360, 300, 0}, [&] { told.push_back("left"); }, [&] { told.push_back("gone"); });
    Frames(90);
    // Empty callbacks leave those of the first call in place, so both are heard again.
    bar.ShowHeartUseMotion({360, 300, 0}, {}, {});
    Frames(90);
    EXPECT_THAT(told, ElementsAre("left", "gone", "left", "gone"));
    for (const char* hidden : {"FlyingHeart", "BTN_Mail", "BTN_Setting", "TXT_Cash"})
        EXPECT_FALSE(bar.GetObject().FindBelow(hidden)->IsActive()) << hidden;
}
}
}
