#include "versus/match/BlitzManager.h"

namespace game
{
using platform::Routine;

Routine BlitzManager::CO_StartQuickStart()
{
    co_return;
}

void BlitzManager::JoinQuickMatch(const std::string& topic) {}
void BlitzManager::JoinFriendlyBlitz(const std::string& gameId, const std::string& ownerId) {}
void BlitzManager::SendStartFriendlyMatch() {}
void BlitzManager::OnJoin(const std::string& topic, const WSPresenceUserData& member) {}
void BlitzManager::OnJoinFailed(const std::string& topic) {}
void BlitzManager::OnLeave(const std::string& topic, const WSPresenceUserData& member) {}
void BlitzManager::OnPresenceState(const std::string& topic, const std::vector<WSPresenceUserData>& members)
{
}
}
