#pragma once

#include "realtime/frame/ENetEvent.h"
#include "realtime/frame/MsgValue.h"
#include "standin/rooms/Visitor.h"
#include "standin/server/books/Player.h"

#include <vector>

namespace standin
{
class Rooms;

// What several players have joined: they see each other come and go, and hear what is told there.
class Topic
{
public:
    // A member as the others see him. A player with two connections is there twice.
    struct Member
    {
        std::string id;
        std::string name;
        std::string picture{};
        // Grade and score are those of the versus league.
        int grade = 1;
        int64_t score = 0;
        int64_t since = 0;
        std::string reference{};            // Tells his connections apart.
        std::shared_ptr<Visitor> visitor{}; // None for a bot.
    };

    Topic(Rooms& allRooms, std::string topicName);
    virtual ~Topic() = default;

    void Join(const std::shared_ptr<Visitor>& visitor, const Player& player);
    void Leave(const Visitor& visitor);
    // Refuses what its members may not say.
    void Hear(const Visitor& visitor, game::ENetEvent event, const game::MsgMap& payload);
    bool Has(const Visitor& visitor) const { return Find(visitor) != _members.end(); }
    void TellAll(game::ENetEvent event, game::MsgMap payload);
    virtual void Advance() {}
    virtual bool TakesPlayers() const { return false; } // Whether a quick game can be had here.
    virtual void InviteGuild(int64_t guild) {}          // Tells its chat of a game that waits for members.
    // Nobody is here, and whoever was sent here has had time to come.
    bool IsDeserted() const;

    const std::string name;

protected:
    virtual void Admit(const Player& player) {} // Refuses who may not come.
    virtual void Greet(Visitor& visitor) {}     // Called when he has joined.
    virtual void HearMember(const Member& member, game::ENetEvent event, const game::MsgMap& payload) = 0;
    virtual void PartFrom(const Member& member) {} // Called when he has left.

    const std::vector<Member>& Members() const { return _members; }
    Member AsMember(const Player& player) const; // Without a connection.
    void Add(Member member);                     // Tells the others.
    void Remove(std::vector<Member>::const_iterator member);
    void Tell(Visitor& visitor, game::ENetEvent event, game::MsgMap payload) const;
    int64_t Now() const;

    Rooms& rooms;
    const int64_t openedAt;
    int64_t toldAt = 0; // When all were last told something.

private:
    std::vector<Member>::const_iterator Find(const Visitor& visitor) const;

    std::vector<Member> _members;
    int _references = 0;
};
}
