#include "tests/journeys/endurance/Errand.h"

#include "platform/data/Format.h"
#include "server/records/player/AdventureItem.h"

#include <gmock/gmock.h>

namespace
{
constexpr int MOST_TRIES = 3;
constexpr int STARS_IN_A_CHEST = 15;
}

Errand::Errand(const std::string& folder) : Evening(folder)
{
    phone.ExpectFailedRequests();
    server.KeepVisits();
    StartWith([](standin::Player&) {});
}

void Errand::StartWith(const standin::GameServer::Change& change)
{
    server.StartPlayersWith(
        [change](standin::Player& books)
        {
            books.SkipTo(STAGE);
            books.coins = COINS;
            books.items.clear();
            change(books);
        });
}

void Errand::Insist(const std::function<void()>& step, const player::Player::Condition& isDone)
{
    for (int tries = 0; tries < MOST_TRIES; ++tries)
    {
        const bool gotThrough = player.Attempt(step);
        if (!gotThrough)
        {
            ++_setbacks;
            CheckCounters(); // the next answer would set them right
        }
        if (isDone ? isDone() : gotThrough)
            return;
    }
    step(); // it tells where he can't go on
    player.Fail("never got what he came for");
}

void Errand::CheckCounters()
{
    const standin::Player books = Books();
    EXPECT_EQ(player.Reads("TXT_Cash"), platform::Format("{0:#,##0}", books.coins));
    if (player.Sees("TXT_Heart")) // unless they are endless
        EXPECT_EQ(player.Reads("TXT_Heart"), std::to_string(books.hearts));
    if (const std::string stage = player.Reads("BTN_Stage"); !stage.starts_with("LEAGUE"))
        EXPECT_THAT(stage, testing::StartsWith("STAGE " + std::to_string(books.stage)));
    if (const int stars = books.Stars() - books.chestsOpened * STARS_IN_A_CHEST; stars < STARS_IN_A_CHEST)
        EXPECT_EQ(player.Reads("Chest_Star/TXT_Gauge"), platform::Format("{0}/{1}", stars, STARS_IN_A_CHEST));
    for (const auto& [id, item] : books.items)
        EXPECT_EQ(game::ServerDatas::AdventureItem::CountOf(std::stoi(id)), item.count) << id;
    EXPECT_THAT(phone.TakeComplaints(), testing::IsEmpty());
}
