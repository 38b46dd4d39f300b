#include "assets/sound/UnpackSounds.h"

#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "platform/sound/AudioClip.h"
#include "platform/time/Background.h"

namespace game
{
namespace
{
void UnpackAll()
{
    const auto catalogue = platform::JsonNode::Parse(platform::Paths::ReadResource("Sound/SoundData.json"));
    for (const auto& [groupId, group] : catalogue["group_set"].Members())
    {
        for (const auto& [id, clip] : group["clip_set"].Members())
            platform::AudioClip::Load(group["local_dir_path"].Text() + '/' + id);
    }
}
}

platform::Task<> UnpackSounds()
{
    co_await platform::Background::Run(&UnpackAll);
}
}
