/*
 * Tests a filter for banned words: which characters it masks, and how it takes its lists from
 * local files or from a server. The fixture initialises the Checker singleton before a test body
 * runs; Install writes a meta and a token file and initialises it again. Masked puts a text
 * through the checker and compares its two ways of answering. The last test has a local server
 * hand out a new list, which is in use as soon as the update ends.
 */
#include "services/words/Checker.h"
#include "platform/net/Url.h"
#include "tests/analytics/Inbox.h"
#include "tests/platform/FreshStart.h"
#include "tools/words/WordFiles.h"

#include <gmock/gmock.h>

namespace game::QelBannedWords
{
namespace
{
using namespace platform;
using enum ECheckStyle;

class Words : public FreshStart
{
protected:
    Words() { Init(); }

    static void Init() { ASSERT_TRUE(Checker::Instance().Init({.WordStyle = EWordStyle::GLOBAL})); }
    static std::string Local(const std::string& ending)
    {
        return Paths::PersistentData() + "/bw_w_df_gb" + ending;
    }
    static void Install(const std::string& meta, const std::string& token)
    {
        Files::Write(Local(".meta"), meta);
        Files::Write(Local(".token"), token);
        // The checker reads the files here, so they must be written first. Init has to return true
        // even for the damaged files of a later test.
        Init();
    }
    static std::string Masked(std::string_view text, ECheckStyle style = CAREFULLY,
                              std::string_view mask = "*")
    {
        std::string output;
        const bool found = Checker::Instance().CheckAndReplace(style, false, text, mask, output);
        // CheckAndReplace and Check must agree on whether something was found. The false in both
        // calls leaves staff names out of the search.
        EXPECT_EQ(found, Checker::Instance().Check(style, false, text));
        return output;
    }
};

TEST_F(Words, AreMaskedWithAllThatClingsToThem)
{
    const tools::WordFiles files({"ab", "abc", "xyz", "바보", ".mate"});
    Install(files.meta, files.token);
    // Under SIMPLE, "a-b!" counts as "ab", and the marks in and after it are masked too, hence
    // four stars; a space still parts the letters. CAREFULLY also joins letters across a space but
    // keeps the space: "so * *". A find takes its whole word along, so "crab" gives four stars.
    // The entry ".mate" matches just at the start of a word, so "tomate" stays.
    const std::tuple<const char*, ECheckStyle, const char*> cases[] = {
        {"", CAREFULLY, ""},
        {"a", SIMPLE, "a"},
        {"fine  words\n", CAREFULLY, "fine  words\n"},
        {"AB _-_", CAREFULLY, "AB _-_"},
        {"a-b!", SIMPLE, "****"},
        {"so a b", SIMPLE, "so a b"},
        {"so a b", CAREFULLY, "so * *"},
        {"crab cake", CAREFULLY, "**** cake"},
        {"big\ncrab", CAREFULLY, "big\n****"},
        {"ab xyz", CAREFULLY, "** ***"},
        {"너 바_보야 😀", CAREFULLY, "너 **** 😀"},
        {"a mate", CAREFULLY, "a ****"},
        {"a tomate", CAREFULLY, "a tomate"},
        {"ma te", CAREFULLY, "** **"},
    };
    for (const auto& [text, style, masked] : cases)
        EXPECT_EQ(Masked(text, style), masked);
    EXPECT_EQ(Masked("xyz", SIMPLE, "<>"), "<><><>");
}

TEST_F(Words, ThoseThatComeWithTheGameKeepStaffNamesForTheStaff)
{
    EXPECT_EQ(Masked("you Idiot"), "you *****");
    EXPECT_FALSE(Checker::Instance().Check(CAREFULLY, false, "운영자"));
    EXPECT_TRUE(Checker::Instance().Check(CAREFULLY, true, "운영자"));
    for (const char* name : {"게임개발자", "개발자1", "개발자 7", "개발자팀", "퍼즐개발팀"})
        EXPECT_TRUE(Checker::Instance().Check(CAREFULLY, true, name)) << name;
    for (const char* name : {"개발자국", "무지개 발자취", "고발자1"})
        EXPECT_FALSE(Checker::Instance().Check(CAREFULLY, true, name)) << name;

    Checker::Instance().Release();
    EXPECT_EQ(Masked("idiot"), "");
    EXPECT_FALSE(Checker::Instance().Init({.MachineStyle = EMachineStyle::SECOND}));
}

// Each of the first lines holds the letters of an insult, most of them across two words.
TEST_F(Words, ThoseThatComeWithTheGameLeaveHarmlessTalkAlone)
{
    // "Jack assumed" holds "jackass" and "armor on" holds "moron" once the space is dropped, as
    // CAREFULLY does.
    for (const char* line :
         {"1등 신난다!", "우리 패밀리 1등 신입 환영해요", "신호등 신기해", "알바 보러 가요",
          "알바보다 게임이 재밌어요", "초코바 보내 줄게", "바보같이 실수했네", "시험이 닥쳐서 바빠요",
          "바닥 쳐다보지 마", "손바닥 쳐 주세요", "어머 저리 예쁠까", "Humor on Mondays helps",
          "My armor on stage 40", "The lights are dim with fog", "Jack assumed it was easy"})
        EXPECT_EQ(Masked(line), line);
    for (const char* line : {"딸바보", "딸 바보 아빠", "나는 조카 바보야", "우리 아빠는 아들바보야", "팔등신",
                             "이제야 닥쳐온 시험", "우리 언니는 고양이바보야", "아이바보", "이등신 캐릭터",
                             "이런 등신대는 처음 봐", "이제야 등신대가 왔어", "이 바보다 저 바가 길어요",
                             "이바지할게요", "An oxymoronic name", "a dumb assumption"})
        EXPECT_EQ(Masked(line), line);
    for (const char* line : {"이 멍청이야",   "너 바보냐?", "입 닥쳐!",         "야 등신",  "이 머저리",
                             "You moron!",    "야, 바보!",  "저런 바보 같으니", "등신!",    "Jackass",
                             "what a dimwit", "Shut up",    "SHUT UP",          "Morons!",  "so MORONIC",
                             "야 닥쳐",       "넌바보야",   "dumbass",          "이바보야", "야이바보야",
                             "이런바보야",    "너바보냐",   "이런등신",         "너등신",   "저런등신아"})
        EXPECT_TRUE(Checker::Instance().Check(CAREFULLY, false, line)) << line;
}

TEST_F(Words, ListsThatWereDroppedAreReadAgain)
{
    std::vector<std::string> words;
    for (char16_t first = u'가'; first < u'가' + 100; ++first)
        words.push_back(ToUtf8(std::u16string{first, u'z'}));
    const tools::WordFiles files(words);
    Install(files.meta, files.token);
    // The second round asks for each word after the ninety-nine others, by which time its part of
    // the list may have been dropped.
    for (int round = 0; round < 2; ++round)
        for (const std::string& word : words)
            EXPECT_EQ(Masked(word), "**");
}

TEST_F(Words, ADeeperTreeIsWalkedAndItsBrokenNodesAreLeftOut)
{
    // Only the path from a to b makes a word. The node c has no "e", 7 is no object, and the "t"
    // of d is 2 to the 62nd, far past the end of the token file. The length 12 is given because
    // the bytes contain zeros, at which the string would otherwise end.
    Install(R"({"c": [{"k": "a", "e": 0, "o": 0, "t": 0, "c": [{"k": "b", "e": 1, "o": 0, "t": 2}]},
                      {"k": "c", "o": 2, "t": 2}, 7, {"k": "d", "e": 1, "o": 3, "t": 4611686018427387904}]})",
            std::string("\xFF\xFE\xFF\xFE"
                        "a\0b\0c\0d\0",
                        12));
    EXPECT_EQ(Masked("slabs ac cd dd", SIMPLE), "***** ac cd dd");
}

TEST_F(Words, DamagedFilesNeverCrashIt)
{
    Log::SetConsole(LogType::ERROR);
    const tools::WordFiles files({"ab", "bad", "xyz", "바보"});
    const std::string pieces[] = {"-",    "99999999999999999", "\"",  "{", "]", ",",
                                  "\xFF", std::string(1, 0),   "1e99"};
    // Makes up to two edits, each putting a piece in place of zero to two bytes, and cuts about
    // one result in eight to fewer than 20 bytes. Taking a copy keeps the intact files for the
    // next round.
    const auto damage = [&](std::string bytes)
    {
        for (int count = Random::Range(0, 3); count > 0; --count)
            bytes.replace(Random::Range(0, static_cast<int>(bytes.size())), Random::Range(0, 8) / 3,
                          pieces[Random::Range(0, static_cast<int>(std::size(pieces)))]);
        return Random::Range(0, 8) == 0 ? bytes.substr(0, Random::Range(0, 20)) : bytes;
    };
    for (int round = 0; round < 500; ++round)
    {
        Install(damage(files.meta), damage(files.token));
        // Whatever words survive the damage, a mask of one character keeps the length: 1 + 1 + 3 +
        // 1 + 3 + 1 + 2 = 12 UTF-16 units.
        EXPECT_EQ(Utf16Length(Masked("a bad xyz 바보")), 12u);
        Masked(damage("a bad xyz 바보"));
    }
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(Words, ASetIsReplacedAsAWholeOrNotAtAll)
{
    const tools::WordFiles files({"turnip"});
    // While this is false the server answers 404 for the token file but still hands out the meta
    // file, so the download stays half done.
    std::atomic<bool> hasToken = false;
    LocalServer server;
    server.Route("/",
                 [&](const LocalServer::Request& request) -> LocalServer::Response
                 {
                     // A version file has two lines, here version 77 and size 12.5, after a byte
                     // order mark. The literal is split because the digits would otherwise be read
                     // as part of the last hex escape.
                     if (request.path.ends_with("/words/bw_w_df_gb.ver"))
                         return "\xEF\xBB\xBF"
                                "77\n12.5";
                     if (request.path.ends_with("/words/77/bw_w_df_gb.meta"))
                         return files.meta;
                     if (request.path.ends_with("/words/77/bw_w_df_gb.token") && hasToken)
                         return files.token;
                     return request.path.ends_with(".ver") ? LocalServer::Response("3") : 404;
                 });
    NetRules::SetDevelopment(true);
    NetRules::SendPlaceholdersTo(server.Url());
    const auto update = [&]
    {
        VersionDataPack told;
        bool hasEnded = false;
        Checker::Instance().CheckVersion(
            [&](const VersionDataPack& pack)
            { Checker::Instance().UpdateVersion(told = pack, [&] { hasEnded = true; }); });
        for (int wait = 0; wait < 100 && !hasEnded; ++wait)
        {
            FinishRequests();
            Frames(3);
        }
        EXPECT_TRUE(hasEnded);
        EXPECT_FALSE(told.SpecialWord.HasNewVersion) << "one line is no version file";
        return told.Word;
    };

    EXPECT_EQ(update().DownloadSize, 12.5f);
    // With the token missing the old list must stay, though the new version was announced.
    EXPECT_EQ(Masked("idiot turnip"), "***** turnip");
    hasToken = true;
    Init();
    EXPECT_TRUE(update().HasNewVersion);
    EXPECT_EQ(Masked("idiot turnip"), "idiot ******");
    Init();
    EXPECT_FALSE(update().HasNewVersion);

    // Losing one file of the other set is enough to bring back the lists that come with the game.
    Files::Remove(Paths::PersistentData() + "/bw_s_df_df.token");
    Init();
    EXPECT_EQ(Masked("idiot turnip"), "***** turnip");
    NetRules::SendPlaceholdersTo("");
    NetRules::SetDevelopment(false);
}
}
}
