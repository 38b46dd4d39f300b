/*
 * Resizes an image by working out, for each new column and row, which old ones it draws on and
 * with what weight. A new pixel is the sum of the old pixels where those columns and rows cross,
 * each weighted by the product of both shares. The weights of one column or row add up to 1, which
 * keeps the brightness.
 */
#include "assets/textures/ImageResize.h"

#include <cmath>

namespace game
{
using platform::Image;

namespace
{
constexpr int CHANNELS = 4;

struct Share
{
    int place;
    float weight;
};
using Shares = std::vector<Share>;

// The old columns (or rows) of which a new one is made.
Shares SharesOf(int place, int oldSize, int newSize, ImageFilterMode mode)
{
    const auto inOld = [&](double newPlace) { return newPlace * oldSize / newSize; };
    const auto inside = [&](double oldPlace)
    { return std::clamp(static_cast<int>(oldPlace), 0, oldSize - 1); };
    const double point = inOld(place);
    switch (mode)
    {
    case ImageFilterMode::Nearest:
        // In the default rounding mode halves go to the even number: 0.5 gives 0, and 1.5 gives 2.
        return {{inside(std::nearbyint(point)), 1}};
    case ImageFilterMode::Biliner:
    {
        // Point 1.5 takes half of 1 and half of 2. At the far edge both places are clamped to the
        // last one, and the weights still add up to 1.
        const auto beyond = static_cast<float>(point - std::floor(point));
        return {{inside(point), 1 - beyond}, {inside(std::ceil(point)), beyond}};
    }
    case ImageFilterMode::Average:
    {
        // From 4 to 2, new place 0 reaches from -1 to 1 and is cut to old 0, while place 1 reaches
        // from 1 to 3 and takes old 1 and 2.
        const int first = inside(std::floor(inOld(place - 0.5)));
        const int last = inside(std::ceil(inOld(place + 0.5)) - 1);
        Shares shares;
        for (int old = first; old <= last; ++old)
            shares.push_back({old, 1.f / static_cast<float>(last - first + 1)});
        return shares;
    }
    }
    return {};
}

// Rows count from the bottom here.
void Blend(const Image& source, const Shares& columns, const Shares& rows, uint8_t* result)
{
    float sum[CHANNELS] = {};
    for (const Share& row : rows)
    {
        for (const Share& column : columns)
        {
            const uint8_t* pixel = source.At(column.place, source.height - 1 - row.place);
            const float weight = row.weight * column.weight;
            for (int i = 0; i < CHANNELS; ++i)
                sum[i] += pixel[i] * weight;
        }
    }
    // Adding a half rounds to the nearest value, as the cast alone would cut the fraction off.
    for (int i = 0; i < CHANNELS; ++i)
        result[i] = static_cast<uint8_t>(sum[i] + 0.5f);
}
}

Image Resized(const Image& source, ImageFilterMode mode, float width, float height)
{
    const auto columnCount = static_cast<int>(std::lrint(width));
    const auto rowCount = static_cast<int>(std::lrint(height));
    // Sizes are rounded first, so a width of 0.4 becomes 0 and gives an empty image.
    if (source.IsEmpty() || columnCount < 1 || rowCount < 1)
        return {};

    // The shares of a column are the same in each row, so they are worked out once.
    std::vector<Shares> columns;
    for (int x = 0; x < columnCount; ++x)
        columns.push_back(SharesOf(x, source.width, columnCount, mode));
    Image result(columnCount, rowCount);
    for (int y = 0; y < rowCount; ++y)
    {
        const Shares rows = SharesOf(y, source.height, rowCount, mode);
        for (int x = 0; x < columnCount; ++x)
            Blend(source, columns[x], rows, result.At(x, rowCount - 1 - y));
    }
    return result;
}
}
