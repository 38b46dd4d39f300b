/*
 * Loads the real templates, sprites and sounds and checks that the names used by the code lead to
 * something. A renamed clip, event, child or file shows up here and not first on a player's
 * screen. The tests build templates and look at them without letting frames pass.
 */
#include "PopupStage.h"

#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/data/Paths.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Template.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;

// What the code asks for by name: children and fields are checked while a template is built.
namespace
{
struct NamesTest : PopupStage
{
};

TEST_F(NamesTest, PopupsHaveTheirClips)
{
    for (const char* popup : {"PopupSimple", "PopupWebView", "PopupNoticeText"})
    {
        const auto& made = Instantiate<QelPopup>(TemplateOf(popup));
        EXPECT_TRUE(made.GetObject().Find("Background")) << popup;
        const auto* animator = made.Get<Animator>();
        if (!animator) // It moves by itself.
            continue;
        // Both events must come later than the start of their clip, so one placed at 0 fails as
        // well.
        EXPECT_GT(animator->Clips().EventTime("Open", "LastOpen"), 0) << popup;
        EXPECT_GT(animator->Clips().EventTime("Close", "LastClose"), 0) << popup;
    }
    EXPECT_NO_THROW(Instantiate<SimpleLoading>());
}

TEST_F(NamesTest, ButtonsHaveASpriteForEachSizeAndColour)
{
    for (const char* size : {"Common", "Middle", "XLarge"})
    {
        const auto& button = Instantiate<CommonButton>(std::string("Prefab/Common/Button") + size);
        // The same word ends the name of the template and names the enum value, so the two cannot
        // drift apart unseen.
        EXPECT_EQ(EnumName(*button.ButtonType), size);
        std::set<std::string> names;
        for (const Sprite& sprite : button.GetSprites(button.ButtonType))
            names.insert(sprite.Name());
        // The set drops repeated names: five sprites of which two are the same would count as
        // four.
        EXPECT_EQ(names.size(), 5u) << size;
        const ClipBook& clips = button.Get<Animator>()->Clips();
        EXPECT_TRUE(clips.Find("Pressed") && clips.Find("Normal"));
    }
}

TEST_F(NamesTest, SoundsExist)
{
    // The part after the @ belongs to the name of the file.
    for (const char* sound : {"popup_open@sfx_ui", "popup_close@sfx_ui", "sfx_button"})
        EXPECT_TRUE(Paths::FindResource("Sound/sfx/" + std::string(sound) + ".ogg")) << sound;
}
}
