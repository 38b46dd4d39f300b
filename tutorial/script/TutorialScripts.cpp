/*
 * Keeps a table of makers by the ids of the tutorial's rows, and builds a script on a new child
 * object when its id is asked for.
 */
#include "tutorial/script/TutorialScripts.h"

#include <map>

namespace game
{
namespace
{
// The table is made at the first call, because scripts join from other source files during static
// initialisation, whose order between files isn't fixed.
std::map<int, TutorialScripts::Maker>& Makers()
{
    static std::map<int, TutorialScripts::Maker> makers;
    return makers;
}
}

bool TutorialScripts::Join(int id, Maker maker)
{
    // If an id is joined twice, the first maker stays and the result is false.
    return Makers().emplace(id, std::move(maker)).second;
}

bool TutorialScripts::Has(int id)
{
    return Makers().contains(id);
}

TutorialScript* TutorialScripts::Make(int id, platform::Object& parent)
{
    const auto maker = Makers().find(id);
    if (maker == Makers().end())
        return nullptr;
    return &maker->second(platform::Object::Create("Tutorial_" + std::to_string(id), &parent));
}
}
