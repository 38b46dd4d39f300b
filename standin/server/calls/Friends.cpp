// Friends on the host platform, and invitations.
#include "server/statics/events/EEventID.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/service/ESystem.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::EventReward;

// Friends that don't play are left out.
void SetFriends(Call& call)
{
    Player& me = call.Me();
    Ledger& ledger = call.books.ledger;
    // The new list replaces the old one, in the books as in the answer; an empty one leaves him no
    // friends.
    me.friends.clear();
    call.Answer("friend_set", JsonNode::Object());
    for (const std::string& hostId : call.List("friend_list"))
    {
        const auto player = ledger.Find(ledger.OwnerOf({Ledger::Login::HOST, hostId}));
        // Passed over are ids without a player, his own, and a second id of a player who is in the
        // list already.
        if (!player || player->id == me.id || std::ranges::count(me.friends, player->id) > 0)
            continue;
        me.friends.push_back(player->id);
        call.AnswerInSet("friend_set", hostId, Record({{"user_id", player->id}, {"platform_id", hostId}}));
    }
}

void ShowInvitations(Call& call)
{
    const Player& me = call.Me();
    for (const auto& [hostId, time] : me.invited)
        call.AnswerInSet("adventure_invited_friend_set", hostId,
                         Record({{"invited", time / Moment::SECOND}}));
    JsonNode taken = JsonNode::Array();
    for (const auto& [id, time] : me.inviteRewards)
        taken.Add(Record({{"id", id}}));
    call.Answer("invite_reward_id_list", std::move(taken));
    ShowSettings(call);
}

// Asking the same friend again counts only after a while.
void Invite(Call& call)
{
    Player& me = call.Me();
    // A friend not asked before starts at 0, so that the first time counts.
    int64_t& invited = me.invited[call.RequiredText("friend_platform_id")];
    // With an interval of 7 days, a friend asked on day 10 counts again from day 17. The time
    // moves only when it counts, so asking in between doesn't lengthen the wait.
    if (call.now.time >= invited + call.tables.Number(game::ESystem::INVITE_FRIEND_INTERVAL) * Moment::DAY)
    {
        invited = call.now.time;
        ++me.invitations;
    }
    ShowInvitations(call);
}

void TakeInviteReward(Call& call)
{
    Player& me = call.Me();
    const auto step = call.tables.Get<EventReward>("event_reward", call.Number("invite_reward_id"));
    // A row of another event is refused, whatever its grade. The grade is the number of
    // invitations needed, and taking a reward uses none of them up: with 5 he can take the steps
    // for 3 and for 5.
    Require(step.event_id == game::EEventID::FRIEND_INVITE && me.invitations >= step.grade,
            "he has not earned that reward");
    // Checks and notes in one step: try_emplace adds nothing and reports false if the id is there.
    Require(me.inviteRewards.try_emplace(std::to_string(step.id), call.now.time).second, "he has it already",
            Refusal::ALREADY_RECEIVED);
    call.Reward(step.reward_items1);
    ShowInvitations(call);
}

const Handlers FRIENDS{
    {FRIEND_LIST_SET, SetFriends},
    {FRIEND_TRUNCATE, SetFriends}, // The game sends no list, so none are left.
    {FRIEND_INVITE, Invite},
    {FRIEND_INVITE_CAMPAIGN, TakeInviteReward},
    {FRIEND_INVITE_CAMPAIGN_STATUS, ShowInvitations},
};
}
}
