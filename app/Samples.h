#pragma once

#include <map>
#include <string_view>

namespace platform
{
class Object;
}

namespace game
{
// A screen that shows one part of the game by itself: ./play --sample popups
//
// Each has a source file of its own in app/samples/, where it registers itself:
//     const Sample POPUPS("popups", "popups over each other", [] { Instantiate("Sample/Popups"); });
struct Sample
{
    using Show = void (*)();
    Sample(std::string_view name, std::string_view meaning, Show show);

    // For the keys that its labels and buttons hold.
    static void Translate(platform::Object& screen);

    static const Sample* Find(std::string_view name); // none for an unknown one
    static const std::map<std::string_view, const Sample*>& All();

    std::string_view name;
    std::string_view meaning;
    Show show;
};
}
