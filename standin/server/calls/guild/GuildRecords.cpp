/*
 * Decides whether a caller may act for a guild, and turns guilds, members and messages from the
 * books into the records of an answer. A handler first calls one of the checks, which refuse
 * through Require, then makes its changes, and calls the Show functions last. These read from the
 * ledger, not from what the handler holds. GuildMembers saves the caller before it reads, but a
 * guild or another player that was changed has to be saved by the handler first, or the answer
 * shows the old state.
 */
#include "standin/server/calls/guild/GuildRecords.h"

#include "server/statics/guild/ChatMsg.h"
#include "server/statics/guild/FamilyLevel.h"

using namespace platform;

namespace standin
{
namespace
{
using enum Player::Membership::Rank;

// Zero stands for a time that never was and becomes an empty text instead of a date.
std::string LocalText(const Call& call, int64_t time)
{
    return time == 0 ? "" : call.now.Local(time).ToText();
}

// Takes the member by a reference that can change, because WeekOf needs one. The last entry of
// "attended" is taken for the latest, so that list has to stay in order of time.
JsonNode MemberRecord(Call& call, Player& member)
{
    const Player::Membership& membership = member.membership;
    const int64_t yesterday = call.now.Today() - 1;
    const auto day = [&](int64_t time) { return call.now.DayOf(time); };
    // Compares days, not times: each attendance is turned into its day first, so one at any hour
    // of yesterday matches.
    const auto before = std::ranges::find(membership.attended, yesterday, day);
    const Player::Membership::Week week = call.books.guilds.WeekOf(member);
    return Record(
        {{"family_info_id", member.guild},
         {"user_id", member.id},
         {"member_type", static_cast<int>(membership.rank)},
         {"attended", LocalText(call, membership.attended.empty() ? 0 : membership.attended.back())},
         {"yesterday_attended", LocalText(call, before == membership.attended.end() ? 0 : *before)},
         {"w_contrib", week.points},
         {"w_star", week.stars},
         {"created", LocalText(call, membership.joined)},
         {"current_stage", member.stage}});
}
}

// ---- Rights

Guild OwnGuild(Call& call, const char* parameter)
{
    // Zero is the mark of having no guild, so this has to come before the comparison below.
    const int64_t guild = call.Me().guild;
    Require(guild != 0, "he has no guild", Refusal::NOT_HIS_RIGHT);
    // An absent parameter passes. For a member of guild 7, "7" and an empty text are accepted,
    // while "8" is refused.
    Require(call.Text(parameter).empty() || call.Number(parameter, 0, INT64_MAX) == guild,
            "that is another one's guild", Refusal::NOT_HIS_RIGHT);
    return call.books.guilds.Open(guild);
}

// The guild is returned by value, so a handler that changes it has to save it, as ChangeGuild
// does.
Guild LedGuild(Call& call)
{
    Guild guild = OwnGuild(call);
    Require(call.Me().membership.rank != MEMBER, "he doesn't lead it", Refusal::NOT_HIS_RIGHT);
    return guild;
}

// Looks at the rank alone, not at whether he has a guild or which one the call names. ChangeRank
// therefore calls LedGuild first.
void RequireMaster(Call& call)
{
    Require(call.Me().membership.rank == MASTER, "he isn't its master", Refusal::NOT_HIS_RIGHT);
}

// Finds the caller by his device and makes him the one that call.Me() gives from then on. Without
// a guild or a device nobody can be found.
bool IsFromMember(Call& call, int64_t guild)
{
    const std::string& device = call.Asked().deviceId;
    if (guild == 0 || device.empty())
        return false;
    const auto latest = call.books.lastOnDevice.find(device);
    const bool isKnown = latest != call.books.lastOnDevice.end(); // The server forgets this when it ends.
    for (Player& member : call.books.ledger.MembersOf(guild))
    {
        // When the last player on the device is known, he alone counts: if he isn't in this guild
        // the result is false, even if another member's record names the device. The device in the
        // records decides only when nothing is known.
        if (isKnown ? member.id != latest->second : member.deviceId != device)
            continue;
        call.Become(std::move(member));
        return true;
    }
    return false;
}

// Not just a check: afterwards the member found is the caller, so it has to run before LedGuild or
// others that use call.Me().
void RequireMember(Call& call, int64_t guild)
{
    Require(IsFromMember(call, guild), "he isn't in that guild", Refusal::NOT_HIS_RIGHT);
}

// ---- Answers

std::vector<Player> GuildMembers(Call& call, int64_t guild)
{
    // Without this, the caller would appear as he was before the call, for example with his old
    // points. There may be no caller yet, and then nothing needs saving.
    if (call.Caller())
        call.books.ledger.Save(*call.Caller());
    return call.books.ledger.MembersOf(guild);
}

JsonNode GuildRecord(Call& call, const Guild& guild)
{
    const std::vector<Player> members = GuildMembers(call, guild.id);
    const auto master =
        std::ranges::find(members, MASTER, [](const Player& one) { return one.membership.rank; });
    // The places depend on the guild's level. With 30 places and 28 members 2 are left; with more
    // members than places it is 0, not a negative number.
    const int64_t most = call.books.guilds.LevelOf(guild).max_member_cnt;
    return Record({{"id", guild.id},
                   {"name", guild.name},
                   {"desc", guild.about},
                   {"badge", guild.badge},
                   {"type", static_cast<int>(guild.kind)},
                   {"req_user_stage", guild.neededStage},
                   {"level", guild.level},
                   {"exp", guild.points},
                   {"left_member_cnt", std::max<int64_t>(most - std::ssize(members), 0)},
                   {"master_user_id", master == members.end() ? 0 : master->id},
                   {"created", LocalText(call, guild.created)}});
}

// Looks the guild up anew in the ledger. If it isn't found, an empty object is the answer, so
// handlers can call this after the caller has left as well.
void ShowGuild(Call& call)
{
    const std::optional<Guild> guild = call.books.ledger.FindGuild(call.Me().guild);
    call.Answer("family_info", guild ? GuildRecord(call, *guild) : JsonNode::Object());
}

void ShowGuildMembers(Call& call)
{
    JsonNode list = JsonNode::Array();
    if (const int64_t guild = call.Me().guild)
        for (Player& member : GuildMembers(call, guild))
            list.Add(MemberRecord(call, member));
    call.Answer("family_member_info_list", std::move(list));
}

// The same records as in ShowGuildMembers, but as a set keyed by the member's id, and for
// whichever guild is given. It checks no rights, so that is up to who calls it.
void ShowMembersOf(Call& call, int64_t guild)
{
    for (Player& member : GuildMembers(call, guild))
        call.AnswerInSet("family_member_info_set", std::to_string(member.id), MemberRecord(call, member));
}

// The records go into a set keyed by id, so it is the list of ids that keeps the order in which
// the guilds were given. Each record reads the members of its guild.
void ListGuilds(Call& call, const std::vector<Guild>& guilds)
{
    for (const Guild& guild : guilds)
        call.AnswerInSet("family_info_set", std::to_string(guild.id), GuildRecord(call, guild));
    const std::string ids = ListOf(std::views::transform(guilds, &Guild::id));
    call.Answer("family_filter_result", Record({{"family_info_ids", ids}}));
}

namespace
{
// An application and a notice have nothing to answer, so they must not name a limit.
JsonNode GuildMessageRecord(const Call& call, const GuildMessage& message)
{
    const auto kind = call.tables.Known<game::ServerStatics::ChatMsg>("chat_msg", message.kind);
    JsonNode record = Record({{"message_key", message.key},
                              {"fam_id", message.guild},
                              {"created", message.created},
                              {"m_type", kind ? kind->chat_message_id : ""},
                              {"sender_id", message.sender},
                              {"m_id", message.kind},
                              {"completed", call.books.guilds.IsOver(message)}});
    if (!message.value.empty())
        record.Set("value", message.value);
    if (message.limit != 0)
        record.Set("limit_res_cnt", message.limit).Set("responses", message.answers.size());
    return record;
}
}

// The count is used up only by messages that are open and have no coins. With a count of 2 and the
// order open, over, with coins, open, open, the first four are shown and the fifth isn't. Which
// ones get in, and whose name is kept for a sender, depends on the order in which MessagesOf gives
// them, as the first ones win.
void ShowGuildMessages(Call& call, int64_t count)
{
    call.Answer("adventure_message_set", JsonNode::Object());
    std::map<int64_t, std::string> senders; // With the latest of their names.
    for (const GuildMessage& message : call.books.ledger.MessagesOf(call.Me().guild))
    {
        const bool hasCoins = message.coins > 0; // However much is said, these wait for him.
        // The order of the conditions matters: count-- is reached only for a message that isn't
        // let through anyway.
        if (!call.books.guilds.IsOver(message) && !hasCoins && count-- <= 0)
            continue;
        call.AnswerInSet("adventure_message_set", message.key, GuildMessageRecord(call, message));
        senders.try_emplace(message.sender, message.senderName);
    }
    for (const auto& [id, name] : senders) // The game itself asks only for members, and some may have left.
        ShowProfileOf(call, id, name);
    ShowAnswered(call);
}

void ShowAnswered(Call& call)
{
    for (const auto& [key, time] : call.Me().answered)
        call.AnswerInSet("adventure_response_history_set", key,
                         Record({{"message_key", key}, {"responded", time}}));
}

// Reads the message from the ledger again, so the change has to be saved before. A key that isn't
// found adds nothing to the answer, and is no refusal.
void ShowChangedMessage(Call& call, int64_t guild, const std::string& key)
{
    const std::optional<GuildMessage> message = call.books.ledger.FindMessage(guild, key);
    if (!message)
        return;
    call.AnswerInSet("adventure_message_set", key, GuildMessageRecord(call, *message));
    call.Answer("adventure_message", GuildMessageRecord(call, *message));
}
}
