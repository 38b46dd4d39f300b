#pragma once

#include "Reel.h"
#include "platform/motion/SkeletonData.h"

#include <filesystem>

namespace film
{
// What a `.film` file says: tools/README.md tells its form.
struct Script
{
    struct Scene
    {
        std::shared_ptr<const platform::SkeletonData> figure;
        const platform::AnimationClip* clip = nullptr;
        double start = 0; // Its time in the film.
        double fade = 0;  // For so long the scene before it shines through.
    };

    int width = 0; // In pixels. The picture is 720 units wide.
    int height = 0;
    int rate = 0; // frames a second
    std::vector<Scene> scenes;

    // Throws with the name of the file in which something is wrong.
    static Script Read(const std::filesystem::path& file);
    int FrameCount() const;
    ReelFormat Format() const
    {
        return {.width = width, .height = height, .rate = rate, .frames = FrameCount()};
    }
};
}
