/*
 * Plays one numbered stage until it ends and sums it up as a PlayedStage. The end is reported by
 * the callback set in the constructor; until then each check of PlayUntil() also runs
 * WatchActions(), which copies new entries of the automatic player's history and credits the
 * points.
 */
#include "puzzle/autoplay/PlayThrough.h"

#include "puzzle/autoplay/IGAutoPlayController.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/state/IGDataResult.h"

#include <stdexcept>

namespace game
{
using Result = IGData::Result;

PlayThrough::PlayThrough() : _game("Match3PuzzleScene")
{
    // The callback holds `this`, so the object must stay where it is while the game can still
    // report an end.
    _game.Main().SetCallback([this] { _hasEnded = true; });
}

PlayedStage PlayThrough::Play(int number, uint64_t seed)
{
    auto stage = IGData::LoadStageData(number);
    if (!stage)
        throw std::invalid_argument("there is no stage " + std::to_string(number));
    _game.Start(std::move(stage), seed);

    PlayedStage played;
    // The callback only ever sets the flag; left true from an earlier game, it would end this one
    // at the first check.
    _hasEnded = false;
    const bool ended = _game.PlayUntil(
        [&]
        {
            WatchActions(played);
            return _hasEnded;
        });
    Result::UpdateStarCount();
    played.Outcome = ended ? std::string(Result::ResultType) : "stuck";
    // The sign is turned: a UsedTurn of -12 is reported as 12 moves.
    played.Moves = -Result::UsedTurn;
    played.MovesLeft = Result::RemainTurn;
    played.Stars = Result::StarCount;
    return played;
}

void PlayThrough::WatchActions(PlayedStage& played) const
{
    const auto& history = _game.Engine().AutoPlayController()->History();
    // The number of actions copied so far marks where the new ones begin, so no action is taken
    // twice.
    for (size_t i = played.Actions.size(); i < history.size(); ++i)
    {
        const Cell from = IGData::Coordinate::WorldIndexToCoord(history[i].FromIndex);
        const bool isTap = history[i].ToIndex == -1;
        played.Actions.push_back(
            {.From = from, .To = isTap ? from : IGData::Coordinate::WorldIndexToCoord(history[i].ToIndex)});
    }
    // What the score gained since the last check goes to the latest action: from 100 to 160 adds
    // 60 to it. Points that come before the first action are credited to none.
    if (!played.Actions.empty())
        played.Actions.back().Points += Result::Score - played.Score;
    played.Score = Result::Score;
}
}
