#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/data/NamedEnum.h"

namespace platform
{
class Label;
}

namespace game
{
class WebView;

// A web page in the game.
class PopupWebView final : public QelPopup
{
public:
    // The names are the keys of its parameters: EnumName(EParam::S_URL).
    NAMED_MEMBER_ENUM(EParam, int, TITLE, S_URL,
                      S_JAVASCRIPT,          // Run on every page that has loaded.
                      S_JAVASCRIPT_FUNCTION, // Called after the script.
                      CLEAR_CACHE);

    // On the top layer it lies over all cameras.
    static void OpenPopup(std::string_view url, std::string_view title = {}, bool isTopLayer = false,
                          bool clearsCache = false, std::function<void()> closed = {});

    std::string willApplyJavascript;

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;
    void OnPause(bool paused) override;

private:
    void OnClickClose();
    void Connect();
    void OnPageFinished();
    void OnPageError();

    platform::Ref<WebView> _webView;
    platform::Ref<platform::Button> _btnClose;
    platform::Ref<platform::Label> _txtTitle;
    platform::Ref<platform::Label> _txtLoading;
};
}
