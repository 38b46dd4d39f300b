// What the guilds' chat asks of games against others.
#include "guild/ports/FriendlyMatchPort.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/SearchCover.h"

namespace game
{
namespace
{
class MatchOfGuild final : public FriendlyMatchPort
{
public:
    bool IsOnline() const override { return BlitzManager::Instance().IsOnline(); }
    void EnterOwn(const std::string& gameId, const std::string& ownerId) override
    {
        BlitzManager::Instance().ChangeGameState(EGameState::CREATE);
        BlitzManager::Instance().JoinFriendlyBlitz(gameId, ownerId);
    }
    // Covered, he begins nothing else until the room opens.
    void Join(const std::string& gameId, const std::string& ownerId) override
    {
        SearchCover::Show("");
        BlitzManager::Instance().JoinFriendlyBlitz(gameId, ownerId);
    }
};
}

ANSWERS(FriendlyMatchPort, MatchOfGuild)
}
