/*
 * Works out how a figure stands, in steps that must come in order with the same data. Rest sizes
 * the lists and copies the resting values, Apply replaces single values with those of a track, and
 * Settle turns the joints into bone places. A joint changed after Settle doesn't move its bone
 * until the next one.
 */
#include "platform/motion/SkeletonPose.h"

namespace platform
{
void SkeletonPose::Rest(const SkeletonData& data)
{
    joints.resize(data.Bones().size());
    slots.resize(data.Slots().size());
    for (size_t i = 0; i < joints.size(); ++i)
        joints[i] = data.Bones()[i].joint;
    // Only the address of the path is kept, so the data must outlive the pose.
    for (size_t i = 0; i < slots.size(); ++i)
        slots[i] = {data.Slots()[i].color, &data.Slots()[i].sprite};
}

void SkeletonPose::Apply(const SkeletonData& data, const ClipTrack& track, const Values& values)
{
    using Kind = SkeletonData::Part::Kind;
    const SkeletonData::Part& part = data.Parts()[track.part];
    // Values replace what stands there and are not added: a bone at rest at x 4 whose track says
    // 10 stands at 10, not 14.
    switch (part.kind)
    {
    case Kind::X:
        joints[part.place].at.x = values[0];
        break;
    case Kind::Y:
        joints[part.place].at.y = values[0];
        break;
    case Kind::POSITION:
        joints[part.place].at = FromValues<Vec2>(values);
        break;
    case Kind::ROTATION:
        joints[part.place].rotation = values[0];
        break;
    case Kind::SCALE:
        joints[part.place].scale = FromValues<Vec2>(values);
        break;
    case Kind::ALPHA:
        slots[part.place].color.a = values[0];
        break;
    case Kind::COLOR:
        slots[part.place].color = FromValues<Color>(values);
        break;
    case Kind::SPRITE:
        // The number is a place in the track's names: 2 picks the third.
        slots[part.place].sprite = &track.names[static_cast<size_t>(values[0])];
        break;
    }
}

void SkeletonPose::Settle(const SkeletonData& data)
{
    bones.resize(joints.size());
    for (size_t i = 0; i < bones.size(); ++i)
    {
        const int parent = data.Bones()[i].parent;
        // The parent stands earlier in the list, so its place is already worked out in this pass.
        bones[i] = parent < 0 ? joints[i].Place() : bones[parent] * joints[i].Place();
    }
}
}
