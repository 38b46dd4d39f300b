// What the leaders of a guild decide: who is let in, who goes, and who leads it with them.
#include "realtime/chat/EChatMsgID.h"
#include "server/statics/guild/FamilyLevel.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using enum Player::Membership::Rank;

// ---- Applications

Player Applicant(Call& call, const char* parameter, const Guild& guild)
{
    // The applicant is opened as a record of his own, apart from the caller's, so whoever changes
    // him has to save him.
    std::optional<Player> player = call.books.Open(call.Number(parameter, 1, INT64_MAX));
    // Covers an unknown player as well as one whose application to this guild is gone, for example
    // because he took it back. Without this, a leader could let in somebody who never asked.
    Require(player && player->guildsAsked.contains(std::to_string(guild.id)), "he doesn't ask any more",
            Refusal::TOO_LATE);
    return std::move(*player);
}

// Admit changes the applicant in memory. He is saved before the answers, because the member list
// and the places left are read from the ledger.
void AcceptApplicant(Call& call)
{
    const Guild guild = LedGuild(call);
    Player applicant = Applicant(call, "new_member_user_id", guild);
    call.books.guilds.Admit(guild, applicant);
    call.books.ledger.Save(applicant);
    ShowChangedMessage(call, guild.id, call.Text("message_key"));
    ShowGuild(call);
    ShowGuildMembers(call);
}

void RejectApplicant(Call& call)
{
    // Has to come before LedGuild: it finds the member by his device and makes him the caller, and
    // LedGuild then tests the rank of that caller.
    RequireMember(call, call.Number("family_info_id", 1, INT64_MAX));
    const Guild guild = LedGuild(call);
    Player applicant = Applicant(call, "reject_user_id", guild);
    call.books.guilds.Reject(guild.id, applicant);
    call.books.ledger.Save(applicant);
    ShowChangedMessage(call, guild.id, call.Text("message_key"));
}

void ListApplicants(Call& call)
{
    const int64_t id = call.Number("family_info_id", 1, INT64_MAX);
    RequireMember(call, id);
    // Called for its refusal alone: an ordinary member may not see who has applied.
    LedGuild(call);
    call.Answer("family_join_wait_info_set", JsonNode::Object());
    // The applicants come from the guild's messages, not from the players' records. Those already
    // decided are passed over, and the set is keyed by the sender, so nobody is in it twice.
    for (const GuildMessage& message : call.books.ledger.MessagesOf(id))
        if (message.kind == game::EChatMsgID::MESSAGE_APPLY_MESSAGE && !call.books.guilds.IsOver(message))
            call.AnswerInSet("family_join_wait_info_set", std::to_string(message.sender),
                             Record({{"user_id", message.sender},
                                     {"name", message.senderName},
                                     {"created", call.now.Local(message.created).ToText()}}));
}

// ---- Ranks

Player OtherMember(Call& call, const char* parameter, const Guild& guild)
{
    const int64_t id = call.Number(parameter, 1, INT64_MAX);
    std::optional<Player> member = call.books.Open(id);
    // Without the comparison of guilds, a leader could expel or promote somebody from another one.
    Require(member && member->guild == guild.id, "he isn't in the guild any more", Refusal::TOO_LATE);
    // The record opened above is a second one beside call.Me(). GuildMembers saves the caller's
    // again, which would overwrite a change made to this one.
    Require(id != call.Me().id, "that is himself", Refusal::NOT_HIS_RIGHT);
    return std::move(*member);
}

// A sub-master has to be put back first, which only the master can.
void ExpelMember(Call& call)
{
    const Guild guild = LedGuild(call);
    Player member = OtherMember(call, "kicked_user_id", guild);
    Require(member.membership.rank == MEMBER, "he leads the guild too", Refusal::NOT_HIS_RIGHT);
    // Works on the opened record, so the Save has to follow before the guild is shown, or he would
    // still be among its members. Unlike LeaveGuild, this handler sets no wait before he can join
    // again.
    call.books.guilds.Leave(member);
    call.books.ledger.Save(member);
    ShowGuild(call);
    ShowGuildMembers(call);
}

void ChangeRank(Call& call)
{
    const Guild guild = LedGuild(call);
    // LedGuild lets sub-masters pass too, and they may not change ranks. It still has to come
    // first, since this doesn't look at the guild.
    RequireMaster(call);
    Player member = OtherMember(call, "change_user_id", guild);
    // The limits rely on the order of the ranks: MASTER has to stay outside of them, so that this
    // can't make a second master.
    member.membership.rank =
        static_cast<Player::Membership::Rank>(call.Number("member_type", SUB_MASTER, MEMBER));
    call.books.ledger.Save(member);
    // Counted after the new rank is saved, so the new sub-master is included. With room for 2, a
    // third makes it 3 and is refused, while exactly 2 pass.
    const auto subMasters = std::ranges::count(GuildMembers(call, guild.id), SUB_MASTER,
                                               [](const Player& one) { return one.membership.rank; });
    Require(subMasters <= call.books.guilds.LevelOf(guild).max_sub_master_cnt,
            "a guild of that level has no place for another one", Refusal::TOO_MANY_SUB_MASTERS);
    ShowGuild(call);
    ShowGuildMembers(call);
}

const Handlers GUILD_RANKS{
    {FAMILYMANAGEMENT_ACCEPT_JOIN_MEMBER, AcceptApplicant},
    {FAMILYMANAGEMENT_REJECT_JOIN_MEMBER, RejectApplicant},
    {FAMILYINFO_GET_ALL_JOIN_WAIT_MEMBER, ListApplicants},
    {FAMILYMANAGEMENT_KICKOUT_FAMILY_MEMBER, ExpelMember},
    {FAMILYMANAGEMENT_CHANGE_MEMBER_TYPE, ChangeRank},
};
}
}
