#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/NamedEnum.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion
{
struct Xpromo;

// What a completed promotion counts for its app when apps are recommended.
struct AppWeights final : StaticBase
{
    NAMED_MEMBER_ENUM(Type, int, install, tutorial, daily);

    int id = 0;
    int app_id = 0;
    std::string type; // The name of a Type.
    float weight = 0;

    static Type GetAppWeightType(const Xpromo& xpromo);

    JSON_FIELDS(id, app_id, type, weight)
};
}
