// A room played by its rules alone.
#include "versus/match/rules/BlitzRoom.h"

#include <gmock/gmock.h>

#include <ranges>

namespace game
{
namespace
{
// Drives a BlitzRoom directly, without manager, board or network. Tests add people and bots, call
// Start once and then move the room on with Play, which is what advances the clock. The generator
// has a fixed seed, so every run draws the same numbers.
class RulesTest : public testing::Test
{
protected:
    static constexpr int64_t START = 1'000'000;

    // Tests keep the returned reference while they add more players, so Add must not move those
    // already in the room.
    BlitzBot& AddPerson(const std::string& id)
    {
        BlitzBot person;
        person.UserId = id;
        person.IsPerson = true;
        return room.Add(std::move(person));
    }
    void AddBots(int count, int level)
    {
        // Slots start at 0 on every call, so two calls for one room would repeat them.
        for (int slot = 0; slot < count; ++slot)
            room.Add(BlitzBot::Make(slot, level, START, random));
    }
    // The next second.
    BlitzRoom::Tick Play() { return room.Play(now += 1000); }

    int64_t now = START;
    platform::Generator random{1};
    // Every lookup yields the fallback, so the room plays by the built-in values.
    const MatchValues values{[](std::string_view, std::string_view fallback)
                             { return std::string(fallback); }};
    // Must stay below random and values, as members are constructed in the order of their
    // declaration and the room is built from both.
    BlitzRoom room{values, random, {.least = 1, .most = 2}};
};

TEST_F(RulesTest, ThreeOfTenBotsOfTheLowestGradeAreBeginners)
{
    constexpr int GRADE = 1;
    for (int i = 0; i < 1000; ++i)
    {
        // Draws from a copy, so that DrawLevel meets the same number next. A draw of 29 gives
        // level 1, 30 gives 2 and 80 gives 3.
        const int draw = platform::Generator(random).Range(0, 100);
        EXPECT_EQ(BlitzBot::DrawLevel(GRADE, random), draw < 30 ? 1 : draw < 80 ? 2 : 3) << draw;
    }
}

TEST_F(RulesTest, AMatchGoesOnUntilOneIsLeft)
{
    AddPerson("fox");
    AddBots(19, 3);
    room.Start(now);
    std::vector<const BlitzBot*> out;
    while (!room.IsOver())
    {
        const int playing = room.PlayingCount();
        const BlitzRoom::Tick tick = Play();
        ASSERT_LE(room.PlayingCount(), playing) << "nobody comes back";
        ASSERT_LT(now, START + 600'000);
        // Those who are out stay in the list, so its length never changes.
        ASSERT_EQ(tick.users.size(), 20u);
        EXPECT_EQ(tick.users.front()->id, "fox");
        out.insert(out.end(), tick.knockedOut.begin(), tick.knockedOut.end());
    }
    // Whoever falls in the final second is reported one tick later, so one more tick is needed to
    // hear of him.
    for (const BlitzBot* player : Play().knockedOut)
        out.push_back(player);
    EXPECT_EQ(std::set(out.begin(), out.end()).size(), out.size());
    EXPECT_EQ(out.size(), 19u);
    EXPECT_EQ(std::ranges::count(out, room.Ranking().front()), 0) << "the winner";
}

// He has sent his score by then.
TEST_F(RulesTest, WhoIsOutKeepsHisPlaceWhateverHitsTheOthersLater)
{
    AddPerson("fox");
    AddPerson("owl");
    AddBots(18, 5);
    room.Start(now);
    std::vector<const BlitzBot*> out;
    const auto noteOut = [&]
    {
        // Goes from the last place upwards, so that players who fall out in the same step are
        // noted in the order of their places.
        for (const BlitzBot* player : room.Ranking() | std::views::reverse)
            if (player->IsOut && std::ranges::count(out, player) == 0)
                out.push_back(player);
    };
    while (!room.IsOver())
    {
        Play();
        noteOut();
        // A room can also be told between two full seconds, and somebody may be out by then.
        room.Tell(now + 500);
        noteOut();
        // Once ten are out, owl is hit for a minute in every round. Whether he still plays or not,
        // no place already noted may change.
        if (out.size() > 9)
            room.ExplodeBomb("owl", "fox", 60'000);
        ASSERT_LT(now, START + 600'000);
    }
    const std::vector<const BlitzBot*> ranking = room.Ranking();
    // Compares from the bottom of the ranking up; whoever is still in stands at the top and is
    // left out of the comparison.
    EXPECT_TRUE(std::equal(out.begin(), out.end(), ranking.rbegin()));
}

TEST_F(RulesTest, WhoLeavesIsCountedUntilTheOthersWereLastToldOfHim)
{
    BlitzBot& fox = AddPerson("fox");
    BlitzBot& owl = AddPerson("owl");
    AddBots(3, 1);
    room.Start(now);
    Play();
    // The next tick comes 1000 ms later and leaves him 900, which is less than the second he needs
    // to stay in.
    owl.EndTm = now + 1900;
    Play();
    ASSERT_TRUE(owl.IsOut) << "with less than a second left";
    room.Leave("fox");
    EXPECT_THAT(Play().knockedOut, testing::UnorderedElementsAre(&fox, &owl));
    // Fox ends at the tick before this one, and owl 900 ms after that tick, so fox takes the last
    // place although he left when owl was already out.
    EXPECT_EQ(fox.EndTm, now - 1000);
    EXPECT_EQ(room.Ranking().back(), &fox);
}

TEST_F(RulesTest, EachDropOutGivesTheOthersTime)
{
    BlitzBot& fox = AddPerson("fox");
    AddBots(19, 1);
    room.areBotsIdle = true;
    room.Start(now);
    int gone = 0;
    // One second for each who goes, and 7 more when the count reaches 15 or falls past 5, as from
    // 9 to 4. Reaching 10 brings nothing extra.
    const std::pair<int, int> CASES[] = {{3, 3}, {2, 2 + 7}, {5, 5}, {1, 1}, {5, 5 + 7}}; // 17, 15, 10, 9, 4
    for (const auto& [count, seconds] : CASES)
    {
        // The increment comes first, which skips fox at index 0.
        for (int i = 0; i < count; ++i)
            room.Players()[++gone]->ForceKo(now);
        Play(); // The next tick tells of them.
        // Read after the tick that takes them out, because the gain comes with the one after it.
        const int64_t end = fox.EndTm;
        Play();
        EXPECT_EQ(fox.EndTm - end, seconds * 1000) << 20 - gone << " are left";
    }
}

TEST_F(RulesTest, BotsAimAtAPersonWithinTheRule)
{
    BlitzBot& fox = AddPerson("fox");
    BlitzBot& owl = AddPerson("owl");
    AddBots(18, 5);
    room.Start(now);
    for (int second = 1; second < 60; ++second)
    {
        const BlitzRoom::Tick tick = Play();
        // For the first 14 seconds no bot may attack, although the bots aim from the first second
        // on.
        if (second < 15)
            ASSERT_THAT(tick.attacks, testing::IsEmpty());
        for (const BlitzBot* person : {&fox, &owl})
        {
            const auto aiming = std::ranges::count_if(room.Players(), [&](const auto& bot)
                                                      { return bot->AttackTarget == person; });
            ASSERT_THAT(aiming, testing::AllOf(testing::Ge(1), testing::Le(2))) << second;
        }
    }
}

TEST_F(RulesTest, PeacefulBotsAttackNobodyAndStillEndOneAfterTheOther)
{
    BlitzBot& fox = AddPerson("fox");
    AddBots(10, 2);
    room.areBotsPeaceful = true;
    room.Start(now);
    // Ten more minutes let fox outlast the bots, so the match ends by their falling out.
    fox.EndTm += 600'000;
    std::set<int64_t> ends;
    while (!room.IsOver())
    {
        // One bot is attacked every second, which must not provoke it either.
        room.AttackBot("fox", room.Players().back()->UserId, 3, 1, now);
        const BlitzRoom::Tick tick = Play();
        ASSERT_THAT(tick.attacks, testing::IsEmpty());
        for (const BlitzBot* loser : tick.knockedOut)
            ends.insert(loser->EndTm);
        ASSERT_LT(now, START + 600'000);
    }
    EXPECT_GE(ends.size(), 4);
}

TEST_F(RulesTest, NoTwoEndAtTheSameHundredth)
{
    AddPerson("fox");
    AddPerson("owl");
    AddBots(18, 1);
    room.Start(now);
    while (!room.IsOver())
        Play();
    std::set<int64_t> ends;
    // Dividing by 10 turns milliseconds into hundredths: ends of 1'000'004 and 1'000'009 would
    // fall together.
    for (const auto& bot : room.Players())
        ends.insert(bot->EndTm / 10);
    EXPECT_EQ(ends.size(), 20);
}

TEST_F(RulesTest, AnAttackOnABotHitsAfterThreeSeconds)
{
    AddPerson("fox");
    AddPerson("owl").ForceKo(START);
    AddBots(1, 1);
    BlitzBot& bot = *room.Players().back();
    room.Start(now);
    room.Leave("owl");
    Play();
    const int64_t end = bot.EndTm;
    room.AttackBot("owl", bot.UserId, 3, 50, now);
    room.AttackBot("fox", bot.UserId, 3, 20, now);
    Play();
    Play();
    // Two seconds on, the attack has taken nothing yet; the bot's end may only have moved later.
    EXPECT_GE(bot.EndTm, end);
    Play();
    EXPECT_LT(bot.EndTm, end - 5000); // He blocks some.
    EXPECT_TRUE(bot.DealingData.Contains("fox"));
    EXPECT_FALSE(bot.DealingData.Contains("owl")) << "he was out already";
}

TEST_F(RulesTest, ABiggerBombCostsBotsAndPeopleMore)
{
    BlitzBot& fox = AddPerson("fox");
    BlitzBot& owl = AddPerson("owl");
    AddBots(1, 1);
    fox.BombBonus = 2000;
    room.areBotsPeaceful = true;
    room.Start(now);
    BlitzBot& bot = *room.Players().back();
    // The bomb costs 1000. Fox's bonus of 2000 makes that 3000, while owl has none.
    for (const auto& [from, victim, cost] : {std::tuple("fox", &owl, 3000), {"owl", &fox, 1000}})
    {
        const int64_t end = victim->EndTm;
        // The victim comes first here, whereas AttackBot below takes the attacker first.
        room.ExplodeBomb(victim->UserId, from, 1000);
        EXPECT_EQ(end - victim->EndTm, cost) << from;

        room.AttackBot(from, bot.UserId, 3, 20, now);
        // An attack needs time to arrive and the bot blocks some of it, so play goes on until a
        // hit is noted.
        while (!bot.DealingData.Contains(from))
            Play();
        EXPECT_EQ(*bot.DealingData.Find(from), cost) << from;
    }
}
}
}
