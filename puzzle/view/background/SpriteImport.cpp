/*
 * Gives a sheet its MeshRenderer, which SpriteDrawManager fills, and looks up the scale of its
 * sprites.
 */
#include "puzzle/view/background/SpriteImport.h"

#include "platform/draw/MeshRenderer.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(SpriteImport::SpriteInfo, name, scale_x, scale_y)
FIELDS(SpriteImport, m_Sprites, m_SpriteInfoList)

void SpriteImport::Prepare(platform::Object& object)
{
    object.Add<platform::MeshRenderer>();
}

// A sprite without an entry has a scale of 1 by 1. Of several entries with its name the last one
// counts.
platform::Vec2 SpriteImport::ScaleOf(const platform::Sprite& sprite) const
{
    platform::Vec2 scale{1, 1};
    for (const SpriteInfo& info : m_SpriteInfoList)
    {
        if (info.name == sprite.Name())
            scale = {info.scale_x, info.scale_y};
    }
    return scale;
}
}
