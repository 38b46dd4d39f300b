#pragma once

#include "services/agegate/AgeGate_BaseView.h"

#include <functional>

namespace game
{
class WebView;

// Asks a child to fetch a guardian, who says on a web page who he is.
class AgeGate_ConfirmView final : public AgeGate_BaseView
{
public:
    enum class ECloseResult
    {
        Unsuccessful,
        Passed,
        FailAgeDiff, // An adult, but too young to be this child's guardian.
    };
    using CloseCallback = std::function<void(ECloseResult result)>;

    void SetView(int userAge, CloseCallback closed);
    bool OnBackButton() override; // Closes the page if that is open, else gives up.

    void OnCreated() override;

private:
    void ShowAgreementView();
    void CloseWebView();
    void OnWebViewDone(const std::string& message);
    ECloseResult JudgeGuardian(std::string_view birthDay) const;
    void Hide(ECloseResult result);

    platform::Ref<platform::Label> CFV_TXT_Message;
    platform::Ref<platform::Label> CFV_TXT_OkCaption;
    platform::Ref<platform::Label> CFV_TXT_CancelCaption;
    platform::Ref<platform::Button> CFV_BTN_Ok;
    platform::Ref<platform::Button> CFV_BTN_Cancel;

    int _userAge = 0;
    CloseCallback _doneCallback;
    platform::Ref<WebView> _webView; // None unless the page is open.
};
}
