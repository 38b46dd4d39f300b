#pragma once

#include "tutorial/script/TutorialScript.h"

#include <functional>

namespace game
{
// The scripts by the ids of their rows. Each joins by a line in its source file, with what its constructor
// takes; one class may play several rows:
//
//     TUTORIAL_SCRIPT(3, StartStage)
//     TUTORIAL_SCRIPT(201, LessonScript, FIRST_MATCH)
class TutorialScripts
{
public:
    using Maker = std::function<TutorialScript&(platform::Object&)>;

    static bool Has(int id);
    // Makes the script on an object of its own, below that one. None for an id that nobody has joined.
    static TutorialScript* Make(int id, platform::Object& parent);
    static bool Join(int id, Maker maker);
};
}

#define TUTORIAL_SCRIPT(id, Script, ...)                                                                     \
    [[maybe_unused]] static const bool TUTORIAL_SCRIPT_##id =                                                \
        ::game::TutorialScripts::Join(id, [](platform::Object& object) -> ::game::TutorialScript&            \
                                      { return object.Add<Script>(__VA_ARGS__); });
