/*
 * Puts padded pictures on pages of at most 2048 pixels a side, and seeks the width that costs
 * least. Arrange deals the pictures out: small ones go by group to CheapestLayout, large ones get
 * a page each after those of the groups. CheapestLayout has FillPages try width after width with
 * the same sorted boxes. FillPages offers them in that order to one Page, and what finds no room
 * waits for the next.
 */
#include "Layout.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <utility>

namespace art
{
namespace
{
constexpr int PAGE_SIZE = 2048;
constexpr int NARROWEST_PAGE = 256;
constexpr int WIDTH_STEP = 32;
constexpr int LARGE_PIXELS = 400 * 400;
constexpr int PAGE_COST = 256 * 256; // One more page breaks batches, and so has to save so many pixels.

// A picture with its padding.
struct Box
{
    size_t sprite = 0;
    int width = 0, height = 0;
    Place place;
};

// A page that fills from the top. Of each column it knows only how far down it is taken.
class Page
{
public:
    explicit Page(int width) : _depths(size_t(width)) {}

    // Puts the box as high as it goes; false if there is no room.
    bool Take(Box& box)
    {
        box.place.y = PAGE_SIZE;
        for (int x = 0; x + box.width <= std::ssize(_depths); ++x)
        {
            const auto column = _depths.begin() + x;
            // A start in a column as deep as its left neighbour can't beat the start there: the
            // box would reach at least the same depth and cover one new column at its right.
            if (x > 0 && column[0] == column[-1])
                continue;
            if (const int y = *std::max_element(column, column + box.width); y < box.place.y)
                box.place.x = x, box.place.y = y;
        }
        if (box.place.y + box.height > PAGE_SIZE)
            return false;
        std::fill_n(_depths.begin() + box.place.x, box.width, box.place.y + box.height);
        _usedWidth = std::max(_usedWidth, box.place.x + box.width);
        return true;
    }

    // Two boxes of 100 by 50 and 60 by 30 side by side count as 160 * 50 = 8000.
    int Pixels() const { return _usedWidth * std::ranges::max(_depths); }

private:
    std::vector<int> _depths;
    int _usedWidth = 0;
};

struct Layout
{
    std::vector<Box> boxes;
    int pages = 0;
    int64_t cost = 0;
};

Layout FillPages(std::vector<Box> waiting, int width)
{
    Layout layout;
    // Ends only if each box fits on an empty page. Arrange turns away those above 2048, and
    // CheapestLayout tries no width below the widest box.
    for (; !waiting.empty(); ++layout.pages)
    {
        Page page(width);
        for (Box& box : std::exchange(waiting, {}))
        {
            box.place.page = layout.pages;
            (page.Take(box) ? layout.boxes : waiting).push_back(box);
        }
        layout.cost += page.Pixels() + PAGE_COST;
    }
    return layout;
}

Layout CheapestLayout(std::vector<Box> boxes)
{
    // The tallest come first, and the index decides between equals, so that the same sprites give
    // the same pages.
    std::ranges::sort(boxes, {}, [](const Box& box) { return std::pair(-box.height, box.sprite); });
    int narrowest = NARROWEST_PAGE;
    for (const Box& box : boxes)
        narrowest = std::max(narrowest, box.width);

    Layout best = FillPages(boxes, PAGE_SIZE);
    for (int width = PAGE_SIZE - WIDTH_STEP; width >= narrowest; width -= WIDTH_STEP)
    {
        if (Layout layout = FillPages(boxes, width); layout.cost < best.cost)
            best = std::move(layout);
    }
    return best;
}
}

std::vector<Place> Arrange(const std::vector<Sprite>& sprites)
{
    std::map<std::string, std::vector<Box>> groups;
    std::vector<Box> large;
    for (size_t i = 0; i < sprites.size(); ++i)
    {
        // The padding counts: 396 by 396 pixels become 400 by 400, which is no longer below
        // LARGE_PIXELS.
        const Box box{i, sprites[i].picture.width + 2 * PADDING, sprites[i].picture.height + 2 * PADDING, {}};
        if (std::max(box.width, box.height) > PAGE_SIZE)
            throw std::runtime_error(sprites[i].name + " is larger than a page");
        (box.width * box.height < LARGE_PIXELS ? groups[sprites[i].group] : large).push_back(box);
    }

    std::vector<Place> places(sprites.size());
    int pages = 0;
    for (const auto& [group, boxes] : groups)
    {
        const Layout layout = CheapestLayout(boxes);
        // Pages were counted from 0 within the group, so those of the earlier groups are added.
        for (const Box& box : layout.boxes)
            places[box.sprite] = {pages + box.place.page, box.place.x + PADDING, box.place.y + PADDING};
        pages += layout.pages;
    }
    for (const Box& box : large)
        places[box.sprite] = {pages++, PADDING, PADDING};
    return places;
}
}
