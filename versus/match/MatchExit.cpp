#include "versus/match/BlitzManager.h"

namespace game
{
using platform::Routine;

void BlitzManager::LeaveBlitz(const std::string& topic) {}
void BlitzManager::Disconnect(bool isIntended) {}
void BlitzManager::WillExitBlitzScene(bool isIntended) {}

Routine BlitzManager::Co_WillExitBlitzGame(bool quickStart)
{
    co_return;
}

Routine BlitzManager::CO_OnExitBlitzGame(bool wasOffline, bool quickStart)
{
    co_return;
}

void BlitzManager::OnError(const std::string& message) {}
void BlitzManager::OnDisconnected() {}
}
