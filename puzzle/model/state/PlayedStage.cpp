// What the tables, a floor below, ask when they look up a stage.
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
}

ANSWERS(PlayedStagePort, PlayedStage)
}
