/*
 * Answers every query with a fixed neutral value and keeps no state: 0 for types and counts, false
 * for yes or no, -1 for the special block check. Lists and references come back as the caller
 * passed them, so a result list is empty only if it was empty before the call.
 */
#include "puzzle/engine/IGIndexFindHelper.h"

namespace game
{
uint8_t IGIndexFindHelper::GetSpecialCombineType(uint8_t, uint8_t)
{
    return 0;
}
uint8_t IGIndexFindHelper::GetSpecialTypeByCombine(uint8_t, uint8_t)
{
    return 0;
}
uint8_t IGIndexFindHelper::ConvertCombineToChangeTypeValue(uint8_t)
{
    return 0;
}
uint8_t IGIndexFindHelper::GetProjectileTargetRangeType(uint8_t)
{
    return 0;
}
// With a count of 0, a loop over the projectiles does not run at all.
int IGIndexFindHelper::GetProjectileCount(int, uint8_t, uint8_t, uint8_t)
{
    return 0;
}
void IGIndexFindHelper::GetSpecialRemoveRange(uint8_t, CellList&, int) {}
void IGIndexFindHelper::GetPriorityOrderIndex(const Board&, CellList&, int, std::vector<int>&,
                                              std::span<const int>)
{
}
void IGIndexFindHelper::SetBusyOnProjectileTarget(Board&, const CellList&) {}
// False goes together with an unchanged index, so the caller still holds the cell it came with.
bool IGIndexFindHelper::AdjustIndexFromCommunityComponent(int&, std::span<const BitBoard>, const Board&)
{
    return false;
}
void IGIndexFindHelper::GetNormalBlockIndex(const Board&, CellList&, int, bool) {}
void IGIndexFindHelper::GetNormalIdleBlockIndex(const Board&, CellList&, int, std::span<const uint8_t>,
                                                std::span<const int>)
{
}
void IGIndexFindHelper::GetSpecialBlockIndex(const Board&, CellList&, int) {}
void IGIndexFindHelper::GetNonNormalSpecialBlockIndex(const Board&, CellList&, uint8_t, int, bool, bool) {}
void IGIndexFindHelper::GetNormalBlockIndexByType(const Board&, CellList&, uint8_t, int, bool) {}
void IGIndexFindHelper::GetNormalBlockIndexByOtherType(const Board&, CellList&, uint8_t, int) {}
void IGIndexFindHelper::GetSubTypeBlockCount(const Board&, uint8_t, CellList&, CellList&, std::vector<int>&,
                                             int)
{
}
bool IGIndexFindHelper::CheckAvaiableMissionObject(const TileObjectMapData::ObjectData&)
{
    return false;
}
void IGIndexFindHelper::GetPaintableIndices(const Board&, int, uint8_t, CellList&) {}
// The result is negative here, unlike the 0 of the counts above, so a caller has to compare with
// -1 and not test for zero.
int IGIndexFindHelper::CheckAvaiableSpecialBlock(const IGEngine&, CellList&, int&, bool)
{
    return -1;
}
}
