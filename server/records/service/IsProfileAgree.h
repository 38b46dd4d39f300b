#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Whether the player has agreed to show his profile. No answer carries it.
struct IsProfileAgree : Record<IsProfileAgree>
{
    RECORD_FIELD(std::string, is_agree);
    RECORD_FIELD(std::string, created);
};
}
