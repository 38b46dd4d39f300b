#pragma once

#include "server/api/calls/EServerMethod.h"

#include <initializer_list>
#include <utility>

namespace standin
{
class Call;

// Each family of calls says in its own file what it answers:
//
//     const Handlers CHEST{{STARBOX, ShowChest}, {STARBOX_REWARD, OpenChest}};
class Handlers
{
public:
    using Handler = void (*)(Call&);

    Handlers(std::initializer_list<std::pair<game::EServerMethod, Handler>> family);

    // None for a call that nobody answers.
    static Handler Of(game::EServerMethod method);
};
}
