/*
 * Packs the state of a tile object into 64 bits and answers questions about it. The classes share
 * the low bits: bit 1 is READY_TO_UPDATE_TRANSFORM beside LS_MOVING, but SWAP_START beside
 * LS_SWAP. A low bit says nothing without its class, so the constants carry both, and the tests
 * add the class to what they are asked.
 */
#pragma once

#include "puzzle/model/containers/BitFlags.h"

namespace game
{
// What a tile object is doing: idle (no bit), or one class bit (LS_...) from 59 up, which one of the
// low bits may refine.
struct ETileObjectState
{
    static constexpr uint64_t IDLE = 0;

    static constexpr uint64_t LS_MOVING = 1ull << 63;
    static constexpr uint64_t MOVING = LS_MOVING;
    // The shift binds tighter than the or, so this is bit 63 with bit 1: 0x8000000000000002.
    static constexpr uint64_t READY_TO_UPDATE_TRANSFORM = LS_MOVING | 1 << 1;
    static constexpr uint64_t CHECK_TOP_SIDE_INDEXES = LS_MOVING | 1 << 2;
    static constexpr uint64_t UPDATE_TRANSFORM = LS_MOVING | 1 << 3;
    static constexpr uint64_t COMPLETE_UPDATE_TRANSFORM = LS_MOVING | 1 << 4;
    static constexpr uint64_t WAIT_FOR_IDLE = LS_MOVING | 1 << 5;

    static constexpr uint64_t LS_SWAP = 1ull << 62;
    static constexpr uint64_t SWAP_START = LS_SWAP | 1 << 1;
    static constexpr uint64_t SWAP_RETURN = LS_SWAP | 1 << 2;
    static constexpr uint64_t SWAP_IDLE = LS_SWAP | 1 << 3;

    static constexpr uint64_t LS_DESTROYING = 1ull << 61;
    static constexpr uint64_t WAIT_DESTROYING = LS_DESTROYING | 1 << 1;
    static constexpr uint64_t DESTROYING = LS_DESTROYING | 1 << 2;

    static constexpr uint64_t LS_IGNORE = 1ull << 60;
    static constexpr uint64_t IGNORE_RAINBOW = LS_IGNORE | 1 << 1;
    static constexpr uint64_t IGNORE_CHANGE_STATUS = LS_IGNORE | 1 << 2;

    static constexpr uint64_t LS_CHARACTER = 1ull << 59;

    // `sub` is 0 to ask for the class alone, or one of the states above.
    static constexpr bool IsIdle(BitFlags state) { return state.IsEmpty(); }
    // A full state such as WAIT_FOR_IDLE already holds bit 63, so adding it again changes nothing.
    static constexpr bool IsMoving(BitFlags state, uint64_t sub = 0) { return state.Has(sub | LS_MOVING); }
    static constexpr bool IsSwaping(BitFlags state, uint64_t sub = 0) { return state.Has(sub | LS_SWAP); }
    static constexpr bool IsDestroyingState(BitFlags state, uint64_t sub = 0)
    {
        return state.Has(sub | LS_DESTROYING);
    }
    static constexpr bool IsIgnoreState(BitFlags state, uint64_t sub = 0)
    {
        return state.Has(sub | LS_IGNORE);
    }
    // WAIT_FOR_IDLE counts as stable although it holds the bit of LS_MOVING, so this and IsMoving
    // can both be true of one object.
    static constexpr bool IsStableState(BitFlags state)
    {
        return state.IsEmpty() || state.Has(WAIT_FOR_IDLE);
    }
    static constexpr bool IsCompleteToUpdateTransformState(BitFlags state)
    {
        return state.Has(WAIT_FOR_IDLE) || state.Has(COMPLETE_UPDATE_TRANSFORM);
    }
};
}
