#pragma once

#include <string_view>

// Marks of profiled sections. They cost nothing and do nothing unless a profiler is put behind them.
// Given by the interface, not used by the game.
namespace game::QELProfiler
{
inline void Begin(std::string_view section) {}
inline void End() {}
}
