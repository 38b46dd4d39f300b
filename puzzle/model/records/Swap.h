#pragma once

#include "puzzle/model/store/IComponentData.h"

namespace game
{
class BlockObject;

// The player has dragged the block of one cell onto a neighbouring cell.
struct Swap : IComponentData
{
    int LeftIndex = 0;
    int RightIndex = 0;
};

// One swap in flight.
struct SwapInfo : IComponentData
{
    // Dragged from, dragged to.
    int PrevIndex = 0;
    int CurrIndex = 0;
    BlockObject* PrevBlockObject = nullptr;
    BlockObject* CurrBlockObject = nullptr;
    // A move into an empty cell.
    bool SingleSwap = false;
    // Two special blocks that combine.
    bool CombineBlock = false;

    SwapInfo() = default;
    explicit SwapInfo(const SwapInfo* inOther)
    {
        if (inOther)
            *this = *inOther;
    }
};

// Asked of the view.

struct RequestSwapStartEffect : SwapInfo
{
    using SwapInfo::SwapInfo;
};

struct RequestSwapReturnEffect : SwapInfo
{
    using SwapInfo::SwapInfo;
};

struct SimpleSwapEffect : SwapInfo
{
    using SwapInfo::SwapInfo;
};

// Answered to the swap rules, copied from the request.

struct FinishedSwapStartEffect : SwapInfo
{
    using SwapInfo::SwapInfo;
};

struct FinishedSwapReturnEffect : SwapInfo
{
    using SwapInfo::SwapInfo;
};

// While one is stored, two mirror balls are combining and no other swap starts.
struct CombineDoubleMirrorBall : IComponentData
{
    int PrevIndex = 0;
    int CurrIndex = 0;
};
}
