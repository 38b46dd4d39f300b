/*
 * Checks that an Android manifest declares what the extensions listed in config.json ask for. For
 * each extension, the lines of its AndroidManifest.txt are sorted into sections, a name is taken
 * from each line and looked up among the manifest's, and the lacking ones are logged as one error.
 * A missing config, Android part or extension folder throws and ends the check, while lacking
 * entries let it go on to the next extension.
 */
#include "framework/core/settings/ManifestCheck.h"

#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Text.h"
#include "platform/device/Log.h"

#include <algorithm>
#include <filesystem>
#include <sstream>

namespace game
{
using platform::Format;
using platform::JsonNode;

namespace
{
std::string Without(std::string text, std::string_view letters)
{
    std::erase_if(text, [letters](char letter) { return letters.find(letter) != letters.npos; });
    return text;
}

std::string WholeLine(const std::string& line)
{
    return std::string(platform::Trim(line));
}

std::string BeforeColon(const std::string& line)
{
    // Only the part before the colon is compared, without blanks: "CAMERA : x" gives "CAMERA". A
    // line without a colon is taken whole.
    return Without(line.substr(0, line.find(':')), " \t");
}

std::string AndroidName(const std::string& line)
{
    constexpr std::string_view NAME = "android:name";
    const size_t name = line.find(NAME);
    const std::string rest = name == line.npos ? "" : line.substr(name + NAME.size());
    // Cuts at the next attribute, then drops blanks, quotes and the equals sign:
    // android:name="a.B" android:exported="true" gives a.B. A line without the attribute gives an
    // empty name.
    return Without(rest.substr(0, rest.find("android:")), " \t\"=");
}

// One part of the file, with the way to find names in its lines and the set they must be in. That
// set is held by reference, so the manifest must outlive the section.
struct Section
{
    std::string_view header;
    const AndroidManifest::Names& declared;
    std::string (*nameIn)(const std::string& line);
    bool listsAll = false; // Reports all its lines, because they belong together.
    std::string lines{};
    bool lacksAny = false;

    void Read(const std::string& line)
    {
        const std::string name = nameIn(line);
        // A line without a name cannot be lacking, but a section that lists all still keeps it, so
        // that the entries around it are shown whole.
        const bool lacks = !name.empty() && !declared.contains(name);
        lacksAny |= lacks;
        if (lacks || listsAll)
            lines += line + '\n';
    }
};

// Empty if the manifest has all that the file asks for.
std::string MissingLines(const std::string& needs, const AndroidManifest& manifest)
{
    // "uses-permission :" is looked for before "permission :", which it contains.
    Section sections[]{{"application :", manifest.applicationEntries, AndroidName, true},
                       {"uses-permission :", manifest.usesPermissions, WholeLine},
                       {"permission :", manifest.permissions, BeforeColon},
                       {"uses-feature :", manifest.usesFeatures, BeforeColon}};
    // Null until the first header, so lines above it are passed over.
    Section* current = nullptr;
    // Carriage returns would otherwise stay at the ends of lines, where they could spoil a
    // comparison of names.
    std::istringstream file(Without(needs, "\r"));
    for (std::string line; std::getline(file, line);)
    {
        Section* opened = std::ranges::find_if(sections, [&](const Section& section)
                                               { return line.find(section.header) != line.npos; });
        // A header line only switches the section and is not read as an entry. Lines of a single
        // character or none are skipped.
        if (opened != std::end(sections))
            current = opened;
        else if (current && line.size() > 1)
            current->Read(line);
    }

    std::string missing;
    for (const Section& section : sections)
    {
        // A section that lists all has gathered lines even if nothing lacks, so the flag decides,
        // not the text.
        if (section.lacksAny)
            missing += Format("{0} \n{1}\n", section.header, section.lines);
    }
    return missing;
}

JsonNode ReadExtensions(const std::string& folder)
{
    const std::string path = std::filesystem::absolute(folder + "/config.json");
    const auto text = platform::Files::Read(path);
    if (!text)
        throw std::runtime_error("Config file is not existed : " + path);
    const JsonNode config = JsonNode::Parse(*text);
    if (!config.Has("Android"))
        throw std::runtime_error("Config has not contains the platform : Android");
    return config["Android"]["extensions"];
}
}

void CheckLibsAndroidManifest(const AndroidManifest& manifest, const BuildFolders& folders)
{
    const JsonNode extensions = ReadExtensions(folders.config);
    for (const JsonNode& extension : extensions.Items())
    {
        const std::string& entry = extension.Text(); // "push:1.2.0"
        const size_t colon = entry.find(':');
        // "push:1.2.0" leads to push/v1.2.0/android below the extensions folder.
        const std::string folder = Format("{0}/{1}/v{2}/android", folders.extensions, entry.substr(0, colon),
                                          entry.substr(colon + 1));
        if (!std::filesystem::is_directory(folder))
            throw std::runtime_error(Format("android extension dir {0} is not exists!!", folder));

        // An extension without this text file asks for nothing: the empty text yields no missing
        // lines.
        const std::string missing =
            MissingLines(platform::Files::Read(folder + "/AndroidManifest.txt").value_or(""), manifest);
        if (!missing.empty())
            platform::Log::Error(Format("{0}\n-----------------------\n{1}", entry, missing));
    }
}
}
