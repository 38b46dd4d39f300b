// A guild's day: who comes puts coins into a bag, which its leaders share out on the next.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

// Lets a member attend his guild, see its bag of coins and share it out. Each call first asks for
// the guild, sharing through LedGuild, then leaves the counting to the guilds' book and answers
// with the result.
void AttendGuild(Call& call)
{
    OwnGuild(call);
    call.Reward(call.books.guilds.Attend(call.Me()));
    ShowGuild(call);
    ShowGuildMembers(call);
}

void ShowLuckyBag(Call& call)
{
    const Guild::Bag bag = call.books.guilds.BagOf(OwnGuild(call));
    JsonNode record = Record({{"lucky_coin", bag.coins}, {"count", bag.count}});
    // Zero means not shared, and then the answer has no such field.
    if (bag.shared != 0)
        record.Set("shared", call.now.Local(bag.shared).ToText());
    call.Answer("lucky_bag_family_info", std::move(record));
}

void ShareLuckyBag(Call& call)
{
    LedGuild(call);
    call.books.guilds.ShareBag(call.Me());
    ShowLuckyBag(call);
}

const Handlers GUILD_ATTENDANCE{
    {FAMILYMANAGEMENT_ATTEND, AttendGuild},
    {LUCKYBAG, ShowLuckyBag},
    {LUCKYBAG_SHARE, ShareLuckyBag},
};
}
}
