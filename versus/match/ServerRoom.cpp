/*
 * Carries what the player does in a match to the servers over the shared websocket channel, and
 * watches how long the line has been silent. Attacks and bomb explosions wait in a queue from
 * which each Advance sends one; the other messages leave at once. Joining and subscribing happen
 * in the constructor and are undone in the destructor, though Leave and Disconnect may come
 * earlier.
 */
#include "versus/match/ServerRoom.h"

#include "realtime/channel/WebsocketClient.h"
#include "versus/match/PlayersOwn.h"

namespace game
{
namespace
{
WebsocketClient& Channel()
{
    return WebsocketClient::Instance();
}
}

void MatchRoom::Disconnect()
{
    Channel().Disconnect();
}

// ---- Its life

ServerRoom::ServerRoom(IWebsocketEvent& match, const std::string& topic) : _match(match), _topic(topic)
{
    // Subscribed before it joins, so that the match already listens when the first answer comes.
    Channel().SubscribeWebsocketEvent(_match);
    Channel().JoinTopic(_topic);
}

ServerRoom::~ServerRoom()
{
    Channel().UnsubscribeWebsocketEvent(_match);
    Leave();
}

void ServerRoom::Leave()
{
    // The exchange sets the flag and gives back its old value, so the topic is left once even if
    // Leave was called before the destructor calls it again.
    if (!std::exchange(_hasLeft, true))
        Channel().LeaveTopic(_topic);
}

// The match doesn't take the end that it has asked for as a lost line.
void ServerRoom::Disconnect()
{
    Channel().UnsubscribeWebsocketEvent(_match);
    // This closes the whole channel, not just the topic. _hasLeft stays as it was, so the
    // destructor may still leave the topic afterwards.
    MatchRoom::Disconnect();
}

// False means that the line has been silent for too long. At 2990 ms a step of 10 gives 3000,
// which still passes; one more millisecond doesn't. OnMessageReceived sets the count back to 0.
bool ServerRoom::Advance(int64_t milliseconds)
{
    constexpr int64_t LONGEST_SILENCE = 3000;
    SendMessagesInQueue();
    _royalLatency += milliseconds;
    return _royalLatency <= LONGEST_SILENCE;
}

// ---- What the player does

void ServerRoom::Send(ENetEvent event, MsgMap payload) const
{
    Channel().SendPacket(std::move(payload), _topic, event);
}

void ServerRoom::SendMessagesInQueue()
{
    if (_blitzMessageQueue.empty())
        return;
    // The payload is moved out first and its emptied place is dropped after. Both steps need a
    // queue that isn't empty.
    Send(ENetEvent::battle, std::move(_blitzMessageQueue.front()));
    _blitzMessageQueue.pop_front();
}

void ServerRoom::OnEmoji(const std::string& emojiName)
{
    Send(ENetEvent::chat, Payload({{"type", WSBattleData::BATTLE_TYPE_EMOJI},
                                   {"name", PlayersOwnName()},
                                   {"chat_value", emojiName}}));
}

void ServerRoom::OnStart()
{
    Send(ENetEvent::set_game_status, Payload({{"value", "STARTING"}}));
}

void ServerRoom::OnLoadingComplete()
{
    Send(ENetEvent::user_status, Payload({{"state", "loaded"}}));
}

void ServerRoom::OnAttack(const std::string& targetId, int blockType, int count)
{
    _blitzMessageQueue.push_back(Payload({{"type", WSBattleData::BATTLE_TYPE_ATTACK},
                                          {"user_id", PlayersOwnId()},
                                          {"target", targetId},
                                          {"value", blockType},
                                          {"count", count}}));
}

void ServerRoom::OnCreateSpecialBlock(int blockType)
{
    Send(ENetEvent::battle, Payload({{"type", WSBattleData::BATTLE_TYPE_ADD_BLOCK},
                                     {"name", PlayersOwnName()},
                                     {"body", "add special block"},
                                     {"value", blockType}}));
}

void ServerRoom::OnAddTime(int64_t milliseconds)
{
    Send(ENetEvent::battle, Payload({{"type", WSBattleData::BATTLE_TYPE_ATTACK_POINT},
                                     {"user_id", PlayersOwnId()},
                                     {"name", PlayersOwnName()},
                                     {"value", milliseconds}}));
}

// Shares the queue with attacks, so their order is kept: behind three waiting attacks it goes out
// with the fourth Advance.
void ServerRoom::OnExplodeBomb(const std::string& attackerId, int64_t milliseconds)
{
    _blitzMessageQueue.push_back(Payload({{"type", WSBattleData::BATTLE_TYPE_BOMB_EXPLOSION},
                                          {"user_id", PlayersOwnId()},
                                          {"from_user", attackerId},
                                          {"name", PlayersOwnName()},
                                          {"body", "bomb explode"},
                                          {"value", milliseconds}}));
}
}
