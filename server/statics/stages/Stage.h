#pragma once

#include "server/statics/table/StaticRow.h"
#include "server/statics/table/StaticTable.h"

namespace game::ServerStatics
{
// What the game knows of a stage beside its board.
struct Stage : StaticRow<Stage>
{
    KEY_COLUMN(int, id);
    COLUMN(int, stage_id);      // The stage's number, which its variants share.
    COLUMN(std::string, group); // The variant, "a" or "b".
    COLUMN(int, top_league);
    COLUMN(int, difficulty); // 0 to 2
    COLUMN(int, moves);
    COLUMN(int, score_1); // These three are for one, two and three stars.
    COLUMN(int, score_2);
    COLUMN(int, score_3);
    COLUMN(int, version);
    COLUMN(std::string, item_lock); // Ids of items that may not be used, separated by commas.

    int CalcScoreLevel(int score) const; // Gives 0 to 3 stars.
    // An id that is part of a locked one is locked with it. Nothing may be used in a versus game.
    static bool IsEnableItem(int itemId, int stage);
};

namespace StageExtension
{
// A stage's only row, else that of the variant that the player has picked, else that of `group`.
// While the top league is played, it is always the league's stage.
RowPtr<Stage> GetStageByGroupId(const StaticTable<Stage>& table, int stage, std::string_view group = "a");
}
}
