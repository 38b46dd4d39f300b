#pragma once

#include "Pixels.h"
#include "Script.h"
#include "tools/art/Drawing.h"

#include <map>
#include <set>

namespace film
{
// The sprites that a film shows, rendered from their drawings. A bare name is sought in the film's own
// folder, "Effects/star" among the game's atlases.
class Props
{
public:
    struct Prop
    {
        double left = 0; // The picture's edge from the pivot, in units, y up.
        double top = 0;
        double scale = 0;          // Pixels to a unit.
        std::vector<Pixels> sizes; // Each is half as wide as the one before.
    };

    Props(const Script& script, std::filesystem::path folder, std::filesystem::path atlases);

    const Prop& Get(const std::string& path) const { return _props.at(path); }
    const std::set<std::filesystem::path>& Drawings() const { return _drawings; } // Those that were read.

private:
    void Require(const std::string& path);

    std::filesystem::path _folder;
    std::filesystem::path _atlases;
    std::set<std::filesystem::path> _drawings;
    std::map<std::string, Prop> _props;
};
}
