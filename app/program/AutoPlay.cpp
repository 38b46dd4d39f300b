/*
 * Plays stages without a player and prints the results. The packaged tables are loaded and the
 * shared controller is reset and given its hand before the first game, since both kinds of run
 * build on them. Then either the harness takes over, or one PlayThrough is reused for all stages
 * asked for. A count above one turns the result of a stage into statistics, otherwise each stage
 * is a single game.
 */
#include "app/program/AutoPlay.h"

#include "app/program/Options.h"
#include "puzzle/autoplay/HarnessRun.h"
#include "puzzle/autoplay/PlayThrough.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"

#include <algorithm>
#include <iomanip>
#include <iostream>
#include <vector>

namespace game
{
namespace
{
std::ostream& operator<<(std::ostream& out, const Cell& cell)
{
    return out << cell.x << ',' << cell.y;
}

// Cells as column and row, the upper left one is 1,1.
void PrintActions(const PlayedStage& played)
{
    for (const auto& [from, to, points] : played.Actions)
    {
        // A tap is stored as a move whose two cells are the same.
        std::cout << (from == to ? "tap " : "swap ") << from;
        if (from != to)
            std::cout << " with " << to;
        std::cout << ": " << points << " points\n";
    }
}

void PrintResult(int stage, uint64_t seed, const PlayedStage& played)
{
    std::cout << "stage " << stage << ", seed " << seed << ": " << played.Outcome << ", " << played.Moves
              << " moves, score " << played.Score << ", " << played.Stars << " stars" << std::endl;
}

// The value that this share of them lies below.
int Quantile(std::vector<int>& values, double share)
{
    // The index is cut down to a whole number: of 10 values, a share of 0.25 gives 0.25 * 9 =
    // 2.25, so index 2, the third smallest. The list must not be empty, or size() - 1 would wrap
    // around. It is also left reordered.
    const auto found = values.begin() + static_cast<ptrdiff_t>(share * (values.size() - 1));
    std::ranges::nth_element(values, found);
    return *found;
}

// The stages' manual has a rule for each of these figures, and tells how to read them.
void PlayMany(PlayThrough& player, int stage, uint64_t seed, int count)
{
    int stuck = 0, withoutStar = 0;
    std::vector<int> movesLeft, scores; // Of clears alone.
    for (int i = 0; i < count; ++i)
    {
        // Consecutive seeds make the row repeatable: from seed 5 on, the fourth game has seed 8
        // and can be played alone with it.
        const PlayedStage played = player.Play(stage, seed + i);
        stuck += played.Outcome == "stuck";
        if (played.Outcome != "clear")
            continue;
        withoutStar += played.Stars == 0;
        movesLeft.push_back(played.MovesLeft);
        scores.push_back(played.Score);
    }
    // There is one score for each clear, so 45 scores of 200 games print 22.5 %. The caller only
    // comes here with a count above 1.
    std::cout << std::fixed << std::setprecision(1) << "stage " << stage << ": "
              << 100.0 * scores.size() / count << " % of " << count << " cleared";
    if (!scores.empty())
        std::cout << ", " << Quantile(movesLeft, 0.25) << " to " << Quantile(movesLeft, 0.75)
                  << " moves left, scores " << Quantile(scores, 0) << ' ' << Quantile(scores, 0.5) << ' '
                  << Quantile(scores, 0.8);
    if (withoutStar > 0)
        std::cout << ", " << withoutStar << " without a star";
    if (stuck > 0)
        std::cout << ", " << stuck << " stuck";
    std::cout << std::endl;
}

void PlayHarness(const std::string& mode, uint64_t seed)
{
    using EPlayType = IGAPController::EPlayType;
    // Whatever isn't "each" is played as a chain; the options let no third word through.
    HarnessRun::Play(mode == "each" ? EPlayType::N_STAGE_M : EPlayType::N_STAGE_1, seed,
                     [](const std::array<std::string, 6>& texts)
                     {
                         // Compares addresses, not contents, so an earlier text that equals the
                         // last one doesn't end the line.
                         for (const std::string& text : texts)
                             std::cout << text << (&text == &texts.back() ? '\n' : '\t');
                     });
}
}

void AutoPlay(const Options& options)
{
    PackagedStatics::Load();
    IGAPController::it().Reset();
    IGAPController::it().SetHand(options.hand);
    // Goes before stage and count, which have no effect on the harness.
    if (!options.harness.empty())
    {
        PlayHarness(options.harness, options.seed);
        return;
    }
    PlayThrough player;
    const auto play = [&](int stage)
    {
        if (options.count > 1)
        {
            PlayMany(player, stage, options.seed, options.count);
            return;
        }
        const PlayedStage played = player.Play(stage, options.seed);
        if (options.stage > 0)
            PrintActions(played);
        PrintResult(stage, options.seed, played);
    };
    if (options.stage > 0)
    {
        play(options.stage);
        return;
    }
    // Stages are numbered from 1 without gaps, as the first number that has none ends the run.
    for (int stage = 1; Statics::Instance().GetStage(stage); ++stage)
        play(stage);
}
}
