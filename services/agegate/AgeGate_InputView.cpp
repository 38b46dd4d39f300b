/*
 * Takes an age or a date of birth from text fields and hands it on as an AgeAnswer. OnCreated
 * wires the fields and buttons; SetView then empties the fields and shows those that fit the input
 * style. Every edit runs IsAvailableInputValues to decide whether the OK button works, and a click
 * runs it again to get the answer. The X button and the back key give an empty answer instead.
 * Apart from this, the view lifts itself above the keyboard during an edit and goes back when the
 * edit ends.
 */
#include "services/agegate/AgeGate_InputView.h"

#include "platform/data/Numbers.h"
#include "platform/device/TouchKeyboard.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextField.h"
#include "services/agegate/AgeGateManager.h"
#include "services/agegate/AgeGateUI_IndexableColors.h"

namespace game
{
using platform::Button;
using platform::DateTime;
using platform::Screen;
using platform::TextField;

FIELDS(AgeGate_InputView, IV_TXT_Message, IV_TXT_CaptionMan, IV_TXT_CaptionAge, IV_TXT_CaptionYear,
       IV_TXT_CaptionMonth, IV_TXT_CaptionDay, IV_TXT_BtnOkCaption, IV_BTN_X, IV_BTN_Ok, IV_OBJ_Style1,
       IV_OBJ_Style2, IV_ICS_BtnOk, IV_ICS_BtnOkCaption, IV_INP_Age, IV_INP_Year, IV_INP_Month, IV_INP_Day)

namespace
{
int NumberIn(const TextField& field)
{
    // Empty or unreadable text counts as 0, which is no valid age, month or day, so the callers
    // need no check of their own.
    return platform::ParseNumber<int>(*field.text).value_or(0);
}

// Waits until the keyboard has slid in and stands still.
platform::Routine Co_WaitForKeyboard()
{
    constexpr float LEAST_SHARE = 0.333f; // A share of the screen's height.
    constexpr int STILL_FRAMES = 15;
    const platform::TouchKeyboard& keyboard = platform::TouchKeyboard::Current();
    float last = 0;
    // The count falls back to 0 whenever the height changes, is too small or the keyboard isn't
    // visible, so 15 good frames in a row are needed. On a screen 1000 high the keyboard must
    // reach 333. There is no time limit: without a keyboard this waits until the routine is
    // stopped.
    for (int still = 0; still < STILL_FRAMES;)
    {
        const float height = keyboard.GetKeyboardHeight();
        const bool stands =
            height == last && height >= LEAST_SHARE * Screen::Size().y && keyboard.IsVisible();
        still = stands ? still + 1 : 0;
        last = height;
        co_await platform::NextFrame();
    }
}
}

void AgeGate_InputView::OnCreated()
{
    const AgeGateManager& texts = AgeGateManager::Instance();
    IV_TXT_CaptionMan->text = texts.GetLocale("POPUP_INPUT_CAPTION_MAN");
    IV_TXT_CaptionAge->text = texts.GetLocale("POPUP_INPUT_CAPTION_AGE");
    IV_TXT_CaptionYear->text = texts.GetLocale("POPUP_INPUT_CAPTION_YEAR");
    IV_TXT_CaptionMonth->text = texts.GetLocale("POPUP_INPUT_CAPTION_MONTH");
    IV_TXT_CaptionDay->text = texts.GetLocale("POPUP_INPUT_CAPTION_DAY");
    IV_TXT_BtnOkCaption->text = texts.GetLocale("POPUP_INPUT_CAPTION_BTN_OK");
    IV_BTN_X->Clicks().Subscribe(*this, [this](Button*) { _doneCallback({}); });
    IV_BTN_Ok->Clicks().Subscribe(*this, [this](Button*) { OnClickBtnOk(); });
    for (const auto& field : {IV_INP_Age, IV_INP_Year, IV_INP_Month, IV_INP_Day})
        Watch(*field);
}

void AgeGate_InputView::Watch(TextField& field)
{
    const auto started = [this](TextField* edited)
    {
        // A move may still be waiting for the keyboard when another field is entered. Two of them
        // at once would each shift the view.
        _moveCo.Stop();
        _moveCo = StartRoutine(Co_Move(edited));
    };
    field.Starts().Subscribe(*this, started);
    field.Changes().Subscribe(*this, [this](const std::string&)
                              { SetOkButtonInteractable(IsAvailableInputValues().has_value()); });
    field.Ends().Subscribe(*this, [this](TextField*) { MoveToOrgPos(); });
}

void AgeGate_InputView::SetView(Done done)
{
    // Stored before the style is checked, because an invalid style answers through it at once.
    _doneCallback = std::move(done);
    for (const auto& field : {IV_INP_Age, IV_INP_Year, IV_INP_Month, IV_INP_Day})
        field->SetQuietly("");
    SetOkButtonInteractable(false);

    const AgeGateManager& rules = AgeGateManager::Instance();
    const EAgeInputStyle style = rules.AgeInputStyle();
    const bool asksAge = style == EAgeInputStyle::Age;
    if (!asksAge && style != EAgeInputStyle::BirthDay)
    {
        platform::Log::Warning(
            platform::Format("[AgeGate_InputView.SetView] Invalid AgeInputStyle. {0}", style));
        return _doneCallback({});
    }
    IV_TXT_Message->text =
        rules.GetLocale(asksAge ? "POPUP_INPUT_MESSAGE_STYLE_1" : "POPUP_INPUT_MESSAGE_STYLE_2");
    IV_TXT_CaptionMan->GetObject().SetActive(rules.Regulation() == ERegulation::KR);
    IV_OBJ_Style1->SetActive(asksAge);
    IV_OBJ_Style2->SetActive(!asksAge);
}

bool AgeGate_InputView::OnBackButton()
{
    _doneCallback({});
    return true;
}

// ---- The answer

std::optional<AgeAnswer> AgeGate_InputView::IsAvailableInputValues() const
{
    const AgeGateManager& rules = AgeGateManager::Instance();
    const EAgeInputStyle style = rules.AgeInputStyle();
    const int age = NumberIn(*IV_INP_Age);
    // An age alone leaves the birthday empty, while a typed birthday is passed on together with
    // the age worked out from it.
    if (style == EAgeInputStyle::Age && age >= 1 && age <= rules.MaxAge())
        return AgeAnswer{age};
    if (const auto birthDay = style == EAgeInputStyle::BirthDay ? TypedBirthDay() : std::nullopt)
        return AgeAnswer{AgeGateManager::CalcAge(*birthDay), birthDay};
    return std::nullopt;
}

std::optional<DateTime> AgeGate_InputView::TypedBirthDay() const
{
    constexpr int LEAST_DAYS = 365;
    const DateTime now = AgeGateManager::Now();
    const int year = NumberIn(*IV_INP_Year);
    // With a MaxAge of 100 in the year 2024, the years 1924 to 2023 pass. This year never does.
    if (year < now.Year() - AgeGateManager::Instance().MaxAge() || year >= now.Year())
        return std::nullopt;
    // The year is padded to four digits for the yyyy part, while month and day stay as short as
    // they are. A day that doesn't exist, such as 2023-2-30, gives no date.
    const auto date = DateTime::ParseExact(
        platform::Format("{0:0000}-{1}-{2}", year, NumberIn(*IV_INP_Month), NumberIn(*IV_INP_Day)),
        "yyyy-M-d");
    // The year check alone would let in a child of a few months: on 10 June 2023 a birthday of 1
    // December 2022 is only 191 days back and is refused here.
    return date && (now - *date).Days() >= LEAST_DAYS ? date : std::nullopt;
}

void AgeGate_InputView::SetOkButtonInteractable(bool isInteractable)
{
    IV_BTN_Ok->takesInput = isInteractable;
    IV_ICS_BtnOk->SetColorIndex(isInteractable ? 1 : 0);
    IV_ICS_BtnOkCaption->SetColorIndex(isInteractable ? 1 : 0);
}

void AgeGate_InputView::OnClickBtnOk()
{
    // No result is kept from the last edit, so the fields are read anew. If they no longer hold a
    // valid answer, the view stays open with the button blocked.
    if (const std::optional<AgeAnswer> answer = IsAvailableInputValues())
        _doneCallback(*answer);
    else
        SetOkButtonInteractable(false);
}

// ---- Out of the keyboard's way

platform::Routine AgeGate_InputView::Co_Move(platform::Ref<TextField> field)
{
    constexpr float MARGIN = 20; // pixels
    co_await Co_WaitForKeyboard();
    const platform::TouchKeyboard& keyboard = platform::TouchKeyboard::Current();
    // The lowest free point in screen pixels: a keyboard of 500 with a decor of 40 gives 560.
    const platform::Vec2 free{0, keyboard.GetKeyboardHeight() + keyboard.GetDecorHeight() + MARGIN};
    const platform::Camera* camera = GetObject().GetInParents<platform::Canvas>()->DrawnBy();
    const float shift =
        (camera ? camera->ToWorld(free) : Screen::ToWorld(free)).y - field->GetObject().WorldPosition().y;
    // The field already stands high enough, so the view stays where it is and no place needs to be
    // remembered.
    if (shift <= 0)
        co_return;
    const platform::Vec3 place = GetObject().WorldPosition();
    // An earlier place is kept. If the view is already raised for another field, its present place
    // isn't the one to go back to.
    _orgPos = _orgPos.value_or(place);
    GetObject().SetWorldPosition({place.x, place.y + shift, place.z});
}

void AgeGate_InputView::MoveToOrgPos()
{
    // Needed even if the view hasn't moved yet: a routine still waiting for the keyboard would
    // otherwise lift it after the edit has ended.
    _moveCo.Stop();
    if (!_orgPos)
        return;
    platform::Log::Info("[AgeGate] Called MoveToOrgPos");
    GetObject().SetWorldPosition(*_orgPos);
    _orgPos.reset();
}
}
