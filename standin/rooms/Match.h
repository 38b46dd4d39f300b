#pragma once

#include "platform/time/Random.h"
#include "realtime/frame/ENetEvent.h"
#include "realtime/frame/MsgValue.h"
#include "versus/match/rules/BlitzRoom.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace standin
{
// A running game: turns what players do into calls of the rules, and what the rules bring into messages.
class Match
{
public:
    struct Message
    {
        game::ENetEvent event;
        game::MsgMap payload;
    };
    using Messages = std::vector<Message>;

    struct InLeague
    {
        int grade = 1;
        int64_t score = 0;
    };
    struct Player
    {
        game::BlitzBot clock;
        InLeague league;
    };

    // Bots play as hard as that league score deserves.
    Match(const game::MatchValues& values, platform::Generator& random, std::vector<Player> players,
          int64_t leagueScore, int64_t now);

    static constexpr int64_t TICK = 500; // Milliseconds between two calls of Play.
    Messages Play(int64_t now);
    // The action of a person. Refuses what no game sends.
    Messages Act(const std::string& id, const game::MsgMap& payload, int64_t now);
    void Leave(const std::string& id) { _room.Leave(id); }
    // All have been told of the last knock-out.
    bool IsOver() const { return _isOver; }
    Message Result(int64_t now) const;

    // What a room tells all: "START_LOADING", "RUNNING_GAME".
    static Message Shout(std::string_view type, int64_t now, game::MsgMap more = {});

private:
    Messages Attack(const game::BlitzRoom::Attack& attack, int64_t now);

    game::BlitzRoom _room;
    std::map<std::string, InLeague> _league; // by user id
    std::map<std::string, int> _attacks;     // How many each has made since the last tick.
    int64_t _tick = 0;
    bool _isOver = false;
};
}
