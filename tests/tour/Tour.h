#pragma once

#include "framework/core/json/JsonMapping.h"
#include "tests/player/Handset.h"
#include "tests/tour/ContactSheets.h"
#include "tests/tour/Stop.h"

namespace tour
{
// Visits stops with one kind of phone, and writes down what is wrong.
class Tour
{
public:
    // The phones keep their files in `scratch`. Without a folder for pictures none are taken.
    Tour(player::Handset::Settings phone, std::string scratch, std::string pictures = "");

    void Visit(const std::string& stop, const Stop::Walk& walk);
    // All stops, by that many phones at once, each in a process of its own.
    void VisitAll(int phones);
    // After the last stop: each template of a popup has to have been looked at.
    void MissPopups();
    void SaveSheets() const { _sheets.Save(_pictures); }

    // Each once, after the name of the picture or stop at which it was first seen.
    std::vector<std::string> Faults() const;

private:
    struct Findings
    {
        std::map<std::string, std::string> faults; // and where each was first seen
        std::vector<std::string> shownPopups;      // their templates
        JSON_FIELDS(faults, shownPopups)
    };

    void See(const std::string& name);
    void Note(const std::string& where, const std::string& fault);

    const player::Handset::Settings _phone;
    const std::string _scratch;
    const std::string _pictures;
    ContactSheets _sheets;
    Findings _findings;
};
}
