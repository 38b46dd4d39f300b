/*
 * Sets up a match against bots for the tests of its display. StartMatch enters the arena, lets the
 * game begin and then pauses the offline side; from there a test acts through match and looks at
 * the bars and bubbles. The accessors lead to shared instances, so they are of use only after
 * StartMatch.
 */
#pragma once

#include "puzzle/model/state/IGData.h"
#include "tests/puzzle/hud/HudFixture.h"
#include "tests/versus/hud/EnterArena.h"
#include "versus/hud/BlitzBars.h"
#include "versus/hud/IGBlitzBottomUI.h"
#include "versus/hud/IGBlitzTopUI.h"
#include "versus/hud/bubbles/EnemyContainer.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
// A game against bots on this device, with the board, its bars and its effects. The player is 7.
class ArenaFixture : public HudFixture
{
protected:
    ArenaFixture() { FillModel("user_info: {id: 7}, adventure_user_profile: {nickname: Me}"); }

    void StartMatch(int bots = 19)
    {
        EnterArena(game, IGData::LoadStageData(VERSUS_BOARD), bots);
        // The pause must wait until the match is being played and has run for half a second.
        WaitUntil([this] { return match.GameState() == EGameState::PLAYING; });
        PassSeconds(0.5);
        match.Offline()->Pause(); // Nobody attacks but by the test's will.
    }
    void WaitUntil(const std::function<bool()>& condition)
    {
        // In frames: at 60 a second this is 20 seconds.
        constexpr int PATIENCE = 1200;
        for (int frame = 0; frame < PATIENCE && !condition(); ++frame)
            Frames(1);
        ASSERT_TRUE(condition());
    }
    // Fractions of a frame are cut off: 0.5 gives 30 frames, 0.01 gives none.
    void PassSeconds(double seconds) { Frames(static_cast<int>(seconds * 60)); }

    std::string Bot(int number) const { return match.Offline()->Room().Players()[number]->UserId; } // from 1
    // The bubble is looked up by the bot's id, so the number must be that of a bot in the room.
    EnemyListItem& Bubble(int number) const { return *Bubbles().GetEnemyInfo(Bot(number)); }

    static IGBlitzTopUI& Top() { return *BlitzBars::Instance().Top; }
    static IGBlitzBottomUI& Bottom() { return *BlitzBars::Instance().Bottom; }
    static EnemyContainer& Bubbles() { return *Top().TargetContainer; }

    BlitzManager& match = BlitzManager::Instance();
};
}
