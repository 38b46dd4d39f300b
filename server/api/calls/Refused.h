#pragma once

namespace game::request
{
// Whether the server has refused the call that has just failed. Busy or silent, it may take it later.
bool WasRefused();
}
