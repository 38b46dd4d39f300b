// The mailbox, and the hearts that friends put into it.
#include "server/records/mail/EMessageType.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Message.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::Message;

constexpr int HEART_MAIL = static_cast<int>(game::EMessageType::FAMILY_HEART);

std::string GoodsOf(const Call& call, const Player::Mail& mail)
{
    return mail.goods.empty() ? call.tables.Get<Message>("message", mail.kind).item_ids : mail.goods;
}

// A mail without goods of its own waits unseen while the table lacks its kind.
bool CanBeOpened(const Call& call, const Player::Mail& mail)
{
    return !mail.goods.empty() || call.tables.Known<Message>("message", mail.kind);
}

void ListMail(Call& call)
{
    const bool marksSeen = call.Flag("reset_stat");
    for (Player::Mail& mail : call.Me().mail | std::views::reverse) // The game keeps this order.
    {
        if (!CanBeOpened(call, mail))
            continue;
        mail.isSeen |= marksSeen;
        if (mail.sender != 0)
            ShowProfileOf(call, mail.sender, mail.senderName);
        call.AnswerInSet("message_set", std::to_string(mail.id),
                         Record({{"id", mail.id},
                                 {"m_type", mail.kind},
                                 {"tm", mail.sent},
                                 {"sender", mail.sender == 0 ? "" : std::to_string(mail.sender)},
                                 {"xpromo_id", mail.promotion == 0 ? "" : std::to_string(mail.promotion)},
                                 {"item_ids", GoodsOf(call, mail)}}));
    }
    ShowMailCount(call);
}

void Accept(Call& call)
{
    std::vector<Player::Mail>& box = call.Me().mail;
    for (const std::string& id : call.List("msg_id"))
    {
        const auto mail = std::ranges::find(box, ParseNumber<int64_t>(id).value_or(0), &Player::Mail::id);
        Require(mail != box.end(), "he has no such mail", Refusal::ALREADY_RECEIVED);
        call.Reward(GoodsOf(call, *mail));
        box.erase(mail);
    }
}

// The game asks at each arrival in the lobby, which so also sets its counters right.
void CountMail(Call& call)
{
    ShowMailCount(call);
    ShowGoods(call);
}

void SendHeart(Call& call, int64_t friendId)
{
    Player& me = call.Me();
    std::optional<Player> receiver = call.books.Open(friendId);
    Require(receiver && std::ranges::count(me.friends, friendId) > 0, "that is no friend of his");
    int64_t& sent = me.heartsSent[std::to_string(friendId)];
    Require(call.now.time >= sent + call.tables.Number(game::ESystem::HEART_GIFT_INTERVAL) * Moment::MINUTE,
            "he has sent him one lately", Refusal::ALREADY_RECEIVED);
    sent = call.now.time;
    receiver->Receive({.kind = HEART_MAIL, .sent = sent, .sender = me.id, .senderName = me.ShownName()});
    call.books.ledger.Save(*receiver);
}

void SendHearts(Call& call)
{
    Require(call.Number("m_type") == HEART_MAIL, "players can only send hearts");
    for (const std::string& id : call.List("receiver_id"))
        SendHeart(call, ParseNumber<int64_t>(id).value_or(0));
}

const Handlers MAIL{{MESSAGE_LIST, ListMail},
                    {MESSAGE_ACCEPT, Accept},
                    {MESSAGE_STAT, CountMail},
                    {MESSAGE_SEND, SendHearts}};
}

void ShowMailCount(Call& call)
{
    std::vector<Player::Mail> box = call.Me().mail;
    std::erase_if(box, [&](const Player::Mail& mail) { return !CanBeOpened(call, mail); });
    call.Answer("message_stat",
                Record({{"total_cnt", box.size()},
                        {"unread_cnt", std::ranges::count(box, false, &Player::Mail::isSeen)}}));
}
}
