/*
 * Builds the widgets of a screen by creating objects, placing their rectangles and adding
 * components in code. CreateBox and CreateText are the base: each makes a child that fills its
 * parent but for the margins, and the tabs, input rows, buttons and scroll strips are put together
 * from them. CreateScrollRect nests a viewport and a content in a strip, and the tabs, rows and
 * buttons are meant to be added to that content. The functions keep no state between calls; what
 * they make hangs under the parent they are given, except for the canvas, which has none.
 */
#include "devtools/apitest/TestWidgets.h"

#include "platform/draw/Canvas.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Picture.h"
#include "platform/ui/ScrollBar.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextField.h"
#include "platform/ui/Toggle.h"

namespace Morvelant::TestWidgets
{
using namespace platform;

namespace
{
constexpr Color BACKGROUND = Color::Of255(214, 222, 233);
constexpr Color BLACK = Color::Of255(40, 48, 62);
constexpr Color WHITE{1, 1, 1, 1};
constexpr Color GREEN = Color::Of255(32, 140, 60);
constexpr Color GREY = Color::Of255(112, 122, 138);
constexpr Color TRACK = Color::Of255(200, 206, 216);
constexpr Color GRIP = Color::Of255(112, 122, 138);
// Both the thickness of a scroll bar and the room the viewport leaves for it, so the two stay in
// step.
constexpr float BAR = 10;
// Serves as padding and text margin, and its top value is also the gap between neighbours in a row
// or column.
constexpr Border INSET{5, 5, 5, 5};
constexpr std::string_view CAPTION = "30 bold white least=20 shadow=2,-2,#00000080";

UiRect& Fill(Object& object, const Border& margins = {})
{
    // Anchored to opposite corners, the rectangle follows its parent's size, and the margins alone
    // decide how far it stays inside.
    UiRect& rect = UiRect::On(object);
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetMargins(margins);
    return rect;
}

// Green for as long as a finger is on it.
class PressColour final : public Behaviour, public PressHandler
{
public:
    void OnPointerDown(const PointerEvent&) override { Get<Picture>()->SetColor(GREEN); }
    // Goes back to the colour that CreateButton gives the box. A box of another colour would lose
    // it after the first press.
    void OnPointerUp(const PointerEvent&) override { Get<Picture>()->SetColor(BLACK); }
};

ScrollBar& CreateScrollbar(Object& parent, EScrollType type)
{
    const bool isVertical = type == EScrollType::VERTICAL;
    Object& track = CreateBox(parent, "Scrollbar", TRACK).GetObject();
    UiRect& rect = UiRect::On(track);
    // The track lies along the right edge, or along the lower one for a horizontal strip. The
    // pivot sits on that same edge, so the thickness of 10 extends inwards, and a size delta of 0
    // along the strip makes the track as long as its parent.
    rect.SetAnchors(isVertical ? Vec2{1, 0} : Vec2{0, 0}, isVertical ? Vec2{1, 1} : Vec2{1, 0});
    rect.SetPivot(isVertical ? Vec2{1, 0.5f} : Vec2{0.5f, 0});
    rect.SetAnchoredPosition({});
    rect.SetSizeDelta(isVertical ? Vec2{BAR, 0} : Vec2{0, BAR});

    Object& area = Object::Create("SlidingArea", &track);
    Fill(area);
    auto& bar = track.Add<ScrollBar>();
    bar.isVertical = isVertical;
    bar.handle = &CreateBox(area, "Handle", GRIP, {1, 1, 1, 1}).GetRect();
    return bar;
}

void ArrangeContent(UiRect& content, EScrollType type)
{
    LayoutGroup* group = nullptr;
    if (type == EScrollType::VERTICAL)
    {
        content.SetAnchors({0, 1}, {1, 1});
        auto& column = content.GetObject().Add<VerticalGroup>();
        column.spacing = INSET.top;
        group = &column;
    }
    else
    {
        content.SetAnchors({0, 0}, {0, 1});
        auto& row = content.GetObject().Add<HorizontalGroup>();
        row.spacing = INSET.top;
        group = &row;
    }
    group->padding = INSET;
    // The upper left corner is the fixed point, so when a caller sets the content's size later, a
    // column grows downwards and a row to the right.
    content.SetPivot({0, 1});
    content.SetAnchoredPosition({});
    // The content starts without any length along its scrolling axis. The caller sets it once the
    // entries are known, as ApiTestEditor does from their count.
    content.SetSizeDelta({});
}
}

Object& CreateCanvas()
{
    Object& object = Object::Create("Canvas");
    object.Add<Canvas>().SetReference({640, 960});
    CreateBox(object, "Background", BACKGROUND);
    return object;
}

Picture& CreateBox(Object& parent, std::string name, const Color& color, const Border& margins)
{
    Object& object = Object::Create(std::move(name), &parent);
    Fill(object, margins);
    auto& box = object.Add<Picture>();
    box.showsBox = true;
    box.SetColor(color);
    return box;
}

Label& CreateText(Object& parent, std::string name, const std::string& text, std::string_view style,
                  const Border& margins)
{
    Object& object = Object::Create(std::move(name), &parent);
    Fill(object, margins);
    auto& label = object.Add<Label>();
    // The whole look comes from one string that is parsed into the label's style, so widgets that
    // look alike can share a constant, as tabs and buttons do with CAPTION.
    FromText(style, label.style);
    label.text = text;
    return label;
}

ScrollView& CreateScrollRect(Object& parent, EScrollType type)
{
    const bool isVertical = type == EScrollType::VERTICAL;
    Object& object = CreateBox(parent, "ScrollView", WHITE).GetObject();
    Object& viewport = Object::Create("Viewport", &object);
    // The viewport ends 10 short of the edge where the bar lies, so that the bar doesn't cover the
    // content.
    Fill(viewport, isVertical ? Border{.right = BAR} : Border{.bottom = BAR});
    viewport.Add<Mask>();
    UiRect& content = UiRect::On(Object::Create("Content", &viewport));
    ArrangeContent(content, type);

    // Exactly one axis scrolls, and only that axis gets a bar.
    auto& view = object.Add<ScrollView>();
    view.isVertical = isVertical;
    view.isHorizontal = !isVertical;
    view.viewport = &UiRect::On(viewport);
    view.content = &content;
    (isVertical ? view.verticalBar : view.horizontalBar) = &CreateScrollbar(object, type);
    return view;
}

Toggle& CreateTab(Object& content, const std::string& id)
{
    Object& object = CreateBox(content, id, BLACK).GetObject();
    Object& mark = CreateBox(object, "Chosen", GREEN).GetObject();
    CreateText(object, "Text", id, CAPTION, INSET);
    auto& tab = object.Add<Toggle>();
    tab.mark = &mark;
    // The tab starts off, so that turning it on later is a real change for whoever subscribes.
    tab.SetQuietly(false);
    return tab;
}

TextField& CreateInput(Object& content, const std::string& id, const std::string& text,
                       const std::string& placeholder)
{
    // The caption runs from 5 to 115, which is 110 wide, and the field begins at 120. That leaves
    // a gap of 5, the same as INSET.
    constexpr float LABEL_END = 115;
    constexpr float FIELD_START = 120;
    Object& row = CreateBox(content, id, GREY).GetObject();
    UiRect& caption = CreateText(row, "Label", id, "30 bold white right least=20 nowrap").GetRect();
    // Tied to the row's left edge only, the caption keeps its width, while the field beside it
    // stretches with the row.
    caption.SetAnchors({0, 0}, {0, 1});
    caption.SetOffsets({INSET.left, INSET.bottom}, {LABEL_END, -INSET.top});

    Object& object = CreateBox(row, "InputField", WHITE, {FIELD_START, 5, 5, 5}).GetObject();
    Object& window = Object::Create("Window", &object);
    Fill(window, INSET);
    // The letters don't wrap, so a long text runs past the window and is cut off there.
    window.Add<Mask>();
    Label& letters = CreateText(window, "Text", "", "30 #20242c left nowrap");
    Picture& caret = CreateBox(letters.GetObject(), "Caret", BLACK);
    // Both anchors are one point, so the caret keeps its size of 2 by 34 however wide the text's
    // rectangle is.
    caret.GetRect().SetAnchors({0, 0});
    caret.GetRect().SetSize({2, 34});

    object.SetActive(false); // The object stays off until the field knows its parts.
    auto& field = object.Add<TextField>();
    field.label = &letters;
    field.caret = &caret.GetRect();
    field.placeholder =
        &CreateText(window, "PlaceHolder", placeholder, "30 #808080 left nowrap least=20").GetObject();
    field.text = text;
    object.SetActive(true);
    return field;
}

void CreateButton(Object& content, const std::string& id, std::function<void()> clicked)
{
    Object& object = CreateBox(content, id, BLACK).GetObject();
    CreateText(object, "Text", id, CAPTION, INSET);
    auto& button = object.Add<Button>();
    // At a scale of 1 the button keeps its size while pressed; PressColour shows the press
    // instead.
    button.pressedScale = 1;
    object.Add<PressColour>();
    // The function is called unchecked, so it must not be empty. The button that the event passes
    // along is dropped.
    button.Clicks().Subscribe(button, [clicked = std::move(clicked)](Button*) { clicked(); });
}
}
