/*
 * Cuts a page round its largest opaque rectangle. CutOutOpaque has OpaqueSearch find it, draws it
 * in by a seam with Narrowed, and covers the rest with up to four tiles that Widened lets reach
 * over their neighbours. What is drawn of the tiles fills the page once, while what they hold
 * overlaps. The search goes down the page once, keeping the height of the opaque run that ends in
 * each column.
 */
#include "Tiles.h"

#include <algorithm>

namespace art
{
namespace
{
constexpr int LEAST_PIXELS = 100'000;
constexpr int SEAM = 2;

// Finds the largest area of opaque pixels, row by row: of each column it knows how many lie above each other.
class OpaqueSearch
{
public:
    explicit OpaqueSearch(const Picture& page) : _page(page), _heights(size_t(page.width) + 1) {}

    Area Largest()
    {
        for (int y = 0; y < _page.height; ++y)
        {
            for (int x = 0; x < _page.width; ++x)
                _heights[x] = _page.At(x, y)[3] == 255 ? _heights[x] + 1 : 0;
            SearchAbove(y + 1);
        }
        return _best;
    }

private:
    struct Step
    {
        int x, height;
    };

    // Steps rise from left to right. Where the columns get lower, the areas of the higher steps end.
    void SearchAbove(int bottom)
    {
        std::vector<Step> steps;
        // Goes one past the page: the empty column there ends the steps that are left.
        for (int x = 0; x <= _page.width; ++x)
        {
            int start = x;
            // With heights 2, 3, 1 the third column ends two steps: the one from x = 1 gives 1 * 3
            // = 3, the one from x = 0 gives 2 * 2 = 4 and wins. The new step of height 1 then
            // starts at 0, where the last one ended had started.
            for (; !steps.empty() && steps.back().height >= _heights[x]; steps.pop_back())
            {
                const Step& step = steps.back();
                start = step.x;
                if ((x - start) * step.height > _best.width * _best.height)
                    _best = {start, bottom - step.height, x - start, step.height};
            }
            steps.push_back({start, _heights[x]});
        }
    }

    const Picture& _page;
    std::vector<int> _heights; // Ends with an empty column.
    Area _best;
};

Area Widened(const Area& area, const Picture& page)
{
    const int left = std::max(area.x - SEAM, 0);
    const int top = std::max(area.y - SEAM, 0);
    return {left, top, std::min(area.Right() + SEAM, page.width) - left,
            std::min(area.Bottom() + SEAM, page.height) - top};
}

// Leaves out a seam at those sides that aren't the page's own.
Area Narrowed(const Area& area, const Picture& page)
{
    const int left = area.x > 0 ? area.x + SEAM : 0;
    const int top = area.y > 0 ? area.y + SEAM : 0;
    return {left, top, area.Right() - (area.Right() < page.width ? SEAM : 0) - left,
            area.Bottom() - (area.Bottom() < page.height ? SEAM : 0) - top};
}
}

std::vector<Tile> CutOutOpaque(const Picture& page)
{
    const Area opaque = OpaqueSearch(page).Largest();
    const int pixels = opaque.width * opaque.height;
    // A page that is opaque throughout needs no cut.
    if (pixels < LEAST_PIXELS || pixels == page.width * page.height)
        return {};
    const Area inside = Narrowed(opaque, page);
    std::vector<Tile> tiles{{inside, opaque}};
    // On a page of 1000 by 800 with {100, 0, 600, 500} opaque, inside is {102, 0, 596, 498}.
    // Nothing is left above; below lies {0, 498, 1000, 302}, left {0, 0, 102, 498} and right {698,
    // 0, 302, 498}.
    for (const Area& side : {Area{0, 0, page.width, inside.y},
                             Area{0, inside.Bottom(), page.width, page.height - inside.Bottom()},
                             Area{0, inside.y, inside.x, inside.height},
                             Area{inside.Right(), inside.y, page.width - inside.Right(), inside.height}})
    {
        if (side.width > 0 && side.height > 0)
            tiles.push_back({side, Widened(side, page)});
    }
    return tiles;
}

bool IsOpaque(const Picture& page)
{
    for (size_t alpha = 3; alpha < page.pixels.size(); alpha += 4)
    {
        if (page.pixels[alpha] != 255)
            return false;
    }
    return true;
}

// The area must lie within the page, for each row is copied as one run of bytes.
Picture Part(const Picture& page, const Area& area)
{
    Picture part{area.width, area.height, {}};
    part.pixels.reserve(size_t(4) * area.width * area.height);
    for (int y = area.y; y < area.Bottom(); ++y)
        part.pixels.insert(part.pixels.end(), page.At(area.x, y),
                           page.At(area.x, y) + size_t(4) * area.width);
    return part;
}
}
