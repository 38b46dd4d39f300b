// Events begin and end while the player sits in the lobby. Who starts the game afterwards must find it no
// different from what he sees.
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/World.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tests/journeys/events/GiftJourney.h"

#include <regex>

namespace
{
using testing::IsEmpty;

// The words and pictures on a screen. Each goes by its place; the digits of countdowns go on.
using Contents = std::multiset<std::string>;

// Keeps the last three names of a path. In "/A/B/C/D/E" the slashes at 8, 6 and 4 are found in
// turn, and "C/D/E" remains. A path with fewer names runs out of slashes and comes back without
// being cut short.
std::string NearPath(const platform::Object& object)
{
    constexpr int NAMES = 3;
    const std::string path = player::Sight::PathOf(object);
    size_t start = path.size();
    for (int i = 0; i < NAMES && start != std::string::npos && start > 0; ++i)
        start = path.rfind('/', start - 1);
    return start == std::string::npos ? path : path.substr(start + 1);
}

// Goes down the tree and adds a line for each text and picture shown. An inactive object is left
// out together with its children; below one that is active but not shown the search goes on.
void Read(const std::vector<platform::Object*>& objects, Contents& contents)
{
    // The two readings come at different seconds, so "2:13:45" and "59:30" both become "0:00". A
    // number without a colon, such as "1,500", stays and is compared.
    static const std::regex COUNTDOWN("[0-9]+(:[0-9][0-9])+");
    for (const platform::Object* object : objects)
    {
        if (!object->IsActive() || object->Name() == "DevEditor" || object->Name() == "Glint")
            continue; // These twinkle by chance.
        const auto* label = object->Get<platform::Label>();
        const auto* picture = object->Get<platform::Picture>();
        const bool isShown = (label || picture) && player::Sight::IsShown(*object);
        if (isShown && label && label->IsActive())
            contents.insert(NearPath(*object) + " reads " +
                            std::regex_replace(player::Sight::WordsOf(*label), COUNTDOWN, "0:00"));
        if (isShown && picture && picture->IsActive() && *picture->sprite)
            contents.insert(NearPath(*object) + " shows " + picture->sprite->Name());
        Read(object->Children(), contents);
    }
}

struct Day
{
    const char* name;
    std::vector<const char*> moments; // In Seoul, where the server counts its days.
};

void PrintTo(const Day& day, std::ostream* out)
{
    *out << day.name;
}

class PeriodsOf : public GiftJourney, public testing::WithParamInterface<Day>
{
protected:
    // Parse takes the Seoul time as if it were UTC, so the nine hours between them come off. With
    // the clock at 14:50 UTC, the next midnight in Seoul is 9 h 10 min away by the ticks and 600 s
    // after the correction.
    double SecondsTo(const char* moment) const
    {
        const int64_t ticks = platform::DateTime::Parse(moment).value().Ticks();
        return static_cast<double>(ticks - clock->utcTicks) / platform::TimeSpan::TICKS_PER_SECOND - 9 * HOUR;
    }
    std::map<std::string, Contents> LookAtAllPages()
    {
        std::map<std::string, Contents> pages;
        for (const char* page : {"ShopButton", "BlitzButton", "FamButtom", "RankButton", "HomeButton"})
        {
            player.Tap(page).Wait(2).FindWayHome().Tap(page).Wait(2);
            // Starts from the roots of the world, so whatever else is on the screen counts along
            // with the page.
            Read(platform::World::Current().Roots(), pages[page]);
        }
        return pages;
    }
};

TEST_P(PeriodsOf, ShowTheSameToWhoWasThereAndToWhoComes)
{
    constexpr double UNTIL_ALL_HAVE_ASKED = 30;
    constexpr double BEFORE = 600;
    // He arrives ten minutes early, so that the first moment passes while he is in the game.
    clock->Advance(SecondsTo(GetParam().moments.front()) - BEFORE);
    ArriveAt(FIRST_OF_LEAGUE);
    for (const char* moment : GetParam().moments)
    {
        // Measured from where the clock stands now, so the moments of a day have to be in rising
        // order.
        clock->Advance(SecondsTo(moment));
        player.Wait(UNTIL_ALL_HAVE_ASKED).FindWayHome();
        const auto seen = LookAtAllPages();
        // The game started here is also the one that sits through the next moment.
        player.Restart();
        for (const auto& [page, contents] : LookAtAllPages())
        {
            std::vector<std::string> gone;
            std::vector<std::string> missing;
            // set_difference needs sorted ranges, which a multiset gives. It minds duplicates:
            // three equal lines before the restart and two after it leave one in gone.
            std::ranges::set_difference(seen.at(page), contents, std::back_inserter(gone));
            std::ranges::set_difference(contents, seen.at(page), std::back_inserter(missing));
            EXPECT_THAT(gone, IsEmpty()) << "still there behind " << page << " after " << moment;
            EXPECT_THAT(missing, IsEmpty()) << "not there behind " << page << " after " << moment;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(
    Week, PeriodsOf,
    testing::Values(
        Day{"Monday", {"2026-03-09 00:00", "2026-03-09 10:00", "2026-03-16 00:00"}},
        Day{"Tuesday", {"2026-03-10 09:00", "2026-03-10 10:00", "2026-03-10 20:00"}},
        Day{"Wednesday", {"2026-03-04 09:00", "2026-03-04 12:00", "2026-03-04 14:00", "2026-03-11 10:00"}},
        Day{"Thursday", {"2026-03-05 09:50", "2026-03-05 10:00", "2026-03-12 10:00"}},
        Day{"Friday", {"2026-03-06 10:00"}}, Day{"Saturday", {"2026-03-07 09:00", "2026-03-14 23:59:59"}},
        Day{"Sunday", {"2026-03-08 10:00", "2026-03-08 20:00", "2026-03-08 23:59:59", "2026-03-15 12:00"}}),
    [](const auto& info) { return std::string(info.param.name); });
}
