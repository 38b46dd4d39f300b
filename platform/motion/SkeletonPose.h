#pragma once

#include "platform/motion/SkeletonData.h"

namespace platform
{
// How a figure stands at one moment: at rest, then changed by tracks of its clips, then settled.
struct SkeletonPose
{
    struct Slot
    {
        Color color;
        const std::string* sprite = nullptr; // The sprite's path, which the data holds. Empty for none.
    };

    std::vector<SkeletonData::Joint> joints;
    std::vector<Affine> bones; // In the figure's coordinates, once it is settled.
    std::vector<Slot> slots;

    void Rest(const SkeletonData& data);
    void Apply(const SkeletonData& data, const ClipTrack& track, const Values& values);
    void Settle(const SkeletonData& data);
};
}
