// What the game has said in a guild's chat, and the members' answers.
#include "realtime/chat/EChatMsgID.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

constexpr int64_t MOST_MESSAGES = 100;

// The game drops all that the answer lacks, so the message from which it wants to go on can't shorten it.
// Who has only applied gets none.
void ListMessages(Call& call)
{
    const int64_t count = call.Number("message_count", 0, MOST_MESSAGES);
    if (IsFromMember(call, call.Number("fam_id", 0, INT64_MAX)))
        ShowGuildMessages(call, count);
    else
        call.Answer("adventure_message_set", JsonNode::Object());
}

void AnswerMessage(Call& call)
{
    const Guild guild = OwnGuild(call);
    const std::string key = call.RequiredText("message_key");
    const std::optional<GuildMessage> message = call.books.ledger.FindMessage(guild.id, key);
    Require(message && message->kind == call.Number("m_id"), "there is no such message", Refusal::TOO_LATE);
    call.Reward(call.books.guilds.Answer(call.Me(), *message));
    ShowChangedMessage(call, guild.id, key);
    ShowAnswered(call);
}

void AskForHearts(Call& call)
{
    call.Me("sender_id");
    OwnGuild(call, "fam_id");
    call.books.guilds.AskForHearts(call.Me());
    ShowFlags(call);
}

// The server tells of a clear by itself; these ask it to tell of the last one.
void TellOfLastClear(Call& call)
{
    const Player& me = call.Me("sender_id");
    OwnGuild(call, "fam_id");
    if (me.stage > 1)
        call.books.guilds.TellOfClear(me, me.stage - 1);
}

// Ends his own ones that have brought him something.
void EndHeartRequests(Call& call)
{
    const Guild guild = OwnGuild(call, "fam_id");
    for (GuildMessage& message : call.books.ledger.MessagesOf(guild.id))
    {
        const bool isHis =
            message.kind == game::EChatMsgID::HEART_SEND_MESSAGE && message.sender == call.Me().id;
        if (!isHis || message.answers.empty() || message.isDone)
            continue;
        message.isDone = true;
        call.books.guilds.SayAgain(message);
    }
}

const Handlers GUILD_MESSAGES{
    {RTMESSAGE_SEND_FIFTY_CLEAR_MESSAGE, TellOfLastClear},
    {RTMESSAGE_SEND_HARD_STAGE_CLEAR_MESSAGE, TellOfLastClear},
    {RTMESSAGE_DEL_RESPONSE_HEART_MESSAGES, EndHeartRequests},
    {RTMESSAGE_GET_MESSAGES, ListMessages},
    {RTMESSAGE_HISTORY, ShowAnswered},
    {RTMESSAGE_RESPONSE, AnswerMessage},
    {RTMESSAGE_SEND_HEART_MESSAGE, AskForHearts},
};
}
}
