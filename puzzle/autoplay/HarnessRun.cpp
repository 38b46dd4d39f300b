/*
 * Plays the harness's stages in one headless game and passes each line of the play log to the
 * caller's writer. PlayLog also remembers whether the last line was a sum, which the end condition
 * reads after each frame.
 */
#include "puzzle/autoplay/HarnessRun.h"

#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "puzzle/autoplay/AutoPlayedGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/ports/PlayLogPort.h"

#include <stdexcept>

namespace game
{
using platform::Format;
using EPlayType = IGAPController::EPlayType;

namespace
{
class PlayLog : public PlayLogPort
{
public:
    explicit PlayLog(HarnessRun::WriteLine write) : _write(std::move(write)) {}

    void WritePlayLog(const std::array<std::string, 6>& texts) override
    {
        _write(texts);
        // Set anew by each line, so the first line of a following game clears it.
        _isSummed = texts[1] == "종료";
    }
    // The last line was the sum of several games.
    bool IsSummed() const { return _isSummed; }

private:
    HarnessRun::WriteLine _write;
    bool _isSummed = false;
};
}

void HarnessRun::Play(EPlayType type, uint64_t seed, WriteLine write)
{
    AutoPlayedGame game("IGMTScene");
    IGAPController& harness = IGAPController::it();
    harness.Reset();
    harness.SetStageList(platform::Paths::ReadResource("autoplay/IGAPStages.txt"));
    harness.SetPlayType(type);
    const auto log = std::make_shared<PlayLog>(std::move(write));
    // In place before the game starts, so that its first lines are not lost.
    PlayLogPort::Use(log);
    game.Start(harness.GetStageData(), seed);
    // Stage by stage, another game has begun after each sum but the last one.
    const bool ended = game.PlayUntil(
        [&] { return log->IsSummed() && (type != EPlayType::N_STAGE_M || !IGData::StageData()); });
    // Taken out before the throw, so a stuck game doesn't leave the log in use either.
    PlayLogPort::Use(nullptr);
    if (!ended)
        throw std::runtime_error(
            Format("stage {0} got stuck", static_cast<int>(IGData::Result::StageNumber)));
}
}
