// What the tables and the reports, a floor below, ask about the stage that is played.
#include "analytics/ports/StageResultPort.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/statics/ports/PlayedStagePort.h"

namespace game
{
namespace
{
struct PlayedStage final : PlayedStagePort
{
    std::string PickedGroup() const override { return IGData::NonClearInfo::Get<std::string>("stage_group"); }
    bool IsVersusJoined() const override { return !IGDataPort::Current().VersusTopic().empty(); }
    std::optional<int> TopLeagueMapNumber() const override
    {
        const auto league = IGDataPort::Current().PlayedTopLeague();
        return league ? std::optional(league->mapNumber) : std::nullopt;
    }
};

struct StageResult final : StageResultPort
{
    Result LastResult() const override
    {
        return {IGData::Result::StageNumber, IGData::Result::RemainTurn, IGData::Result::PlayTime};
    }
    std::optional<int> LoadedStage() const override
    {
        return IGData::StageData() ? std::optional(IGData::StageData()->StageNum) : std::nullopt;
    }
    bool IsTopLeaguePlayed() const override { return IGDataPort::Current().PlayedTopLeague().has_value(); }
};
}

ANSWERS(PlayedStagePort, PlayedStage)
ANSWERS(StageResultPort, StageResult)
}
