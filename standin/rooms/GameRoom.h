#pragma once

#include "standin/rooms/Match.h"
#include "standin/rooms/Topic.h"

#include <optional>

namespace standin
{
// A game against others, from the waiting room to the ranking. Bots take the empty seats of a quick game.
class GameRoom final : public Topic
{
public:
    // Opened from a guild's chat: its members play among themselves, and the owner starts the game.
    struct Friendly
    {
        int64_t owner;
        int64_t guild;
    };

    GameRoom(Rooms& allRooms, std::string topicName, std::optional<Friendly> friendly = {});

    void Advance() override;
    bool TakesPlayers() const override;
    void InviteGuild(int64_t guild) override;

private:
    enum class Phase
    {
        WAITING,
        COUNTDOWN,
        LOADING,
        RUNNING,
        OVER,
    };

    void Admit(const Player& player) override;
    void Greet(Visitor& visitor) override;
    void HearMember(const Member& member, game::ENetEvent event, const game::MsgMap& payload) override;
    void PartFrom(const Member& member) override;

    void ShowEmoji(const Member& member, const std::string& emoji);

    // ---- Before the game
    void SeatBots();
    void SeatBot(int slot);
    void StartFor(const Member& member);
    void BeginCountdown();
    void CountDown();
    void Load();
    void FinishLoading(const std::string& id);
    void TellLoading(std::string_view type);
    void Cancel();
    void TellGuild();
    bool IsFull() const;

    // ---- The game
    void Start();
    void Play();
    void Tell(Match::Messages messages);

    void Enter(Phase phase);
    bool IsNextStep(int64_t interval); // The phase takes a step each `interval`.

    const std::optional<Friendly> _friendly;
    Phase _phase = Phase::WAITING;
    int64_t _phaseBegan = 0;
    int64_t _nextStep = 0;
    std::vector<int64_t> _arrivals; // The times at which bots will come. The next one is the last.
    std::vector<game::BlitzBot> _bots;
    std::map<std::string, int64_t> _bombBonuses; // By user id, as the players were when they came.
    int64_t _leagueScore = 0;                    // The highest of all players who have come.
    int _secondsLeft = 0;
    std::vector<std::string> _loading; // Who has yet to finish loading.
    std::optional<Match> _match;
};
}
