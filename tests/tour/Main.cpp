// tour <folder> <edition> [stop...]
//
// Takes the pictures of one edition, such as "ko-tall", into <folder>/<edition>, and prints what is wrong.
#include "platform/data/Files.h"
#include "tests/tour/Edition.h"
#include "tests/tour/Tour.h"

#include <cstdlib>
#include <iostream>

namespace
{
// Visits the chosen stops, or all if none is chosen, in the order of their names, and returns the
// faults.
std::vector<std::string> Walk(const std::string& folder, const std::string& edition,
                              const std::set<std::string>& chosen)
{
    const tour::Stop::List& stops = tour::Stop::All();
    for (const std::string& name : chosen)
    {
        if (stops.contains(name))
            continue;
        std::string names;
        for (const auto& [known, walk] : stops)
            names += ' ' + known;
        throw std::invalid_argument("there is no stop " + name + ", but:" + names);
    }
    tour::Tour tour(tour::PhoneOf(edition), folder + "/phones/" + edition, folder + "/" + edition);
    // Old pictures go only after the stops and the edition have proved to exist, so a misspelt
    // name costs nothing.
    platform::Files::Remove(folder + "/" + edition);
    for (const auto& [name, walk] : stops)
    {
        if (chosen.empty() || chosen.contains(name))
            tour.Visit(name, walk);
    }
    // After a few chosen stops, the popups of all the others would count as never shown.
    if (chosen.empty())
        tour.MissPopups();
    tour.SaveSheets();
    return tour.Faults();
}
}

int main(int count, char** arguments)
{
    // Set before anything opens a window or a sound device, as the libraries read these when they
    // start. The 1 overrides what the caller's environment says.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    try
    {
        if (count < 3)
            throw std::invalid_argument("tour <folder> <edition> [stop...]");
        // With no stops given the range is empty, which means all of them.
        const std::vector<std::string> faults =
            Walk(arguments[1], arguments[2], {arguments + 3, arguments + count});
        for (const std::string& fault : faults)
            std::cout << arguments[2] << ", " << fault << '\n';
        return faults.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
