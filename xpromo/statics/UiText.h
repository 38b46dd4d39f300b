/*
 * A row of the ui_text table: a text stored under its id.
 */
#pragma once

#include "framework/core/json/JsonMapping.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion
{
struct UiText final : StaticBase
{
    std::string id;
    std::string text;

    JSON_FIELDS(id, text)
};
}
