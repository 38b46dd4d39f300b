/*
 * Passes a guild's posts from the ledger to whoever is in its chat. A line that a member says
 * isn't sent on directly: Say posts it to the ledger, and Advance tells whatever is newer than
 * `_toldPost`, so lines from members and from elsewhere take one path and keep one order. Made-up
 * members come and go by the hour through BringPeople. After new posts, those who no longer belong
 * to the guild are removed.
 */
#include "standin/rooms/GuildChat.h"

#include "realtime/chat/EChatMsgID.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/WSCreateGameData.h"
#include "standin/rooms/Rooms.h"
#include "standin/server/calls/Records.h"

using namespace platform;
using namespace game;
using namespace game::PacketMessageExtension;

namespace standin
{
namespace
{
// 4096 bytes.
constexpr size_t LONGEST_LINE = 4 << 10;

MsgValue ToValue(const JsonNode& node)
{
    switch (node.GetKind())
    {
    case JsonNode::Kind::BOOL:
        return node.Bool();
    case JsonNode::Kind::NUMBER:
        return node.Long();
    case JsonNode::Kind::TEXT:
        return node.Text();
    default:
        return {}; // No message has more.
    }
}

MsgMap ToPayload(const std::string& message)
{
    const JsonNode record = JsonNode::Parse(message, JsonNode::EmptyTexts::KEEP);
    MsgMap payload;
    for (const auto& [key, value] : record.Members())
        payload.Set(key, ToValue(value));
    return payload;
}
}

// Telling starts after the latest post there is. Older ones reach a visitor through the history in
// Greet and would otherwise be told twice.
GuildChat::GuildChat(Rooms& allRooms, int64_t guild)
    : Topic(allRooms, NameOf(guild)), _guild(guild), _toldPost(allRooms.books.ledger.LatestPost())
{
    // `_hour` is still 0, so this first call doesn't return early.
    BringPeople(); // Whoever joins finds them there.
}

std::string GuildChat::NameOf(int64_t guild)
{
    return "chat:" + std::to_string(guild);
}

void GuildChat::Admit(const Player& player)
{
    // The test for 0 keeps out players without a guild even if `_guild` were 0 as well.
    Require(player.guild != 0 && player.guild == _guild, "it isn't his guild's");
}

void GuildChat::Greet(Visitor& visitor)
{
    MsgList history;
    // Post 0 as the starting point asks for the history from its beginning, whatever has been told
    // to the room.
    for (const Ledger::Post& post : rooms.books.ledger.PostsAfter(_guild, 0))
        history.emplace_back(post.message);
    Tell(visitor, ENetEvent::last_chat, Payload({{"list", std::move(history)}}));
    rooms.InviteToGames(_guild); // The history doesn't hold them.
}

void GuildChat::HearMember(const Member& member, ENetEvent event, const MsgMap& payload)
{
    // The player is looked up anew for each message, because he may have left the guild since he
    // was admitted.
    const std::optional<Player> player = rooms.books.Open(member.visitor->playerId);
    Require(player && player->guild == _guild, "he has left the guild");
    switch (event)
    {
    case ENetEvent::shout:
        return Say(member, payload);
    case ENetEvent::create_game:
        return OpenGame(*player);
    default:
        throw Refusal(Refusal::BAD_REQUEST, "a guild's chat has no such thing");
    }
}

// The line itself is JSON that only the game reads. It names its writer once more.
void GuildChat::Say(const Member& member, const MsgMap& payload)
{
    const std::string line = GetString(payload, "body");
    // A line that isn't JSON isn't refused for that; it goes on as an empty record.
    const JsonNode told = JsonNode::TryParse(line).value_or(JsonNode());
    const std::string writer = told["sender_id"].Text();
    Require(!line.empty() && line.size() <= LONGEST_LINE, "an empty line, or one too long");
    // The writer may be named in the message and again inside the line. Either may be left out,
    // but one that is given must be the sender.
    Require(GetString(payload, "user_id", member.id) == member.id && (writer.empty() || writer == member.id),
            "he speaks in another one's name");
    const int kind = told.Has("m_id") ? told["m_id"].Int() : EChatMsgID::GEN_MESSAGE;
    // Other kinds of line are announcements, which a member could otherwise forge by setting
    // `m_id` himself.
    Require(kind == EChatMsgID::GEN_MESSAGE || kind == EChatMsgID::EMOJI_MESAAGE,
            "only the game itself says that");
    rooms.books.ledger.PostToGuild(
        _guild,
        Record({{"user_id", member.id}, {"name", member.name}, {"body", line}, {"tm", Now()}}).ToText());
    // Tells the new post at once, after any older ones that were still waiting. The writer is told
    // it like the others.
    Advance();
}

void GuildChat::OpenGame(const Player& owner)
{
    // The friendly game is opened while the message is put together, since its id has to go out
    // with it. The time is in whole seconds here, unlike in Say.
    TellAll(ENetEvent::create_game, Payload({{"m_type", WSCreateGameData::MESSAGE_TYPE},
                                             {"game_id", rooms.OpenFriendlyGame(owner)},
                                             {"owner", std::to_string(owner.id)},
                                             {"tm", Now() / Moment::SECOND}}));
}

void GuildChat::Advance()
{
    const std::vector<Ledger::Post> posts = rooms.books.ledger.PostsAfter(_guild, _toldPost);
    for (const Ledger::Post& post : posts)
    {
        TellAll(ENetEvent::shout, ToPayload(post.message));
        // Moved on post by post: from 7, with 8 and 9 waiting, it ends at 9, and the next call
        // asks for what follows.
        _toldPost = post.id;
    }
    // Membership is checked only when something was posted, which spares a lookup of each member
    // on every Advance.
    if (!posts.empty())
        DismissStrangers();
    BringPeople();
}

// Some of the made-up members are here, others in each hour.
void GuildChat::BringPeople()
{
    const int64_t hour = Now() / Moment::HOUR;
    // The new hour is stored and the old one compared in one go, so the people are gone through
    // once an hour at most.
    if (std::exchange(_hour, hour) == hour)
        return;
    for (const Player& person : rooms.books.ledger.MembersOf(_guild))
    {
        if (!person.IsMadeUp())
            continue;
        const auto member = std::ranges::find(Members(), std::to_string(person.id), &Member::id);
        const bool comes = GuildLife::IsAround(person, hour);
        // Nothing is done for those who are already as they should be, so nobody is added twice.
        if (comes && member == Members().end())
            Add(AsMember(person));
        else if (!comes && member != Members().end())
            Remove(member);
    }
}

// Whoever has left the guild hears that it was told, and nothing more.
void GuildChat::DismissStrangers()
{
    const auto isStranger = [this](const Member& member)
    {
        // An id that is no number is looked up as 0. If the ledger knows no such player, he counts
        // as a stranger.
        const std::optional<Player> player =
            rooms.books.ledger.Find(ParseNumber<int64_t>(member.id).value_or(0));
        return !player || player->guild != _guild;
    };
    // The search starts over after each removal, because removing changes the list and an old
    // iterator can't be used on it.
    for (auto one = std::ranges::find_if(Members(), isStranger); one != Members().end();
         one = std::ranges::find_if(Members(), isStranger))
        Remove(one);
}
}
