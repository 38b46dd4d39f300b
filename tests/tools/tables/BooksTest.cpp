/*
 * Feeds written sheets to TableBook and TextBook and checks both the JSON that comes out and the
 * messages about mistakes. ReadSheet splits a text into rows under a given file name, and Add
 * takes the rows into a book, where later sheets meet the rows of earlier ones. Names such as a
 * and b matter, because messages begin with file and line. One test also sets table rows against
 * the content of a packed bundle.
 */
#include "platform/bundle/Zip.h"
#include "platform/data/Files.h"
#include "tools/tables/Episodes.h"
#include "tools/tables/TableBook.h"
#include "tools/tables/TextBook.h"

#include <gmock/gmock.h>

namespace tables
{
namespace
{
using Refusals = std::initializer_list<std::pair<const char*, const char*>>;

// Each text is refused, in a second file, with a message that begins as given.
template <class Book>
void ExpectRefusals(const char* firstFile, Refusals refusals)
{
    for (const auto& [text, message] : refusals)
    {
        // A new book for each text, so that nothing from a refused sheet can cause the next
        // refusal. The first sheet is added outside the expectation, because it has to be
        // accepted.
        Book book;
        book.Add(ReadSheet("a", firstFile));
        EXPECT_THAT([&] { book.Add(ReadSheet("b", text)); },
                    testing::ThrowsMessage<SheetError>(testing::StartsWith(message)));
    }
}

platform::JsonNode TablesOf(std::initializer_list<const char*> files)
{
    TableBook book;
    for (const char* file : files)
        book.Add(ReadSheet("a", file));
    return book.ToStatics();
}

TEST(TableBook, GathersRowsInTheFormOfTheServer)
{
    // One table may be spread over sheets that order their columns differently. A line that starts
    // with a bar continues the row above, so 0.5 becomes the price of row 7. Blank lines and
    // Windows line ends do no harm, quotes keep outer spaces, and a backslash makes a bar part of
    // the text or, with n, a line break.
    const auto tables = TablesOf({"# A shop\n[payment]\nid | name | price_US\n\n7 | 12\n  | "
                                  "0.5\r\n[settings_info]\nid | family_policy_url\n1 | a\\|b\\n",
                                  "[payment]\nname | won | id\n\" x \" | | 3"});
    // The 12 stays text because of its column, and the empty cell for won is left out of the row
    // altogether.
    EXPECT_EQ(tables["payment"]["data"].ToText(),
              R"([{"id":7,"name":"12","price_US":0.5},{"name":" x ","id":3}])");
    // The key goes out with a space at its end, though the sheet writes it without.
    EXPECT_EQ(tables["settings_info"]["data"].ToText(), R"([{"id":1,"family_policy_url ":"a|b\n"}])");
}

TEST(TableBook, AVersionChangesWithTheRowsAlone)
{
    // Remarks and spaces around a cell leave the version as it is; another id changes it.
    const auto version = [](const char* file) { return TablesOf({file})["item"]["version"].Int(); };
    EXPECT_EQ(version("[item]\nid\n1"), version("# Items\n[item]\nid\n 1"));
    EXPECT_NE(version("[item]\nid\n1"), version("[item]\nid\n2"));
}

TEST(TableBook, NamesFileAndLineOfAMistake)
{
    ExpectRefusals<TableBook>("[item]\nid\n1",
                              {
                                  {"id\n2", "b:1: rows stand under"},
                                  {"# Items\n[items]", "b:2: there is no table \"items\""},
                                  {"[item]\nid | colour", "b:2: item has no column \"colour\""},
                                  {"[item]\nid | id", "b:2: the column \"id\" stands here twice"},
                                  {"[item]\nid\n2\n\n01", "b:5: id 1 is already at a:3"},
                                  {"[item]\nid | name\n2", "b:3: 1 cells stand under 2"},
                                  {"[item]\nid\n1.5", "b:3: \"1.5\" is no whole number"},
                                  {"[item]\nname\nx", "b:3: the row has no id"},
                                  {"[item]\nid\n2\\", "b:3: a backslash"},
                              });
}

TEST(TableBook, AnOpenEpisodeNeedsItsPictures)
{
    const std::string folder = testing::TempDir() + "bundles";
    // The bundle holds the background and neither of the other two pictures, so the message below
    // names just those two.
    platform::Files::Write(
        folder + "/episode6_1",
        platform::Zip::Pack({{"art/Pond.json", R"({"sprites": [{"name": "Pond_background"}]})"}}));
    const auto check = [&](const char* isOpen)
    {
        TableBook book;
        book.Add(ReadSheet(
            "a", "[assetbundle_url]\nid | file_name | path\n1 | episode6 | episode6_1\n[stage]\nid\n12"));
        // The episode's row is the third line of this sheet, and isOpen fills its enable cell.
        book.Add(ReadSheet("b", std::string("[episode]\nid | start_stage | end_stage | enable | episode_img "
                                            "| ingame_img\n51 | 1 | 12 | ") +
                                    isOpen + " | Pond | pond_ingame"));
        CheckEpisodes(book, folder);
    };
    // A closed episode may lack its pictures; the same row fails once it is open.
    EXPECT_NO_THROW(check("0"));
    EXPECT_THAT(
        [&] { check("1"); },
        testing::ThrowsMessage<SheetError>(testing::StartsWith(
            "b:3: this episode is open, but episode6 lacks Pond_character_SkeletonData pond_ingame;")));
}

TEST(TextBook, KeepsTheLanguagesApart)
{
    TextBook book;
    // Korean comes first, then English. A pair of quotes stands for a text that is meant to be
    // empty. The texts of OF follow on lines of their own, and quotes that are part of a longer
    // text stay in it, as do double braces.
    book.Add(ReadSheet("a", "UNIT | 개 | \"\"\nOF\n  | {1} 중 {0:N0} {{\n  | \"{0}\" of \"{1}\""));
    EXPECT_EQ(book.Of("ko").ToText(), R"({"UNIT":"개","OF":"{1} 중 {0:N0} {{"})");
    EXPECT_EQ(book.Of("en").ToText(), R"({"UNIT":"","OF":"\"{0}\" of \"{1}\""})");
}

TEST(TextBook, NamesFileAndLineOfAMistake)
{
    // An empty cell is a missing text, unlike a pair of quotes. Both languages have to use the
    // same placeholders, since one set of values fills either. Numbered and named ones can't be
    // mixed in a text, even if the languages agree, and a brace without a partner is refused
    // although both have it.
    ExpectRefusals<TextBook>("YES | 네 | Yes",
                             {
                                 {"\nYES | 예 | Yes", "b:2: YES is already at a:1"},
                                 {"NO | 아니요", "b:1: NO lacks its text in \"en\""},
                                 {"NO | | No", "b:1: NO lacks its text in \"ko\""},
                                 {"NO | a | b | c", "b:1: a text is written as"},
                                 {"LEFT | {0}일 | {1} days", "b:1: the languages of LEFT differ"},
                                 {"HI | {user_name}님 | Hello", "b:1: the languages of HI differ"},
                                 {"HI | {0} {dd} | {dd}: {0}", "b:1: HI has both {0} and {dd}"},
                                 {"LEFT | {0 | {0", "b:1: a brace has no partner"},
                             });
}
}
}
