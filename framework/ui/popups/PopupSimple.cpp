/*
 * Turns a message and a few options into a parameter table, lets the popup manager open a popup
 * with it, and brings the player's answer back to the caller's action. The static functions choose
 * the button type and wrap the actions in one closed callback. PrevOpen then reads the table and
 * sets up buttons, captions, picture and height. An answer is written into the same table before
 * the popup closes, and the callback finds it there once the closing is over.
 */
#include "framework/ui/popups/PopupSimple.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

namespace game
{
using platform::Button;
using ProjectExtensions::Locale;
using QELCommon::Hash;
using EType = CommonButton::EType;
using EColor = CommonButton::EColor;

FIELDS(PopupSimple, TXT_Title, TXT_contents, BTN_exit, ButtonCenter, ButtonLeft, ButtonRight, RTS_BG,
       _pictures)
TEMPLATE(PopupSimple, "Prefab/Popup/PopupSimple")

// ---- Ways to show it

namespace
{
// The table is ignored, so the action runs however the popup closes, as long as its closed
// callback is called.
QelPopup::Closed Always(PopupSimple::Action action)
{
    return [action = std::move(action)](const HashtablePtr&)
    {
        if (action)
            action();
    };
}

// Yes needs a result that is true. Otherwise a set exit key picks the exit action if there is one,
// and all that remains falls to no. So a popup that closes without an answer, for instance because
// one below it was removed, counts as a no.
QelPopup::Closed ByAnswer(PopupSimple::Action yes, PopupSimple::Action no, PopupSimple::Action exit)
{
    return [yes = std::move(yes), no = std::move(no), exit = std::move(exit)](const HashtablePtr& param)
    {
        const PopupSimple::Action& action = param->IsTrue(QelPopup::KEY_RESULT)
                                                ? yes
                                                : (exit && param->IsTrue(QelPopup::KEY_EXIT) ? exit : no);
        if (action)
            action();
    };
}
}

void PopupSimple::Open(const AlertText& text, const HashtablePtr& param, Created created, Closed closed,
                       bool reserves)
{
    param->Set("text", text.text);
    param->Set("picture", text.picture);
    auto& popups = PopupManager::Instance();
    if (reserves)
        popups.Reserve<PopupSimple>(std::move(created), std::move(closed), param);
    else
        popups.Show<PopupSimple>(std::move(created), std::move(closed), param);
}

void PopupSimple::Alert(const AlertText& text, Created created, Closed closed, bool reserves)
{
    Open(text, Hash("buttonType", EButtonType::OK), std::move(created), std::move(closed), reserves);
}

// Only_OK hides the exit button, but the back key still closes it and answers true.
void PopupSimple::ForceAlert(const AlertText& text, Created created, Closed closed, std::string_view okText,
                             bool reserves)
{
    Open(text, Hash("buttonType", EButtonType::Only_OK, "okButtonText", okText), std::move(created),
         std::move(closed), reserves);
}

void PopupSimple::Confirm(const AlertText& text, Action yes, Action no, std::string_view title,
                          std::string_view yesText, std::string_view noText, Action exit, bool reserves)
{
    // Read before the call, because the arguments below may be evaluated in either order and one
    // of them moves `exit` away.
    const bool hasExit = exit != nullptr;
    Open(text,
         Hash("buttonType", EButtonType::Yes_No, "titleText", title, "yesButtonText", yesText, "noButtonText",
              noText, "exitCallback", hasExit),
         {}, ByAnswer(std::move(yes), std::move(no), std::move(exit)), reserves);
}

void PopupSimple::ConfirmOneButton(const AlertText& text, Action yes, Action no, std::string_view title,
                                   bool usesBackButton, std::string_view okTextKey, bool reserves)
{
    // Here the button text is a key and is translated at once, while Confirm takes finished texts.
    // An empty key stays empty, so that SetCaptions puts in the usual caption.
    Open(text,
         Hash("buttonType", EButtonType::OK_Exit, "titleText", title, "useBackButton", usesBackButton,
              "okButtonText", okTextKey.empty() ? "" : Locale(okTextKey)),
         {}, ByAnswer(std::move(yes), std::move(no), {}), reserves);
}

void PopupSimple::ForceConfirm(const AlertText& text, Action action, std::string_view title)
{
    Open(text, Hash("buttonType", EButtonType::Only_OK, "titleText", title), {}, Always(std::move(action)),
         false);
}

void PopupSimple::ForceConfirmBigPopup(const AlertText& text, Action action, std::string_view title)
{
    Open(text, Hash("buttonType", EButtonType::Only_OK, "titleText", title, "isBig", true), {},
         Always(std::move(action)), false);
}

void PopupSimple::Blank(const AlertText& text, Action action, std::string_view title, float seconds)
{
    // With no button to press, the timer in ShowButtons ends it through Exit, which leaves the
    // callback in place, so the action still runs.
    Open(text, Hash("buttonType", EButtonType::None, "titleText", title, "showTime", seconds), {},
         Always(std::move(action)), false);
}

void PopupSimple::CloseAll()
{
    PopupManager::Instance().Clear();
}

// ---- The popup

void PopupSimple::PrevOpen()
{
    QelPopup::PrevOpen();
    ConnectButtons();
    TXT_contents->text = GetParam<std::string>("text");
    ShowButtons(GetParam<EButtonType>("buttonType"));
    SetCaptions();
    ShowPicture(GetParam<EButtonType>("buttonType"));
    // Comes after the text has been set, because the height is measured from the label.
    FitBackground();
}

void PopupSimple::ConnectButtons()
{
    // Gives a button its look and ties it to one of the answer methods. The centre and the right
    // button both mean yes, as ShowButtons shows one or the other.
    const auto connect = [this](CommonButton& button, EType type, EColor color, void (PopupSimple::*answer)())
    {
        button.ButtonType = type;
        button.ColorButton = color;
        button.OnButtonClickEvent.Subscribe(*this, [this, answer](CommonButton*) { (this->*answer)(); });
    };
    connect(*ButtonCenter, EType::XLarge, EColor::Green, &PopupSimple::OnYes);
    connect(*ButtonLeft, EType::Middle, EColor::Yellow, &PopupSimple::OnNo);
    connect(*ButtonRight, EType::Middle, EColor::Green, &PopupSimple::OnYes);
    // The key is true where Confirm got an exit action. Without it GetParam gives false, and
    // nothing is attached here.
    if (GetParam<bool>("exitCallback"))
        BTN_exit->Clicks().Subscribe(*this, [this](Button*) { OnExit(); });
}

// Yes_No shows the left and right buttons, None shows neither these nor the centre one, and the
// other types show the centre one alone.
void PopupSimple::ShowButtons(EButtonType type)
{
    const bool asks = type == EButtonType::Yes_No;
    const bool closesItself = type == EButtonType::None;
    ButtonLeft->GetObject().SetActive(asks);
    ButtonRight->GetObject().SetActive(asks);
    ButtonCenter->GetObject().SetActive(!asks && !closesItself);
    // The exit button is only ever switched off here, so for the remaining types it stays as the
    // template has it.
    if (closesItself || type == EButtonType::Only_OK)
        BTN_exit->GetObject().SetActive(false);
    if (!closesItself)
        return;
    // The text takes the room of the buttons.
    platform::UiRect::Of(*TXT_contents->GetObject().Parent())->SetMargins({32, 40, 32, 34});
    // The time starts before the opening clip, so 2.5 seconds include the appearing. If the popup
    // has been closed by then, Close returns without doing anything.
    platform::Timers::After(GetParam<float>("showTime"), *this, [this] { Exit(); });
}

void PopupSimple::SetCaptions()
{
    const std::string title = TextParam("titleText");
    // Switches off the title's parent, so that whatever surrounds the title disappears with an
    // empty one.
    TXT_Title->GetObject().Parent()->SetActive(!title.empty());
    TXT_Title->text = title;
    ButtonRight->TextButton = TextParam("yesButtonText", "BT_YES");
    ButtonLeft->TextButton = TextParam("noButtonText", "BT_NO");
    ButtonCenter->TextButton = TextParam("okButtonText", "TEXT_OK");
}

void PopupSimple::ShowPicture(EButtonType type)
{
    auto picture = GetParam<EAlertPicture>("picture");
    // Usual becomes Question for Confirm and News for Alert, while a picture the caller chose
    // stays.
    if (picture == EAlertPicture::Usual)
        picture = type == EButtonType::Yes_No ? EAlertPicture::Question : EAlertPicture::News;
    // Found by the enumerator's name, so a child of `_pictures` and its enumerator must be renamed
    // together. The other pictures aren't touched.
    _pictures->Find(platform::EnumName(picture))->SetActive(true);
}

std::string PopupSimple::TextParam(std::string_view key, std::string_view otherKey) const
{
    const std::string text = GetParam<std::string>(key);
    return text.empty() && !otherKey.empty() ? Locale(otherKey) : text;
}

// It grows with the lines of a long text.
void PopupSimple::FitBackground()
{
    // A text 224 high counts as 7 lines, 3 more than fit, so the height is 550 + 3 * 38 = 664. Up
    // to 4 lines it stays 550. A big popup is 950 high, however long its text is.
    constexpr float BIG_HEIGHT = 950;
    constexpr float LINE_HEIGHT = 32;
    constexpr int GROWTH = 38;
    constexpr int LINES_INSIDE = 4;
    const int lines = static_cast<int>(TXT_contents->PreferredHeight() / LINE_HEIGHT);
    const float more = static_cast<float>(std::max(0, lines - LINES_INSIDE) * GROWTH);
    RTS_BG->SetSize({DEFAULT_BG_WIDTH, GetParam<bool>("isBig") ? BIG_HEIGHT : DEFAULT_BG_HEIHGT + more});
}

void PopupSimple::Answer(std::string_view key, bool value)
{
    // The closed callback reads the table only after the closing clip, so without this check a
    // late second press could still turn a no into a yes.
    if (!HasParam(key))
        SetParam(key, value);
    Exit();
}

// Always takes the key. While the popup moves or a loading overlay shows, nothing is answered.
bool PopupSimple::OnAndroidBackbutton()
{
    if (!TakesBackKey())
        return true;
    if (_backKeyAction)
    {
        _backKeyAction();
        return true;
    }
    // An absent key also reads as false, so HasParam is needed to tell "not given" from "refused".
    const bool isRefused = HasParam("useBackButton") && !GetParam<bool>("useBackButton");
    // The back key gives true for Alert, false for Confirm, and false for ConfirmOneButton when
    // `usesBackButton` is false.
    Answer(KEY_RESULT, !isRefused && GetParam<EButtonType>("buttonType") != EButtonType::Yes_No);
    return true;
}

// A popup opened on top of this one takes over the mode, because the manager looks at the canvas
// of the top popup.
void PopupSimple::SetCanvasOveray()
{
    canvas().SetMode(platform::Canvas::Mode::OVERLAY);
}
}
