/*
 * Plays a stage frame by frame with the automatic player and sums up the result. The player runs
 * from construction to destruction, and the callback set at the start ends the loop in `Play`.
 */
#include "puzzle/match/PlayThrough.h"

#include "puzzle/engine/IGMain.h"
#include "puzzle/match/IGAPController.h"
#include "puzzle/model/IGDataResult.h"

#include <stdexcept>

namespace game
{
PlayThrough::PlayThrough()
{
    _game.Main().SetCallback([this] { _hasEnded = true; });
    IGAPController::it().RunAutoPlay();
}

PlayThrough::~PlayThrough()
{
    IGAPController::it().Clear();
}

PlayedStage PlayThrough::Play(int number, uint64_t seed)
{
    using Result = IGData::Result;
    constexpr int LONGEST_PAUSE = 180 * 60; // frames without a move, or of bonus time

    auto stage = IGData::LoadStageData(number);
    if (!stage)
        throw std::invalid_argument("there is no stage " + std::to_string(number));
    _game.Start(std::move(stage), seed);

    _hasEnded = false;
    int moves = 0;
    for (int pause = 0; !_hasEnded && pause < LONGEST_PAUSE; ++pause)
    {
        _game.Frame();
        // A used turn starts the count afresh, so a long game isn't cut off, only 10800 frames in
        // a row without one.
        if (moves != -Result::UsedTurn)
            pause = 0;
        moves = -Result::UsedTurn;
    }
    // Has to come before the star count is read below.
    Result::UpdateStarCount();
    return {.Outcome = _hasEnded ? std::string(Result::ResultType) : "stuck",
            .Moves = moves,
            .Score = Result::Score,
            .Stars = Result::StarCount};
}
}
