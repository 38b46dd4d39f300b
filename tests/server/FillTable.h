#pragma once

#include "server/statics/Statics.h"

namespace game
{
// Gives a table these rows, until the world ends: FillTable("stage", "{id: 1, moves: 20}, {id: 2}").
inline void FillTable(const std::string& name, const std::string& rows)
{
    Statics::Instance().ParseFromCache(
        platform::JsonNode::ParseRelaxed("{" + name + ": {data: [" + rows + "]}}"));
}
}
