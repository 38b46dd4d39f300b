#pragma once

#include "standin/rooms/Topic.h"

namespace standin
{
// The chat of a guild. Its lines are kept in the ledger: who joins gets the latest, and whatever is posted
// there, by a member or by a server call, is told to all.
class GuildChat final : public Topic
{
public:
    GuildChat(Rooms& allRooms, int64_t guild);

    static std::string NameOf(int64_t guild);
    void Advance() override;

private:
    void Admit(const Player& player) override;
    void Greet(Visitor& visitor) override;
    void HearMember(const Member& member, game::ENetEvent event, const game::MsgMap& payload) override;
    void Say(const Member& member, const game::MsgMap& payload);
    void OpenGame(const Player& owner);
    void DismissStrangers();
    void BringPeople();

    const int64_t _guild;
    int64_t _toldPost; // The latest post that was told.
    int64_t _hour = 0; // The made-up people have come for this hour.
};
}
