// A room of bots in place of the server's.
#include "versus/match/BlitzManager.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
EGameState BlitzManager::OfflineState() const
{
    return _offline ? _offline->state : EGameState::NONE;
}

void BlitzManager::StartOfflineMode(std::string_view topic, int bots) {}
void BlitzManager::EndOfflineMode() {}
void BlitzManager::PauseOfflineMode() {}
void BlitzManager::ResumeOfflineMode() {}
void BlitzManager::SetOfflineBlitzState(EGameState state) {}
void BlitzManager::JoinRoyalTuto() {}
void BlitzManager::OffLineTutoBotJoin(int count) {}
void BlitzManager::OffLineTutoJoinothers(int firstIndex) {}
void BlitzManager::TutorialAttacked() {}
}
