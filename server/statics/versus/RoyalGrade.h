#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// A grade of the versus league and its badge.
struct RoyalGrade : StaticRow<RoyalGrade>
{
    KEY_COLUMN(int, id);
    COLUMN(int, grade); // Medals are 1 to 15, wings 16 to 18, crowns 997 to 999.
    COLUMN(int, max_count);
    COLUMN(int, point_min);
    COLUMN(std::string, point_max);  // Shown as it stands.
    COLUMN(std::string, grade_name); // One of "medal", "wing" and "crown".
    COLUMN(std::string, color);
    COLUMN(int, num); // A medal's step, 1 to 3.
    COLUMN(std::string, img_name);

    static RowPtr<RoyalGrade> GetGrade(int grade);
};
}
