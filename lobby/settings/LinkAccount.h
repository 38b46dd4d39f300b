#pragma once

#include <functional>

namespace game
{
// Links the guest to an account of the host platform. `linked` is called if the game has to start anew with
// it.
void LinkAccount(const std::function<void()>& linked);
}
