#pragma once

#include "standin/server/books/Guild.h"
#include "standin/server/books/Player.h"

namespace game::ServerStatics
{
struct FamilyLevel;
}

namespace standin
{
class Books;

// Guilds under the rules of the tables. Players and made-up people go by the same ones, and what somebody
// may not do is refused. Guilds, messages and other members are saved here; the player who is handed in is
// saved by whoever has opened him.
class Guilds
{
public:
    explicit Guilds(Books& allBooks) : _books(allBooks) {}

    Guild Open(int64_t guild) const;
    game::ServerStatics::FamilyLevel LevelOf(const Guild& guild) const;

    // ---- Members
    void Found(Guild& guild, Player& founder) const;
    void Ask(const Guild& guild, Player& player) const; // Asks a closed guild to let him in.
    void Admit(const Guild& guild, Player& player) const;
    void Reject(int64_t guild, Player& player) const;
    void TakeBackApplications(Player& player) const;
    void ForgetOldTimes(Player& player) const; // Drops undecided applications and old answers.
    // The next in rank leads it from then on. Without anybody left, there is no guild any more.
    void Leave(Player& player) const;

    // ---- Deeds
    Player::Membership::Week& WeekOf(Player& player) const; // The present week.
    bool HasAttended(const Player& player, int64_t day) const;
    std::string Attend(Player& player) const; // Returns what he gets for it.
    // Last week's place of a member by its points or stars; 0 if he had none.
    int64_t PlaceOf(const Player& player, bool byStars) const;
    void Grow(Guild& guild, int64_t points) const;
    Guild::Bag BagOf(const Guild& guild) const; // For those who came yesterday.
    void ShareBag(const Player& sharer) const;

    // ---- Messages
    // Needs their guild and kind, and gives the time that tells them apart from others of the same sender.
    int64_t Say(GuildMessage message, const Player& sender) const;
    void SayAgain(const GuildMessage& message) const; // Called when the message has changed.
    bool IsOver(const GuildMessage& message) const;
    bool ReachesSender(const GuildMessage& message) const; // Most answers need him to be a member still.
    std::string Answer(Player& player, GuildMessage message) const; // Returns what he gets for it.
    void AskForHearts(Player& player) const;
    void TellOfClear(const Player& player, int stage) const; // Only if the clear is worth it.
    // Something to be proud of. It waits until his last of that kind is over.
    void Boast(const Player& player, int kind, int64_t value) const;

private:
    void Join(const Guild& guild, Player& player, Player::Membership::Rank rank) const;
    void PraiseBestMembers(Guild& guild) const;
    void EndApplication(int64_t guild, int64_t player, int64_t asked) const;
    void Thank(const GuildMessage& message, const std::string& goods, const Player& helper) const;

    Books& _books;
};
}
