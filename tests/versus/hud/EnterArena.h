#pragma once

#include "puzzle/autoplay/HeadlessGame.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/state/PlayedGame.h"
#include "versus/match/BlitzManager.h"

namespace game
{
// Takes the player into a match against bots on this device. All have joined, and the intro begins.
inline void EnterArena(HeadlessGame& game, const std::shared_ptr<StageData>& board, int bots)
{
    BlitzManager& match = BlitzManager::Instance();
    match.StartOfflineMode(BlitzManager::Offline_RoyalTest, bots);
    match.JoinRoyalTuto();
    match.ChangeGameState(EGameState::LOADING, true);
    PlayedGame::Set({.kind = PlayedGame::EKind::VERSUS, .room = match.CurrentTopic()});
    MakeVersusStage(*board);
    game.Start(board);
}
}
