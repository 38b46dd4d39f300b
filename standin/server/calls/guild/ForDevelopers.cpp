// What only developers call: it sets up in a moment what would take a guild days.
#include "framework/core/json/JsonMapping.h"
#include "realtime/chat/EChatMsgID.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
namespace Kind = game::EChatMsgID;

// ---- The guild

void AttendAgain(Call& call)
{
    Player::Membership& membership = call.Me().membership;
    // With no day noted and a joining at least a day back, he stands like a member who hasn't
    // attended yet. Both have to be set before Attend is called.
    membership.attended.clear();
    // The min leaves an earlier joining as it is and moves only one from the last day.
    membership.joined = std::min(membership.joined, call.now.time - Moment::DAY);
    call.Reward(call.books.guilds.Attend(call.Me()));
    ShowGuildMembers(call);
}

void ChangeBooksOfGuild(Call& call)
{
    Guild guild = OwnGuild(call);
    // The update may bring an id of its own. The old one is put back after the mapping, so the
    // changes can't land on another guild.
    const int64_t id = guild.id;
    game::FromNode(call.Json("update"), guild);
    guild.id = id;
    // Zero points: the guild is passed on for its other changes alone.
    call.books.guilds.Grow(guild, 0);
    ShowGuild(call);
}

void GiveGuildPoints(Call& call)
{
    Guild guild = OwnGuild(call);
    call.books.guilds.Grow(guild, call.Number("inc_score"));
    ShowGuild(call);
}

void ForgetLeaving(Call& call)
{
    call.Me().joinsFrom = 0;
    ShowFlags(call);
}

void ForgetHeartRequest(Call& call)
{
    call.Me().heartsAsked = 0;
    ShowFlags(call);
}

void EmptyShop(Call& call)
{
    Guild guild = OwnGuild(call);
    guild.offer = {};
    // The guild here is a copy, so its empty offer counts only once it is saved. The purchases are
    // cleared in the caller's own record, and those of other members stay.
    call.books.ledger.Save(guild);
    call.Me().guildShopping = {};
}

void EmptyChest(Call& call)
{
    Guild guild = OwnGuild(call);
    // An empty chest is enough, since GuildWithChest sets the season and adds the caller's part at
    // the next call about it.
    guild.chest = {};
    call.books.ledger.Save(guild);
}

// The master counts as the caller, since these calls name no player.
Guild MastersGuild(Call& call)
{
    const int64_t id = call.Number("family_info_id", 1, INT64_MAX);
    RequireMember(call, id);
    RequireMaster(call);
    return call.books.guilds.Open(id);
}

// Today's bag and that of another day change places, so it need not wait until tomorrow.
void ExchangeBags(Call& call)
{
    Guild guild = MastersGuild(call);
    const auto date = DateTime::ParseExact(call.RequiredText("to_date"), "yyyyMMdd");
    Require(date.has_value(), "that is no date");
    // Bags are filed by the number of the day, counted in whole days: 172800000 milliseconds give
    // day 2.
    const int64_t day = static_cast<int64_t>(date->UnixMilliseconds()) / Moment::DAY;
    // The index makes an empty bag for a day that has none, so the exchange also works with only
    // one bag. Naming today changes nothing.
    std::swap(guild.bags[std::to_string(day)], guild.bags[std::to_string(call.now.Today())]);
    call.books.ledger.Save(guild);
}

void CloseGuild(Call& call)
{
    const int64_t id = MastersGuild(call).id;
    for (Player& member : call.books.ledger.MembersOf(id))
    {
        // The caller is in the list too, but the rest of the call works with the record behind
        // Me(). Leaving is done on that one, or the call would go on with a player who still has
        // his guild.
        Player& left = member.id == call.Me().id ? call.Me() : member;
        call.books.guilds.Leave(left);
        call.books.ledger.Save(left);
    }
}

// ---- Its chat

void SayAs(Call& call, int kind, const std::string& value = {})
{
    // The result is dropped, for this is called to make the sender the player whom the next line
    // means by Me(). It has to stay first.
    call.Me("sender_id");
    call.books.guilds.Say({.guild = OwnGuild(call, "fam_id").id, .kind = kind, .value = value}, call.Me());
}

void SayAnything(Call& call)
{
    SayAs(call, static_cast<int>(call.Number("m_id")), call.Text("value"));
}

void SayHeartRequest(Call& call)
{
    SayAs(call, Kind::HEART_SEND_MESSAGE);
}

void SayApplication(Call& call)
{
    SayAs(call, Kind::MESSAGE_APPLY_MESSAGE);
}

void SayArrival(Call& call)
{
    SayAs(call, Kind::FAM_IN_MESSAGE);
}

void SayDeparture(Call& call)
{
    SayAs(call, Kind::FAM_OUT_MESSAGE);
}

void EndMessages(Call& call)
{
    const int64_t guild = call.Number("fam_id", 1, INT64_MAX);
    RequireMember(call, guild);
    for (GuildMessage& message : call.books.ledger.MessagesOf(guild))
    {
        // Nothing is deleted: each message is marked as done and said again.
        message.isDone = true;
        call.books.guilds.SayAgain(message);
    }
}

void ChangeMessage(Call& call)
{
    const int64_t guild = call.Number("fam_id", 1, INT64_MAX);
    RequireMember(call, guild);
    const std::string key = call.RequiredText("message_key");
    std::optional<GuildMessage> message = call.books.ledger.FindMessage(guild, key);
    Require(message.has_value(), "there is no such message");
    game::FromNode(call.Json("update_info"), *message);
    // The update may have overwritten guild and key. Both are put back, so that the message said
    // again is the one that was found and can be shown under the same key.
    message->guild = guild;
    message->key = key;
    call.books.guilds.SayAgain(*message);
    ShowChangedMessage(call, guild, key);
}

const Handlers GUILDS_FOR_DEVELOPERS{
    {FAMILYMANAGEMENT_ATTEND_TEST, AttendAgain},
    {FAMILYMANAGEMENT_MODIFY, ChangeBooksOfGuild},
    {FAMILYMANAGEMENT_INC_FAMILY_POINT_TEST, GiveGuildPoints},
    {FAMILYMANAGEMENT_RESET_LEAVE_COOL_TIME, ForgetLeaving},
    {FAMILYMANAGEMENT_DEL_ALL_MEMBERS, CloseGuild},
    {FAMILYMANAGEMENT_DELETE, CloseGuild},
    {LUCKYBAG_EXCHANGE, ExchangeBags},
    {FAMILYSHOP_FLUSH, EmptyShop},
    {FAMILYTREASUREBOX_DEL_FAMILY_TREASURE_INFO, EmptyChest},
    {RTMESSAGE_RESET_HEART_COOL_TIME, ForgetHeartRequest},
    {RTMESSAGE_SEND_TEST_MESSAGES, SayAnything},
    {RTMESSAGE_SEND_HEART_MESSAGE_TEST, SayHeartRequest},
    {RTMESSAGE_SEND_JOIN_APPLY_MESSAGE_TEST, SayApplication},
    {RTSYSTEMMESSAGE_SEND_JOIN_SYSTEM_MESSAGE_TEST, SayArrival},
    {RTSYSTEMMESSAGE_LEAVE_JOIN_SYSTEM_MESSAGE_TEST, SayDeparture},
    {RTMESSAGE_DEL_MESSAGES, EndMessages},
    {RTMESSAGE_UPDATE_TEST, ChangeMessage},
};
}
}
