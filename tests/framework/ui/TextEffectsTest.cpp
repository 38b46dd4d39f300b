/*
 * Checks a bitmap font, a label's gradient, number texts and skeleton clips by setting their
 * fields and reading back what comes of it. The places of child objects, the style and text of a
 * Label and the name of the playing clip are the evidence. Each test has a World before it makes
 * its objects, and time passes where it calls Step().
 */
#include "Fixtures.h"
#include "framework/ui/effects/AnimationMethods.h"
#include "framework/ui/text/OnValueChangedText.h"
#include "framework/ui/text/QELBitmapFont.h"
#include "framework/ui/text/UIGradient.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Classes.h"
#include "platform/ui/Label.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;
using testing::ElementsAre;

namespace
{
class BitmapFontTest : public testing::Test
{
protected:
    // The object is made inactive and switched on last, so that sprites, prefix and text are in
    // place when it starts.
    BitmapFontTest()
    {
        for (const char* name : {"n_1", "n_2", "m_1"})
            font._spriteList.push_back(MakeSprite(name));
        font.prefix = "n_";
        font.text = "12";
        object.SetActive(true);
    }
    std::vector<float> Places() const
    {
        std::vector<float> places;
        for (const Object* character : object.Children())
        {
            // Characters left over from an earlier text stay as inactive children, so they are
            // skipped here.
            if (character->IsActive())
                places.push_back(character->Position().x);
        }
        std::ranges::sort(places);
        return places;
    }

    World world;
    Object& object = Object::Create("font", nullptr, false);
    QELBitmapFont& font = object.Add<QELBitmapFont>();
};

TEST_F(BitmapFontTest, SetsCharactersSideBySide)
{
    // 22 for two characters is 11 each. At first both stand left of the origin; LEFT moves them by
    // 22, from -16 to 6, and CENTER by half of that, to -5. A space takes 11 too, hence 33 below.
    EXPECT_THAT(Places(), ElementsAre(-16, -5));
    EXPECT_EQ(font.GetTextWidth(), 22);
    object.SetPosition({100, 0});
    EXPECT_EQ(font.leftPosX(), 79);
    EXPECT_EQ(font.rightPosX(), 100);
    font.alignment = AlignX::LEFT;
    EXPECT_THAT(Places(), ElementsAre(6, 17));
    font.alignment = AlignX::CENTER;
    EXPECT_THAT(Places(), ElementsAre(-5, 6));
    font.text = "1 2";
    EXPECT_EQ(font.GetTextWidth(), 33);
}

TEST_F(BitmapFontTest, UsesItsCharactersAgain)
{
    font.text = "";
    EXPECT_THAT(Places(), ElementsAre());
    font.text = "2?1";
    font.prefix = "m_";
    // There is no sprite for m_2 or m_?, so of 2?1 the 1 alone is shown, by one of the two
    // children made before.
    EXPECT_EQ(Places().size(), 1);
    EXPECT_EQ(object.ChildCount(), 2);
    font.InitBitmapTextSprite();
    EXPECT_EQ(object.ChildCount(), 2);
}

TEST(TextEffects, AGradientSweepsOverTheText)
{
    World world;
    Object& object = Object::Create("text");
    const auto& label = object.Add<Label>();
    auto& gradient = object.Add<UIGradient>();
    gradient.gradient = Gradient{.keys = {{0, {1, 0, 0}}, {1, {0, 0, 1}}}};
    gradient.GradientType = UIGradient::Type::Horizontal;
    EXPECT_TRUE(label.style->gradient.horizontal);
    EXPECT_EQ(label.style->gradient.keys.size(), 2);

    // One step adds 0.25 and reaches 1.5; the next would reach 1.75 and starts over at -1.5
    // instead.
    gradient.Offset = 1.25f;
    object.Add<UITextAnim>().SetAnim(0.25f);
    world.Step();
    EXPECT_EQ(label.style->gradient.offset, 1.5f);
    world.Step();
    EXPECT_EQ(label.style->gradient.offset, -1.5f);
    gradient.SetEnabled(false);
    EXPECT_TRUE(label.style->gradient.IsEmpty());
}

TEST(TextEffects, NumbersAreWrittenAsWholeOnes)
{
    const World world;
    Object& object = Object::Create("text");
    const auto& label = object.Add<Label>();
    auto& text = object.Add<OnValueChangedText>();
    // Halves go to the even neighbour, 2.5 to 2 and 3.5 to 4; -0.7 goes to the nearest whole
    // number and isn't cut to 0.
    const std::pair<float, const char*> cases[]{{2.5f, "2"}, {3.5f, "4"}, {-0.7f, "-1"}};
    for (const auto& [value, expected] : cases)
    {
        text.OnValueChangedDelegate(value);
        EXPECT_EQ(*label.text, expected);
    }
    text.templateText = "{0} %";
    CallMethod(object, "OnValueChangedDelegate", 70);
    EXPECT_EQ(*label.text, "70 %");
    text.templateText = "";
    text.OnValueChangedDelegate(1);
    EXPECT_EQ(*label.text, "");
}

TEST(AnimationMethods, PlaysOneAfterAnother)
{
    World world;
    auto& figure = Object::Create("figure").Add<Skeleton>();
    figure.SetData(std::make_shared<SkeletonData>(
        JsonNode::ParseRelaxed("{ clips: { hop: { length: 0.3 }, rest: { length: 0.5 } } }")));
    EXPECT_FLOAT_EQ(AnimationMethods::GetAnimationDuration(figure, "rest"), 0.5f);
    EXPECT_EQ(AnimationMethods::GetAnimationDuration(figure, "sing"), 0);

    const RoutineHandle run =
        figure.StartRoutine(AnimationMethods::Co_PlaySpinAnimation(&figure, {"hop", "rest"}));
    EXPECT_EQ(figure.Playing(), "hop");
    EXPECT_FALSE(figure.Loops());
    // After 0.5 s hop, 0.3 long, is over and rest has begun; after 1 s the 0.8 of both have passed
    // and the routine ends, though rest was started as a loop.
    for (int i = 0; i < 5; ++i)
        world.Step(0.1);
    EXPECT_EQ(figure.Playing(), "rest");
    EXPECT_TRUE(figure.Loops());
    EXPECT_TRUE(run.IsRunning());
    for (int i = 0; i < 5; ++i)
        world.Step(0.1);
    EXPECT_FALSE(run.IsRunning());

    AnimationMethods::Init(figure, "hop");
    EXPECT_EQ(figure.Playing(), "");
    figure.Initialize();
    EXPECT_EQ(figure.Playing(), "hop");
    EXPECT_TRUE(figure.Loops());
}
}
