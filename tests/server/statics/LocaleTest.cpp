/*
 * Tests the texts of the game with a real download: LocaleUrl picks a language, loads its texts
 * from a copy on the device or from the package, and fetches newer ones from a local server.
 * Start() configures a fresh LocaleUrl and announces an address; Loaded() then reads what is on
 * the device, and Update() downloads the announced file and keeps a copy. A second Start() plays
 * the next launch, which finds that copy. The settings a test needs, such as the deploy, have to
 * be made before Start().
 */
#include "framework/core/bytes/AES.h"
#include "framework/core/files/LocalCache.h"
#include "platform/device/DeviceInfo.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "server/statics/locale/LocaleHelper.h"
#include "server/statics/locale/LocaleUrl.h"
#include "tests/server/statics/OwnPackage.h"
#include "tests/server/statics/StaticsFixture.h"

namespace game::ServerStatics
{
namespace
{
using enum ELocaleCode;
using platform::LocalServer;
using testing::HasSubstr;
namespace Files = platform::Files;

class LocaleTest : public StaticsFixture
{
protected:
    LocaleTest()
    {
        platform::NetRules::SetDevelopment(true);
        package.Put("locale/ko.json", OwnPackage::Locked("{HELLO: packaged}"));
        server.Route("/locale/",
                     [this](const LocalServer::Request& request)
                     {
                         // Counted before the file is looked for, so a request answered with 404
                         // counts too.
                         ++downloads;
                         const auto file = Files::Read(home + "/served" + request.path);
                         return file ? LocalServer::Response(*file) : LocalServer::Response(404);
                     });
    }
    // The rule is global and would otherwise hold for the tests that follow.
    ~LocaleTest() override { platform::NetRules::SetDevelopment(false); }

    // Does what start-up does, on a device of that language.
    void Start(const std::string& file = "ko.1.json", const std::string& language = "Korean")
    {
        // The language has to be set first, because Configure() chooses the current code from it.
        // The fresh locale forgets the texts and addresses of the start before.
        platform::DeviceInfo::Current().language = language;
        locale = {};
        LocaleHelper::Configure(locale, EPlatformType::Android);
        Announce(file);
    }
    void Announce(const std::string& file)
    {
        // Korean alone gets an address, so an update of another language has nothing to fetch.
        locale.DecodeUrls(Json("{version: 1, data: {ko: \"" + server.Url("/locale/" + file) + "\"}}"));
    }
    void Serve(const std::string& file, std::string_view text) const
    {
        Files::Write(home + "/served/locale/" + file, text);
    }
    std::string Loaded() { return Finish(locale.LoadFromLocalAsync()) ? locale.GetText("HELLO") : "nothing"; }
    bool Update() { return Finish(locale.UpdateLocale(ko)); }
    // Belongs to ko.1.json, even after another file has been announced.
    std::string CopyPath() const { return locale.MakeLocalPath(server.Url("/locale/ko.1.json")); }

    OwnPackage package{home + "/game #1"};
    // Declared before the server and so destroyed after it: the handler never counts in something
    // that is gone. Atomic, so that the handler may run on another thread than the test.
    std::atomic<int> downloads = 0;
    LocalServer server;
    LocaleUrl locale;
};

TEST_F(LocaleTest, TheLanguageIsTheRememberedOneElseTheDevices)
{
    // Japanese has a code of its own, yet it ends at Korean like French, which has none in this
    // test.
    for (const auto& [language, code] : {std::pair("English", en), {"Japanese", ko}, {"French", ko}})
    {
        Start("", language);
        EXPECT_EQ(locale.CurrentCode(), code) << language;
    }
    LocalCache::Instance().Init("app", EPlatformType::Editor, EDeploy::DEV);
    // 5 is the code for Thai and wins over the device. 77 is no code, and it leads to the default,
    // Korean, and not to the English of the device.
    for (const auto& [remembered, code] : {std::pair(5, th), {77, ko}})
    {
        LocalCache::Instance().App.Set(LocaleUrl::KEY_CUR_CODE, remembered);
        Start("", "English");
        EXPECT_EQ(locale.CurrentCode(), code);
    }
    // The cache is a singleton; left open, its remembered language would reach other tests.
    LocalCache::Instance().Release();
}

TEST_F(LocaleTest, ATextThatIsMissingOrDoesNotFitIsStillShown)
{
    Start();
    EXPECT_EQ(locale.GetText("LEFT"), "LEFT");
    locale.UseTexts(ko, Json(R"({LEFT: "{0} left", BAD: "{1} of {"})"));
    EXPECT_EQ(locale.GetText("LEFT", 3), "3 left");
    // Without arguments the text is not formatted at all, so the {0} stays.
    EXPECT_EQ(locale.GetText("LEFT"), "{0} left");
    // Formatting fails here, for a missing argument and an open brace, and the raw text is shown
    // instead.
    EXPECT_EQ(locale.GetText("BAD", 3), "{1} of {");
    EXPECT_EQ(locale.GetText("OTHER", 3), "OTHER");
    locale.Release();
    EXPECT_EQ(locale.GetText("LEFT", 3), "LEFT");
}

TEST_F(LocaleTest, EachAddressIsDownloadedOnceAndADamagedCopyAgain)
{
    Serve("ko.1.json", R"({"HELLO": "first", "UNIT": ""})");
    // The other form a file may have, a list of keys and data. The later HELLO wins, the 5 is
    // skipped, and NO_TEXT without data counts as missing.
    Serve("ko.2.json",
          R"([{"key": "HELLO", "data": "old"}, {"key": "NO_TEXT"}, 5, {"key": "HELLO", "data": "second"}])");
    for (const EDeploy deploy : {EDeploy::DEV, EDeploy::SERVICE})
    {
        build().deploy = deploy;
        downloads = 0;
        Start();
        EXPECT_EQ(Loaded(), "packaged");
        EXPECT_TRUE(Update());
        EXPECT_EQ(locale.GetText("HELLO"), "first");
        const std::string copy = Files::Read(CopyPath()).value();
        // Only the service build encrypts its copy, so "first" can be read in the file of the DEV
        // build.
        EXPECT_EQ(copy.find("first") == copy.npos, deploy == EDeploy::SERVICE) << "encrypted";

        Start();
        EXPECT_EQ(Loaded(), "first");
        EXPECT_EQ(locale.GetText("UNIT"), "");
        EXPECT_TRUE(Update());
        // Still the one request from before the restart: the update succeeds with the copy it has.
        EXPECT_EQ(downloads, 1);

        // Cuts the copy to nothing, to 16 and to 21 bytes. Each time the package stands in, and
        // the update, though its address is the same, downloads again and writes the same bytes as
        // before.
        for (const size_t length : {0, 16, 21})
        {
            Files::Write(CopyPath(), copy.substr(0, length));
            EXPECT_EQ(Loaded(), "packaged");
            EXPECT_TRUE(Update());
            EXPECT_EQ(Files::Read(CopyPath()), copy);
        }

        Announce("ko.2.json");
        EXPECT_TRUE(Update());
        // NO_TEXT has no text and shows its own key, hence the joined result.
        EXPECT_EQ(locale.GetText("HELLO") + locale.GetText("NO_TEXT"), "secondNO_TEXT");
    }
}

TEST_F(LocaleTest, AFailedUpdateLeavesTheTextsAsTheyAre)
{
    Serve("empty", "");
    Serve("page", "<html>");
    Serve("number", "5");
    Start();
    Loaded();
    // In turn: a 404, an empty body, something that is no JSON, and JSON that is neither an object
    // nor a list.
    for (const char* file : {"missing", "empty", "page", "number"})
    {
        Announce(file);
        EXPECT_FALSE(Update()) << file;
    }
    // All four were really asked for. The two updates below fail without a request of their own
    // being needed.
    EXPECT_EQ(downloads, 4);
    EXPECT_FALSE(Finish(locale.UpdateLocale(en))) << "no address";
    EXPECT_FALSE(Finish(locale.UpdateLocale(ja))) << "not supported";
    EXPECT_EQ(locale.GetText("HELLO"), "packaged");
    EXPECT_THAT(Files::List(LocaleHelper::CACHE_PATH()), testing::IsEmpty());
}

TEST_F(LocaleTest, TheDefaultLanguageStandsInForOneThatIsNotPackaged)
{
    Start("", "English");
    EXPECT_EQ(Loaded(), "packaged");
    package.Put("locale/en.json", OwnPackage::Locked("{HELLO: hello}"));
    // Once the package has English, it is taken without a new Start().
    EXPECT_EQ(Loaded(), "hello");
    package.Put("locale/en.json", "cut off");
    // A damaged English file does not fall back to Korean as a missing one does. The load fails,
    // and the texts from before stay.
    EXPECT_EQ(Loaded(), "nothing");
    EXPECT_EQ(locale.GetText("HELLO"), "hello");
}

TEST_F(LocaleTest, NoAddressLeadsOutOfTheFolder)
{
    Start();
    const std::string folder = LocaleHelper::CACHE_PATH();
    // The name is what follows the last "/locale/", with dots turned into underscores and the
    // deploy added. So "../../x" becomes "__/__/x" and stays below the folder.
    EXPECT_EQ(locale.MakeLocalPath("https://a/locale/x/locale/ko.v1.json"), folder + "/ko_v1_json_DEV");
    EXPECT_EQ(locale.MakeLocalPath("https://a/locale/../../x"), folder + "/__/__/x_DEV");
    // An address without that part gets a name of hexadecimal digits.
    EXPECT_THAT(locale.MakeLocalPath("../x").substr(folder.size()), testing::MatchesRegex("/[0-9a-f]+_DEV"));
    locale.Deploy = EDeploy::SERVICE;
    EXPECT_EQ(locale.MakeLocalPath("locale/a.b"), locale.MakeLocalPath("locale/a_b"));
}

TEST_F(LocaleTest, ACipherThatFailsWritesNothing)
{
    build().deploy = EDeploy::SERVICE;
    Serve("ko.1.json", R"({"HELLO": "first"})");
    Start();
    // Has to come after Start(), which replaces the locale and with it this function. The deploy
    // is SERVICE because a DEV copy isn't encrypted and would not call it.
    locale.CustomEncryptByBytes = [](auto) { return std::nullopt; };
    EXPECT_TRUE(Update());
    EXPECT_FALSE(Files::Exists(CopyPath()));
    EXPECT_THAT(errors, testing::Contains(HasSubstr("Failed to Encrypt")));
}

TEST_F(LocaleTest, TheEditorRenewsThePackageWithTheDefaultCipher)
{
    Serve("ko.1.json", R"({"HELLO": "first"})");
    for (const auto style : {ELocaleBuiltInStyle::Resources, ELocaleBuiltInStyle::StreamingAssets})
    {
        locale = {};
        locale.SetBuiltInConfig(style, "/words", true);
        locale.Init("tag", EDeploy::STAGE, EPlatformType::Editor, {ko}, ko);
        Announce("ko.1.json");
        EXPECT_TRUE(Update());
        // With the copy removed and the texts emptied, "first" can come from nowhere but the
        // package that the update has rewritten.
        Files::Remove(CopyPath());
        locale.UseTexts(ko, {});
        EXPECT_EQ(Loaded(), "first");
    }
    // The key is the "tag" given to Init(). The text has lost the space after its colon, so it was
    // written anew from the parsed JSON and not copied from the download.
    EXPECT_EQ(AES::Decrypt(Files::Read(home + "/game #1/words/ko.txt").value(), "tag"),
              R"({"HELLO":"first"})");
}
}
}
