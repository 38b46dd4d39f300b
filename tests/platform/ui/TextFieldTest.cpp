#include "Player.h"

#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/TextField.h"

using namespace platform;

namespace
{
class TextFieldTest : public Player
{
protected:
    TextField& AddField(Vec2 place)
    {
        Object& object = Object::Create("field", &canvas, false);
        object.Add<Picture>().GetRect().SetSize({300, 60});
        auto& made = object.Add<TextField>();
        made.label = &Object::Create("label", &object).Add<Label>();
        object.SetActive(true);
        object.SetWorldPosition(place);
        return made;
    }

    Object& canvas = []() -> Object&
    {
        Object& object = Object::Create("canvas");
        object.Add<Canvas>();
        return object;
    }();
    TextField& field = AddField({300, 300});
};

TEST_F(TextFieldTest, AHandlerMayRewriteWhileASyllableIsBuilt)
{
    field.Changes().Subscribe(
        [this](const std::string& text)
        {
            std::string allowed = text;
            std::erase(allowed, ' ');
            field.text = allowed;
        });
    Tap({300, 300});
    Type("a b");
    EXPECT_EQ(*field.text, "ab");
    Compose("ㅎ");
    field.text = "가"; // by somebody else, in the middle of it
    Compose("하");
    Compose("한");
    EXPECT_EQ(*field.label->text, "가한");
    Type("한");
    Type(" 글");
    EXPECT_EQ(*field.text, "가한글");
    EXPECT_EQ(field.CaretPlace(), field.text->size());
}

TEST_F(TextFieldTest, KeysGoByWholeCharacters)
{
    field.text = "가나다";
    Tap({300, 300});
    field.SetCaretPlace(field.text->size());
    PressKey(Key::BACKSPACE);
    PressKey(Key::LEFT);
    Type("x");
    PressKey(Key::DELETE);
    EXPECT_EQ(*field.text, "가x");
    PressKey(Key::HOME);
    PressKey(Key::DELETE);
    PressKey(Key::BACKSPACE); // nothing before it
    EXPECT_EQ(*field.text, "x");
    Compose("ㅇ");
    PressKey(Key::BACKSPACE); // takes a part off the syllable, which the system does
    EXPECT_EQ(*field.text, "x");
}

// A slow frame brings all that was typed meanwhile.
TEST_F(TextFieldTest, EachPressOfAFrameCountsInItsTurn)
{
    Input& input = Input::Current();
    const auto press = [&input](Key key)
    {
        input.PressKey(key, true);
        input.PressKey(key, false);
    };
    Tap({300, 300});
    input.Type("mispelt");
    for (int i = 0; i < 4; ++i)
        press(Key::BACKSPACE);
    input.Type("spelt");
    press(Key::HOME);
    press(Key::DELETE);
    input.Type("M");
    Frames(1);
    EXPECT_EQ(*field.text, "Misspelt");

    press(Key::END);
    input.Compose("한", 1);
    press(Key::ENTER); // completes the syllable, which some systems tell afterwards
    input.Type("한");
    Frames(1);
    EXPECT_EQ(*field.text, "Misspelt한");
    EXPECT_FALSE(field.IsEdited());
}

TEST_F(TextFieldTest, ALimitCutsWhatIsTooMuch)
{
    field.limit = 4;
    Tap({300, 300});
    Type("가나다😀라");
    EXPECT_EQ(*field.text, "가나다"); // no half characters
    Type("라마");
    EXPECT_EQ(*field.text, "가나다라");
    Type("\x80\x80"); // damaged: the ends of characters without their beginning
    EXPECT_EQ(*field.text, "가나다라");
}

TEST_F(TextFieldTest, OneFieldIsWrittenAtATime)
{
    std::string events;
    TextField& other = AddField({300, 600});
    field.Starts().Subscribe([&](TextField*) { events += "start "; });
    field.Submits().Subscribe([&](TextField*) { events += "submit "; });
    field.Ends().Subscribe([&](TextField*) { events += "end "; });
    Tap({300, 300});
    Compose("한");
    Tap({300, 600});
    Type("b");
    EXPECT_EQ(*field.text, "한"); // what was begun is kept
    EXPECT_EQ(*other.text, "b");
    field.StartEdit();
    EXPECT_FALSE(other.IsEdited());
    PressKey(Key::ENTER);
    EXPECT_FALSE(Input::TakesText());
    EXPECT_EQ(events, "start end start submit end ");
}
}
