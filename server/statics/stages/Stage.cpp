/*
 * Rates a score in stars and finds a stage's row, from which it also reads the locked items.
 */
#include "server/statics/stages/Stage.h"

#include "server/statics/Statics.h"
#include "server/statics/stages/StageVariant.h"

namespace game::ServerStatics
{
int Stage::CalcScoreLevel(int score) const
{
    // The highest threshold is tested first, and reaching it exactly is enough.
    if (score >= score_3)
        return 3;
    if (score >= score_2)
        return 2;
    return score >= score_1 ? 1 : 0;
}

bool Stage::IsEnableItem(int itemId, int stage)
{
    if (PlayedStagePort::Current().IsVersusJoined())
        return false;
    const auto row = StageExtension::GetStageByGroupId(Statics::Instance().stage, stage);
    // Without a row no item is enabled.
    return row && row->item_lock.find(std::to_string(itemId)) == std::string::npos;
}

RowPtr<Stage> StageExtension::GetStageByGroupId(const StaticTable<Stage>& table, int stage,
                                                std::string_view group)
{
    const PlayedStagePort& game = PlayedStagePort::Current();
    // A versus game keeps the stage asked for; otherwise the league's map number, if there is one,
    // replaces it.
    const int played = game.IsVersusJoined() ? stage : game.TopLeagueMapNumber().value_or(stage);
    return FindVariant(table, "stage", played, group);
}
}
