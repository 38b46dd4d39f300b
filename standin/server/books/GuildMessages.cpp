// What the game says in a guild's chat, and what members get for an answer.
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "platform/time/Random.h"
#include "realtime/chat/EChatMsgID.h"
#include "server/records/mail/EMessageType.h"
#include "server/statics/guild/ChatMsg.h"
#include "standin/server/books/Books.h"

using namespace platform;
using game::ERewardType;
using game::RewardData;
using game::ServerStatics::ChatMsg;

namespace standin
{
namespace
{
constexpr int64_t LONGEST_LIFETIME = 7 * Moment::DAY;
constexpr const char* MAKER = "game";

// The message as the realtime channel has it, live and in the history.
std::string ChatRecord(const GuildMessage& message, const ChatMsg& kind)
{
    JsonNode record = JsonNode::Object();
    record.Set("message_key", message.key).Set("req_id", message.key);
    record.Set("m_id", message.kind).Set("m_type", kind.chat_message_id).Set("fam_id", message.guild);
    record.Set("sender_id", message.sender).Set("sender_name", message.senderName);
    record.Set("nickname", message.senderName).Set("aud", MAKER).Set("iss", MAKER);
    record.Set("created", message.created).Set("exp", message.expires).Set("expire_at", message.expires);
    record.Set("completed", message.isDone).Set("value", message.value);
    record.Set("responses", std::to_string(message.answers.size())).Set("limit_res_cnt", message.limit);
    return record.ToText();
}

std::string KeyOf(int64_t sender, int64_t created)
{
    // Sender 12 at time 5000 gives "12|5000". Whoever knows both numbers can find the message
    // again, as EndApplication does.
    return Format("{0}|{1}", sender, created);
}

// A lucky bag has equal parts, and a pocket lucky ones; nothing is ever left.
int64_t ShareOf(const GuildMessage& message, int64_t time)
{
    // The one who is answering isn't among the answers yet, so he counts as one of those left.
    const int64_t left = message.limit - std::ssize(message.answers);
    // The last one takes the whole rest, including what the divisions left over: 100 coins for
    // three go as 33, 33 and 34.
    if (left <= 1)
        return message.coins;
    const int64_t even = message.coins / left;
    if (message.kind == game::EChatMsgID::FAMILY_POCKET_MESSAGE)
        return even;
    // Draws around the even part: with 100 coins for four, the bounds are 1 and 50. At least two
    // are left here, so twice the even part is never more than the coins there are.
    return Generator(time).Range(1, static_cast<int>(std::max<int64_t>(2 * even, 2)));
}
}

// The chat itself makes the key of an application, by this rule; so all have it.
int64_t Guilds::Say(GuildMessage message, const Player& sender) const
{
    const auto kind = _books.tables.Known<ChatMsg>("chat_msg", message.kind);
    // A kind that the table doesn't know is neither saved nor posted; the caller still gets a
    // time.
    if (!kind)
        return _books.now.time;
    message.sender = sender.id;
    message.senderName = sender.ShownName();
    message.created = _books.now.time;
    // Two messages of one sender at the same moment would have the same key, so the later one
    // moves on by one until its key is free.
    while (_books.ledger.FindMessage(message.guild, KeyOf(sender.id, message.created)))
        ++message.created;
    message.key = KeyOf(sender.id, message.created);
    // Zero means that the caller leaves it to the table; a lifetime or limit that he has set is
    // kept.
    if (message.expires == 0)
        message.expires = message.created + kind->Lifetime();
    if (message.limit == 0)
        message.limit = kind->answer_num;
    SayAgain(message);
    // This may be later than now because of the loop above. The key contains it, so whoever wants
    // to find the message again has to keep this time and not his own.
    return message.created;
}

void Guilds::SayAgain(const GuildMessage& message) const
{
    _books.ledger.Save(message);
    // The post carries the message's key and so takes the place of the one that showed its former
    // state.
    if (const auto kind = _books.tables.Known<ChatMsg>("chat_msg", message.kind))
        _books.ledger.PostToGuild(message.guild, ChatRecord(message, *kind), message.key);
}

bool Guilds::IsOver(const GuildMessage& message) const
{
    return message.isDone || _books.now.time >= message.expires;
}

bool Guilds::ReachesSender(const GuildMessage& message) const
{
    // For kinds with `no_member` set to 1 the sender need not belong to the guild, so he isn't
    // looked up.
    if (const auto kind = _books.tables.Known<ChatMsg>("chat_msg", message.kind);
        kind && kind->no_member == 1)
        return true;
    const std::optional<Player> sender = _books.ledger.Find(message.sender);
    return sender && sender->guild == message.guild;
}

void Guilds::EndApplication(int64_t guild, int64_t player, int64_t asked) const
{
    // `asked` must be the time that Say returned. If the message is gone, there is nothing to end.
    if (std::optional<GuildMessage> message = _books.ledger.FindMessage(guild, KeyOf(player, asked)))
    {
        message->isDone = true;
        SayAgain(*message);
    }
}

void Guilds::ForgetOldTimes(Player& player) const
{
    std::erase_if(player.guildsAsked,
                  [&](const auto& asked)
                  {
                      const auto kind =
                          _books.tables.Known<ChatMsg>("chat_msg", game::EChatMsgID::MESSAGE_APPLY_MESSAGE);
                      // Without its row in the table no lifetime is known, and all applications
                      // are forgotten.
                      return !kind || _books.now.time >= asked.second + kind->Lifetime();
                  });
    std::erase_if(player.answered,
                  [&](const auto& answer) { return _books.now.time >= answer.second + LONGEST_LIFETIME; });
}

// Gives back the goods without granting them, and changes `player` without saving him; both are
// left to the caller. Only the message and the mail to its sender are saved here. All checks come
// before the first change, so a refusal leaves everything as it was.
std::string Guilds::Answer(Player& player, GuildMessage message) const
{
    const auto kind = _books.tables.Get<ChatMsg>("chat_msg", message.kind);
    const bool isBag = message.kind == game::EChatMsgID::FAMILY_POCKET_MESSAGE;
    Require(message.limit != 0, "nobody can answer that");
    Require(!IsOver(message), "it is over", Refusal::TOO_LATE);
    Require(std::ranges::count(message.answers, player.id) == 0, "he has answered",
            Refusal::ALREADY_RECEIVED);
    // A negative limit lets any number answer, a positive one that many; 0 was refused above.
    Require(message.limit < 0 || std::ssize(message.answers) < message.limit, "enough have answered",
            Refusal::TOO_LATE);
    // The sender of a bag may take a part of it himself, but nobody can answer his own request.
    Require(isBag || message.sender != player.id, "it is his own");
    Require(ReachesSender(message), "he has left the guild", Refusal::TOO_LATE);
    Require(!isBag || HasAttended(player, _books.now.Today() - 1), "he wasn't there yesterday");

    std::string goods = kind.item_ids1;
    if (message.coins > 0)
    {
        // Has to be worked out before the player joins the answers, because ShareOf counts him
        // among those left.
        const int64_t share = ShareOf(message, _books.now.time);
        message.coins -= share;
        goods += (goods.empty() ? "" : ",") +
                 RewardData(ERewardType::COIN, static_cast<int>(share)).GetRewardString();
    }
    message.answers.push_back(player.id);
    player.answered[message.key] = _books.now.time;
    SayAgain(message);
    Thank(message, kind.item_ids2, player);
    return goods;
}

// The thanks come by mail: he may be playing.
void Guilds::Thank(const GuildMessage& message, const std::string& goods, const Player& helper) const
{
    std::optional<Player> asker = _books.ledger.Find(message.sender);
    // When the sender opens his own bag, the asker found here is a second copy of the helper.
    // Saving it would compete with the copy that Answer is changing.
    if (!asker || asker->IsMadeUp() || asker->id == helper.id || goods.empty())
        return;
    const bool isHeart = message.kind == game::EChatMsgID::HEART_SEND_MESSAGE;
    const auto mail = isHeart ? game::EMessageType::FAMILY_HEART : game::EMessageType::MESSAGE_SEND_REWARD;
    asker->Receive({.kind = static_cast<int>(mail),
                    .sent = _books.now.time,
                    .sender = helper.id,
                    .senderName = helper.ShownName(),
                    .goods = goods});
    _books.ledger.Save(*asker);
}

void Guilds::Boast(const Player& player, int kind, int64_t value) const
{
    const auto stands = [&](const GuildMessage& message)
    { return message.kind == kind && message.sender == player.id && !IsOver(message); };
    // While his last message of this kind is open, no second one is added, even with another
    // value.
    if (player.guild != 0 && std::ranges::none_of(_books.ledger.MessagesOf(player.guild), stands))
        Say({.guild = player.guild, .kind = kind, .value = std::to_string(value)}, player);
}

void Guilds::TellOfClear(const Player& player, int stage) const
{
    constexpr int STAGES_TO_BOAST = 50;
    constexpr int PERFECT_CLEARS_TO_BOAST = 25;
    constexpr int MOST_STARS = 3;
    constexpr int VERY_HARD = 2;
    const auto row = [this](int number) -> const JsonNode&
    { return _books.tables.Find("stage", "stage_id", std::to_string(number)); };
    const auto hasAll = [](const auto& entry) { return entry.second.stars == MOST_STARS; };
    // The first case that fits wins, so a clear brings one message at most. A missing row for the
    // next stage means that this was the last one.
    if (row(stage + 1).IsNone())
        return Boast(player, game::EChatMsgID::ALLCLEAR_MESSAGE, stage);
    if (stage % STAGES_TO_BOAST == 0)
        return Boast(player, game::EChatMsgID::FIFTY_STAGE_MESSAGE, stage);
    if (row(stage)["difficulty"].Int() == VERY_HARD)
        return Boast(player, game::EChatMsgID::HARD_STAGE_MESSAGE, stage);
    const int64_t best = std::ranges::count_if(player.results, hasAll);
    // The result of this clear must already be in `results`: it counts towards `best`, and at()
    // throws without it. With 24 stages at three stars before, a 25th brings the message; clearing
    // another with two stars while `best` is 25 doesn't.
    if (best % PERFECT_CLEARS_TO_BOAST == 0 && player.results.at(std::to_string(stage)).stars == MOST_STARS)
        Boast(player, game::EChatMsgID::THREE_STAR_MESSAGE, best);
}

void Guilds::AskForHearts(Player& player) const
{
    const int64_t wait = _books.tables.Number("heart_request_timer") * Moment::SECOND;
    // Zero means that he has never asked. Otherwise the wait runs from his last request, whether
    // or not anyone has answered it.
    Require(player.heartsAsked == 0 || _books.now.time >= player.heartsAsked + wait, "he has asked lately",
            Refusal::ALREADY_RECEIVED);
    player.heartsAsked = _books.now.time;
    Say({.guild = player.guild, .kind = game::EChatMsgID::HEART_SEND_MESSAGE}, player);
}
}
