#include "app/Launch.h"

#include "framework/core/settings/EScene.h"
#include "platform/scene/World.h"
#include "platform/sound/Sounds.h"

namespace game
{
void Launch()
{
    // Opening it takes several frames' time, so that is done before anything moves.
    platform::Sounds::Current().UseDevice(platform::SoundDevice::Open());
    platform::World::Current().LoadScene(std::string(EScene::TITLE));
}
}
