/*
 * Asks the world for the scene, then waits on a Signal that the SceneLoaded message raises.
 */
#include "platform/scene/SceneLoad.h"

#include "platform/scene/World.h"
#include "platform/time/MessageBus.h"

namespace platform
{
Task<> LoadSceneAsync(std::string name)
{
    World::Current().LoadScene(std::move(name));
    Signal loaded;
    MessageBus::Of<SceneLoaded>().Subscribe(loaded, [&loaded](const SceneLoaded&) { loaded.Raise(); });
    co_await loaded.Wait();
}
}
