#pragma once

#include "puzzle/model/text/StageText.h"
#include "tests/server/FillTable.h"

namespace game
{
// Makes this stage 1, and the only one until the world ends. It earns its stars with any score.
inline void UseOneStage(const std::string& text)
{
    const StageSheet sheet = ReadStageText(text, 1);
    FillTable("map_data", "{stage_id: 1, data: \"" + sheet.stage->ToStoredText() + "\"}");
    FillTable("stage", "{stage_id: 1}");
}
}
