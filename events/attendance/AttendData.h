#pragma once

#include "framework/core/text/QelExtensionMethod.h"
#include "server/records/events/Attend.h"

namespace game
{
// A run of days, as one kind of attendance counts them. `last` is a day since 1970.
struct AttendData
{
    int start = 0;
    int times = 0;
    int last = 0;

    AttendData() = default;
    explicit AttendData(const ServerDatas::Attend& record)
        : start(QelExtensionMethod::ToInt(record.start())),
          times(QelExtensionMethod::ToInt(record.times())),
          last(QelExtensionMethod::ToInt(record.last()))
    {
    }
    bool operator==(const AttendData&) const = default;
};
}
