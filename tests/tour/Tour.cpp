/*
 * Each stop is walked on a phone of its own, and every look its visitor takes comes back to See,
 * which inspects the screen, remembers the popup on top and takes a picture if there is a folder
 * for it. Faults found there, exceptions that end a walk and complaints in the log all gather in
 * `_findings`. VisitAll does the same in several processes and merges their findings, which travel
 * as JSON. MissPopups compares the popups seen with the templates, so it has to come after the
 * visits.
 */
#include "tests/tour/Tour.h"

#include "framework/ui/popups/QelPopupManager.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Template.h"
#include "tests/player/Inspection.h"
#include "tests/tour/Crew.h"
#include "tests/tour/Visitor.h"

#include <filesystem>
#include <set>

namespace tour
{
using namespace platform;

namespace
{
constexpr const char* WHOLE_TOUR = "the whole tour";

// The paths of all among the resources.
std::set<std::string> Templates()
{
    std::set<std::string> templates;
    const std::filesystem::path folder = Paths::Resources();
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    {
        // Prefab/Popup/PopupAppExit.xml is listed as Prefab/Popup/PopupAppExit.
        if (file.path().extension() == ".xml")
            templates.insert(file.path().lexically_relative(folder).replace_extension());
    }
    return templates;
}

bool IsPopup(const std::string& path)
{
    return Instantiate(path, nullptr, {.active = false}).Get<game::QelPopup>() != nullptr;
}
}

Tour::Tour(player::Handset::Settings phone, std::string scratch, std::string pictures)
    : _phone(std::move(phone)), _scratch(std::move(scratch)), _pictures(std::move(pictures))
{
}

void Tour::Visit(const std::string& stop, const Stop::Walk& walk)
{
    // Look "wall" at stop "spoilt" is seen as "spoilt-wall".
    Visitor visitor(_scratch + "/" + stop, [&](const std::string& name) { See(stop + "-" + name); });
    visitor.phone.settings = _phone;
    try
    {
        walk(visitor);
    }
    catch (const std::exception& error)
    {
        // Ends this stop only; what was found before stays, and the tour goes on.
        Note(stop, error.what());
    }
    // Quitting comes first, so that complaints made on the way out are taken too.
    visitor.phone.Quit();
    for (const std::string& complaint : visitor.phone.TakeComplaints())
        Note(stop, "in the log: " + complaint);
    Files::Remove(visitor.phone.Home()); // All phones together would take 16 GB.
}

void Tour::VisitAll(int phones)
{
    const auto visit = [this](int stop)
    {
        // The stops are sorted by name, so a number means the same stop in each process.
        const auto& [name, walk] = *std::next(Stop::All().begin(), stop);
        Visit(name, walk);
    };
    const auto report = [this] { return game::ToNode(_findings).ToText(); };
    for (const std::string& text : ShareOut(static_cast<int>(Stop::All().size()), phones, visit, report))
    {
        Findings findings;
        // Even findings without a fault have some text as JSON, so an empty one can only mean a
        // breakdown.
        if (text.empty())
            Note(WHOLE_TOUR, "a process has broken down");
        else
            game::FromNode(JsonNode::Parse(text), findings);
        // Faults already known keep their place, because merge skips keys that exist.
        _findings.faults.merge(findings.faults);
        std::ranges::copy(findings.shownPopups, std::back_inserter(_findings.shownPopups));
    }
}

std::vector<std::string> Tour::Faults() const
{
    std::vector<std::string> faults;
    for (const auto& [fault, where] : _findings.faults)
        faults.push_back(where + ": " + fault);
    return faults;
}

void Tour::See(const std::string& name)
{
    for (const std::string& flaw : player::InspectScreen())
        Note(name, flaw);
    const auto* popups = World::Current().FindBehaviour<game::QelPopupManager>();
    // In lower case, as MissPopups compares it. This happens before the return below, so popups
    // count even when no pictures are taken.
    if (const game::QelPopup* popup = popups ? popups->topPopup() : nullptr)
        _findings.shownPopups.push_back(ToLower(TemplateOf(typeid(*popup))));
    if (_pictures.empty())
        return;

    const Image picture = Screen::Capture();
    SavePng(picture, _pictures + "/" + name + ".png");
    _sheets.Add(name, picture);
}

void Tour::MissPopups()
{
    const std::set<std::string> shown(_findings.shownPopups.begin(), _findings.shownPopups.end());
    Globals::EndAll();
    const World world;
    for (const std::string& path : Templates())
    {
        try
        {
            // Only templates not yet seen are instantiated, which needs the world above.
            if (!shown.contains(ToLower(path)) && IsPopup(path))
                Note(WHOLE_TOUR, "never shown: " + path);
        }
        catch (const TemplateError& error)
        {
            // A template that cannot be built is a fault as well, and the rest are still examined.
            Note(WHOLE_TOUR, error.what());
        }
    }
}

// The fault is the key and emplace never overwrites, so the first place stands.
void Tour::Note(const std::string& where, const std::string& fault)
{
    _findings.faults.emplace(fault, where);
}
}
