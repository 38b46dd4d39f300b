/*
 * Gets a guardian's consent through a web page and reports how it went. The OK button opens the
 * page, whose message brings a status and the guardian's birthday; JudgeGuardian checks that
 * against the rules of AgeGateManager, and Hide passes the result on. SetView must come before the
 * view can close, since Hide calls its callback without a check. While the page is open this view
 * is only made transparent, and CloseWebView brings it back.
 */
#include "services/agegate/AgeGate_ConfirmView.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/web/WebView.h"
#include "platform/device/Display.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/output/Screen.h"
#include "platform/net/Url.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "services/agegate/AgeGateManager.h"

namespace game
{
using platform::Button;

FIELDS(AgeGate_ConfirmView, CFV_TXT_Message, CFV_TXT_OkCaption, CFV_TXT_CancelCaption, CFV_BTN_Ok,
       CFV_BTN_Cancel)

namespace
{
constexpr std::string_view ANSWER = "//identityVerification?";
constexpr int VERIFIED = 1;

std::string PageUrl()
{
    const AgeGateManager& gate = AgeGateManager::Instance();
    const std::string page = gate.ConfirmUrl();
    // The user id is escaped so that a character such as & in it can't begin another parameter.
    return platform::Format("{0}{1}game_id={2}&user_id={3}", page, page.find('?') == page.npos ? "?" : "",
                            gate.AppId(), platform::Url::Escape(gate.UserId()));
}

// On a screen that lies sideways the page is a square.
platform::Border PageMargins(platform::Vec2 screen)
{
    constexpr float RIM = 5;
    // On a canvas of 1280 by 720 each side gets 280, which leaves a width of 720.
    const float sides = screen.x >= screen.y ? (screen.x - screen.y) / 2 : RIM;
    const platform::Rect safe = platform::Display::Current().SafeArea();
    // The safe area is in pixels, the margins in canvas units. With 1280 units on 2560 pixels the
    // factor is 0.5, so a safe area that begins at pixel 100 gives a margin of 5 + 50 = 55.
    const float unitsInPixel = screen.y / platform::Screen::Size().y;
    return {sides, RIM + safe.y * unitsInPixel, sides, RIM + screen.y - safe.Top() * unitsInPixel};
}

// The last value of that name in "a=1&b=2".
std::string_view ValueIn(std::string_view query, std::string_view name)
{
    std::string_view value;
    for (const std::string_view part : StringHelper::Split(query, '&'))
    {
        if (const auto pieces = StringHelper::Split(part, '='); pieces.size() >= 2 && pieces[0] == name)
            value = pieces[1];
    }
    return value;
}
}

void AgeGate_ConfirmView::OnCreated()
{
    const AgeGateManager& texts = AgeGateManager::Instance();
    CFV_TXT_Message->text = texts.GetLocale("POPUP_CONFIRM_CAPTION_MESSAGE");
    CFV_TXT_OkCaption->text = texts.GetLocale("POPUP_CONFIRM_CAPTION_BTN_OK");
    CFV_TXT_CancelCaption->text = texts.GetLocale("POPUP_CONFIRM_CAPTION_BTN_CANCEL");
    CFV_BTN_Ok->Clicks().Subscribe(*this, [this](Button*) { ShowAgreementView(); });
    CFV_BTN_Cancel->Clicks().Subscribe(*this, [this](Button*) { Hide(ECloseResult::Unsuccessful); });
}

void AgeGate_ConfirmView::SetView(int userAge, CloseCallback closed)
{
    _userAge = userAge;
    _doneCallback = std::move(closed);
}

bool AgeGate_ConfirmView::OnBackButton()
{
    // With the page open, the key only leads back to the question; a second press then gives up.
    if (_webView)
        CloseWebView();
    else
        Hide(ECloseResult::Unsuccessful);
    return true;
}

void AgeGate_ConfirmView::ShowAgreementView()
{
    // A second click while the page is open must not create another one.
    if (_webView)
        return;
    const platform::Canvas& canvas = *GetObject().GetInParents<platform::Canvas>();
    _webView = platform::Instantiate("Prefab/Common/GuardianPage", &canvas.GetObject()).Get<WebView>();
    _webView->GetObject().SetName("AgeGate_AgreementView");
    platform::UiRect::On(_webView->GetObject()).SetMargins(PageMargins(canvas.Size()));

    const auto failed = [this](const WebView::Error&)
    {
        CloseWebView();
        PopupSimple::Alert(
            {ProjectExtensions::Locale("POPUP_WEBVIEW_ERROR_MESSAGE"), EAlertPicture::Offline});
    };
    // The handlers are set before Load, so that an early error or message finds them.
    _webView->PageError().Subscribe(*this, failed);
    _webView->MessageReceived().Subscribe(*this,
                                          [this](const std::string& message) { OnWebViewDone(message); });
    _webView->OnShouldClose = [this] { return OnBackButton(); };
    _webView->Load(PageUrl());
    GetComponent<platform::CanvasGroup>()->SetAlpha(0);
}

void AgeGate_ConfirmView::CloseWebView()
{
    if (_webView)
        _webView->GetObject().Destroy();
    GetComponent<platform::CanvasGroup>()->SetAlpha(1);
}

void AgeGate_ConfirmView::OnWebViewDone(const std::string& message)
{
    CloseWebView();
    const std::string query = message.starts_with(ANSWER) ? message.substr(ANSWER.size()) : "";
    // A message without the prefix leaves the query empty, so no status is found and the result is
    // Unsuccessful.
    const bool isVerified = QelExtensionMethod::ToInt(ValueIn(query, "status")) == VERIFIED;
    Hide(isVerified ? JudgeGuardian(ValueIn(query, "birthDay")) : ECloseResult::Unsuccessful);
}

AgeGate_ConfirmView::ECloseResult AgeGate_ConfirmView::JudgeGuardian(std::string_view birthDay) const
{
    const AgeGateManager& rules = AgeGateManager::Instance();
    const AgeGateManager::Date born = AgeGateManager::TryParseBirthDay(birthDay);
    if (!born || AgeGateManager::CalcAge(*born) < rules.AdultAge())
        return ECloseResult::Unsuccessful;
    // With limits of 19 and 15 and a child of 10, a guardian of 17 has already failed above, one
    // of 22 fails here as 12 < 15, and one of 25 passes because a difference of exactly 15 is
    // enough.
    return AgeGateManager::CalcAge(*born) - _userAge < rules.NokAgeDiff() ? ECloseResult::FailAgeDiff
                                                                          : ECloseResult::Passed;
}

void AgeGate_ConfirmView::Hide(ECloseResult result)
{
    // Switched off before the callback, so that whatever it shows next doesn't meet this view.
    GetObject().SetActive(false);
    _doneCallback(result);
}
}
