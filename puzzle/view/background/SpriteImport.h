#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/Behaviour.h"

#include <vector>

namespace game
{
// One sheet of the SpriteDrawManager: sprites of one texture, drawn as one mesh on this object.
class SpriteImport : public platform::Behaviour
{
public:
    // A sprite that is drawn larger or smaller than it is.
    struct SpriteInfo
    {
        std::string name;
        float scale_x = 1;
        float scale_y = 1;
    };

    static void Prepare(platform::Object& object);
    platform::Vec2 ScaleOf(const platform::Sprite& sprite) const;

    std::vector<platform::Sprite> m_Sprites;
    std::vector<SpriteInfo> m_SpriteInfoList;
};
}
