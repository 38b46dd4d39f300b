/*
 * Unpacks the catalogue's effects in the background and hands the samples to the sound device, in
 * small pieces. The catalogue is split into the clips of the board and all others, and the same
 * listing serves to unpack the board's clips and to unload them again.
 */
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
// Compared with a clip's whole "dir". A directory that isn't listed here is unpacked with the
// general sounds and isn't given back with the board's.
constexpr std::string_view OF_BOARD[]{"blocks", "hits", "obstacles", "stage", "touches"};

using Paths = std::vector<std::string>;

struct Unpacked
{
    const platform::AudioClip* clip;
    platform::Samples samples;
};

Paths ListClips(bool ofBoard)
{
    const auto catalogue = platform::JsonNode::Parse(platform::Paths::ReadResource("Sound/SoundData.json"));
    Paths paths;
    for (const auto& [groupId, group] : catalogue["group_set"].Members())
    {
        for (const auto& [id, clip] : group["clip_set"].Members())
        {
            // Comparing the two flags lets one test serve both lists, so a clip is in exactly one
            // of them.
            if ((std::ranges::find(OF_BOARD, clip["dir"].Text()) != std::end(OF_BOARD)) == ofBoard)
                paths.push_back(group["local_dir_path"].Text() + '/' + id);
        }
    }
    return paths;
}

std::vector<Unpacked> Unpack(const Paths& paths)
{
    std::vector<Unpacked> unpacked;
    for (const std::string& path : paths)
    {
        const platform::AudioClip* clip = platform::AudioClip::Load(path);
        // A clip that can't be loaded, or that is streamed, is left out.
        if (clip && !clip->IsStreamed())
            unpacked.push_back({clip, clip->Unpack()});
    }
    return unpacked;
}

// Piece by piece, so that pictures that are fetched meanwhile needn't wait.
platform::Task<> Prepare(Paths paths)
{
    // The paths are taken by value and live in the coroutine's frame, so the iterators stay valid
    // across each wait.
    for (auto next = paths.begin(); next != paths.end();)
    {
        // The last piece may be shorter: 30 clips go as 12, 12 and 6.
        const auto end = next + std::min<std::ptrdiff_t>(CLIPS_A_FRAME, paths.end() - next);
        Paths piece(next, end);
        for (const Unpacked& unpacked :
             co_await platform::Background::Run([piece = std::move(piece)] { return Unpack(piece); }))
            platform::Sounds::Current().Prepare(*unpacked.clip, unpacked.samples);
        next = end;
    }
}
}

platform::Task<> UnpackSounds()
{
    return Prepare(ListClips(false));
}

platform::Task<> UnpackBoardSounds()
{
    return Prepare(ListClips(true));
}

void GiveBackBoardSounds()
{
    for (const std::string& path : ListClips(true))
    {
        if (const platform::AudioClip* clip = platform::AudioClip::Load(path))
            platform::Sounds::Current().Unload(*clip);
    }
}
}
