#include "versus/match/offline/OfflineSocket.h"

namespace game
{
void OfflineSocket::Initialize(int leagueGrade, int botCount) {}
void OfflineSocket::InitWithPlayer(const std::vector<WSBlitzGameData::UserDataPtr>& users, int botCount) {}
void OfflineSocket::JoinMe() {}
void OfflineSocket::OffLineTutoBotJoin(int count) {}
void OfflineSocket::JoinRoyalTuto() {}
void OfflineSocket::TutoJoinothers(int firstIndex) {}
void OfflineSocket::StartOfflineRoyalTest() {}
void OfflineSocket::Pause() {}
void OfflineSocket::Resume() {}
void OfflineSocket::PauseGameState(bool hasFocus) {}
void OfflineSocket::OnLoadingComplete() {}
void OfflineSocket::SetTimeStop(ETimeStopType whose, int seconds) {}
void OfflineSocket::OnAttack(const std::string& targetId, int blockType) {}
void OfflineSocket::OnCreateSpecialBlock(int blockType) {}
void OfflineSocket::OnAddTime(int64_t milliseconds) {}
void OfflineSocket::OnExplodeBomb(int64_t milliseconds) {}
void OfflineSocket::TutorialAttacked() {}
void OfflineSocket::ForceKo(const std::string& userId) {}
void OfflineSocket::EndGame() {}
}
