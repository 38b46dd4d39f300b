#include "tests/tour/Tour.h"

#include "framework/ui/popups/QelPopupManager.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Template.h"
#include "tests/player/Inspection.h"
#include "tests/tour/Visitor.h"

#include <filesystem>

namespace tour
{
using namespace platform;

namespace
{
// The paths of all among the resources.
std::set<std::string> Templates()
{
    std::set<std::string> templates;
    const std::filesystem::path folder = Paths::Resources();
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    {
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
    Visitor visitor(_scratch + "/" + stop, [&](const std::string& name) { See(stop + "-" + name); });
    visitor.phone.settings = _phone;
    try
    {
        walk(visitor);
    }
    catch (const std::exception& error)
    {
        Note(stop, error.what());
    }
    visitor.phone.Quit();
    for (const std::string& complaint : visitor.phone.TakeComplaints())
        Note(stop, "in the log: " + complaint);
}

void Tour::See(const std::string& name)
{
    for (const std::string& flaw : player::InspectScreen())
        Note(name, flaw);
    const auto* popups = World::Current().FindBehaviour<game::QelPopupManager>();
    if (const game::QelPopup* popup = popups ? popups->topPopup() : nullptr)
        _shownPopups.insert(ToLower(TemplateOf(typeid(*popup))));
    if (_pictures.empty())
        return;

    const Image picture = Screen::Capture();
    SavePng(picture, _pictures + "/" + name + ".png");
    _sheets.Add(name, picture);
}

void Tour::MissPopups()
{
    constexpr const char* PLACE = "the whole tour";
    Globals::EndAll();
    const World world;
    for (const std::string& path : Templates())
    {
        try
        {
            if (!_shownPopups.contains(ToLower(path)) && IsPopup(path))
                Note(PLACE, "never shown: " + path);
        }
        catch (const TemplateError& error)
        {
            Note(PLACE, error.what());
        }
    }
}

void Tour::Note(const std::string& where, const std::string& fault)
{
    if (_known.insert(fault).second)
        _faults.push_back(where + ": " + fault);
}
}
