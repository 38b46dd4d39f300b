#pragma once

#include "puzzle/model/kinds/ThingKind.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/text/StageTextError.h"

#include <limits>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

namespace game
{
// An object as a stage text describes it: `ice 2`, `block 3 with note`, `box 1 holds special 2`.
struct Thing
{
    const ThingKind* kind = nullptr;
    TileObjectMapData::ObjectData object;
    // The colours of a colour box.
    std::vector<int32_t> colours;
    std::shared_ptr<const Thing> inside;

    static Thing Read(std::string_view text);
    // Reads it as missions name it: blocks with their number, other things without.
    static Thing ReadTarget(std::string_view text);
};

std::vector<std::string_view> SplitText(std::string_view text, std::string_view separator);
int ReadStageNumber(std::string_view word, int least, int most = std::numeric_limits<int>::max());
}
