/*
 * Opens the popups that teach with films, pictures and new items, and checks their pages, tabs and
 * ways of closing. The helpers work on whichever popup is topmost at the moment, and taps are
 * followed by enough frames for the popup to react before its labels are read.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"
#include "server/statics/Statics.h"
#include "tests/lobby/InLobby.h"
#include "tutorial/popups/PopupImageGuide.h"
#include "tutorial/popups/PopupItemUnlock.h"
#include "tutorial/popups/PopupTutoVideo.h"

namespace game
{
namespace
{
using platform::Object;

class PopupsTest : public InLobby
{
protected:
    static const Object& Popup() { return PopupManager::Instance().topPopup()->GetObject(); }
    // The result is dereferenced, so the name must exist in the topmost popup. A hidden part is
    // found as well, which Shows relies on.
    static Object& Part(std::string_view name) { return *Popup().FindBelow(name); }
    static bool Shows(std::string_view name) { return Part(name).IsActive(); }
    static std::string Reads(std::string_view name) { return Part(name).Get<platform::Label>()->text; }
    void Tap(std::string_view name)
    {
        hand.Tap(Part(name));
        Frames(60);
    }
    // Lets a second's worth of frames pass before it answers, so a popup that is just closing
    // counts as gone.
    bool IsGone()
    {
        Frames(60);
        return PopupManager::Instance().hasNoPopup();
    }
};

TEST_F(PopupsTest, FilmsAreLeafedThrough)
{
    bool isClosed = false;
    PopupTutoVideo::Show({}, [&] { isClosed = true; });
    Frames(60);
    EXPECT_EQ(Part("RTS_Content").ChildCount(), 10);
    EXPECT_EQ(Reads("TXT_PageNum"), "1 / 10");
    EXPECT_FALSE(Shows("BTN_OK"));
    // There is nothing before the first page: the number stays and doesn't wrap round to 10.
    Tap("BTN_Left");
    EXPECT_EQ(Reads("TXT_PageNum"), "1 / 10");
    Tap("BTN_Right");
    EXPECT_EQ(Reads("TXT_PageNum"), "2 / 10");
    hand.Tap(platform::Vec2{8, 8}); // A tap beside the popup.
    // If the callback has already run, this fails without the wait in IsGone.
    EXPECT_FALSE(isClosed || IsGone());
    Tap("BTN_exit");
    EXPECT_TRUE(isClosed && IsGone());
}

TEST_F(PopupsTest, AFilmAloneIsConfirmedAndTwoAreLeafedThrough)
{
    PopupTutoVideo::Show("08_ITEM1");
    Frames(60);
    EXPECT_FALSE(Shows("OBJ_NumberInfo"));
    EXPECT_EQ(Part("RTS_Content").Child(0).FindBelow("TXT_Title")->Get<platform::Label>()->text,
              ProjectExtensions::Locale("INGAME_ITEM_4001"));
    Tap("BTN_OK");
    EXPECT_TRUE(IsGone());

    // A bar separates the films, so this text makes two pages.
    PopupTutoVideo::Show("09_ITEM_2|10_ITEM_3");
    Frames(60);
    EXPECT_EQ(Reads("TXT_PageNum"), "1 / 2");
}

TEST_F(PopupsTest, TheGuildsGuideHasTabs)
{
    PopupManager::Instance().Show<PopupImageGuide>();
    Frames(60);
    // The tabs lead into one row of seven pages. The first tab comes last, so its "1 / 7" is
    // reached from page 5 and isn't just where the popup stood.
    for (const auto& [tab, number] :
         {std::pair{"OBJ_M_Tab", "2 / 7"}, {"OBJ_R_Tab", "5 / 7"}, {"OBJ_L_Tab", "1 / 7"}})
    {
        Tap(tab);
        EXPECT_EQ(Reads("TXT_Number"), number);
        EXPECT_TRUE(Part(tab).Find("Text")->IsActive());
    }
    Tap("OBJ_R_Tab");
    // Four taps from page 5 give 6, 7, 7, 7: the last page is the end.
    for (int page = 5; page <= 8; ++page)
        Tap("BTN_Right");
    EXPECT_EQ(Reads("TXT_Number"), "7 / 7");
}

TEST_F(PopupsTest, ANoticeOfNewItemsWaitsForItsButton)
{
    HashtablePtr result;
    PopupManager::Instance().Show<PopupItemUnlock>(
        {}, [&](const HashtablePtr& param) { result = param; },
        QELCommon::Hash(PopupItemUnlock::KEY_ITEM1, 1, PopupItemUnlock::KEY_ITEM2, 2,
                        PopupItemUnlock::KEY_TEXT, "Two!"));
    Frames(90);
    EXPECT_EQ(Reads("_textDesc"), "Two!");
    EXPECT_FALSE(Shows("Single"));
    hand.Tap(platform::Vec2{8, 8});
    EXPECT_FALSE(IsGone());
    Tap("BTN_Normal");
    // The order matters: the result is filled by the callback on closing and is tested for null
    // before it is read.
    EXPECT_TRUE(IsGone() && result && result->Read<bool>("exit").value_or(false));
}
}
}
