/*
 * Writes into text fields by taps, keys and composed syllables, and checks the stored text, the
 * label that shows it and the caret. Finished text comes by Type, while Compose brings the
 * syllable that is still being built, which the label shows before the text has it. The helpers of
 * Player run a frame after each event; tests that call Input directly gather several events in one
 * frame, where their order matters.
 */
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
    // The object is created inactive and switched on last, so that the field has its label and
    // size when it starts. At 60 high, the fields at 300 and 600 don't overlap, and a tap meets
    // just one.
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

    // Has to stand before the field, whose making already needs the canvas.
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
    // The handler sets the text from within the report of its change: "a b" is reported and "ab"
    // written back.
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
    field.text = "가"; // Somebody else sets it in the middle of the writing.
    Compose("하");
    Compose("한");
    // The text that was set replaces "ab", and the composition goes on behind it.
    EXPECT_EQ(*field.label->text, "가한");
    Type("한");
    Type(" 글");
    EXPECT_EQ(*field.text, "가한글");
    // The caret is counted in bytes: three syllables of three bytes each in UTF-8 put it at 9.
    EXPECT_EQ(field.CaretPlace(), field.text->size());
}

TEST_F(TextFieldTest, KeysGoByWholeCharacters)
{
    field.text = "가나다";
    Tap({300, 300});
    field.SetCaretPlace(field.text->size());
    // With | as the caret: backspace makes 가나|, left 가|나, the letter 가x|나, and delete takes 나
    // away.
    PressKey(Key::BACKSPACE);
    PressKey(Key::LEFT);
    Type("x");
    PressKey(Key::DELETE);
    EXPECT_EQ(*field.text, "가x");
    PressKey(Key::HOME);
    PressKey(Key::DELETE);
    PressKey(Key::BACKSPACE); // There is nothing before it.
    EXPECT_EQ(*field.text, "x");
    Compose("ㅇ");
    PressKey(Key::BACKSPACE); // The system takes a part off the syllable.
    EXPECT_EQ(*field.text, "x");
}

// The sign is followed by a selector, which nobody sees.
TEST_F(TextFieldTest, EachKeyPressDoesSomethingThatIsSeen)
{
    field.text = "a❤\uFE0Fb❤\uFE0F";
    Tap({300, 300});
    field.SetCaretPlace(field.text->size());
    PressKey(Key::BACKSPACE);
    EXPECT_EQ(*field.text, "a❤\uFE0Fb");
    // The two steps go before b and then before the sign, so x comes between a and the sign, and
    // delete takes the sign with its selector. If the selector were a step of its own, the second
    // press would move nothing that is seen.
    PressKey(Key::LEFT);
    PressKey(Key::LEFT);
    Type("x");
    PressKey(Key::DELETE);
    EXPECT_EQ(*field.text, "axb");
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
    // Four backspaces leave "mis", the typing makes "misspelt", and the last three events change
    // its first letter. If the keys were handled apart from the text, the letters would end up in
    // other places.
    input.Type("mispelt");
    for (int i = 0; i < 4; ++i)
        press(Key::BACKSPACE);
    input.Type("spelt");
    press(Key::HOME);
    press(Key::DELETE);
    input.Type("M");
    Frames(1);
    EXPECT_EQ(*field.text, "Misspelt");

    // The caret still stands behind the M.
    press(Key::END);
    input.Compose("한", 1);
    press(Key::ENTER); // Completes the syllable, which some systems tell afterwards.
    input.Type("한");
    Frames(1);
    // The syllable is there once, although it was composed before the key and typed after it.
    EXPECT_EQ(*field.text, "Misspelt한");
    EXPECT_FALSE(field.IsEdited());
}

// Systems differ in what they tell first when a key completes a syllable.
TEST_F(TextFieldTest, WhatCompletesASyllableStandsBehindIt)
{
    struct Case
    {
        const char* name;
        std::function<void(Input&)> events; // What comes after "가" and the beginning of a second syllable.
        const char* text;
    };
    const auto enter = [](Input& input)
    {
        input.PressKey(Key::ENTER, true);
        input.PressKey(Key::ENTER, false);
    };
    // Each case starts with 가 in the text and 다 being built. A space that comes before the
    // finished 다 still ends up behind it. In the case that is taken back, an empty composition is
    // followed by other text, so 다 is dropped and "가a" remains.
    const Case cases[]{
        {"syllable first", [](Input& input) { input.Type("다"), input.Type(" "); }, "가다 "},
        {"key first", [](Input& input) { input.Type(" "), input.Type("다"); }, "가다 "},
        {"key, empty composition, syllable",
         [](Input& input) { input.Type("."), input.Compose("", 0), input.Type("다"); }, "가다."},
        {"the next syllable has begun", [](Input& input)
         { input.Type(" "), input.Type("다"), input.Compose("ㄹ", 1), input.Type("라"); }, "가다 라"},
        {"a vowel takes the last consonant along", [](Input& input)
         { input.Compose("달", 1), input.Type("다"), input.Compose("라", 1), input.Type("라"); }, "가다라"},
        {"taken back", [](Input& input) { input.Compose("", 0), input.Type("a"); }, "가a"},
        {"enter first", [enter](Input& input) { enter(input), input.Compose("", 0), input.Type("다"); },
         "가다!"},
    };
    // The mark shows what the field held when it was submitted: "가다!" means that 다 already
    // counted, though it was typed after the key.
    field.Submits().Subscribe([](TextField* submitted) { submitted->text = *submitted->text + "!"; });
    for (const Case& typed : cases)
    {
        SCOPED_TRACE(typed.name);
        // All cases share one field, so each begins by emptying it and opening it again.
        field.text = "";
        field.StartEdit();
        Type("가");
        Compose("다");
        typed.events(Input::Current());
        Frames(2);
        EXPECT_EQ(*field.text, typed.text);
        EXPECT_EQ(*field.label->text, typed.text);
    }
}

TEST_F(TextFieldTest, ASyllableBeyondTheLimitNeverShows)
{
    field.limit = 2;
    Tap({300, 300});
    Type("가");
    Compose("나");
    Compose("날");
    EXPECT_EQ(*field.label->text, "가날");
    Type("나"); // Its last consonant goes on to a third.
    // 가 and 나 fill the limit of 2, so the label leaves out a third syllable even while it is
    // built, and typing it adds nothing.
    Compose("라");
    EXPECT_EQ(*field.label->text, "가나");
    Type("라");
    EXPECT_EQ(*field.text, "가나");
    PressKey(Key::BACKSPACE);
    EXPECT_EQ(*field.text, "가");
}

TEST_F(TextFieldTest, ALimitCutsWhatIsTooMuch)
{
    field.limit = 4;
    Tap({300, 300});
    Type("가나다😀라");
    // One place is left behind three syllables, but the sign takes two, as in UTF-16. It is
    // dropped whole with what follows, and the place stays free for the next 라.
    EXPECT_EQ(*field.text, "가나다"); // No half characters remain.
    Type("라마");
    EXPECT_EQ(*field.text, "가나다라");
    Type("\x80\x80"); // These are damaged: the ends of characters without their beginning.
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
    EXPECT_EQ(*field.text, "한"); // What was begun is kept.
    EXPECT_EQ(*other.text, "b");
    field.StartEdit();
    EXPECT_FALSE(other.IsEdited());
    PressKey(Key::ENTER);
    EXPECT_FALSE(Input::TakesText());
    // Only the first field is listened to. The tap on the other ends it, StartEdit opens it again,
    // and the enter key submits before it ends.
    EXPECT_EQ(events, "start end start submit end ");
}
}
