/*
 * Fetches a page, reads it into paragraphs and shows each as a clone of one of the template's
 * samples under Content. An answer ends in one of two ways: a failure is reported and leaves the
 * old page standing, while a success replaces the page and its objects and is reported after that.
 * Taps on links come back through Follow, which passes a message on or asks whether the view may
 * hide.
 */
#include "framework/ui/web/WebView.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/net/Url.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Button;
using platform::HttpAnswer;
using platform::Label;
using platform::Object;

FIELDS(WebView, _group, Content, Heading, Paragraph, Link, FirstLink, CloseLink, Illustration)
TEMPLATE(WebView, "Prefab/Common/WebView")

void WebView::Load(const std::string& url)
{
    using namespace std::chrono_literals;
    // Otherwise the answer to an earlier Load could come late and replace the page of this one.
    _call.Cancel();
    _url = url;
    auto request = platform::HttpRequest::Get(url, 30s);
    const std::optional<platform::Url> address = platform::Url::Parse(url);
    // An address that can't be parsed reads no files either.
    request.readsFiles = address && address->IsPackagedFile(); // Servers and pages name addresses too.
    // One CleanCache counts for one Load: the exchange resets the flag.
    if (std::exchange(_asksAnew, false))
        request.headers.Add("Cache-Control", "no-cache");
    _call = platform::HttpClient::Send(std::move(request), *this,
                                       [this](const HttpAnswer& answer) { OnAnswer(answer); });
}

void WebView::Clear()
{
    // Cancelled first, or an answer on its way would fill the emptied view again.
    _call.Cancel();
    _url.clear();
    _page = {};
    ShowPage();
}

void WebView::SetShown(bool isShown)
{
    // Both change together: IsShown looks at takesInput alone, and an invisible view that took
    // input would catch taps.
    _group->SetAlpha(isShown ? 1 : 0);
    _group->takesInput = isShown;
}

bool WebView::IsShown() const
{
    return _group->takesInput;
}

void WebView::OnAnswer(const HttpAnswer& answer)
{
    if (!answer.IsSuccess())
    {
        // A server's 404 is sent as 404; all other failures have the code NO_ANSWER.
        _pageError.Send(
            {answer.outcome == platform::HttpOutcome::ERROR_STATUS ? answer.status : Error::NO_ANSWER,
             answer.error});
        return;
    }
    _page = WebPage::Read(answer.body);
    _page.KeepLanguage(ProjectExtensions::Locale("WEB_LANGUAGE"));
    ShowPage();
    // Sent last, so that listeners find the new title and texts in place.
    _pageFinished.Send(answer.status);
}

void WebView::ShowPage()
{
    // Walks a copy, since destroying a child may change the list of children.
    for (Object* old : std::vector(Content->Children()))
        old->Destroy();
    for (const WebPage::Paragraph& paragraph : _page.paragraphs)
        ShowParagraph(paragraph);
}

void WebView::ShowParagraph(const WebPage::Paragraph& paragraph)
{
    if (!paragraph.illustration.empty())
        return ShowIllustration(paragraph.illustration);
    const Object& line = platform::Clone(SampleFor(paragraph), Content.Get(), {.active = true});
    line.GetInChildren<Label>()->text = paragraph.text;
    // The link is copied into the handler, because the paragraph belongs to _page, which the next
    // answer replaces. Samples without a button get no handler.
    if (auto* button = line.Get<Button>())
        button->Clicks().Subscribe(*this, [this, link = paragraph.link](Button*) { Follow(link); });
}

const Object& WebView::SampleFor(const WebPage::Paragraph& paragraph) const
{
    if (paragraph.link.empty())
        return paragraph.isHeading ? *Heading : *Paragraph;
    if (paragraph.link.starts_with(WebPage::CLOSE_LINK))
        return *CloseLink;
    const auto isLink = [](const WebPage::Paragraph& other) { return !other.link.empty(); };
    // Compares addresses, so the paragraph has to be an element of _page.paragraphs, not a copy.
    // The search can't fail, as this one has a link itself. Close links count too: after one of
    // them no message link is the first.
    return &*std::ranges::find_if(_page.paragraphs, isLink) == &paragraph ? *FirstLink : *Link;
}

void WebView::ShowIllustration(const std::string& name)
{
    const platform::Sprite sprite = platform::Sprite::Load("Popups/Scenes/" + name);
    // A name without a sprite leaves no gap in the column.
    if (!sprite)
        return;
    // Stays inactive until it has its own sprite, so the sample's picture doesn't show.
    Object& picture = platform::Clone(*Illustration, Content.Get(), {.active = false});
    picture.Get<platform::Picture>()->sprite = sprite;
    picture.SetActive(true);
}

// Whoever is told may destroy the view.
void WebView::Follow(const std::string& link)
{
    if (link.starts_with(WebPage::MESSAGE_LINK))
        return _messageReceived.Send(link.substr(WebPage::MESSAGE_LINK.size()));
    const platform::Ref<WebView> self = this;
    // Copied, because the view's own function would go with the view if the answer destroys it.
    // Afterwards self tells whether there is still something to hide.
    const std::function<bool()> shouldClose = OnShouldClose;
    if ((!shouldClose || shouldClose()) && self)
        Hide();
}
}
