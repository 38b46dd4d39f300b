#include "guild/chat/FamilyChatManager.h"

#include "framework/core/behaviours/Singletons.h"

namespace game
{
FamilyChatManager& FamilyChatManager::Instance()
{
    return SingletonController::Get<FamilyChatManager>();
}

platform::Routine FamilyChatManager::Connect()
{
    co_return;
}

void FamilyChatManager::Disconnect() {}

void FamilyChatManager::SendCreateFriendlyRoyal() {}

void FamilyChatManager::AddChatMessageToQueue(const std::string& text)
{
    _waiting.push_back(text);
}
}
