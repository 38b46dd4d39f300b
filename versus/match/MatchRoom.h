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
    virtual bool HasWaitingRoom() const { return true; } // that opens as somebody joins
    virtual void OnEmoji(const std::string& emojiName) {}
    virtual void OnStart() {}           // he has opened it for friends, and starts their match
    virtual void OnLoadingComplete() {} // his board is there

    // ---- What he does
    virtual void OnAttack(const std::string& targetId, int blockType, int count) {
    } // below 0: he strikes back
    virtual void OnCreateSpecialBlock(int blockType) {}
    virtual void OnAddTime(int64_t milliseconds) {}
    virtual void OnExplodeBomb(const std::string& attackerId, int64_t milliseconds) {} // on his own board

    // ---- The room itself
    virtual int64_t Lesson() const { return 0; }            // that is played in it
    virtual bool TellsPlayersLeft() const { return false; } // else the game counts them itself
    virtual void OnMessageReceived() {}                     // of any kind
    virtual bool Advance(int64_t milliseconds)
    {
        return true;
    } // each frame; false once it is silent for too long
    virtual void Leave() {}    // nothing more comes from it
    virtual void Disconnect(); // also the line on which a room is looked for
};
}
