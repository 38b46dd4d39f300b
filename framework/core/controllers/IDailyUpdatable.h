#pragma once

namespace game
{
// What hears when the date changes, in the server's own time zone.
class IDailyUpdatable
{
public:
    virtual ~IDailyUpdatable() = default;

    virtual void OnNewDay() = 0;
    virtual void OnNewMonth() = 0;
};
}
