#pragma once

#include <cstdint>

namespace game
{
// What a tile object can do or can suffer, a bit each. Kinds.def says which kind has which. The names are the
// maker's, and some tell little of what the rules make of them.
struct TileObjectComponentData
{
    static constexpr uint64_t NONE = 0;
    // No kind has this, and nothing asks for it: blocks fall because they are blocks.
    static constexpr uint64_t MOVEMENT = 1 << 0;
    // The search for moves reckons with the block. What matches by now is found without this.
    static constexpr uint64_t MATCHABLE = 1 << 1;
    // The block can change places with its neighbour. Taps don't ask for this.
    static constexpr uint64_t TOUCHABLE = 1 << 2;
    // It can be hit. All that is said of hits below needs this as well.
    static constexpr uint64_t DAMAGE = 1 << 3;
    // A finger finds it. Missiles and rockets don't ask for this, but for DAMAGE.
    static constexpr uint64_t TARGETABLE = 1 << 4;
    // Its last hit takes it off the board. Without this it stays, however often it is hit.
    static constexpr uint64_t DESTROYABLE = 1 << 5;
    // A hit takes one of its layers, which its type value counts. Without this, the first hit takes them all.
    // What isn't DESTROYABLE needs it too, for else it never comes to rest after a hit.
    static constexpr uint64_t SHIELD = 1 << 6;
    // The ground is hit when the block above it goes. What a block carries goes with it.
    static constexpr uint64_t LOCAL_SENSOR = 1 << 7;
    // It is hit when a match or a mirror ball takes a block beside it. Three bits below change that:
    // DESTROY_BY_COLOR, DAMAGE_ONLY_RANGE and DAMAGE_WITH_RANGE.
    static constexpr uint64_t WIDE_SENSOR = 1 << 8;
    // Blocks, notes or bubbles come from it. A block on its cell counts among those that are on the board.
    static constexpr uint64_t SPAWNABLE = 1 << 9;
    // The obstacle stands around a block. Any other fills its cell, and nothing falls into it.
    static constexpr uint64_t INCLUDE_BLOCK = 1 << 10;
    // The block inside the obstacle can't be matched.
    static constexpr uint64_t INTERRUPT_MATCH = 1 << 11;
    // The block inside the obstacle can neither fall nor change places.
    static constexpr uint64_t INTERRUPT_MOVE = 1 << 12;
    // Goes with LOCAL_SENSOR for what a block carries, and for what hangs over the ground.
    static constexpr uint64_t INFLUENCEABLE = 1 << 13;
    // Candles: those of a group leave together, when the last of them has been put out.
    static constexpr uint64_t GROUP = 1 << 14;
    // It shoots at other cells as it goes.
    static constexpr uint64_t PROJECTILE = 1 << 15;
    // A shuffle may give the block another colour. What the block carries needs this, too.
    static constexpr uint64_t SHUFFLEABLE = 1 << 16;
    // Of the matches beside it, only those of its own colours hit it.
    static constexpr uint64_t DESTROY_BY_COLOR = 1 << 17;
    // The block inside the obstacle can't change places, but falls. No kind has this.
    static constexpr uint64_t INTERRUPT_SWAP = 1 << 18;
    // It leaves at a goal point. Blasts pass over it.
    static constexpr uint64_t DESTROY_AT_GOAL = 1 << 19;
    // A match beside it only shakes it. It is hit by what reaches its own cell.
    static constexpr uint64_t DAMAGE_ONLY_RANGE = 1 << 20;
    // The obstacle has several cells. One of them, the parent, takes the hits for all.
    static constexpr uint64_t HAS_PARENT_GROUP = 1 << 21;
    // It does something between two turns. An obstacle whose type value is 0 takes neither taps nor items
    // until then.
    static constexpr uint64_t TURN_OVER_ACTION = 1 << 22;
    // Paint: it takes only removals that bring paint along.
    static constexpr uint64_t INDEPENDENT_SENSOR = 1 << 23;
    // Carried by a block: nothing under or beside the block feels that it goes.
    static constexpr uint64_t IGNORE_SENSOR = 1 << 24;
    // Accordions: whichever part is hit, the last one folds. It lacks this while it does.
    static constexpr uint64_t COMMUNITY = 1 << 25;
    // Numbered boxes: only those with the lowest number on the board can be hit, and one hit is enough.
    static constexpr uint64_t DESTROY_BY_STEP = 1 << 26;
    // It is also hit when a blast takes a normal block beside it.
    static constexpr uint64_t DAMAGE_WITH_RANGE = 1 << 27;
};
}
