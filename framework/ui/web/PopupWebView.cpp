/*
 * Shows a web page in a popup with a title and a text for loading and errors. OpenPopup packs its
 * arguments into a table, and PrevOpen reads them back, connects the events of the page and then
 * loads it; what follows is driven by those events. The close button and the page's own wish to
 * close both go through Exit, while a pause removes the popup through its manager.
 */
#include "framework/ui/web/PopupWebView.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/web/WebView.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

namespace game
{
using platform::EnumName;
using ProjectExtensions::Locale;
using QelExtensionMethod::IsNullOrEmpty;

FIELDS(PopupWebView, _webView, _btnClose, _txtTitle, _txtLoading)
TEMPLATE(PopupWebView, "Prefab/Popup/PopupWebView")

void PopupWebView::OpenPopup(std::string_view url, std::string_view title, bool isTopLayer, bool clearsCache,
                             std::function<void()> closed)
{
    const auto param = std::make_shared<Hashtable>();
    param->Set(EnumName(EParam::S_URL), url);
    param->Set(EnumName(EParam::TITLE), title);
    // PrevOpen asks only whether the key is there, so it is left out rather than set to false.
    if (clearsCache)
        param->Set(EnumName(EParam::CLEAR_CACHE), true);
    const auto created = [isTopLayer](PopupWebView& popup)
    {
        if (isTopLayer)
            popup.SetViewCamera(nullptr);
    };
    const auto whenClosed = [closed = std::move(closed)](const HashtablePtr&)
    {
        // The caller may pass no function, and calling an empty one would throw.
        if (closed)
            closed();
    };
    PopupManager::Instance().Show<PopupWebView>(created, whenClosed, param, false);
}

void PopupWebView::PrevOpen()
{
    QelPopup::PrevOpen();
    const auto url = GetParam<std::string>(EnumName(EParam::S_URL));
    if (IsNullOrEmpty(url))
    {
        Exit(); // First, or the alert would go with it.
        PopupSimple::Alert("URL is null");
        return;
    }
    _txtTitle->text = GetParam<std::string>(EnumName(EParam::TITLE));
    _txtLoading->text = Locale("TEXT_LOADING");
    // Only kept here; OnPageFinished runs it once there is a page to run it in.
    willApplyJavascript = GetParam<std::string>(EnumName(EParam::S_JAVASCRIPT));
    // Connected before Load, or an early finish or error could go unheard.
    Connect();
    if (HasParam(EnumName(EParam::CLEAR_CACHE)))
        _webView->CleanCache();
    _webView->Load(url);
}

void PopupWebView::Connect()
{
    _webView->PageFinished().Subscribe(*this, [this](int) { OnPageFinished(); });
    _webView->PageError().Subscribe(*this, [this](const WebView::Error&) { OnPageError(); });
    _webView->OnShouldClose = [this]
    {
        Exit();
        return true;
    };
}

void PopupWebView::OnPageFinished()
{
    _txtLoading->GetObject().SetActive(false);
    // A title from the caller wins; the page's own title only fills an empty one.
    if (_txtTitle->text == "")
        _txtTitle->text = _webView->Title();
    // Runs at each finish event, in this order, so the second script can use what the first has
    // defined.
    for (const std::string& script :
         {willApplyJavascript, GetParam<std::string>(EnumName(EParam::S_JAVASCRIPT_FUNCTION))})
    {
        if (!IsNullOrEmpty(script))
            _webView->EvaluateJavaScript(script);
    }
}

void PopupWebView::OnPageError()
{
    // An earlier finish may have hidden the text, so it is shown again to carry the error.
    _txtLoading->GetObject().SetActive(true);
    _txtLoading->text = Locale("POPUP_WEBVIEW_ERROR_MESSAGE");
}

void PopupWebView::OnButtonEvent(platform::Button& button)
{
    if (_btnClose == &button)
        OnClickClose();
}

// The page leaves together with its frame.
void PopupWebView::OnClickClose()
{
    Exit();
}

void PopupWebView::OnPause(bool paused)
{
    // Acts on entering a pause, not on leaving it, and needs a manager to remove the popup.
    if (!paused || !popupManager)
        return;
    // The page is hidden while the popup is still there; removal comes last, since nothing here
    // may be used after it.
    _webView->Hide();
    popupManager->Remove(*this);
}
}
