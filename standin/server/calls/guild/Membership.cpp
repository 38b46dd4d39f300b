// Founding, changing, joining and leaving a guild.
#include "framework/core/text/QELExtension.h"
#include "server/statics/service/ESystem.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

constexpr int64_t FIRST_BOUGHT_BADGE = 13000;
constexpr int64_t LAST_BOUGHT_BADGE = 13998;
constexpr int64_t MOST_BADGES = 99'999;
constexpr int64_t MOST_STAGES = 99'999;

// The fallback is used both when the table lacks the key and when its text is no number.
int64_t SystemNumber(const Call& call, std::string_view key, int64_t fallback)
{
    return ParseNumber<int64_t>(call.tables.Text(key)).value_or(fallback);
}

// Korean letters count more, as in the game's form.
std::string TextOfLength(const Call& call, const char* name, int64_t least, int64_t most)
{
    const std::string text = call.RequiredText(name);
    // The lower limit turns the same check round: with limits of 2 and 60, the text must not fit
    // into 1 but must fit into 60. Both limits themselves are allowed.
    const bool fits = !game::QELExtension::CheckLength(text, static_cast<int>(least) - 1) &&
                      game::QELExtension::CheckLength(text, static_cast<int>(most));
    Require(fits, Format("{0} is shorter than {1} or longer than {2}", name, least, most));
    return text;
}

// Fills in what founding and changing a guild share. The name isn't among it, so ChangeGuild keeps
// the old one. Nothing is saved here: if a later field is refused, the fields already set are just
// in the handler's copy.
void FillForm(Call& call, Guild& guild)
{
    guild.about = TextOfLength(call, "desc", SystemNumber(call, game::ESystem::MIN_FAMILY_INFO, 2),
                               SystemNumber(call, game::ESystem::MAX_FAMILY_INFO, 60));
    guild.badge = call.Number("badge", 1, MOST_BADGES);
    // Both ends belong to the range: 13000 and 13998 have to be owned, 12999 and 13999 don't.
    const bool isBought = guild.badge >= FIRST_BOUGHT_BADGE && guild.badge <= LAST_BOUGHT_BADGE;
    Require(!isBought || call.Me().items[std::to_string(guild.badge)].count > 0, "he doesn't own that badge");
    // The limits have to be checked before the cast, so that the number is one between the first
    // and the last kind.
    guild.kind = static_cast<Guild::Kind>(call.Number("type", Guild::OPEN, Guild::CLOSED));
    guild.neededStage = call.Number("req_user_stage", 0, MOST_STAGES);
}

// Founding and joining both need this stage; who is exactly at it may pass.
void RequireStage(Call& call)
{
    Require(call.Me().stage >= call.tables.Number(game::ESystem::FAMILY_UNLOCK_LEVEL),
            "guilds open at a later stage");
}

// Serves founding, joining, applying and leaving alike, because the guild and its members are
// answered as empty for a caller who has none.
void ShowNewMembership(Call& call)
{
    ShowGuild(call);
    ShowGuildMembers(call);
    ShowFlags(call);
}

// ---- Coming and going

void FoundGuild(Call& call)
{
    RequireStage(call);
    Guild guild;
    guild.name = TextOfLength(call, "name", SystemNumber(call, game::ESystem::MIN_FAMILY_NAME, 3),
                              SystemNumber(call, game::ESystem::MAX_FAMILY_NAME, 12));
    Require(!game::QELExtension::CheckingSpecialText(guild.name), "the name has special characters");
    // Compares with the names of all guilds in the ledger, and only an exact match counts as
    // taken. It has to come before Found, or the new guild could meet its own name.
    Require(std::ranges::count(call.books.ledger.Guilds(), guild.name, &Guild::name) == 0,
            "another guild has that name", Refusal::NAME_IS_TAKEN);
    FillForm(call, guild);
    call.books.guilds.Found(guild, call.Me());
    // The fee is 100 if the table gives none. ShowGoods comes after it, so that the answer has the
    // coins that are left.
    call.SpendCoins(SystemNumber(call, game::ESystem::FAMILY_CREATE_FEE_CASH, 100));
    ShowNewMembership(call);
    ShowGoods(call);
}

void ChangeGuild(Call& call)
{
    Guild guild = LedGuild(call);
    FillForm(call, guild);
    // Has to come before ShowGuild, which reads the guild from the ledger and not this copy.
    call.books.ledger.Save(guild);
    ShowGuild(call);
    ShowGuildMembers(call);
}

void SetChatFlags(Call& call)
{
    Guild guild = LedGuild(call);
    // The flags are kept as text and given back the same way; what they contain isn't looked at.
    guild.chatFlags = call.Json("data_set").ToText();
    call.books.ledger.Save(guild);
    call.Answer("family_chatting_info", guild.chatFlags);
}

void JoinGuild(Call& call)
{
    Player& me = call.Me();
    RequireStage(call);
    const Guild guild = call.books.guilds.Open(call.Number("family_info_id", 1, INT64_MAX));
    Require(me.guild == 0, "he has a guild", Refusal::HAS_A_GUILD);
    Require(me.stage >= guild.neededStage, "that guild asks for a later stage");
    // LeaveGuild sets this time. From that very moment on he may join again.
    Require(call.now.time >= me.joinsFrom, "he has left one lately", Refusal::TOO_SOON_TO_JOIN);
    // Only a closed guild makes him wait for its leaders, who decide through AcceptApplicant or
    // RejectApplicant. Every other kind lets him in at once.
    if (guild.kind == Guild::CLOSED)
        call.books.guilds.Ask(guild, me);
    else
        call.books.guilds.Admit(guild, me);
    ShowNewMembership(call);
}

void LeaveGuild(Call& call)
{
    OwnGuild(call);
    call.books.guilds.Leave(call.Me());
    // The table gives the wait in seconds. With 3600 there, JoinGuild refuses him for an hour from
    // now.
    call.Me().joinsFrom = call.now.time + call.tables.Number("family_join_cool_time") * Moment::SECOND;
    ShowNewMembership(call);
}

// The game has no way to take back one application, only all.
void TakeApplicationsBack(Call& call)
{
    call.books.guilds.TakeBackApplications(call.Me());
    ShowFlags(call);
}

// The keys of guildsAsked are the ids of the guilds as text, the same ones that Applicant looks
// for when a leader decides.
void ShowApplications(Call& call)
{
    const std::string ids = ListOf(std::views::keys(call.Me().guildsAsked));
    call.Answer("join_wait_info", Record({{"user_id", call.Me().id}, {"family_info_ids", ids}}));
}

const Handlers GUILD_MEMBERSHIP{
    {FAMILYMANAGEMENT_FAMILY_CREATE, FoundGuild},
    {FAMILYMANAGEMENT_FAMILY_UPDATE, ChangeGuild},
    {FAMILYMANAGEMENT_SET_CHATTING_FLAGS, SetChatFlags},
    {FAMILYMANAGEMENT_JOIN_FAMILY, JoinGuild},
    {FAMILYMANAGEMENT_LEAVE_FAMILY, LeaveGuild},
    {FAMILYMANAGEMENT_DELETE_JOIN_APPLICATION, TakeApplicationsBack},
    {FAMILYINFO_GET_JOIN_WAIT_DATA, ShowApplications},
};
}
}
