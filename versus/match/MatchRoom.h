#pragma once

#include <cstdint>
#include <string>

namespace game
{
// The room of the player's match: the server's (ServerRoom), or one of bots on this device (OfflineSocket).
// He tells it what he does. What happens there comes to BlitzManager, from both by the same records.
//
// This one stands where there is no room, so nobody hears him.
class MatchRoom
{
public:
    MatchRoom() = default;
    MatchRoom(const MatchRoom&) = delete;
    MatchRoom& operator=(const MatchRoom&) = delete;
    virtual ~MatchRoom() = default;

    // ---- Before the game
    virtual bool HasWaitingRoom() const { return true; } // It opens as somebody joins.
    virtual void OnEmoji(const std::string& emojiName) {}
    virtual void OnStart() {}           // He has opened it for friends, and starts their match.
    virtual void OnLoadingComplete() {} // His board is there.

    // ---- What he does
    // The kind of block is below 0 if he strikes back.
    virtual void OnAttack(const std::string& targetId, int blockType, int count) {}
    virtual void OnCreateSpecialBlock(int blockType) {}
    virtual void OnAddTime(int64_t milliseconds) {}
    // A bomb has gone off on his own board.
    virtual void OnExplodeBomb(const std::string& attackerId, int64_t milliseconds) {}

    // ---- The room itself
    virtual int64_t Lesson() const { return 0; }            // The lesson that is played in it; 0 for none.
    virtual bool TellsPlayersLeft() const { return false; } // Where it doesn't, the game counts them.
    virtual void OnMessageReceived() {}                     // A message of any kind has come.
    // Called each frame. False once the room has been silent for too long.
    virtual bool Advance(int64_t milliseconds) { return true; }
    virtual void Leave() {}    // Nothing more comes from it.
    virtual void Disconnect(); // Also ends the line on which a room is looked for.
};
}
