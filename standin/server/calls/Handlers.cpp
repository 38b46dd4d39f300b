#include "standin/server/calls/Handlers.h"

#include <array>

namespace standin
{
namespace
{
constinit std::array<Handlers::Handler, static_cast<size_t>(game::EServerMethod::MAX)> handlers{};
}

Handlers::Handlers(std::initializer_list<std::pair<game::EServerMethod, Handler>> family)
{
    for (const auto& [method, handler] : family)
        handlers.at(static_cast<size_t>(method)) = handler;
}

Handlers::Handler Handlers::Of(game::EServerMethod method)
{
    return handlers.at(static_cast<size_t>(method));
}
}
