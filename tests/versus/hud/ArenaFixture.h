#pragma once

#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/state/IGData.h"
#include "tests/puzzle/hud/HudFixture.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzBottomUI.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/bubbles/EnemyContainer.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
// A game against bots on this device, with the board, its bars and its effects. The player is 7.
class ArenaFixture : public HudFixture
{
protected:
    ArenaFixture() { FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}"); }

    // Everybody has joined; the intro begins.
    void EnterArena(int bots = 19)
    {
        match.StartOfflineMode(BlitzManager::Offline_RoyalTest, bots);
        match.JoinRoyalTuto();
        match.ChangeGameState(EGameState::LOADING, true);
        PlayedGame::Set({.kind = PlayedGame::EKind::VERSUS, .room = match.CurrentTopic()});
        const auto stage = IGData::LoadStageData(VERSUS_BOARD);
        MakeVersusStage(*stage, -5);
        game.Start(stage);
    }
    void StartMatch(int bots = 19)
    {
        EnterArena(bots);
        for (int frame = 0; frame < 1200 && match.GameState() != EGameState::PLAYING; ++frame)
            Frames(1);
        ASSERT_EQ(match.GameState(), EGameState::PLAYING);
    }

    static IGBlitzTopUI& Top() { return *BlitzBars::Instance().Top; }
    static IGBlitzBottomUI& Bottom() { return *BlitzBars::Instance().Bottom; }
    static EnemyContainer& Bubbles() { return *Top().TargetContainer; }

    BlitzManager& match = BlitzManager::Instance();
};
}
