#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How far an account that exists already has come.
struct ExistStage : Record<ExistStage>
{
    RECORD_FIELD(std::string, current_stage);
    RECORD_FIELD(std::string, current_episode);
};
}
