/*
 * Plays the download popup against a test server, from opening it to its result. A test sets the
 * server's replies with Serve, opens the popup with Open and presses its start button, then runs
 * frames until the result callback fills outcome or an alert shows. The fixture registers itself
 * as both ports, so reported progress and the way back to the title land in its own fields. What
 * counts in the end is outcome, the files in the cache and the byte ranges that the server was
 * asked for.
 */
#include "assets/download/PopupDownloader.h"

#include "assets/download/DownloadManager.h"
#include "assets/download/TitlePort.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/net/HttpClient.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/ServerAppPort.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "tests/assets/ContentTest.h"

using namespace game;
using ProjectExtensions::Locale;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
constexpr size_t KB = 1024;

class PopupDownloaderTest : public ContentTest, TitlePort, ServerAppPort
{
protected:
    PopupDownloaderTest()
    {
        // The deleter does nothing because the test framework owns the fixture, and an owning
        // pointer would destroy it a second time. The cast must stand inside the class, since both
        // ports are private bases.
        TitlePort::Use({static_cast<TitlePort*>(this), [](TitlePort*) {}});
        ServerAppPort::Use({static_cast<ServerAppPort*>(this), [](ServerAppPort*) {}});
        PackagedStatics::Load(ELocaleCode::en);
        UseOwnServer();
        UserConfig::Instance().Init();
        popups.Initialize();
    }

    // Without rows of its own, for those that come with the game.
    void Open(const std::string& rows = {})
    {
        // Empty rows leave the table as PackagedStatics::Load filled it.
        if (!rows.empty())
            FillBundles(rows);
        // The first callback hands the table's rows to the popup, the second turns its result into
        // a word: isForceQuit true becomes "refused", false becomes "done". The result is
        // dereferenced unchecked, so it must carry that key.
        popups.Show<PopupDownloader>([](auto& popup)
                                     { popup.Download(Statics::Instance().assetbundle_url.Rows()); },
                                     [this](const HashtablePtr& result)
                                     { outcome = *result->Find<bool>("isForceQuit") ? "refused" : "done"; });
        Frames(60);
    }
    // Nothing is checked on the way, so the popup must be open and the path must lead to a
    // component of type T. Open runs 60 frames first, so that the popup is there to be searched.
    template <class T, class Popup = PopupDownloader>
    T& Part(std::string_view path)
    {
        return *popups.GetPopup<Popup>()->GetObject().Find(path)->template Get<T>();
    }
    void Press(const std::string& button) { Part<platform::Button>("Background/" + button).Click(); }
    // Empty means that no alert is open, which lets the tests wait on the text alone.
    std::string Alert()
    {
        if (!popups.GetPopup<PopupSimple>())
            return {};
        return Part<platform::Label, PopupSimple>("Background/Paper/TXT_contents").text;
    }
    // How it ends: "done", or what an alert says.
    std::string Download(const std::string& rows = {})
    {
        Open(rows);
        Press("_btnStartDownload");
        RunUntil([&] { return !outcome.empty() || !Alert().empty(); });
        // Joined rather than chosen: one of the two is normally empty, and if an alert came on top
        // of a finished download, the sum would equal neither expected text.
        return outcome + Alert();
    }

    static constexpr const char* ROW = "{id: 1, file_name: a, path: a, cdn_version: 7, file_size: 300}";
    // Sizes in the table count in KB, so the 300 of ROW matches these 300 * 1024 bytes.
    const std::string bundle = BundleOf("a", 300 * KB);
    PopupManager& popups = PopupManager::Instance();
    // Empty while the popup is undecided. Download stops waiting as soon as it is filled, so a
    // test that downloads twice has to empty it in between.
    std::string outcome;
    std::vector<float> ratios;
    std::string progress;

private:
    void ShowDownloadProgress(float ratio, const std::string& text) override
    {
        ratios.push_back(ratio);
        progress = text;
    }
    bool IsLeaving() const override { return false; }
    void GotoTitle() override { outcome = "title"; }
    std::string Country() const override { return {}; }
    void GotoMarket() override {}
    void Quit() override {}
    void AskToQuit() override {}
    void ShowMaintenance(const std::string&, std::function<void()>) override {}
};

TEST_F(PopupDownloaderTest, FetchesTheBundlesOfTheBuildFromItsContentFolder)
{
    // The content folder lies beside the resources. A path without a file there makes value()
    // throw instead of serving an empty body.
    Serve([](const std::string& path, int)
          { return platform::Files::Read(platform::Paths::Resources() + "/../content" + path).value(); });
    ASSERT_EQ(Download(), "done");
    for (const auto& row : Statics::Instance().assetbundle_url)
    {
        // Exactly these three bundles are found among the resources too. They are downloaded all
        // the same, as the checks of the cache below cover each row.
        EXPECT_EQ(AssetBundleManager::HasAssetBundle(row->file_name, row->cdn_version,
                                                     platform::Paths::Resources()),
                  row->file_name == "episode1" || row->file_name == "loadingtip" ||
                      row->file_name == "snsepisode");
        // The table rounds to whole KB, so a size may differ by up to one.
        EXPECT_NEAR(Cached(row->file_name + '_' + std::to_string(row->cdn_version)).size(),
                    row->file_size * KB, KB);
    }
    // As many files as rows means that no partial file is left behind.
    EXPECT_EQ(Cached().size(), Statics::Instance().assetbundle_url.Rows().size());
}

TEST_F(PopupDownloaderTest, NothingIsFetchedUnlessThePlayerAgrees)
{
    Open("{id: 1, file_name: a, file_size: 2048}, {id: 2, file_name: b, file_size: 512}");
    // 2048 KB + 512 KB = 2560 KB, and 2560 / 1024 = 2.5 MB.
    EXPECT_EQ(std::string(Part<platform::Label>("Background/Paper/_MBTexts").text), "(2.5MB)");
    // Neither the back button nor a tap beside the popup counts as an answer. The 60 frames leave
    // time for a popup that did close to report its result.
    EXPECT_FALSE(popups.topPopup()->OnAndroidBackbutton());
    popups.OnClickDimmed();
    Frames(60);
    EXPECT_EQ(outcome, "");

    Press("BTN_exit");
    Frames(60);
    EXPECT_EQ(outcome, "refused");
    EXPECT_THAT(Ranges(), IsEmpty());
}

TEST_F(PopupDownloaderTest, ProgressOnlyGrowsOverABadLineAndOlderVersionsGo)
{
    // The first two belong to version 6 of bundle a and must go when version 7 arrives. The third
    // begins with "a_" as well but belongs to a bundle named a_b, so deleting by prefix alone
    // would take it wrongly.
    for (const char* name : {"a_6", "a_6_temp", "a_b_1"})
        Cache(name, "old");
    // Breaks off after 100 KB. The pause stretches the transfer, so that frames run and report
    // while it is under way.
    Response bad = Cut(bundle, 100 * KB);
    bad.pause = std::chrono::milliseconds(15);
    // Counted from 0, requests 2, 5, 8 and so on come whole and the others break off, so a bundle
    // needs several requests.
    Serve([&](const std::string&, int number) { return number % 3 == 2 ? Response(bundle) : bad; });

    ASSERT_EQ(Download(std::string(ROW) + ", {id: 2, file_name: c, path: c, file_size: 300}"), "done");
    // The second row gives no cdn_version, which counts as 0 in the file name.
    EXPECT_THAT(Cached(), ElementsAre("a_7", "a_b_1", "c_0"));
    EXPECT_TRUE(Cached("a_7") == bundle && Cached("c_0") == bundle);
    // A broken request must not set the bar back, so the ratios have to arrive in rising order,
    // repeats allowed.
    EXPECT_TRUE(std::ranges::is_sorted(ratios));
    EXPECT_GE(std::set(ratios.begin(), ratios.end()).size(), 6u) << "frames run while it comes";
    // Two bundles of 300 KB are 600 / 1024 = 0.59 MB, shown as 0.6.
    EXPECT_EQ(progress, "Downloading (0.6 MB / 0.6 MB)");
}

TEST_F(PopupDownloaderTest, WaitsOutALostConnectionBehindAnAlert)
{
    // The first reply ends after 1000 bytes and starts 50 ms late, which leaves time to take the
    // network away after a single frame.
    Response late = Cut(bundle, 1000);
    late.delay = std::chrono::milliseconds(50);
    Serve([&](const std::string&, int number) { return number == 0 ? late : Response(bundle); });
    Open(ROW);
    Press("_btnStartDownload");
    Frames(1);
    network->status = platform::NetworkState::NOT_CONNECTED;
    ASSERT_TRUE(RunUntil([&] { return Alert() == Locale("E_OFFLINE"); }));

    Frames(60);
    // Closing the alert does not end the wait: it is still gone after 120 frames, and back after
    // 120 more if the network is still out.
    popups.topPopup()->Exit();
    Frames(2 * 60);
    EXPECT_EQ(Alert(), "");
    Frames(2 * 60);
    EXPECT_EQ(Alert(), Locale("E_OFFLINE"));

    network->status = platform::NetworkState::MOBILE;
    ASSERT_TRUE(RunUntil([&] { return popups.hasNoPopup(); }));
    EXPECT_EQ(outcome, "done");
    // Just two requests: the first from the start, the second from byte 1000, where the first
    // broke off. None was sent while the network was away.
    EXPECT_THAT(Ranges(), ElementsAre("", "bytes=1000-"));
}

// The pause doubles after each failure: 0.5, 1, 2, 4 and 8 seconds. The failure after the fifth
// pause brings the alert, which makes six attempts in all.
TEST_F(PopupDownloaderTest, AServerThatKeepsRefusingIsAskedEverMoreSeldomAndThenGivenUp)
{
    const DownloadManager& downloads = DownloadManager::Instance();
    Open(ROW);
    Press("_btnStartDownload");
    for (const double pause : {0.5, 1., 2., 4., 8.})
    {
        // Frames of length 0 let the request finish without moving the clock, so none of the pause
        // passes before it is measured.
        ASSERT_TRUE(RunUntil([&] { return downloads.IsDone(); }, 0));
        Frames(1, 0);
        const size_t requests = Ranges().size();
        double waited = 0;
        // Time moves in steps of 0.25 until a new request shows, either in the manager or at the
        // server. The tolerance of 0.3 below covers one such step, and the limit of 60 ends the
        // loop if no request comes.
        for (; downloads.IsDone() && Ranges().size() == requests && waited < 60; waited += 0.25)
            Frames(1, 0.25);
        EXPECT_NEAR(waited, pause, 0.3);
    }
    ASSERT_TRUE(RunUntil([&] { return Alert() == Locale("FAILED_TO_DOWNLOAD_CONTENTS"); }));
}

TEST_F(PopupDownloaderTest, ALineThatCarriesNothingIsGivenUpWithinAMinute)
{
    // Lets the time-out follow the frames' clock, so the test need not wait for real seconds.
    platform::HttpClient::TimeOutByFrames();
    Response silent(bundle);
    // Held for good, so the request is accepted but its body never comes.
    silent.isHeld = [] { return true; };
    Serve(silent);
    Open(ROW);
    Press("_btnStartDownload");
    const double start = platform::Time::Now();
    ASSERT_TRUE(RunUntil([&] { return !Alert().empty(); }));
    EXPECT_EQ(Alert(), Locale("FAILED_TO_DOWNLOAD_CONTENTS"));
    EXPECT_LT(platform::Time::Now() - start, 60);
}

TEST_F(PopupDownloaderTest, GoesOnWhereAnEarlierOneWasGivenUp)
{
    // A partial file is continued from its length. The first case holds 1000 good bytes, so one
    // request suffices. The second holds the 7 bytes of "damaged": the rest is fetched from byte
    // 7, the joined file proves wrong, and a second request without a range starts over.
    const struct
    {
        std::string partial;
        Texts ranges;
    } cases[]{
        {bundle.substr(0, 1000), {"bytes=1000-"}},
        {"damaged", {"bytes=7-", ""}},
    };
    for (const auto& each : cases)
    {
        Cache("a_7_temp", each.partial);
        Serve(bundle);
        ASSERT_EQ(Download(ROW), "done");
        EXPECT_EQ(Ranges(), each.ranges);
        EXPECT_TRUE(Cached("a_7") == bundle);
        outcome.clear();
    }
}

TEST_F(PopupDownloaderTest, ADamagedBundleIsFetchedOnceMore)
{
    std::string damaged = bundle;
    // One flipped bit leaves the length as it was, so only a check of the content can notice it.
    damaged[1000] ^= 1;
    Serve([&](const std::string&, int number) { return number == 0 ? damaged : bundle; });
    EXPECT_EQ(Download(ROW), "done");
    EXPECT_TRUE(Cached("a_7") == bundle);
}

TEST_F(PopupDownloaderTest, WhatWaitingCannotMendEndsInAMessageAndLeavesNoBundle)
{
    // Three failures that another try would only repeat: a login page in place of the bundle, 300
    // KB on a disk with room for 100, and a file name that leads out of the cache folder.
    const struct
    {
        std::string row;
        std::string body;
        rlim_t room;
    } cases[]{
        {ROW, "<html>Sign in to use this Wi-Fi</html>", 1000 * KB},
        {ROW, bundle, 100 * KB},
        {R"({id: 1, file_name: "../a", path: a, cdn_version: 7})", bundle, 1000 * KB},
    };
    // To the third row this looks like an older version of its own bundle. It lies outside the
    // cache, so it must survive.
    platform::Files::Write(cache + "/../a_6", "no bundle");
    for (const auto& each : cases)
    {
        const FullDisk disk(each.room);
        Serve(each.body);
        ASSERT_EQ(Download(each.row), Locale("FAILED_TO_DOWNLOAD_CONTENTS"));
        // A missing file reads as "none", so the text is "none" twice, for the two bundles that
        // must not exist, and then the untouched content of a_6.
        EXPECT_EQ(Cached("a_7") + Cached("../a_7") + Cached("../a_6"), "nonenoneno bundle");

        Frames(60);
        popups.topPopup()->Exit();
        Frames(60);
        // Closing the alert leads to the title. The exchange also empties outcome for the next
        // round, whose Download would otherwise return at once.
        EXPECT_EQ(std::exchange(outcome, {}), "title");
        popups.Clear();
    }
}
}
