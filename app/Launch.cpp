#include "app/Launch.h"

#include "framework/core/settings/EScene.h"
#include "platform/scene/World.h"

namespace game
{
void Launch()
{
    platform::World::Current().LoadScene(std::string(EScene::TITLE));
}
}
