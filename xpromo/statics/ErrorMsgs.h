#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/NamedEnum.h"
#include "xpromo/statics/StaticBase.h"

#include <string>

namespace game::CrossPromotion::Static
{
// What an error of the server means for the player.
struct ErrorMsgs final : StaticBase
{
    NAMED_MEMBER_ENUM(Type, int, NONE, PASS, SHOWPOPUP_RETRY, SHOWPOPUP_CONFIRM, GOTO_TITLE, EXIT_GAME,
                      MIN_CLIENT_UPDATE, BLACK_LIST_USER);

    int code = 0;
    std::string msg;
    int type = 0;

    JSON_FIELDS(code, msg, type)
};
}
