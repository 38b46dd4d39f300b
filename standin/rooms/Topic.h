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
    // As the others see him. A player with two connections is there twice.
    struct Member
    {
        std::string id;
        std::string name;
        std::string picture{};
        int grade = 1; // in the versus league, as the next one
        int64_t score = 0;
        int64_t since = 0;
        std::string reference{};            // of this one of his connections
        std::shared_ptr<Visitor> visitor{}; // none for a bot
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
    virtual bool TakesPlayers() const { return false; } // who look for a quick game
    // Nobody is here, and whoever was sent here has had time to come.
    bool IsDeserted() const;

    const std::string name;

protected:
    virtual void Admit(const Player& player) {} // refuses who may not come
    virtual void Greet(Visitor& visitor) {}     // he has just joined
    virtual void HearMember(const Member& member, game::ENetEvent event, const game::MsgMap& payload) = 0;
    virtual void PartFrom(const Member& member) {} // he has just left

    const std::vector<Member>& Members() const { return _members; }
    Member AsMember(const Player& player) const; // without a connection
    void Add(Member member);                     // tells the others
    void Remove(std::vector<Member>::const_iterator member);
    void Tell(Visitor& visitor, game::ENetEvent event, game::MsgMap payload) const;
    int64_t Now() const;

    Rooms& rooms;
    const int64_t openedAt;
    int64_t toldAt = 0; // when all were last told something

private:
    std::vector<Member>::const_iterator Find(const Visitor& visitor) const;

    std::vector<Member> _members;
    int _references = 0;
};
}
