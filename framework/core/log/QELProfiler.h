#pragma once

#include <string_view>

// Marks of profiled sections. They cost nothing and do nothing unless a profiler is put behind them.
namespace game::QELProfiler
{
inline void Begin(std::string_view section) {}
inline void End() {}
}
