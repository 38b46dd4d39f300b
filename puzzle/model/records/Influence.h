#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <vector>

namespace game
{
class TileObject;

// Something on one cell works on another cell.
struct InfluenceEffect : IComponentData
{
    int FromIndex = 0;
    int ToIndex = 0;

    InfluenceEffect(int inFromIndex, int inToIndex) : FromIndex(inFromIndex), ToIndex(inToIndex) {}
};

struct RequestInfluenceToCloudEffect : InfluenceEffect
{
    using InfluenceEffect::InfluenceEffect;
};

struct FinishedInfluenceToCloudEffect : InfluenceEffect
{
    using InfluenceEffect::InfluenceEffect;
};

struct RequestInfluenceToStarEffect : InfluenceEffect
{
    using InfluenceEffect::InfluenceEffect;
    TileObject* ToObject = nullptr;
};

struct FinishedInfluenceToStarEffect : InfluenceEffect
{
    using InfluenceEffect::InfluenceEffect;
    TileObject* ToObject = nullptr;
};

// A candle was hit. The view answers once the whole group is out.
struct RequestInfluenceToCandle : IComponentData
{
    TileObject* ToObject = nullptr;
};

struct FinishedInfluenceToCandleEffect : IComponentData
{
    std::vector<TileObject*> TileObjects = {};
};
}
