/*
 * Drives three widgets that show a picture named by a resource name, a web address or a file
 * address. A test writes a small template, instantiates the widget from it, calls SetImage and
 * runs frames until the callback has been heard. Which picture is on show is told by its width
 * alone: 9 is the default, 5 the packaged one, 2 the mask, and a picture of the server is as wide
 * as its address says. The pool's count of holders then shows whether a picture that is no longer
 * shown was given back.
 */
#include "assets/webimage/widgets/app/UrlImageSprite.h"
#include "assets/webimage/widgets/app/UrlImageUI.h"
#include "assets/webimage/widgets/framework/UrlImageUI.h"
#include "framework/core/text/QELCommon.h"
#include "platform/scene/template/Template.h"
#include "tests/assets/web/WebTest.h"

using namespace game;
using namespace platform;

namespace
{
// Its templates and pictures are the only resources.
class ImageWidgetTest : public WebTest
{
protected:
    ImageWidgetTest()
    {
        // The variable has to change first, because WritePicture asks Paths::Resources() where to
        // write.
        setenv("RESOURCES", (home + "/resources").c_str(), 1);
        Image mask(2, 2);
        // Just this pixel gets an alpha; the mask test expects 200 here and 0 at (1, 1).
        mask.At(1, 0)[3] = 200;
        WritePicture("mask", mask);
        WritePicture("default", Image(9, 9));
        WritePicture("local", Image(5, 5));
        Loader().Init({});
    }
    ~ImageWidgetTest() override { setenv("RESOURCES", _resources.c_str(), 1); }

    static void WritePicture(const std::string& name, const Image& image)
    {
        const std::vector<uint8_t> file = image.EncodePng();
        Files::Write(Paths::Resources() + "/" + name + ".png", std::string(file.begin(), file.end()));
    }

    // The template is named after the running test. A second Make in the same test overwrites that
    // file, and the widget made earlier stays as it is. Attributes of the widget are simply
    // written into the element string.
    template <class Widget>
    Widget& Make(const std::string& element, const std::string& component = "Picture", bool active = true)
    {
        const std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
        Files::Write(Paths::Resources() + "/" + name + ".xml",
                     "<" + component + " sprite='default'><" + element + "/></" + component + ">");
        return Instantiate<Widget>(name, nullptr, {.active = active});
    }

    static float ShownWidth(const Behaviour& widget) { return widget.Get<Picture>()->sprite->Size().x; }
    static float Alpha(const Behaviour& widget) { return widget.Get<Picture>()->GetColor().a; }
    bool RunUntilHeard(size_t count)
    {
        // Equality is meant: if one frame brought more answers than count, the wait would fail
        // instead of hiding the surplus.
        return RunUntil([&] { return heard.size() == count; });
    }

    std::vector<bool> heard;
    const std::function<void(const bool&)> hear = [this](bool hasPicture) { heard.push_back(hasPicture); };

private:
    // Members are initialised before the constructor's body runs, so this still holds the path
    // from before setenv, which the destructor puts back.
    const std::string _resources = Paths::Resources();
};

TEST_F(ImageWidgetTest, TheFrameworksHidesWhileItWaitsAndTellsOfEveryRequest)
{
    auto& widget = Make<QelUrlImage::UrlImageUI>("QelUrlImage::UrlImageUI _setNativeSize='true'");
    widget.FinishedCallback().Subscribe(widget, hear);
    for (const int width : {7, 6})
    {
        widget.SetImage(PictureUrl(width));
        EXPECT_EQ(Alpha(widget), 0);
        ASSERT_TRUE(RunUntil([&] { return Alpha(widget) == 1; }));
        // With _setNativeSize the component itself takes the picture's width, 7 and then 6.
        EXPECT_EQ(widget.Get<Picture>()->Size().x, width);
    }
    widget.SetImage("local");
    EXPECT_EQ(ShownWidth(widget), 5);
    widget.SetImage("");
    EXPECT_EQ(ShownWidth(widget), 9);
    GoOffline();
    widget.SetImage(PictureUrl(3));
    EXPECT_EQ(ShownWidth(widget), 9);
    EXPECT_EQ(Alpha(widget), 1);
    // The two downloads are heard as true. The three later requests, none of which downloads, add
    // two false between them.
    EXPECT_EQ(heard, (std::vector{true, true, false, false}));
}

TEST_F(ImageWidgetTest, TheAppsWorksBeforeItIsActiveAndLoadsPackagedFiles)
{
    auto& widget = Make<UrlImageSprite>("UrlImageSprite", "SpriteRenderer", false);
    // A reference to the renderer's own sprite, so each Size() below reads what is shown by then.
    const Sprite& shown = widget.Get<SpriteRenderer>()->GetSprite();
    widget.SetImage("local", hear);
    EXPECT_EQ(shown.Size().x, 5);
    widget.gameObject().SetActive(true);
    widget.SetImage("nowhere", hear);
    EXPECT_EQ(shown.Size().x, 9);
    // Neither the packaged picture nor the missing one has called back; the change was visible
    // right after SetImage.
    EXPECT_TRUE(heard.empty());

    // The same mask as a full path is loaded over some frames and does call back.
    widget.SetImage(QELCommon::streamingAssetPath() + "/mask.png", hear);
    ASSERT_TRUE(RunUntilHeard(1));
    EXPECT_EQ(shown.Size().x, 2);
}

TEST_F(ImageWidgetTest, ALateAnswerIsHeardButNeitherShownNorHeld)
{
    auto& widget = Make<UrlImageUI>("UrlImageUI");
    auto& gone = Make<UrlImageUI>("UrlImageUI");
    // The answer for 3 takes 200 ms, so it comes after the widget has moved on to 4. All three
    // callbacks are still heard, also the one of the destroyed widget, but a late picture must
    // leave no holder behind.
    widget.SetImage(server.Url("/slow/3"), hear);
    widget.SetImage(PictureUrl(4), hear);
    gone.SetImage(server.Url("/slow/5"), hear);
    gone.gameObject().Destroy();
    ASSERT_TRUE(RunUntilHeard(3));

    EXPECT_EQ(ShownWidth(widget), 4);
    EXPECT_EQ(Loader().Pool().Holders(server.Url("/slow/3")), 0);
    EXPECT_EQ(Loader().Pool().Holders(server.Url("/slow/5")), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(ImageWidgetTest, APictureIsHandedBackOnceAndOnlyByWhoShowsIt)
{
    const std::string url = PictureUrl(3);
    auto& first = Make<UrlImageUI>("UrlImageUI");
    auto& second = Make<UrlImageUI>("UrlImageUI");
    first.SetImage(url, hear);
    second.SetImage(url, hear);
    // The request is given up before its answer: both callbacks are heard, yet only the second
    // widget counts as a holder.
    first.SetImage("");
    ASSERT_TRUE(RunUntilHeard(2));
    EXPECT_EQ(Loader().Pool().Holders(url), 1);

    first.SetImage(url);
    first.ClearTexture();
    // Clearing twice must give back once. Otherwise the count would fall to 0 while the second
    // widget still shows the picture.
    first.ClearTexture();
    EXPECT_EQ(ShownWidth(first), 9);
    EXPECT_EQ(Loader().Pool().Holders(url), 1);
    second.gameObject().Destroy();
    EXPECT_EQ(Loader().Pool().Holders(url), 0);
}

TEST_F(ImageWidgetTest, ACallbackMayChangeWhatThoseShowWhoAreToldAfterIt)
{
    const std::string url = PictureUrl(3);
    auto& first = Make<UrlImageUI>("UrlImageUI");
    auto& second = Make<UrlImageUI>("UrlImageUI");
    first.SetImage(url, hear);
    ASSERT_TRUE(RunUntilHeard(1));
    for (const std::string& next : {std::string(), url})
    {
        first.ClearTexture();
        Loader().DestroyTextureAll(); // so that both wait for its file
        // RunUntilHeard compares the exact count, so each round has to start from an empty list.
        heard.clear();
        // The first widget's callback changes the second one, which waits for the same file. With
        // an empty name the second ends on the default and one holder is left; with the same
        // address it shows the picture and there are two. In both rounds its own callback is heard
        // once.
        first.SetImage(url, [&](bool) { second.SetImage(next); });
        second.SetImage(url, hear);
        ASSERT_TRUE(RunUntilHeard(1));
        EXPECT_EQ(ShownWidth(second), next.empty() ? 9 : 3);
        EXPECT_EQ(Loader().Pool().Holders(url), next.empty() ? 1 : 2);
    }
}

TEST_F(ImageWidgetTest, AMaskGivesItsSizeAndAlphaAlsoToTheDefault)
{
    auto& widget = Make<UrlImageUI>("UrlImageUI _maskingSprite='mask'");
    widget.SetImage(PictureUrl(8), hear);
    ASSERT_TRUE(RunUntilHeard(1));
    const Image shown = widget.Get<Picture>()->sprite->Texture().Read();
    ASSERT_EQ(shown.width, 2);
    // JPEG is lossy, so the red is compared with a margin, while the alpha comes from the mask and
    // is exact.
    EXPECT_GT(shown.At(1, 0)[0], 240);
    EXPECT_EQ(shown.At(1, 0)[3], 200);
    EXPECT_EQ(shown.At(1, 1)[3], 0);

    widget.SetImage("");
    EXPECT_EQ(ShownWidth(widget), 2);
}
}
