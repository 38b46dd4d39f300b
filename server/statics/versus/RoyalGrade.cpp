/*
 * Looks up a badge row by its grade, which isn't the table's key; null if no row has it.
 */
#include "server/statics/versus/RoyalGrade.h"

#include "server/statics/Statics.h"

namespace game::ServerStatics
{
RowPtr<RoyalGrade> RoyalGrade::GetGrade(int grade)
{
    return Statics::Instance().royal_grade.First([&](const RoyalGrade& row) { return row.grade == grade; });
}
}
