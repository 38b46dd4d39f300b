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

// Does the same for assetbundle_url, whose rows become ones for every client.
inline void FillBundles(std::string rows)
{
    const std::string everybody =
        R"(market: ALL, include_country: ALL, min_ver: "0.0.0", max_ver: "99.0.0", )";
    for (size_t at = 0; (at = rows.find('{', at)) != rows.npos;)
        rows.insert(++at, everybody);
    FillTable("assetbundle_url", rows);
}
}
