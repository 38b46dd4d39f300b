/*
 * Loads pages from a local server and from files into a WebView, alone or inside its popup, and
 * taps their links as a player would. The fixture serves one page, /ask; tests wait in Await() for
 * a status or an error and then look at labels, scripts, messages and the log. The last tests need
 * no scene and give HTML straight to WebPage::Read().
 */
#include "PopupStage.h"

#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/web/PopupWebView.h"
#include "framework/ui/web/WebView.h"
#include "platform/data/Paths.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "tests/platform/StepUntil.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class WebViewTest : public PopupStage
{
protected:
    WebViewTest()
    {
        // This setting is static and outlasts the fixture, so the destructor turns it off again.
        NetRules::SetDevelopment(true);
        server.Route("/ask",
                     [](const LocalServer::Request& request)
                     {
                         // The title repeats a header of the request, so a test can read from
                         // Title() what the view has sent.
                         return "<title>" + request.headers.Get("Cache-Control") + "</title>" +
                                "<a href='game://answer?ok=1&amp;age=9'>Agree</a>" +
                                "<a href='javascript:window.close()'>Leave</a>";
                     });
    }
    ~WebViewTest() override { NetRules::SetDevelopment(false); }

    WebView& ViewOfPopup() const { return *popups.topPopup()->GetObject().GetInChildren<WebView>(); }
    // Gives the status of the page that it is loading, or the error's code.
    int Await(WebView& view)
    {
        // Shared, because both subscriptions stay with the view after this call and may still
        // write when a later page loads. 0 means that nothing has come yet; it is also the result,
        // after a failed check, when the waiting gives up.
        const auto code = std::make_shared<int>();
        view.PageFinished().Subscribe(view, [code](int status) { *code = status; });
        view.PageError().Subscribe(view, [code](const WebView::Error& error) { *code = error.code; });
        EXPECT_TRUE(StepUntil([&] { return *code != 0; }, [this] { Frames(1); }));
        return *code;
    }
    void TapLink(const WebView& view, std::string_view text)
    {
        for (const Label* label : view.GetObject().GetAllInChildren<Label>())
        {
            // Leaves the loop with the tap, which may close the view whose labels are being
            // walked.
            if (*label->text == text)
                return Tap(label->GetObject());
        }
        FAIL() << text;
    }

    LocalServer server;
};

TEST_F(WebViewTest, ShowsAWebPage)
{
    const std::string file = Paths::Resources() + "/page.html";
    Files::Write(file, "<title>Terms</title><h1>One</h1><p>Be kind.</p>");
    PopupWebView::OpenPopup("file://" + file, {}, false, false, [this] { log.push_back("closed"); });
    popups.topPopup()->SetParam("S_JAVASCRIPT_FUNCTION", "apply()");
    Await(ViewOfPopup());
    EXPECT_EQ(*popups.topPopup()->GetObject().Find("Background/Ribbon/TXT_Title")->Get<Label>()->text,
              "Terms");
    EXPECT_THAT(ViewOfPopup().Scripts(), ElementsAre("apply()"));
    world.SetPaused(true);
    EXPECT_THAT(log, ElementsAre("closed"));
}

TEST_F(WebViewTest, APageClosesItsPopup)
{
    PopupWebView::OpenPopup(server.Url("/ask"), {}, false, true);
    Await(ViewOfPopup());
    EXPECT_EQ(ViewOfPopup().Title(), "no-cache");
    TapLink(ViewOfPopup(), "Leave");
    Frames(60);
    EXPECT_TRUE(popups.hasNoPopup());
}

TEST_F(WebViewTest, TellsCodesAndMessagesAndAsksBeforeItCloses)
{
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    auto& view = Instantiate<WebView>(&canvas);
    // The page loaded last stays for the taps below, so /ask has to be the last case.
    const std::pair<std::string, int> CASES[]{{server.Url("/gone"), 404},
                                              {"file:///etc/hostname", WebView::Error::NO_ANSWER},
                                              {server.Url("/ask"), 200}};
    for (const auto& [url, code] : CASES)
    {
        view.Load(url);
        EXPECT_EQ(Await(view), code) << url;
    }

    view.MessageReceived().Subscribe(view, [this](const std::string& message) { log.push_back(message); });
    bool mayClose = false;
    // Refuses once and agrees from then on: the first Leave keeps the view open, the second hides
    // it. The tap on Agree that follows sends nothing; after Show() the same link does.
    view.OnShouldClose = [&] { return std::exchange(mayClose, true); };
    TapLink(view, "Leave");
    EXPECT_TRUE(view.IsShown());
    TapLink(view, "Leave");
    TapLink(view, "Agree");
    EXPECT_THAT(log, IsEmpty());
    view.Show();
    TapLink(view, "Agree");
    EXPECT_THAT(log, ElementsAre("//answer?ok=1&age=9"));
}

TEST_F(WebViewTest, SaysThatAnAddressIsMissing)
{
    PopupWebView::OpenPopup("null");
    Frames(60);
    // The text null counts as no address: a PopupSimple comes, and the count of 1 shows that no
    // web popup stands beneath it.
    ASSERT_TRUE(popups.Has(typeid(PopupSimple)));
    EXPECT_EQ(popups.displayedPopupCount(), 1);
}
}

TEST(WebPage, ReadsWhatIsThereToRead)
{
    // Style, comment and script are dropped with their contents, even a closing tag in quotes. An
    // unknown entity stays as it is, and a less-than sign before a space begins no tag.
    const WebPage page =
        WebPage::Read("<!DOCTYPE html><head><TITLE>Rules &amp; more</TITLE><style>p{}</style></head>"
                      "<h2 class=a>Part <b>one</b></h2><!-- no --><p>5 &lt; 6\n &#xac00; &bad;<br>next"
                      "<SCRIPT>if (a < b) '</p>'</script><ul><li>item</ul>1 < 2");
    using P = WebPage::Paragraph;
    EXPECT_EQ(page.title, "Rules & more");
    EXPECT_THAT(page.paragraphs,
                ElementsAre(P{"Part one", true}, P{"5 < 6 가 &bad;"}, P{"next"}, P{"• item"}, P{"1 < 2"}));

    // A link with the game scheme becomes a paragraph of its own; the one to /terms is plain text,
    // and the tag cut off at the end adds nothing.
    EXPECT_THAT(
        WebPage::Read("See <a href=/terms>this</a>, <A class=b HREF=game:yes>agree</a>.<a href=").paragraphs,
        ElementsAre(P{"See this,"}, P{"agree", false, "game:yes"}, P{"."}));
}

TEST(WebPage, KeepsThePlayersLanguageAndTheGamesIllustrations)
{
    WebPage page = WebPage::Read("<img src=illustration:mail><img src='illustration:../x'><img src=a.png>"
                                 "<div lang=ko><p>안녕</p></div><p lang='en-GB'>Hello</p>Brisvel");
    // No paragraph is in th, so all four stay: the mail picture, the Korean line, Hello and
    // Brisvel. For en the Korean one goes; en-GB counts as en, and those without a language stay.
    page.KeepLanguage("th");
    EXPECT_EQ(page.paragraphs.size(), 4u);
    page.KeepLanguage("en");
    using P = WebPage::Paragraph;
    EXPECT_THAT(page.paragraphs, ElementsAre(P{.text = "", .illustration = "mail"},
                                             P{.text = "Hello", .language = "en"}, P{"Brisvel"}));
}
