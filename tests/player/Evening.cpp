/*
 * Sets up a server, a phone and its player in one folder, and looks for differences between what
 * the phone shows and what it should agree with. FindWrongCounters holds the page against the
 * server's books, and FindLeftovers holds the home page against itself after a restart. Both
 * return what differs, so an empty list means agreement.
 */
#include "tests/player/Evening.h"

#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "server/records/player/AdventureItem.h"
#include "tests/player/Sight.h"

namespace player
{
namespace
{
constexpr int STARS_IN_A_CHEST = 15;

// Called while the server is being made, so that old files are gone before it gets its folder.
const std::string& Prepared(const std::string& folder, Evening::Files files)
{
    if (files == Evening::Files::NONE)
        platform::Files::Remove(folder);
    return folder;
}

std::vector<std::string> TappablePlaces()
{
    std::vector<std::string> paths;
    for (const platform::Object* control : Sight::Controls())
        paths.push_back(Sight::PathOf(*control));
    // The comparison in FindLeftovers needs sorted lists.
    std::ranges::sort(paths);
    return paths;
}
}

Evening::Evening(const std::string& folder, Files files)
    : server(Prepared(folder, files) + "/server"), phone(server, clock, folder + "/phone")
{
    // Other builds than the optimised one have none, nor has a single program that was built alone.
    if (!platform::Files::Exists(platform::Paths::Resources() + "/../films.made"))
        phone.Expect("has no film");
}

std::vector<std::string> Evening::FindWrongCounters()
{
    std::vector<std::string> wrong;
    const auto compare =
        [&wrong](std::string_view counter, const std::string& shown, const std::string& booked)
    {
        if (shown != booked)
            wrong.push_back(platform::Format("{0} shows {1} in place of {2}", counter, shown, booked));
    };
    // The page is read as it stands, so the player has to be at home already.
    const standin::Player books = Books();
    compare("TXT_Cash", player.Reads("TXT_Cash"), platform::Format("{0:#,##0}", books.coins));
    if (player.Sees("TXT_Heart")) // unless they are endless
        compare("TXT_Heart", player.Reads("TXT_Heart"), std::to_string(books.hearts));
    const std::string stage = player.Reads("BTN_Stage");
    // Only the beginning of the button's text is compared, since more may follow the number. A
    // league has no stage to compare.
    if (const std::string booked = "STAGE " + std::to_string(books.stage); !stage.starts_with("LEAGUE"))
        compare("BTN_Stage", stage.substr(0, booked.size()), booked);
    // With 40 stars and 2 chests opened, 10 are left and the gauge reads 10/15. From 15 on it
    // isn't compared.
    if (const int stars = books.Stars() - books.chestsOpened * STARS_IN_A_CHEST; stars < STARS_IN_A_CHEST)
        compare("Chest_Star/TXT_Gauge", player.Reads("Chest_Star/TXT_Gauge"),
                platform::Format("{0}/{1}", stars, STARS_IN_A_CHEST));
    for (const auto& [id, item] : books.items)
        compare("item " + id, std::to_string(game::ServerDatas::AdventureItem::CountOf(std::stoi(id))),
                std::to_string(item.count));
    return wrong;
}

std::vector<std::string> Evening::FindLeftovers()
{
    player.ReachHome();
    const std::vector<std::string> before = TappablePlaces();
    player.Restart();
    std::vector<std::string> changed;
    // Takes controls that went as well as those that came. A path that is there twice before and
    // once after is also reported.
    std::ranges::set_symmetric_difference(before, TappablePlaces(), std::back_inserter(changed));
    return changed;
}
}
