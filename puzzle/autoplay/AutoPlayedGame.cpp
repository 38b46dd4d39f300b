/*
 * Runs a headless game frame by frame, with the automatic player started in the constructor and
 * cleared in the destructor.
 */
#include "puzzle/autoplay/AutoPlayedGame.h"

#include "puzzle/autoplay/IGAPController.h"
#include "puzzle/model/state/IGDataResult.h"

namespace game
{
AutoPlayedGame::AutoPlayedGame(std::string scene) : _scene(std::move(scene))
{
    IGAPController::it().RunAutoPlay();
}

AutoPlayedGame::~AutoPlayedGame()
{
    IGAPController::it().Clear();
}

bool AutoPlayedGame::PlayUntil(const std::function<bool()>& hasEnded)
{
    constexpr int LONGEST_PAUSE = 180 * 60; // Frames without a move, or of bonus time.
    int turns = 0;
    for (int pause = 0; pause < LONGEST_PAUSE; ++pause)
    {
        _game.Frame();
        if (hasEnded())
            return true;
        // A used turn starts the count again, so only a long unbroken wait gives up.
        if (turns != IGData::Result::UsedTurn)
            pause = 0;
        turns = IGData::Result::UsedTurn;
    }
    return false;
}
}
