// What the page asks of others and they have not built yet: each goes as it is.
#include "guild/chat/FamilyChatManager.h"

namespace game
{
std::string FamilyChatManager::FamilyTopic()
{
    return {};
}
std::vector<FamilyChatManager::Line> FamilyChatManager::ChatMessages() const
{
    return {};
}
}
