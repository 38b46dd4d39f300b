#pragma once

#include "realtime/channel/IWebsocketEvent.h"
#include "realtime/frame/ENetEvent.h"
#include "realtime/frame/MsgValue.h"
#include "versus/match/MatchRoom.h"

#include <deque>

namespace game
{
// A room on the servers. The match hears the channel for as long as this lives.
class ServerRoom final : public MatchRoom
{
public:
    ServerRoom(IWebsocketEvent& match, const std::string& topic); // Joins it.
    ~ServerRoom() override;

    void OnEmoji(const std::string& emojiName) override;
    void OnStart() override;
    void OnLoadingComplete() override;

    void OnAttack(const std::string& targetId, int blockType, int count) override;
    void OnCreateSpecialBlock(int blockType) override;
    void OnAddTime(int64_t milliseconds) override;
    void OnExplodeBomb(const std::string& attackerId, int64_t milliseconds) override;

    void OnMessageReceived() override { _royalLatency = 0; }
    bool Advance(int64_t milliseconds) override;
    void Leave() override;
    void Disconnect() override;

private:
    void Send(ENetEvent event, MsgMap payload) const;
    void SendMessagesInQueue();

    IWebsocketEvent& _match;
    const std::string _topic;
    bool _hasLeft = false;
    // One goes out a frame, so that a burst is spread.
    std::deque<MsgMap> _blitzMessageQueue;
    int64_t _royalLatency = 0; // Milliseconds since the last message.
};
}
