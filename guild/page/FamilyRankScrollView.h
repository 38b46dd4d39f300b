/*
 * Keeps a list of ranked guilds of its own, as the source for the cell-filling method that it
 * overrides.
 */
#pragma once

#include "shell/rank/PlayerRankScrollView.h"
#include "shell/rank/Rankings.h"

namespace game
{
// The rows of the ranking of guilds.
class FamilyRankScrollView final : public PlayerRankScrollView
{
public:
    using Guilds = Rankings::List<ServerDatas::FamilyRankingInfo>;

    void Reset(const Guilds& guilds);

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    Guilds _guilds;
};
}
