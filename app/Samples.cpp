/*
 * Keeps a register of samples by name, which their constructors fill and Find and All read.
 */
#include "app/Samples.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/CommonButton.h"
#include "platform/ui/Label.h"

namespace game
{
namespace
{
// Samples register while static objects are being built, in no fixed order between source files. A
// static inside the function exists from its first use, whichever comes first.
std::map<std::string_view, const Sample*>& Register()
{
    static std::map<std::string_view, const Sample*> samples;
    return samples;
}
}

Sample::Sample(std::string_view ownName, std::string_view ownMeaning, Show ownShow)
    : name(ownName), meaning(ownMeaning), show(ownShow)
{
    // The register keeps the address, so a sample must stay where it is; a repeated name replaces
    // the earlier one.
    Register()[name] = this;
}

const std::map<std::string_view, const Sample*>& Sample::All()
{
    return Register();
}

const Sample* Sample::Find(std::string_view name)
{
    const auto found = All().find(name);
    return found == All().end() ? nullptr : found->second;
}

void Sample::Translate(platform::Object& screen)
{
    for (auto* button : screen.GetAllInChildren<CommonButton>(true))
        button->TextButton = ProjectExtensions::Locale(*button->TextButton);
    for (auto* label : screen.GetAllInChildren<platform::Label>(true))
        label->text = ProjectExtensions::Locale(*label->text);
}
}
