#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/ui/web/WebPage.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Subject.h"

#include <string>
#include <vector>

namespace platform
{
class Object;
}

namespace game
{
// Shows what there is to read on a web page: its headings and paragraphs. Scripts don't run; they are
// kept, so that one can see what the page was asked to do.
class WebView final : public QELBehaviour
{
public:
    void Load(const std::string& url);
    void EvaluateJavaScript(std::string script) { _scripts.push_back(std::move(script)); }

    const std::string& Url() const { return _url; }
    const std::string& Title() const { return _page.title; }
    const std::vector<std::string>& Scripts() const { return _scripts; }

    const platform::Stream<WebView*>& PageFinished() const { return _pageFinished; }
    const platform::Stream<std::string>& PageError() const { return _pageError; } // with what went wrong

    void OnDestroyed() override { _call.Cancel(); }

private:
    void OnAnswer(const platform::HttpAnswer& answer);
    void ShowPage();

    platform::Ref<platform::Object> Content; // the column of texts
    platform::Ref<platform::Object> Heading; // samples of them
    platform::Ref<platform::Object> Paragraph;

    platform::HttpCall _call;
    std::string _url;
    WebPage _page;
    std::vector<std::string> _scripts;
    platform::Subject<WebView*> _pageFinished;
    platform::Subject<std::string> _pageError;
};
}
