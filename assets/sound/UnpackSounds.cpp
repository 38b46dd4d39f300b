#include "assets/sound/UnpackSounds.h"

#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"
#include "platform/time/Background.h"

namespace game
{
namespace
{
constexpr size_t CLIPS_A_FRAME = 12;

using Batch = std::vector<std::string>;
using Clips = std::vector<const platform::AudioClip*>;

std::vector<Batch> ListBatches()
{
    const auto catalogue = platform::JsonNode::Parse(platform::Paths::ReadResource("Sound/SoundData.json"));
    std::vector<Batch> batches;
    for (const auto& [groupId, group] : catalogue["group_set"].Members())
    {
        for (const auto& [id, clip] : group["clip_set"].Members())
        {
            if (batches.empty() || batches.back().size() == CLIPS_A_FRAME)
                batches.emplace_back();
            batches.back().push_back(group["local_dir_path"].Text() + '/' + id);
        }
    }
    return batches;
}

Clips Unpack(const Batch& batch)
{
    Clips clips;
    for (const std::string& path : batch)
    {
        if (const platform::AudioClip* clip = platform::AudioClip::Load(path))
            clips.push_back(clip);
    }
    return clips;
}

platform::Task<Clips> UnpackInBackground(Batch batch)
{
    co_return co_await platform::Background::Run([batch] { return Unpack(batch); });
}
}

platform::Task<> UnpackSounds()
{
    std::vector<platform::Task<Clips>> unpacking;
    for (const Batch& batch : ListBatches())
        unpacking.push_back(UnpackInBackground(batch));
    for (const platform::Task<Clips>& unpacked : unpacking)
    {
        const Clips clips = co_await unpacked;
        for (const platform::AudioClip* clip : clips)
            platform::Sounds::Current().Prepare(*clip);
        co_await platform::NextFrame();
    }
}
}
