#pragma once

#include "platform/data/JsonNode.h"
#include "puzzle/model/StageTable.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/text/StageText.h"

namespace game
{
// The only stage that there is, number 1, as long as this lives.
class OneStage
{
public:
    explicit OneStage(const std::string& text)
    {
        using platform::JsonNode;
        JsonNode row = JsonNode::Object(), tables = JsonNode::Object();
        row.Set("stage_id", 1);
        row.Set("data", ReadStageText(text, 1).stage->ToStoredText());
        JsonNode table = JsonNode::Object();
        table.Set("data", JsonNode::Array({row}));
        tables.Set("map_data", table);
        tables.Set("stage", table);
        StageTable::Use(std::make_unique<JsonStageTable>(tables));
    }
    OneStage(const OneStage&) = delete;
    ~OneStage() { StageTable::Use(nullptr); }
};
}
