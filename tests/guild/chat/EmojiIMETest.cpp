/*
 * Runs the emoji keyboard from its prefab through opening, closing and picking. The fixture starts
 * it inactive and collects the emojis it reports and the steps of its slide in two lists, which
 * the tests read after some frames have passed. A slide takes time, and an order given meanwhile
 * is dropped, so most steps wait two seconds before the next one.
 */
#include "guild/chat/EmojiIME.h"

#include "account/profile/FamilyHelper.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
class EmojiIMETest : public FreshStart
{
protected:
    EmojiIMETest()
    {
        keyboard.OnSelectEmoji().Subscribe([this](const std::string& emoji) { picked.push_back(emoji); });
        keyboard.OnOpenTransition().Subscribe([this](float way) { slide.push_back(way); });
    }
    void PassSeconds(int count) { Frames(count * 60); }
    std::vector<platform::Button*> Keys() const
    {
        return keyboard.GetObject().FindBelow("OBJ_EmojiContainer")->GetAllInChildren<platform::Button>(true);
    }

    EmojiIME& keyboard =
        platform::Instantiate<EmojiIME>("Prefab/Common/EmojiIME", nullptr, {.active = false});
    std::vector<std::string> picked;
    std::vector<float> slide;
};

TEST_F(EmojiIMETest, SlidesUpAndIgnoresWhatIsAskedMeanwhile)
{
    keyboard.OpenIME(true);
    Frames(3);
    keyboard.CloseIME();
    PassSeconds(2);
    EXPECT_TRUE(keyboard.IsOpen());
    EXPECT_NEAR(keyboard.GetObject().Position().y, 0, 1);
    EXPECT_NEAR(slide.back(), EmojiIME::EMOJI_CLOSE_POSITION_Y, 1);
    // Sorted from high to low the values are unchanged, so the slide never turns back on its way.
    EXPECT_THAT(slide, testing::WhenSortedBy(std::greater{}, testing::ElementsAreArray(slide)));

    keyboard.CloseIME();
    PassSeconds(2);
    EXPECT_FALSE(keyboard.IsOpen());
    EXPECT_FALSE(keyboard.IsActive());
}

TEST_F(EmojiIMETest, IsClosedWhenItsScreenComesBack)
{
    platform::Object& screen = platform::Object::Create("screen");
    keyboard.GetObject().SetParent(&screen);
    keyboard.OpenIME(true);
    PassSeconds(2);
    keyboard.CloseIME();
    Frames(3);
    // The screen goes away in the middle of the closing slide. The keyboard must be shut when it
    // returns, and the broken slide must not make it drop the next order to open.
    screen.SetActive(false);
    screen.SetActive(true);
    EXPECT_FALSE(keyboard.IsActive());
    keyboard.OpenIME(true);
    PassSeconds(2);
    EXPECT_TRUE(keyboard.IsOpen());
}

// A waiting room has had one of its own meanwhile.
TEST_F(EmojiIMETest, ThePresentOneIsTheOneThatWasOpenedLast)
{
    keyboard.OpenIME(false);
    PassSeconds(2);
    keyboard.CloseIME();
    PassSeconds(2);
    platform::Instantiate<EmojiIME>("Prefab/Common/EmojiIME").GetObject().Destroy();
    Frames(1);
    keyboard.OpenIME(false);
    EXPECT_EQ(EmojiIME::Instance(), &keyboard);
}

TEST_F(EmojiIMETest, SendsAnEmojiASecondAndClosesAfterIt)
{
    ASSERT_EQ(Keys().size(), 36);
    keyboard.OpenIME(true);
    PassSeconds(2);
    Keys()[7]->Click();
    // This comes in the same moment as the click before and is dropped. Nobody calls CloseIME
    // afterwards: the pick itself closes the keyboard.
    Keys()[8]->Click();
    ASSERT_THAT(picked, testing::ElementsAre("emoji_b_1-2"));
    EXPECT_TRUE(FamilyHelper::GetMessageSprite(picked.front()));
    PassSeconds(2);
    EXPECT_FALSE(keyboard.IsOpen());

    // The first pick now lies almost an hour in the future by this clock. The pause of a second
    // must not last until then.
    clock->utcTicks -= platform::TimeSpan::TICKS_PER_HOUR; // Summer time ends.
    keyboard.OpenIME(true);
    PassSeconds(2);
    Keys()[8]->Click();
    EXPECT_EQ(picked.size(), 2);
}
}
}
