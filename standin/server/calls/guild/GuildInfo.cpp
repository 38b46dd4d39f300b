// Guilds as everybody sees them, and how to find one.
#include "platform/data/Text.h"
#include "server/statics/guild/FamilyLevel.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

// Answers who asks about guilds: his own, those he names by number, and those found by keyword or
// as a recommendation. Lookups by number put their records into one set of the answer, while the
// search and the recommendation collect up to MOST_FOUND guilds and hand them to ListGuilds.
constexpr int MOST_FOUND = 20;
constexpr int MESSAGES_AT_FIRST = 30;

void ShowGuildWithMembers(Call& call)
{
    const int64_t id = call.Number("family_info_id", 0, INT64_MAX);
    const std::optional<Guild> guild = call.books.ledger.FindGuild(id);
    if (!guild)
        return;
    call.AnswerInSet("family_info_set", std::to_string(id), GuildRecord(call, *guild));
    ShowMembersOf(call, id);
}

void ShowGuilds(Call& call)
{
    // Numbers without a guild are passed over, so the answer can hold fewer than were asked for.
    for (const std::string& id : call.List("family_info_ids"))
        if (const auto guild = call.books.ledger.FindGuild(ParseNumber<int64_t>(id).value_or(0)))
            call.AnswerInSet("family_info_set", id, GuildRecord(call, *guild));
}

void SearchGuilds(Call& call)
{
    const std::string wanted = ToLower(call.RequiredText("keyword"));
    std::vector<Guild> guilds = call.books.ledger.Guilds();
    // The keyword may stand anywhere in the name, in either case: "ROS" finds "Red Roses".
    std::erase_if(guilds,
                  [&](const Guild& guild) { return ToLower(guild.name).find(wanted) == std::string::npos; });
    // Cut only after the filter, in the ledger's order. Without the min, resize would fill a short
    // list up with blank guilds.
    guilds.resize(std::min<size_t>(guilds.size(), MOST_FOUND));
    ListGuilds(call, guilds);
}

// Lists those that he could join now; the game sorts them. While it knows of no guild it asks for nothing
// else, so this is also how a player hears that he was let in.
void RecommendGuilds(Call& call)
{
    const Player& me = call.Me();
    // There is no return here: a member also gets the list below, without his own guild.
    if (me.guild != 0)
    {
        ShowGuild(call);
        ShowGuildMembers(call);
        ShowGuildMessages(call, MESSAGES_AT_FIRST);
        ShowFlags(call);
    }
    std::vector<Guild> guilds;
    for (Guild& guild : call.books.ledger.Guilds())
    {
        const auto members = std::ssize(GuildMembers(call, guild.id));
        // A guild must have a place left: with room for 30, one with 29 members is listed and one
        // with 30 isn't.
        const bool takesHim = guild.id != me.guild && guild.neededStage <= me.stage &&
                              members < call.books.guilds.LevelOf(guild).max_member_cnt;
        if (takesHim && guilds.size() < MOST_FOUND)
            guilds.push_back(std::move(guild));
    }
    ListGuilds(call, guilds);
}

const Handlers GUILD_INFO{
    {FAMILYINFO_GET_MY_FAMILY_INFOS, ShowGuild}, {FAMILYINFO_GET_MY_FAMILY_MEMBER, ShowGuildMembers},
    {FAMILYINFO_GET, ShowGuildWithMembers},      {FAMILYINFO_ONLY_INFOS, ShowGuilds},
    {FAMILYINFO_SEARCH_FAMILY, SearchGuilds},    {FAMILYINFO_RECOMMEND_FAMILY, RecommendGuilds},
};
}
}
