#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace platform
{
// The coarse drawing order by name, apart from the object layers that choose the camera.
class SortingLayers
{
public:
    // All of them, from the back to the front. Called once at program start.
    static void Define(std::vector<std::string_view> names);
    // Templates may name only these.
    static std::optional<int> FindDefined(std::string_view name);
    // An unknown name joins in front of all others.
    static int Number(std::string_view name);
};

// Where a renderer stands among all that one camera draws; z and the tree's order come after.
struct Sorting
{
    int layer = 0;
    int order = 0;
    bool operator==(const Sorting&) const = default;
};

// The layer's name, the order, or both: "Popup 100".
bool FromText(std::string_view text, Sorting& sorting);
}
