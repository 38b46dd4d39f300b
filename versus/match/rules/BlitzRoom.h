#pragma once

#include "versus/match/rules/BlitzBot.h"
#include "versus/match/rules/MatchValues.h"

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// The rules of a running game: whose clock ends when, what attacks do, how bots play, who ranks where. The
// room of bots on this device and the rooms of the server both play by them, so that a game feels the same
// with and without a network. It tells nobody anything; whoever runs it sends what a tick has brought.
//
//     BlitzRoom room(values, random, targeting);
//     room.Add(player);
//     room.Start(now);
//     while (!room.IsOver())                          // once a second
//         Tell(room.Play(now));
//
// It keeps to the thread of whoever runs it.
class BlitzRoom
{
public:
    struct Attack
    {
        std::string from;
        std::string target;
        int blockType = 0; // Below 0 for a counter attack.
        int count = 1;     // Hits. Each is a bomb on a person's board.
    };
    struct Tick
    {
        std::vector<WSBlitzGameData::UserDataPtr> users; // People come first.
        std::vector<Attack> attacks;                     // What bots do to people, and to each other.
        std::vector<const BlitzBot*> knockedOut;         // The tick before has told that they have finished.
        bool isRemainFive = false; // The players left are told, and all have gained time.
    };

    BlitzRoom(const MatchValues& values, platform::Generator& random, BotTargeting targeting);

    // ---- Players. They stay until the end, also those who have left.
    BlitzBot& Add(BlitzBot player); // Who is there already stays as he is.
    BlitzBot* Find(std::string_view id) const;
    const std::vector<std::unique_ptr<BlitzBot>>& Players() const { return _players; }
    int PlayingCount() const; // As the players were last told.
    bool IsOver() const;      // One is left, or none.

    // ---- The game
    void Start(int64_t now);                     // Every clock gets its 65 seconds.
    void Continue(int64_t startTm, int64_t now); // The clocks run already.
    Tick Play(int64_t now);
    // How all clocks stand, for the players. Whose clock has ended is out from then on.
    std::vector<WSBlitzGameData::UserDataPtr> Tell(int64_t now);
    int PlaySeconds() const { return _seconds; }
    int64_t StartTm() const { return _startTm; }
    void ShiftClocks(int64_t milliseconds); // The game stood still meanwhile.
    bool areBotsIdle = false;               // They neither attack nor suffer while a lesson explains.
    bool areBotsPeaceful = false;           // They play and suffer, but attack nobody.

    // ---- What people do. Who is out already does nothing.
    // On a bot it takes effect 3 s later. Bombs on a person's board are his own to report.
    void AttackBot(const std::string& from, std::string_view target, int blockType, int count, int64_t now);
    void CreateSpecialBlock(std::string_view id, int specialKind);
    void AddTime(std::string_view id, int64_t milliseconds);
    void ExplodeBomb(std::string_view id, const std::string& from, int64_t milliseconds);
    void Leave(std::string_view id); // The others' games count him until they were last told of him.

    // The best first: whose clock ends last.
    std::vector<const BlitzBot*> Ranking() const;

private:
    // ---- Bots (BotTurns.cpp)
    void ChooseTargets(int64_t now);
    const BlitzBot* DrawTarget(const BlitzBot& bot, int64_t now);
    void AimMoreAt(const BlitzBot& person, int64_t now);
    int CountAimingAt(const BlitzBot& person, int64_t now) const;
    void TakeTurn(BlitzBot& bot, int64_t now, Tick& tick);
    void Strike(BlitzBot& bot, int64_t now, Tick& tick);
    void SettleAttacks(BlitzBot& bot, int64_t now, Tick& tick);
    void Hit(std::string_view target, BlitzBot::AttackData attack, Tick& tick);
    bool Happens(float rate) { return static_cast<float>(_random.Range(0, 100)) < rate * 100; }

    void PartEnds(int64_t now);
    void ReportKnockOuts(Tick& tick);
    void RewardSurvivors(Tick& tick);
    BlitzBot* FindPlaying(std::string_view id) const;

    const MatchValues& _values;
    platform::Generator& _random;
    BotTargeting _targeting;
    std::vector<std::unique_ptr<BlitzBot>> _players;
    int _seconds = 0;
    int64_t _startTm = 0;
    int _aliveUserCount = 0;             // The number in the tick before.
    std::set<const BlitzBot*> _reported; // Those who were told as knocked out.
};
}
