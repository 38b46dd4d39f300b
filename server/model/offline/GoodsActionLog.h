#pragma once

#include "platform/data/Format.h"

namespace game
{
// A change of the player's goods that the client has made by itself.
struct GoodsActionLog
{
    static constexpr int HEART = 5;
    static constexpr int STAR = 8;

    int actionId = 0;
    int id = 0; // The kind of goods.
    int subId = 0;
    int64_t resultCount = 0;
    int64_t countDiff = 0;
    double timeStamp = 0; // The start of its 1000 seconds, plus its place among their changes.

    std::string ToString() const
    {
        return platform::Format("{0}:{1}:{2}:{3}:{4}:{5};", actionId, id, subId, resultCount, countDiff,
                                static_cast<int64_t>(timeStamp));
    }
};
}
