#pragma once

#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/text/StageTextError.h"
#include "server/statics/stages/Stage.h"

#include <memory>
#include <string_view>

namespace game
{
struct StageSheet
{
    std::shared_ptr<StageData> stage;
    ServerStatics::Stage row;
};

// Reads a stage as people write it; resources/stages/README.md tells how. Throws a StageTextError
// that names the line.
StageSheet ReadStageText(std::string_view text, int stageNumber);
}
