#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// An entry of the server's to-do list.
struct Todo : Record<Todo>
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, title);
    RECORD_FIELD(std::string, data);
};
}
