#pragma once

#include "puzzle/model/EDirection.h"
#include "puzzle/model/containers/CellList.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/stage/TileObjectMapData.h"

#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace game
{
struct BitBoard;
class Board;
class IGEngine;

// What special blocks are to each other and to the board, and the pickers of cells. Cells are
// appended to the caller's list. A count of -1 means all that qualify, in the board's order;
// otherwise they are drawn by chance until the list holds so many.
class IGIndexFindHelper
{
public:
    static constexpr std::array<uint8_t, 2> TILE_ATTRIBUTES{ETileObjectAttr::OBSTACLE,
                                                            ETileObjectAttr::BLOCK};
    static constexpr std::array<uint8_t, 3> ALL_TILE_ATTRIBUTES{
        ETileObjectAttr::OBSTACLE, ETileObjectAttr::BLOCK, ETileObjectAttr::BOARD};
    static constexpr std::array<uint32_t, 4> WAY_4_DIRECTIONS{EDirection::TOP, EDirection::BOTTOM,
                                                              EDirection::LEFT, EDirection::RIGHT};
    static constexpr std::array<uint32_t, 8> WAY_8_DIRECTIONS{
        EDirection::TOP,      EDirection::BOTTOM,    EDirection::LEFT,        EDirection::RIGHT,
        EDirection::TOP_LEFT, EDirection::TOP_RIGHT, EDirection::BOTTOM_LEFT, EDirection::BOTTOM_RIGHT};
    // The ways from the top left cell of an object of 2 x 2 cells to its others.
    static constexpr std::array<uint32_t, 3> HAS_CHILD_INDICES{EDirection::RIGHT, EDirection::BOTTOM,
                                                               EDirection::BOTTOM_RIGHT};

    // ---- Special blocks by kind (EBlockObjectTypeValue::Special); 0 where there is nothing
    static uint8_t GetSpecialCombineType(uint8_t prevTypeValue, uint8_t currTypeValue);
    // The kind whose effect a combination plays from a block of the source kind.
    static uint8_t GetSpecialTypeByCombine(uint8_t combineTypeValue, uint8_t sourceTypeValue);
    // What a combination with a mirror ball turns the blocks of a colour into.
    static uint8_t ConvertCombineToChangeTypeValue(uint8_t combineTypeValue);
    // The kind whose range a combination's projectiles clear where they land.
    static uint8_t GetProjectileTargetRangeType(uint8_t combineTypeValue);
    static int GetProjectileCount(int layer, uint8_t type, uint8_t typeValue, uint8_t combineTypeValue);
    // The cells that a kind or a combination sweeps from a cell.
    static void GetSpecialRemoveRange(uint8_t typeValue, CellList& cells, int index);
    // The cells that a range along lines paints: on each side, what lies beyond the first painted one.
    static void GetPaintableIndices(const Board& board, int index, uint8_t typeValue, CellList& cells);
    static void GetPaintableIndicesByLine(int index, const CellList& paintedCells, const CellList& line,
                                          CellList& cells);
    // Does a removal that starts or passes here take paint along?
    static bool GivesPaint(const Board& board, int index);
    // Does what stands on the cell keep paint from spreading over its ground?
    static bool IsGroundCovered(const Board& board, int index);

    // ---- Projectiles
    // Picks what the mission needs most, until there are `count` targets, and notes them in the used list.
    static void GetPriorityOrderIndex(const Board& board, CellList& targets, int count,
                                      std::vector<int>& projectileUsedList,
                                      std::span<const int> excluded = {});
    static void SetBusyOnProjectileTarget(Board& board, const CellList& targets);
    // Moves a target on an accordion to the first of its cells on the screen.
    static bool AdjustIndexFromCommunityComponent(int& target, std::span<const BitBoard> accordions,
                                                  const Board& board);
    // True if the mission still asks for it.
    static bool CheckAvaiableMissionObject(const TileObjectMapData::ObjectData& object);
    // All that the mission still asks for.
    static std::vector<TileObjectMapData::ObjectData> FindOpenTargets();
    // Numbered boxes go in their order. This is the next number; 255 without any box.
    static uint8_t FindLowestNumberBox(const Board& board);

    // ---- Pickers
    static constexpr int ALL = -1;
    // True for a cell on the screen that no new blocks come from.
    static bool IsInPlay(int index);
    // Blocks that carry something are taken last, or like all others.
    static void GetNormalBlockIndex(const Board& board, CellList& cells, int count, bool includeSubType);
    // With colours, picks only blocks of these.
    static void GetNormalIdleBlockIndex(const Board& board, CellList& cells, int count,
                                        std::span<const uint8_t> blockTypes = {},
                                        std::span<const int> exceptCells = {});
    static void GetSpecialBlockIndex(const Board& board, CellList& cells, int count);
    static void GetNonNormalSpecialBlockIndex(const Board& board, CellList& cells, uint8_t type, int count,
                                              bool includeBlockObstacle, bool allArea);
    static void GetNormalBlockIndexByType(const Board& board, CellList& cells, uint8_t typeValue, int count,
                                          bool includeBlockObstacle);
    static void GetNormalBlockIndexByOtherType(const Board& board, CellList& cells, uint8_t typeValue,
                                               int count);
    // Gathers the blocks that carry the sub-type, and picks at least one cell for new ones.
    static void GetSubTypeBlockCount(const Board& board, uint8_t subType, CellList& withSubType,
                                     CellList& picked, std::vector<int>& usedList, int count);

    // ---- Hints: the special block to use, and the neighbour to combine it with; -1 for none
    static int CheckAvaiableSpecialBlock(const IGEngine& engine, CellList& specialCells, int& nearIndex,
                                         bool onlySingleSpecial);
    // Puts the strongest first.
    static void SortSpecialBlockTypeValue(const Board& board, const CellList& cells, CellList& sorted);
    // Picks those that can be used without a partner; or the first of them.
    static void AvailableSpecialBlockSingle(const IGEngine& engine, const CellList& sorted, CellList& usable,
                                            bool fastFind);
    // The strongest partner beside a special block, or -1.
    static void AvailableSpecialBlockCombine(const IGEngine& engine, int index, int& nearIndex);
};
}
