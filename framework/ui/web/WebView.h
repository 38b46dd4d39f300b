#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/ui/web/WebPage.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Subject.h"

#include <functional>
#include <string>
#include <vector>

namespace platform
{
class CanvasGroup;
}

namespace game
{
// Shows what there is to read on a web page: its headings and paragraphs in the player's language, its
// illustrations, and as buttons the links by which it speaks to the game. Scripts don't run; they are
// kept, so that one can see what the page was asked to do. Its template, "Prefab/Common/WebView", fills
// the rectangle that it is given.
class WebView final : public QELBehaviour
{
public:
    struct Error
    {
        static constexpr int NO_ANSWER = -1;

        int code; // The server's status, if it has answered.
        std::string message;
    };

    void Load(const std::string& url);
    void Clear();                           // Forgets its page, and the one that is on its way.
    void CleanCache() { _asksAnew = true; } // The next page isn't taken from any cache on the way.
    void EvaluateJavaScript(std::string script) { _scripts.push_back(std::move(script)); }

    // It is shown from the start. Hidden, it keeps its page and goes on loading.
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    bool IsShown() const;

    const std::string& Url() const { return _url; }
    const std::string& Title() const { return _page.title; }
    const std::vector<std::string>& Scripts() const { return _scripts; }

    const platform::Stream<int>& PageFinished() const { return _pageFinished; } // Sent with the status.
    const platform::Stream<Error>& PageError() const { return _pageError; }
    // "//done?status=1" for a tap on the link "game://done?status=1".
    const platform::Stream<std::string>& MessageReceived() const { return _messageReceived; }
    // Asked when the page wants to close. The view hides unless the answer is false.
    std::function<bool()> OnShouldClose;

    void OnDestroyed() override { _call.Cancel(); }

private:
    void SetShown(bool isShown);
    void OnAnswer(const platform::HttpAnswer& answer);
    void ShowPage();
    void ShowParagraph(const WebPage::Paragraph& paragraph);
    const platform::Object& SampleFor(const WebPage::Paragraph& paragraph) const;
    void ShowIllustration(const std::string& name);
    void Follow(const std::string& link);

    platform::Ref<platform::CanvasGroup> _group;
    platform::Ref<platform::Object> Content; // The column of texts.
    platform::Ref<platform::Object> Heading; // These are samples of the texts.
    platform::Ref<platform::Object> Paragraph;
    platform::Ref<platform::Object> Link;
    platform::Ref<platform::Object> FirstLink; // The way on.
    platform::Ref<platform::Object> CloseLink;
    platform::Ref<platform::Object> Illustration;

    platform::HttpCall _call;
    std::string _url;
    bool _asksAnew = false;
    WebPage _page;
    std::vector<std::string> _scripts;
    platform::Subject<int> _pageFinished;
    platform::Subject<Error> _pageError;
    platform::Subject<std::string> _messageReceived;
};
}
