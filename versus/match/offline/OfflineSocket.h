#pragma once

#include "platform/time/PhoneTime.h"
#include "platform/time/Routine.h"
#include "platform/time/RunningTime.h"
#include "platform/time/Subscription.h"
#include "puzzle/ports/EGameState.h"
#include "realtime/records/versus/WSBlitzGameData.h"
#include "versus/match/MatchRoom.h"
#include "versus/match/rules/BlitzConfig.h"
#include "versus/match/rules/BlitzRoom.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// A room of bots that stands in for the server: lessons, the first matches of a new player, and a game that
// has lost its network. It plays by BlitzRoom, and tells BlitzManager what the server would.
//
// BlitzManager makes it, calls Initialize or InitWithPlayer once, and drops it at the end.
class OfflineSocket final : public MatchRoom
{
public:
    // Whose clock is held up, while a lesson explains.
    enum class ETimeStopType : uint8_t
    {
        None,
        Me,
        Enemy,
        Both,
    };
    static constexpr int TOTAL_BOT_NUMBER = 19;

    // ---- Its life
    explicit OfflineSocket(std::string topic) : _topic(std::move(topic)) {}
    ~OfflineSocket() override;
    void Initialize(int leagueGrade, int botCount); // For a new game.
    // For one that goes on without its network: the others become bots, with the clocks that they had.
    void InitWithPlayer(const std::vector<WSBlitzGameData::UserDataPtr>& users, int botCount);
    void JoinMe(); // Announces the player.

    // ---- Bots join
    void OffLineTutoBotJoin(int count);  // The first ones come at once.
    void JoinRoyalTuto();                // All come at once.
    void TutoJoinothers(int firstIndex); // The rest come one after the other. Then the room is READY.
    void StartOfflineRoyalTest();        // Shows the waiting room, and fills it.

    // ---- How far it is
    EGameState state = EGameState::CREATE;
    int64_t CurrnetTutoID = 0; // The lesson that is played in it; 0 for none.
    void Pause();
    void Resume();
    void PauseGameState(bool hasFocus); // The time away costs nobody anything.
    // Nobody of them falls below so many seconds.
    void SetTimeStop(ETimeStopType whose, int seconds);

    // ---- As any room
    bool HasWaitingRoom() const override { return _hasWaitingRoom; }
    void OnEmoji(const std::string& emojiName) override;
    void OnLoadingComplete() override;
    void OnAttack(const std::string& targetId, int blockType, int count) override;
    void OnCreateSpecialBlock(int blockType) override;
    void OnAddTime(int64_t milliseconds) override;
    void OnExplodeBomb(const std::string& attackerId, int64_t milliseconds) override;
    int64_t Lesson() const override { return CurrnetTutoID; }
    bool TellsPlayersLeft() const override { return true; }
    void Leave() override;
    void Disconnect() override {} // It has no line.

    // ---- What lessons bring about
    void TutorialAttacked();                 // The first bot attacks him.
    void ForceKo(const std::string& userId); // The player has the largest share in it.
    void EndGame();                          // All bots are out.

    const BlitzRoom& Room() const { return *_room; }

    // ---- Given by the interface, not used by the game
    int64_t ServerTm() const { return _serverTm; } // Its clock, in milliseconds since 1970.

private:
    void Open(int leagueScore, int64_t endTm);
    BlitzBot& AddBot(BlitzBot bot);
    void AddBots(int firstSlot, int endSlot, int leagueGrade, int64_t endTm);
    void AddInPlaceOf(const WSBlitzGameData::UserData& user, int leagueGrade);
    void StartClock();

    // ---- Once a second
    void Tick();
    void TickReady();
    void TickPlay();
    void HoldClocks();
    void Report(const BlitzRoom::Tick& tick);
    void ReportKnockOuts(const std::vector<const BlitzBot*>& losers);
    int64_t Now() const;

    void Join(const BlitzBot& player);
    platform::Routine Co_JoinBot(int firstIndex);
    void TakeAttack(const BlitzRoom::Attack& attack);

    const std::string _topic;
    bool _hasWaitingRoom = false;
    std::unique_ptr<BlitzRoom> _room;
    BlitzBot* _me = nullptr;
    std::vector<BlitzBot*> _bots; // In the order in which they were made.
    platform::Subscription::LinkPtr _timer;
    platform::RoutineHandle _joiner;

    int64_t _serverTm = 0;
    // What the clock showed when the room was made. A game that goes on keeps the time of its server.
    int64_t _madeAt = static_cast<int64_t>(platform::PhoneTime::Now().UnixMilliseconds());
    const platform::RunningTime _made = platform::RunningTime::Now();
    int _readyCount = BlitzConfig::ROYAL_READY_COUNT_TIME;
    EGameState _stateBeforePause = EGameState::CREATE;
    int64_t _focusLostAt = 0;
    int _leastSecondsOfMe = 0;
    int _leastSecondsOfBots = 0;
};
}
