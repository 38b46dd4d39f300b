/*
 * Drives the ready-made popups, notices and loading overlays through the popup manager of
 * PopupStage, frame by frame, with real taps and back keys. A test shows something, lets frames
 * pass until it has finished moving, acts on it, and then looks at the log, the texts or the
 * number of popups. Part and TextOf work on the topmost popup, so they follow whatever was shown
 * last. Answers arrive through callbacks that write into the log.
 */
#include "PopupStage.h"

#include "framework/core/text/QELCommon.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/ui/Label.h"

#include <gmock/gmock.h>

using namespace game;
using platform::Label;
using platform::Object;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class CommonPopupsTest : public PopupStage
{
protected:
    CommonPopupsTest()
    {
        // Marks translated keys with angle brackets, so a test can tell "<BT_YES>", which went
        // through the locale, from "Never", which the caller passed as plain text.
        above.localeText = [](std::string_view key) { return "<" + std::string(key) + ">"; };
    }

    static constexpr int A_SECOND = 60;
    // Needs an open popup and an existing path, since neither pointer is checked. Paths start
    // below the popup's own object.
    Object& Part(std::string_view path) { return *popups.topPopup()->GetObject().Find(path); }
    std::string TextOf(std::string_view path) { return Part(path).GetInChildren<Label>(true)->text; }
    PopupSimple::Action Note(std::string word)
    {
        return [this, word = std::move(word)] { log.push_back(word); };
    }
};

// ---- PopupSimple

TEST_F(CommonPopupsTest, AnswersByButton)
{
    const std::map<std::string, std::string> ANSWERS{
        {"ButtonRight", "yes"}, {"ButtonLeft", "no"}, {"BTN_exit", "exit"}};
    for (const auto& [button, answer] : ANSWERS)
    {
        PopupSimple::Confirm("Really?", Note("yes"), Note("no"), "Title", {}, "Never", Note("exit"));
        EXPECT_EQ(TextOf("Background/ButtonRight"), "<BT_YES>");
        EXPECT_EQ(TextOf("Background/ButtonLeft"), "Never");
        // The popup has to finish opening before it takes an answer, and the second wait lets it
        // close, so that the next round starts with an empty stage.
        Frames(A_SECOND);
        Tap(Part("Background/" + button));
        Frames(A_SECOND);
        // Takes the log and leaves it empty for the next button. Exactly one word means that one
        // tap gives one answer.
        EXPECT_THAT(std::exchange(log, {}), ElementsAre(answer));
    }
}

TEST_F(CommonPopupsTest, AnswersByBackKey)
{
    struct Case
    {
        std::function<void()> show;
        std::string answer;
    };
    // The back key means "no" where there are two buttons. With a single button it means "yes",
    // unless the last argument is false.
    const std::vector<Case> CASES{
        {[this] { PopupSimple::Confirm("?", Note("yes"), Note("no")); }, "no"},
        {[this] { PopupSimple::ConfirmOneButton("?", Note("yes"), Note("no")); }, "yes"},
        {[this] { PopupSimple::ConfirmOneButton("?", Note("yes"), Note("no"), {}, false); }, "no"},
    };
    for (const Case& test : CASES)
    {
        test.show();
        // The key is swallowed while the popup opens, but it does not answer. Otherwise the log
        // below would hold a word too many.
        EXPECT_TRUE(popups.topPopup()->OnAndroidBackbutton()); // It still moves.
        Frames(A_SECOND);
        // A tap beside the popup must not close it, so it is still ready for the key that follows.
        popups.OnClickDimmed();
        EXPECT_TRUE(popups.topPopup()->IsReady());
        popups.topPopup()->OnAndroidBackbutton();
        Frames(A_SECOND);
        EXPECT_THAT(std::exchange(log, {}), ElementsAre(test.answer));
    }
}

TEST_F(CommonPopupsTest, ShowsThePictureThatItsCallerNames)
{
    const auto pictures = [this]
    {
        std::vector<std::string> shown;
        // Collects the names of the children that are switched on, so a second picture left on
        // would show up as an extra entry.
        for (const Object* picture : Part("Background/Art").Children())
        {
            if (picture->IsActiveSelf())
                shown.push_back(picture->Name());
        }
        return shown;
    };
    for (const EAlertPicture picture : platform::EnumValues<EAlertPicture>())
    {
        PopupSimple::Alert({"Hello", picture});
        const bool isUsual = picture == EAlertPicture::Usual;
        // A picture has the name of its enum value, except Usual, which shows "News".
        EXPECT_THAT(pictures(), ElementsAre(isUsual ? "News" : platform::EnumName(picture)));
    }
    PopupSimple::Confirm("Really?");
    EXPECT_THAT(pictures(), ElementsAre("Question"));
}

TEST_F(CommonPopupsTest, GrowsWithItsText)
{
    const auto height = [this] { return platform::UiRect::Of(Part("Background"))->Height(); };
    PopupSimple::Alert("Short");
    // 550 is the least height: a short text does not shrink the box below it, and eight lines push
    // it past 600. The big popup starts from 950.
    EXPECT_EQ(height(), 550);
    PopupSimple::Alert("1\n2\n3\n4\n5\n6\n7\n8");
    EXPECT_GT(height(), 600);
    PopupSimple::ForceConfirmBigPopup("Short");
    EXPECT_EQ(height(), 950);
    PopupSimple::CloseAll();
    // No frame has passed since CloseAll, so the popups go at once and without a closing
    // animation.
    EXPECT_TRUE(popups.hasNoPopup());
}

TEST_F(CommonPopupsTest, BlankClosesByItself)
{
    PopupSimple::Blank("Saved", Note("gone"), {}, 2);
    // Two seconds are 120 frames. One frame before that the popup still stands, and half a second
    // more covers its closing, after which the callback comes.
    Frames(119);
    EXPECT_TRUE(popups.topPopup()->IsReady());
    Frames(A_SECOND / 2);
    EXPECT_THAT(log, ElementsAre("gone"));
}

// ---- Notices

TEST_F(CommonPopupsTest, ANoticeRisesAndFades)
{
    const auto show = [this](std::string_view text)
    { popups.Show<PopupNoticeText>({}, {}, QELCommon::Hash(PopupNoticeText::KEY_TEXT, text)); };
    show("One");
    const float start = Part("Background").Position().y;
    Frames(A_SECOND);
    EXPECT_GT(Part("Background").Position().y, start + 5);
    show("Two"); // Takes the place of the first.
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    EXPECT_EQ(TextOf("Background/BGDefault"), "Two");
    // The second notice has its own time: it is there after 100 frames and gone after 110,
    // although the first one began 60 frames earlier.
    Frames(100);
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    Frames(10);
    EXPECT_TRUE(popups.hasNoPopup());
}

TEST_F(CommonPopupsTest, ALongNoticeStaysUntilItIsRead)
{
    const std::string twoLines = "Once a day, the leader or a deputy\ncan share them with these members.";
    popups.Show<PopupNoticeText>({}, {}, QELCommon::Hash(PopupNoticeText::KEY_TEXT, twoLines));
    // A short notice is gone after 110 frames. This one is still there after 180 and ends before
    // 300, so the length of the text sets the time.
    Frames(3 * A_SECOND);
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    Frames(2 * A_SECOND);
    EXPECT_TRUE(popups.hasNoPopup());
}

TEST_F(CommonPopupsTest, ANoticeTakesNoTapFromWhatLiesBelow)
{
    DimmedPopup& popup = Open();
    const Object& close = *popup.GetObject().Find("Background/BTN_exit");
    const platform::Vec3 place = close.WorldPosition();
    // The notice is placed right over the exit button, and the tap must go through it to the popup
    // below.
    popups.Show<PopupNoticeText>({}, {}, QELCommon::Hash("Text", "Saved", "PosX", place.x, "PosY", place.y));
    Frames(A_SECOND);
    Tap(close);
    EXPECT_TRUE(popup.isClosed());
}

TEST_F(CommonPopupsTest, ANoticeShowsWhatIsNoText)
{
    // The text travels as std::any, so numbers and truth values have to be turned into words; true
    // gets a capital letter.
    const std::pair<std::any, std::string> CASES[]{{int64_t{120}, "120"}, {1.5f, "1.5"}, {true, "True"}};
    for (const auto& [value, text] : CASES)
    {
        popups.Show<PopupNoticeText>({}, {}, QELCommon::Hash("Text", value));
        // Stops the test here if nothing was shown, because TextOf would follow a null pointer.
        ASSERT_TRUE(popups.topPopup());
        EXPECT_EQ(TextOf("Background/BGDefault"), text);
    }
}

TEST_F(CommonPopupsTest, ABubbleHoldsStillAndEndsWithTheNextPopup)
{
    // The place may be given as a number or as text, here 200 and "300.5". After a second the
    // bubble is still there, where a plain notice would have risen. This type also has its text in
    // another child, BGText.
    popups.Show<PopupNoticeText>(
        {}, [this](const HashtablePtr&) { log.push_back("notice"); },
        QELCommon::Hash("Text", "Tap here", "PosX", 200, "PosY", "300.5", "type",
                        PopupNoticeText::eToastType::IGITEM3));
    Frames(A_SECOND);
    const platform::Vec3 place = Part("Background").WorldPosition();
    EXPECT_NEAR(place.x, 200, 0.1f);
    EXPECT_NEAR(place.y, 300.5f, 0.1f);
    EXPECT_EQ(TextOf("Background/BGText"), "Tap here");
    Open("popup");
    EXPECT_EQ(popups.displayedPopupCount(), 1);
    // The bubble gave way to the popup without calling the callback that was passed with it.
    EXPECT_THAT(log, IsEmpty());
}

// ---- Loading overlays

TEST_F(CommonPopupsTest, LoadingTakesTouchesAndCountsOnce)
{
    DimmedPopup& popup = Open();
    SimpleLoading::Show(0.3f, nullptr, Note("tapped"));
    // The overlay is already up, so this call neither stacks a second one nor replaces the tap
    // callback. That is why a single Hide is enough below.
    SimpleLoading& overlay = SimpleLoading::Show(0, nullptr, Note("never"));
    EXPECT_EQ(overlay.GetObject().Get<platform::Canvas>()->sorting.order, 70);
    Frames(1);
    const Object& close = *popup.GetObject().Find("Background/BTN_exit");
    Tap(close);
    Tap(close);
    EXPECT_FALSE(popup.isClosed());
    EXPECT_FALSE(popup.OnAndroidBackbutton());
    // Neither tap reached the button underneath, and the overlay reported only the first of them.
    EXPECT_THAT(log, ElementsAre("tapped"));
    EXPECT_TRUE(SimpleLoading::Hide());
    EXPECT_FALSE(SimpleLoading::Hide());
    EXPECT_FALSE(SimpleLoading::IsActive());
}

TEST_F(CommonPopupsTest, LoadingEndsInTimeOrWithItsScene)
{
    SimpleLoading::ShowByKey("CHAT").SetIconActive(true).SetMessage("Wait").TimeOut(1);
    // One frame more than the timeout of a second.
    Frames(A_SECOND + 1);
    EXPECT_FALSE(SimpleLoading::IsActive());
    // Destroying the object stands for a scene that goes away. The key must be free afterwards, so
    // that hiding finds nothing and the next ShowByKey works again.
    SimpleLoading::ShowByKey("CHAT").GetObject().Destroy();
    EXPECT_FALSE(SimpleLoading::Hide("CHAT"));
    SimpleLoading::ShowByKey("CHAT");
    EXPECT_FALSE(SimpleLoading::Hide(true)); // Forced, but of another key.
    EXPECT_TRUE(SimpleLoading::Hide("CHAT"));
}
}
