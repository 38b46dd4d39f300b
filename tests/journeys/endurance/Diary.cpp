/*
 * Walks the player through the pages of the game at fixed seconds and writes down what he reads
 * and can tap, together with the server's books, so that two evenings can be compared line by
 * line. Write copies the books first, then looks at the home page, then at each page in the list
 * of ways. Look leaves out what was already seen at home, so home has to come before the rest. The
 * lines gather in one multiset per page, and DifferencesFrom compares these.
 */
#include "tests/journeys/endurance/Diary.h"

#include "platform/data/Format.h"
#include "platform/data/Numbers.h"
#include "platform/scene/Object.h"
#include "platform/time/Random.h"
#include "platform/ui/Label.h"
#include "tests/player/Sight.h"

#include <regex>

namespace Sight = player::Sight;

namespace
{
constexpr const char* HOME = "home";
constexpr const char* OF_ANALYTICS = "_RETENTION"; // flags that are only reports
constexpr const char* CLOSED = "no way to it";

// From the home page, tap by tap.
const std::vector<std::vector<const char*>> WAYS{
    {"BTN_Mail"},
    {"BTN_Setting"},
    {"BTN_Setting", "BTN_ProfileEdit"},
    {"ShopButton"},
    {"FamButtom"},
    {"FamButtom", "MyTeamTab/Off"},
    {"BlitzButton"},
    {"BlitzButton", "BTN_Talent"},
    {"RankButton"},
    {"RankButton", "BTN_Fam/Off"},
    {"RankButton", "BTN_Friend/Off"},
    {"RankButton", "BTN_Royal/Off"},
    {"BTN_Chest"},
    {"BTN_SNS"},
    {"OfferWinningStreak"},
    {"OfferStarCollector"},
    {"OfferTopLeague"},
    {"OfferAttend"},
    {"OfferEventAttend"},
    {"OfferOpenPackage"},
    {"OfferRPEvent"},
    {"OfferTovelaEventStage"},
    {"XPromoBadge/collider"},
    {"BTN_Stage"},
};

// In one line, and without minutes and seconds: what follows a repeated call comes a little later.
std::string InBrief(std::string words)
{
    // The digit before the first colon stays, so "12:34:56" becomes "12 h". A clock without hours,
    // such as "05:30", is left as it is.
    static const std::regex CLOCK("(\\d):\\d\\d:\\d\\d\\b");
    std::ranges::replace(words, '\n', ' ');
    return std::regex_replace(words, CLOCK, "$1 h");
}

// A whole number of 13 digits is taken for a moment in milliseconds and told as its distance from
// now; other values come back unchanged. The division drops the rest: 7,199,999 ms ahead gives 1
// h, and less than an hour either way gives 0 h.
std::string InHours(const std::string& value, int64_t now)
{
    constexpr size_t DIGITS_OF_MILLISECONDS = 13;
    constexpr int64_t HOUR = 3'600'000;
    const auto moment = platform::ParseNumber<int64_t>(value);
    if (!moment || value.size() != DIGITS_OF_MILLISECONDS)
        return value;
    return platform::Format("{0} h from now", (*moment - now) / HOUR);
}

// What an icon says now and then is no news.
bool IsChatter(const platform::Object& object)
{
    return object.Name() == "speech";
}
}

void Diary::Write(player::Evening& evening, double moment)
{
    constexpr double FOR_A_PAGE = 11;
    constexpr double LOOKS_AFTER = 6;
    player::Player& player = evening.player;
    // If he is late already, the wait is zero seconds.
    const auto waitUntil = [&](double time) { player.Wait(std::max(0.0, time - evening.phone.Now())); };
    waitUntil(moment);
    const auto now = platform::DateTime::FromTicks(evening.clock->utcTicks).UnixMilliseconds();
    // The books are copied before the first tap, so what the tour itself changes in them stays out
    // of the diary.
    Copy("player", game::ToNode(evening.Books()), static_cast<int64_t>(now));
    player.FindWayHome();
    waitUntil(moment += FOR_A_PAGE);
    Look(HOME);
    for (const auto& way : WAYS)
    {
        // The times add up from the given moment and not from the end of the last page: home is
        // read at 11 s, the first way begins at 22 s and is read at 28 s. A slow page so doesn't
        // shift the later ones.
        waitUntil(moment += FOR_A_PAGE);
        platform::Random::Seed(1); // for the offers that it draws
        std::string page = HOME;
        bool isOpen = true;
        for (const char* step : way)
        {
            page += platform::Format(" > {0}", step);
            // After a step that he can't tap he tries no further, but the page still gets its full
            // name, so both diaries file it under the same one.
            isOpen = isOpen && player.CanTap(step);
            if (isOpen)
                player.Tap(step).Wait(2);
        }
        waitUntil(moment + LOOKS_AFTER);
        if (isOpen)
            Look(page);
        else
            Note(page, CLOSED);
        player.FindWayHome();
    }
}

void Diary::Copy(const std::string& entry, const platform::JsonNode& books, int64_t now)
{
    // The items of a list share one name without an index, so their order makes no difference,
    // while the multiset still counts equal ones.
    for (const platform::JsonNode& item : books.Items())
        Copy(entry + "[]", item, now);
    for (const auto& [name, value] : books.Members())
        Copy(entry + "." + name, value, now);
    if (!books.IsArray() && !books.IsObject() && !entry.ends_with(OF_ANALYTICS))
        Note("books", entry + " = " + InHours(books.Text(), now));
}

void Diary::Look(const std::string& page)
{
    const auto note = [&](const platform::Object& object, const std::string& line)
    {
        const std::string path = Sight::PathOf(object);
        // At home the paths are only collected. Elsewhere a known path is skipped even if its
        // words have changed.
        if (page == HOME)
            _seenAtHome.insert(path);
        else if (_seenAtHome.contains(path))
            return;
        if (!IsChatter(object))
            Note(page, path + line);
    };
    for (const platform::Label* label : Sight::Labels())
        note(label->GetObject(), ": " + InBrief(Sight::WordsOf(*label)));
    for (const platform::Object* control : Sight::Controls())
        note(*control, " can be tapped");
}

std::string Diary::DifferencesFrom(const Diary& usual) const
{
    std::string differences;
    for (const auto& [page, lines] : _pages)
    {
        const auto there = usual._pages.find(page);
        // For a page that the other diary lacks, nothing is expected, and each line here counts as
        // added.
        const std::multiset<std::string> expected =
            there == usual._pages.end() ? std::multiset<std::string>() : there->second;
        std::vector<std::string> missing;
        std::vector<std::string> added;
        // Both sides are sorted, as set_difference needs, and equal lines are counted: expected
        // twice and found once makes one that is missing.
        std::ranges::set_difference(expected, lines, std::back_inserter(missing));
        std::ranges::set_difference(lines, expected, std::back_inserter(added));
        // When he couldn't get in here, the closed way is told once instead of each line that he
        // would have read.
        if (lines.contains(CLOSED))
            missing.clear();
        if (expected.contains(CLOSED) && !added.empty())
            added = {"a way to it"};
        for (const std::string& line : missing)
            differences += page + ": misses " + line + "\n";
        for (const std::string& line : added)
            differences += page + ": has " + line + "\n";
    }
    return differences;
}
