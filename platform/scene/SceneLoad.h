#pragma once

#include "platform/time/Task.h"

#include <string>

namespace platform
{
// Published on the message bus when a scene has been built, before its first frame.
struct SceneLoaded
{
    std::string name;
};

// Works like World::LoadScene, and ends when the load is over. The task belongs to no object, so it outlives
// the scene that asked for it.
Task<> LoadSceneAsync(std::string name);
}
