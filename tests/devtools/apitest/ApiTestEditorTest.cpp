/*
 * Tests a panel of tabs whose input fields and buttons are declared in code. Begin opens a tab,
 * the chained setters fill it, End closes it and UpdateUI builds the objects. The tests then find
 * these by name inside the scrolling strips, tap them and read the log or the output text.
 */
#include "devtools/apitest/ApiTestEditor.h"

#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextField.h"
#include "tests/platform/FreshStart.h"
#include "tests/puzzle/hud/Hand.h"

#include <gmock/gmock.h>

namespace Morvelant
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;

class ApiTestEditorTest : public FreshStart
{
protected:
    // The strips are children of the canvas, behind its background.
    static platform::Object& Content(int strip)
    {
        // Child 0 is the background, so strip 0 is child 1.
        return world().Find("Canvas")->Child(strip + 1).Get<platform::ScrollView>()->content->GetObject();
    }
    static float Side(const platform::Object& object, int axis)
    {
        return platform::UiRect::Of(object)->Side(axis);
    }
    // The strip after the buttons holds the output.
    static std::string Output() { return Content(3).Find("Text")->Get<platform::Label>()->text; }
    static platform::World& world() { return platform::World::Current(); }
    // Calls the handler directly, without a touch on the screen, and gives the panel a frame to
    // react.
    void Tap(const platform::Object& control)
    {
        control.Get<platform::ClickHandler>()->OnPointerClick({});
        Frames(1);
    }

    static constexpr int TABS = 0;
    static constexpr int INPUTS = 1;
    static constexpr int BUTTONS = 2;
};

TEST_F(ApiTestEditorTest, ShowsTheFieldsAndButtonsOfTheChosenTab)
{
    int calls = 0;
    ApiTestEditor::Begin("A").SetDataParam("id", "7", "a number").SetDataParam("name", "", "").End();
    ApiTestEditor::Begin("B").SetDataAction("call", [&] { ++calls; }).End();
    ApiTestEditor::Begin("C").End();
    ApiTestEditor::UpdateUI();
    Frames(2);
    EXPECT_EQ(Side(Content(TABS), 0), 600);
    EXPECT_EQ(Side(Content(INPUTS), 1), 200);
    // Nothing has been tapped yet: the tab that was added first is the chosen one.
    EXPECT_EQ(ApiTestEditor::GetInputText("id"), "7");

    Tap(*Content(TABS).Find("B"));
    EXPECT_EQ(ApiTestEditor::GetInputText("id"), "") << "it is another tab's";
    Tap(*Content(BUTTONS).Find("call"));
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(errors, testing::IsEmpty());
}

// Each wrong step logs one error, in the order of the calls: a Begin while A is open, an empty
// key, an empty action, a repeated key, an action after End, and a Begin with a name that exists.
// What remains is tab A with the one button "call".
TEST_F(ApiTestEditorTest, WhatCanNotBeAddedIsLoggedAndLeftOut)
{
    ApiTestEditor& editor = ApiTestEditor::Begin("A");
    // A stays the open tab, so the setters below still write to A, and B never becomes a tab.
    ApiTestEditor::Begin("B");
    editor.SetDataParam("", "", "").SetDataAction("empty", {});
    editor.SetDataAction("call", [] {}).SetDataAction("call", [] {}).End();
    // The reference outlives End(), but the tab is closed, so the action is refused.
    editor.SetDataAction("late", [] {});
    ApiTestEditor::Begin("A");
    ApiTestEditor::UpdateUI();
    EXPECT_THAT(errors,
                ElementsAre(HasSubstr("[id: A] tab data to write is already began."),
                            HasSubstr("[SetParam][id: A] key is null."),
                            HasSubstr("[SetAction][id: A] action is null."),
                            HasSubstr("[SetAction][id: A] key is already exist."),
                            HasSubstr("need to begin."), HasSubstr("[id: A] tab data already exists.")));
    EXPECT_EQ(Content(TABS).ChildCount(), 1);
    EXPECT_EQ(Content(BUTTONS).ChildCount(), 1);
}

// The exception's text must reach both the error log and the output. The next button then has to
// work as usual and replace that text.
TEST_F(ApiTestEditorTest, AnActionThatThrowsIsToldAndTheOthersGoOn)
{
    ApiTestEditor::Begin("A")
        .SetDataAction("throws", [] { throw std::runtime_error("no such call"); })
        .SetDataAction("works", [] { ApiTestEditor::Log("fine"); })
        .End();
    ApiTestEditor::UpdateUI();
    Frames(2);
    Tap(*Content(BUTTONS).Find("throws"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("no such call")));
    EXPECT_EQ(Output(), "no such call");
    Tap(*Content(BUTTONS).Find("works"));
    EXPECT_EQ(Output(), "fine");
}
}
}
