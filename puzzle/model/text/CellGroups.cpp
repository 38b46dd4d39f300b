/*
 * Turns objects that cover several cells into records in the view's data. AddCellGroups first
 * gathers the cells of each thing, then hands them to the builder for its extent: squares and
 * clusters become one record a cell that names its parent cell, a path becomes one list of cells.
 * The builders take cells out of their own copy of the list until none is left, so no cell joins
 * two groups of a thing. Warps are read from the view's triggers instead, so those must be set
 * before. A drawing that forms no proper group ends in a StageTextError.
 */
#include "puzzle/model/text/CellGroups.h"

#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"

namespace game
{
namespace
{
using Cells = std::vector<int>;

// Every thing of that extent with its cells.
std::vector<std::pair<const Thing*, Cells>> FindCells(const std::vector<PlacedThing>& things,
                                                      ThingKind::Extent extent)
{
    std::vector<std::pair<const Thing*, Cells>> found;
    for (const auto& [index, thing] : things)
    {
        if (thing->kind->extent != extent)
            continue;
        // Things are compared by address, so two equal Thing objects stay apart and their cells
        // don't join into one group. The linear search keeps the order of first appearance, which
        // gives the records a stable order.
        auto entry = std::ranges::find(found, thing, &std::pair<const Thing*, Cells>::first);
        if (entry == found.end())
            entry = found.insert(found.end(), {thing, {}});
        entry->second.push_back(index);
    }
    return found;
}

Cells FindTriggers(const ViewData& view, uint8_t type)
{
    Cells cells;
    for (int index = 0; index < view.TileCount(); ++index)
    {
        if (view.GetTriggerType(index) == type)
            cells.push_back(index);
    }
    return cells;
}

[[noreturn]] void Refuse(const Thing& thing, const char* reason)
{
    throw StageTextError("\"" + std::string(thing.kind->name) + "\" " + reason);
}

void AddMember(ViewData& view, const Thing& thing, int parent, int index, uint8_t size)
{
    // ParentIndex has eight bits, so a parent of 256 would turn into 0.
    if (parent > 255)
        Refuse(thing, "lies too far down: the first cell of a group is one of the first 256");
    auto member = std::make_shared<TileObjectSubData>();
    member->Index = index;
    member->GroupData = {.IsParent = index == parent,
                         .ParentIndex = static_cast<uint8_t>(parent),
                         .WidthSize = size,
                         .HeightSize = size};
    member->ColorDamageData.ColorValueArr = thing.colours;
    view.Data.push_back(std::move(member));
}

void AddSquares(ViewData& view, const Thing& thing, Cells cells)
{
    while (!cells.empty())
    {
        // With ten columns, a first cell 12 claims 12, 13, 22 and 23. The first cell has to be the
        // top left corner, which needs the list in reading order.
        const int parent = cells.front();
        for (const int index : {parent, parent + 1, parent + view.Col, parent + view.Col + 1})
        {
            if (std::erase(cells, index) == 0)
                Refuse(thing, "takes two by two cells");
            AddMember(view, thing, parent, index, 2);
        }
    }
}

// The neighbours of the cell leave the list.
Cells TakeNeighbours(const ViewData& view, Cells& cells, int index)
{
    Cells neighbours;
    for (const int neighbour : {index - view.Col, index - 1, index + 1, index + view.Col})
    {
        if (std::erase(cells, neighbour) > 0)
            neighbours.push_back(neighbour);
    }
    return neighbours;
}

void AddClusters(ViewData& view, const Thing& thing, Cells cells)
{
    while (!cells.empty())
    {
        Cells cluster{cells.front()};
        cells.erase(cells.begin());
        // The cluster grows while it is walked, so neighbours of neighbours join too. An index
        // survives the reallocation that would break an iterator.
        for (size_t i = 0; i < cluster.size(); ++i)
            std::ranges::copy(TakeNeighbours(view, cells, cluster[i]), std::back_inserter(cluster));
        for (const int index : cluster)
            AddMember(view, thing, cluster.front(), index, 0);
    }
}

// A path starts at its first end in reading order.
void AddPaths(ViewData& view, const Thing& thing, Cells cells)
{
    const auto isEnd = [&](int index)
    {
        // The count works on a copy, for TakeNeighbours would empty the real list.
        Cells others = cells;
        return TakeNeighbours(view, others, index).size() == 1;
    };
    for (int order = 0; !cells.empty(); ++order)
    {
        const auto start = std::ranges::find_if(cells, isEnd);
        // A lone cell has no neighbour and a closed ring gives each cell two, so neither has an
        // end.
        if (start == cells.end())
            Refuse(thing, "needs a path of two cells or more, with two ends");
        auto path = std::make_shared<ObjectGroupIndicesData>();
        path->Order = order;
        path->Indices = {*start};
        cells.erase(start);
        for (Cells next; !(next = TakeNeighbours(view, cells, path->Indices.back())).empty();)
        {
            if (next.size() > 1)
                Refuse(thing, "forks");
            path->Indices.push_back(next.front());
        }
        view.Data.push_back(std::move(path));
    }
}

void PairWarps(ViewData& view)
{
    const Cells from = FindTriggers(view, ETriggerObjectType::WARP_IN);
    const Cells to = FindTriggers(view, ETriggerObjectType::WARP_OUT);
    // Both lists are in index order and pair place by place, so their lengths must agree.
    if (from.size() != to.size())
        throw StageTextError("there are " + std::to_string(from.size()) + " \"warp in\" but " +
                             std::to_string(to.size()) + " \"warp out\"");
    for (size_t i = 0; i < from.size(); ++i)
    {
        auto warp = std::make_shared<TriggerFromToData>();
        warp->From = from[i];
        warp->To = to[i];
        view.Data.push_back(std::move(warp));
    }
}
}

void AddCellGroups(ViewData& view, const std::vector<PlacedThing>& things)
{
    for (const auto& [thing, cells] : FindCells(things, ThingKind::SQUARE))
        AddSquares(view, *thing, cells);
    for (const auto& [thing, cells] : FindCells(things, ThingKind::CLUSTER))
        AddClusters(view, *thing, cells);
    for (const auto& [thing, cells] : FindCells(things, ThingKind::CHAIN))
        AddPaths(view, *thing, cells);
    PairWarps(view);
}
}
