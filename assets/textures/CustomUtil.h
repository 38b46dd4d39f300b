#pragma once

#include "assets/textures/ImageResize.h"
#include "platform/data/NamedEnum.h"
#include "platform/draw/pictures/Texture.h"
#include "platform/time/Random.h"

namespace game::CustomUtil
{
// A new texture in which each pixel is the mean of the source's pixels around it.
inline platform::Texture ResizeTextureAverage(const platform::Texture& source, float width, float height)
{
    return platform::Texture(Resized(source.Read(), ImageFilterMode::Average, width, height));
}

// ---- Given by the interface, not used by the game
template <platform::NamedEnum E>
E RandomEnumValue()
{
    const std::vector<E> values = platform::EnumValues<E>();
    return values[platform::Random::Range(0, static_cast<int>(values.size()))];
}
}
