#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/device/Port.h"
#include "platform/time/Routine.h"
#include "puzzle/engine/IGBlitzController.h"
#include "puzzle/ports/EGameState.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game
{
// Games against others. What the state of a running stage asks about them is in IGDataPort.
class VersusPort : public platform::Port<VersusPort>
{
public:
    // Whom an attack hits when the player picks nobody.
    NAMED_MEMBER_ENUM(EQuickTarget, uint8_t, NONE, TOP, COUNTER, BOTTOM, RANDOM, MANUAL);

    virtual IGBlitzController& AddController(platform::Object& object)
    {
        return object.Add<IGBlitzController>();
    }
    // A match was made: it charges the player's attack.
    virtual void AddMatchAttackPoint() {}

    // ---- The start of a game
    virtual void SendLoadingComplete() {}
    virtual EGameState GameState() const { return EGameState::PLAYING; }
    virtual void ChangeGameState(EGameState state) {}
    // Brings back a player who has lost the room's channel before his game starts.
    virtual platform::Routine Co_ConnectAndJoin() { co_return; }
    virtual void LeaveBlitz(const std::string& topic) {}
    virtual void Disconnect(bool isAskedFor) {}
    // These run before the game is hidden, and once the lobby is back.
    virtual platform::Routine Co_WillExitBlitzGame(bool quickStart) { co_return; }
    virtual platform::Routine CO_OnExitBlitzGame(bool wasOffline, bool quickStart) { co_return; }
    // A game against bots stands still while nobody looks.
    virtual void PauseOfflineGame(bool focus) {}

    virtual EQuickTarget QuickTarget() const { return EQuickTarget::NONE; }
    virtual void SetQuickTarget(EQuickTarget target) {}
    virtual void UpdateTargeting() {}

    // The talent and the boost that give more time, in seconds.
    struct Talent
    {
        int level = 0;
        float value = 0;
    };
    virtual Talent TimeTalent() const { return {}; }
    virtual bool IsRoyalBoostEnable() const { return false; } // True if boosts apply to this game.
    virtual void UseBoost() {} // Called as he begins to play. A match that he can't enter costs no boost.
    virtual float BoostTime() const { return 0; }
    virtual void SendAddTime(int64_t milliseconds) {}

    // ---- Attacks
    struct Attack
    {
        std::string targetId;
        uint8_t blockType;
        bool isCounter;
        int count;
    };
    // A special block of this kind has gone off on the cell.
    virtual void RoyalAttack(int index, uint8_t blockType) {}
    virtual void SendAttackMessage(const Attack& attack) {}
    virtual float RoyalCounterRate() const { return 0; } // percent
    // Clears the targets that the player has picked by hand; an empty id clears them all.
    virtual void ClearAttackTargets(const std::string& id) {}
    virtual void ToggleAttackTarget(const std::string& id) {}

    // ---- The bombs of opponents
    struct ProfileData
    {
        std::string id;
        std::string name;
        std::string imageUrl;
    };
    // None for who isn't in the room.
    virtual std::optional<ProfileData> TryGetProfileData(const std::string& id) const { return std::nullopt; }
    virtual int PlayingUserCount() const { return 0; }
    // The seconds of a fuse, and those on top for a player who is behind.
    virtual float RoyalBombInitialTime(int playerCount) const { return 0; }
    virtual int RoyalBombBonusTime() const { return 0; }
};

// True while one is being played, or tried out in its test scene.
bool IsVersusGame();
}
