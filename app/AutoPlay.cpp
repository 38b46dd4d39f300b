/*
 * Plays stages through one PlayThrough and prints the outcomes to standard output. AutoPlay picks
 * the stages, and the count decides whether a stage gets a line for one game or a line of
 * averages. The log's console is held to errors first, so that the results stay readable.
 */
#include "app/AutoPlay.h"

#include "app/Options.h"
#include "platform/device/Log.h"
#include "puzzle/match/PlayThrough.h"
#include "puzzle/model/StageTable.h"

#include <iomanip>
#include <iostream>

namespace game
{
namespace
{
void PlayOnce(PlayThrough& player, int stage, uint64_t seed)
{
    const PlayedStage played = player.Play(stage, seed);
    std::cout << "stage " << stage << ", seed " << seed << ": " << played.Outcome << ", " << played.Moves
              << " moves, score " << played.Score << ", " << played.Stars << " stars" << std::endl;
}

// Game i uses seed + i, so seed 7 with a count of 3 plays seeds 7, 8 and 9, and two clears print
// as 66.7 %. The count is a divisor and must not be 0; AutoPlay comes here only above 1.
void PlayMany(PlayThrough& player, int stage, uint64_t seed, int count)
{
    int cleared = 0, stuck = 0;
    double moves = 0, score = 0, stars = 0;
    for (int i = 0; i < count; ++i)
    {
        const PlayedStage played = player.Play(stage, seed + i);
        cleared += played.Outcome == "clear";
        stuck += played.Outcome == "stuck";
        moves += played.Moves;
        score += played.Score;
        stars += played.Stars;
    }
    std::cout << std::fixed << std::setprecision(1) << "stage " << stage << ": " << 100.0 * cleared / count
              << " % of " << count << " cleared, " << moves / count << " moves, score "
              << std::setprecision(0) << score / count << std::setprecision(1) << ", " << stars / count
              << " stars";
    if (stuck > 0)
        std::cout << ", " << stuck << " stuck";
    std::cout << std::endl;
}
}

void AutoPlay(const Options& options)
{
    platform::Log::SetConsole(platform::LogType::ERROR);
    PlayThrough player;
    const auto play = [&](int stage)
    {
        if (options.count > 1)
            PlayMany(player, stage, options.seed, options.count);
        else
            PlayOnce(player, stage, options.seed);
    };
    if (options.stage > 0)
    {
        play(options.stage);
        return;
    }
    // Without a stage number it plays from 1 upwards and ends at the first number that the table
    // lacks.
    for (int stage = 1; StageTable::Instance().GetStage(stage); ++stage)
        play(stage);
}
}
