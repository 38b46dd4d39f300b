// Apart from the classes, so that the film tool can have them without resources and bundles.
#include "platform/motion/LoadOnce.h"
#include "platform/motion/SkeletonData.h"

namespace platform
{
std::shared_ptr<const ClipBook> ClipBook::Load(std::string_view path)
{
    return LoadOnce<ClipBook>(std::string(path) + ".clips");
}

std::shared_ptr<const SkeletonData> SkeletonData::Load(std::string_view path)
{
    return LoadOnce<SkeletonData>(std::string(path) + ".skeleton");
}
}
