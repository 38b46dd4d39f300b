#include "framework/ui/web/WebView.h"

#include "platform/net/Url.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"

namespace game
{
using platform::HttpAnswer;
using platform::Label;
using platform::Object;

FIELDS(WebView, Content, Heading, Paragraph)

void WebView::Load(const std::string& url)
{
    using namespace std::chrono_literals;
    _call.Cancel();
    _url = url;
    auto request = platform::HttpRequest::Get(url, 30s);
    const std::optional<platform::Url> address = platform::Url::Parse(url);
    request.readsFiles = address && address->IsPackagedFile(); // servers and pages name addresses too
    _call = platform::HttpClient::Send(std::move(request), *this,
                                       [this](const HttpAnswer& answer) { OnAnswer(answer); });
}

void WebView::OnAnswer(const HttpAnswer& answer)
{
    if (!answer.IsSuccess())
    {
        _pageError.Send(answer.error);
        return;
    }
    _page = WebPage::Read(answer.body);
    ShowPage();
    _pageFinished.Send(this);
}

void WebView::ShowPage()
{
    for (Object* old : std::vector(Content->Children()))
    {
        if (Heading != old && Paragraph != old)
            old->Destroy();
    }
    for (const auto& [text, isHeading] : _page.paragraphs)
    {
        const Object& line =
            platform::Clone(isHeading ? *Heading : *Paragraph, Content.Get(), {.active = true});
        line.GetInChildren<Label>()->text = text;
    }
}
}
