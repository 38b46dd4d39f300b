/*
 * Decides who belongs to a guild, and turns the daily attendance of members into growth of the
 * guild and coins in its bag. What is not allowed is stopped by Require before anything is saved.
 * Changes to the player who is handed in stay in memory, so a member list read from the ledger
 * meanwhile may still show him as he was. Attend ties the deeds together: it praises last week's
 * best, adds points through Grow and fills today's bag, which ShareBag offers to the guild a day
 * later.
 */
#include "standin/server/books/Guilds.h"

#include "framework/ui/rewards/RewardData.h"
#include "realtime/chat/EChatMsgID.h"
#include "server/statics/guild/FamilyLevel.h"
#include "standin/server/books/Books.h"

using namespace platform;
using game::RewardData;
using game::ServerStatics::FamilyLevel;

namespace standin
{
namespace
{
using enum Player::Membership::Rank;

// Two times are enough for HasAttended to answer for yesterday even after he has come today.
constexpr size_t DAYS_KEPT = 2;

// Old bags are found by comparing these keys as texts. That agrees with the order of days because
// day numbers have five digits from 1997 until 2243.
std::string DayKey(int64_t day)
{
    return std::to_string(day);
}
}

Guild Guilds::Open(int64_t guild) const
{
    std::optional<Guild> found = _books.ledger.FindGuild(guild);
    Require(found.has_value(), "there is no guild " + std::to_string(guild));
    return std::move(*found);
}

// Row n - 1 has to hold level n, and guild.level must be at least 1. With ten rows, a guild of
// level 12 gets the tenth.
FamilyLevel Guilds::LevelOf(const Guild& guild) const
{
    const auto levels = _books.tables.Rows<FamilyLevel>("family_level");
    Require(!levels.empty(), "family_level is empty");
    return levels[std::min<size_t>(guild.level, levels.size()) - 1]; // The table may have lost the highest.
}

// ---- Members

void Guilds::Found(Guild& guild, Player& founder) const
{
    Require(founder.guild == 0, "he has a guild", Refusal::HAS_A_GUILD);
    guild.created = _books.now.time;
    // Has to come before Join, which copies the id that the guild gets here into the founder.
    _books.ledger.Add(guild);
    Join(guild, founder, MASTER);
}

void Guilds::Ask(const Guild& guild, Player& player) const
{
    int64_t& asked = player.guildsAsked[std::to_string(guild.id)];
    Require(asked == 0, "he has asked already", Refusal::ALREADY_RECEIVED);
    asked = Say({.guild = guild.id, .kind = game::EChatMsgID::MESSAGE_APPLY_MESSAGE}, player);
}

void Guilds::Admit(const Guild& guild, Player& player) const
{
    Require(player.guild == 0, "he has a guild", Refusal::HAS_A_GUILD);
    // He isn't among the members yet, so with a limit of 30 the thirtieth gets in and the next is
    // refused.
    Require(std::ssize(_books.ledger.MembersOf(guild.id)) < LevelOf(guild).max_member_cnt, "it is full",
            Refusal::GUILD_IS_FULL);
    Join(guild, player, MEMBER);
    Say({.guild = guild.id, .kind = game::EChatMsgID::FAM_IN_MESSAGE}, player);
    Say({.guild = guild.id, .kind = game::EChatMsgID::COME_TEXT_MESSAGE}, player);
}

void Guilds::Join(const Guild& guild, Player& player, Player::Membership::Rank rank) const
{
    // Whoever gets into a guild has no open applications left, neither to this one nor to others.
    TakeBackApplications(player);
    player.guild = guild.id;
    player.membership = {.rank = rank, .joined = _books.now.time};
}

void Guilds::TakeBackApplications(Player& player) const
{
    for (const auto& [asked, time] : std::exchange(player.guildsAsked, {}))
        EndApplication(ParseNumber<int64_t>(asked).value_or(0), player.id, time);
}

void Guilds::Reject(int64_t guild, Player& player) const
{
    const auto asked = player.guildsAsked.extract(std::to_string(guild));
    Require(!asked.empty(), "he doesn't ask any more", Refusal::TOO_LATE);
    EndApplication(guild, player.id, asked.mapped());
}

void Guilds::Leave(Player& player) const
{
    const std::optional<Guild> guild = _books.ledger.FindGuild(std::exchange(player.guild, 0));
    const bool wasMaster = std::exchange(player.membership, {}).rank == MASTER;
    if (!guild)
        return;
    std::vector<Player> others = _books.ledger.MembersOf(guild->id);
    // The ledger may still list him, since his cleared guild hasn't been saved. Otherwise the
    // guild would never count as empty, and he could be made its master again.
    std::erase_if(others, [&](const Player& other) { return other.id == player.id; });
    if (others.empty())
        return _books.ledger.Remove(*guild);
    if (wasMaster)
    {
        // Ranks are numbered from the top, so the smallest pair leads: a sub-master (2) goes
        // before a member (3) who joined earlier, and among equals the one who joined first is
        // taken.
        const auto order = [](const Player& one)
        { return std::pair(one.membership.rank, one.membership.joined); };
        Player& next = *std::ranges::min_element(others, {}, order);
        next.membership.rank = MASTER;
        _books.ledger.Save(next);
    }
    Say({.guild = guild->id, .kind = game::EChatMsgID::FAM_OUT_MESSAGE}, player);
}

// ---- Deeds

Player::Membership::Week& Guilds::WeekOf(Player& player) const
{
    const int64_t week = _books.now.WeekOf(_books.now.time);
    auto& weeks = player.membership.weeks;
    // Last week stays because PlaceOf ranks by it. Week numbers have four digits until 2161, so
    // comparing them as texts keeps their order.
    std::erase_if(weeks, [&](const auto& entry) { return entry.first < std::to_string(week - 1); });
    return weeks[std::to_string(week)];
}

bool Guilds::HasAttended(const Player& player, int64_t day) const
{
    return std::ranges::count(player.membership.attended, day,
                              [this](int64_t time) { return _books.now.DayOf(time); }) > 0;
}

std::string Guilds::Attend(Player& player) const
{
    const int64_t today = _books.now.Today();
    Guild guild = Open(player.guild);
    Require(!HasAttended(player, today), "he has attended today", Refusal::ALREADY_RECEIVED);
    Require(_books.now.DayOf(player.membership.joined) < today, "he has joined today",
            Refusal::TOO_NEW_TO_ATTEND);

    std::vector<int64_t>& attended = player.membership.attended;
    attended.push_back(_books.now.time);
    if (attended.size() > DAYS_KEPT)
        attended.erase(attended.begin());

    PraiseBestMembers(guild);
    // The game shows the rewards of the level that the guild has now, and he may have brought it there.
    Grow(guild, LevelOf(guild).attend_contribution_point);
    const FamilyLevel level = LevelOf(guild);
    Guild::Bag& bag = guild.bags[DayKey(today)];
    ++bag.count;
    // The whole bag is valued anew at the present level: five who came at 10 coins each made 50,
    // and if the sixth brings a level worth 12, it holds 72.
    bag.coins = bag.count * RewardData(level.donation_reward).reward_count;
    std::erase_if(guild.bags, [&](const auto& entry) { return entry.first < DayKey(today - 1); });
    _books.ledger.Save(guild);
    return level.attend_reward;
}

int64_t Guilds::PlaceOf(const Player& player, bool byStars) const
{
    const std::string lastWeek = std::to_string(_books.now.WeekOf(_books.now.time) - 1);
    const auto points = [&](const Player& member)
    {
        const auto week = member.membership.weeks.find(lastWeek);
        if (week == member.membership.weeks.end())
            return int64_t{0};
        return byStars ? week->second.stars : week->second.points;
    };
    const int64_t own = points(player);
    const auto isBetter = [&](const Player& member) { return points(member) > own; };
    // Equals share a place, and the next one is skipped: 50, 50 and 30 points give the places 1, 1
    // and 3.
    return own == 0 ? 0 : 1 + std::ranges::count_if(_books.ledger.MembersOf(player.guild), isBetter);
}

// The best of last week are praised when somebody first attends in a new one.
void Guilds::PraiseBestMembers(Guild& guild) const
{
    const int64_t week = _books.now.WeekOf(_books.now.time);
    if (std::exchange(guild.praisedWeek, week) == week)
        return;
    for (const Player& member : _books.ledger.MembersOf(guild.id))
    {
        // May be the end of the map. It is only followed for a first place, which PlaceOf gives to
        // nobody without an entry for last week.
        const auto done = member.membership.weeks.find(std::to_string(week - 1));
        if (PlaceOf(member, false) == 1)
            Boast(member, game::EChatMsgID::FP_RANK_MESSAGE, done->second.points);
        if (PlaceOf(member, true) == 1)
            Boast(member, game::EChatMsgID::STAR_RANK_MESSAGE, done->second.stars);
    }
}

// Can climb several levels at once. With max_exp 100 at level 1 and 250 at level 2, a guild of
// level 1 that has 90 points and gains 270 pays 100 and then 250 of its 360, and stands at level 3
// with 10.
void Guilds::Grow(Guild& guild, int64_t points) const
{
    guild.points += points;
    for (FamilyLevel level = LevelOf(guild); guild.points >= level.max_exp; level = LevelOf(guild))
    {
        if (_books.tables.Find("family_level", "level", std::to_string(guild.level + 1)).IsNone())
        {
            guild.points = level.max_exp; // The last gauge stays full.
            break;
        }
        guild.points -= level.max_exp;
        ++guild.level;
    }
    _books.ledger.Save(guild);
}

Guild::Bag Guilds::BagOf(const Guild& guild) const
{
    const auto bag = guild.bags.find(DayKey(_books.now.Today() - 1));
    return bag == guild.bags.end() ? Guild::Bag() : bag->second;
}

void Guilds::ShareBag(const Player& sharer) const
{
    Guild guild = Open(sharer.guild);
    Require(BagOf(guild).count > 0, "there is nothing in the bag");
    // BagOf returns a copy, so the bag is looked up again to be changed. Its count above 0 has
    // shown that the entry exists, and at() can't fail.
    Guild::Bag& bag = guild.bags.at(DayKey(_books.now.Today() - 1));
    Require(bag.shared == 0, "it has been shared", Refusal::ALREADY_RECEIVED);
    bag.shared = _books.now.time;
    _books.ledger.Save(guild);
    // Tomorrow others will be those who came the day before.
    const int64_t midnight = Moment::StartOf(_books.now.Today() + 1);
    Say({.guild = guild.id,
         .kind = game::EChatMsgID::FAMILY_POCKET_MESSAGE,
         .expires = midnight,
         .value = std::to_string(bag.coins),
         .limit = bag.count,
         .coins = bag.coins},
        sharer);
}
}
