// What the tables and the reports, a floor below, ask about the stage that is played.
#include "analytics/ports/StageResultPort.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "server/statics/ports/PlayedStagePort.h"

namespace game
{
namespace
{
// Answers from the values kept between games and from PlayedGame, so it needs no installed stage.
struct PlayedStage final : PlayedStagePort
{
    std::string PickedGroup() const override { return IGData::NonClearInfo::Get<std::string>("stage_group"); }
    bool IsVersusJoined() const override { return PlayedGame::Current().IsVersus(); }
    std::optional<int> TopLeagueMapNumber() const override
    {
        const PlayedGame& game = PlayedGame::Current();
        // Empty outside the league, so that the default mapNumber of 0 isn't taken for a map.
        return game.IsLeague() ? std::optional(game.mapNumber) : std::nullopt;
    }
};

struct StageResult final : StageResultPort
{
    Result LastResult() const override
    {
        // Read at the moment of the call; the values belong to the current game and start afresh
        // with the next.
        return {IGData::Result::StageNumber, IGData::Result::RemainTurn, IGData::Result::PlayTime};
    }
    std::optional<int> LoadedStage() const override
    {
        // Goes by the installed stage, not by PlayedGame, which may already name a game whose
        // board isn't made yet.
        return IGData::StageData() ? std::optional(IGData::StageData()->StageNum) : std::nullopt;
    }
    bool IsTopLeaguePlayed() const override { return PlayedGame::Current().IsLeague(); }
};
}

ANSWERS(PlayedStagePort, PlayedStage)
ANSWERS(StageResultPort, StageResult)
}
