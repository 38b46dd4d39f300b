#pragma once

#include "server/api/calls/Arguments.h"

// The event that rewards stages cleared in a row. It isn't running.
namespace game::WinningHelper
{
constexpr int MAX_WIN_COUNT = 3;

inline bool IsShowOffer()
{
    return false;
}
inline int GetWinCnt()
{
    return 0;
}
// Before the last result was sent.
inline int GetPrevCnt()
{
    return 0;
}
// The special blocks that a streak brings along, as {block: count}.
inline platform::JsonNode GetSpecialBlocks(int winCount)
{
    return {};
}

// These add their calls to a batch.
inline void UpdateData(platform::JsonNode& calls) {}
inline void WinReady(platform::JsonNode& calls) {}
// Reports the last game. The callback is not called if that fails.
inline void WinComplete(const std::function<void()>& callback)
{
    callback();
}
}
