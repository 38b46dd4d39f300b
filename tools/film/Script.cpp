/*
 * Turns a JSON film description into a checked timeline of scenes. Read loads each scene's
 * skeleton from beside the film file and lays the scene on the end of those before it, less its
 * fade. FrameCount rounds the end of the last scene to whole frames.
 */
#include "Script.h"

#include "platform/data/Files.h"
#include "platform/motion/LoadOnce.h"

#include <cmath>

namespace film
{
namespace
{
constexpr std::string_view CLIP = "play";

template <class T>
std::shared_ptr<const T> ReadJson(const std::filesystem::path& file)
{
    return platform::MakeFromJson<T>(file, platform::Files::ReadExisting(file));
}

double EndOf(const std::vector<Script::Scene>& scenes)
{
    return scenes.empty() ? 0 : scenes.back().start + scenes.back().clip->length;
}
}

Script Script::Read(const std::filesystem::path& file)
{
    const auto node = ReadJson<platform::JsonNode>(file);
    Script script{(*node)["size"][0].Int(), (*node)["size"][1].Int(), (*node)["rate"].Int(), {}};
    for (const platform::JsonNode& entry : (*node)["scenes"].Items())
    {
        const std::filesystem::path source = file.parent_path() / (entry["skeleton"].Text() + ".skeleton");
        Scene scene{.figure = ReadJson<platform::SkeletonData>(source)};
        scene.clip = scene.figure->Clips().Find(CLIP);
        if (!scene.clip)
            throw std::runtime_error(source.string() + " has no clip called play");
        scene.fade = script.scenes.empty() ? 0 : entry["fade"].Double();
        // After a first scene of 3 seconds, a fade of 0.5 makes this one start at 2.5, so both are
        // seen for half a second. EndOf looks at the last scene only, so this has to come before
        // the push.
        scene.start = EndOf(script.scenes) - scene.fade;
        script.scenes.push_back(scene);
    }
    const bool hasSize = script.width > 0 && script.height > 0 && (script.width | script.height) % 2 == 0;
    if (!hasSize || script.FrameCount() <= 0)
        throw std::runtime_error(file.string() + " needs a size with even sides, a rate and scenes");
    return script;
}

int Script::FrameCount() const
{
    return static_cast<int>(std::lround(EndOf(scenes) * rate));
}
}
