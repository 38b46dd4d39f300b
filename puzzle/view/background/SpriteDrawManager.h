#pragma once

#include "platform/draw/Color.h"
#include "platform/scene/Behaviour.h"

#include <deque>
#include <string_view>
#include <vector>

namespace platform
{
struct Mesh;
}

namespace game
{
class SpriteImport;

// Draws many sprites that stand still without an object for each: all of one sheet are one mesh, which
// changes only with Draw.
class SpriteDrawManager : public platform::Behaviour
{
public:
    struct Sprite
    {
        int layer = 0;        // The sheet.
        int resoucres_id = 0; // The sprite in the sheet.
        float z_depth = 0;    // The deeper is drawn first.

        platform::Vec2 pos;
        platform::Vec2 offset;
        float rotation = 0; // degrees, clockwise
        float scale_factor_x = 1;
        float scale_factor_y = 1;
        platform::Color color;
        // The share of the picture, from its left and lower side, that is spread over the quad.
        float progress_left = 1;
        float progress_up = 1;
        bool enable = true;
    };

    // Drawn from the next Draw on, under the others of its depth. Throws for a name that no sheet has.
    Sprite& GetSprite(std::string_view name, int depth);
    void ReturnToPool(Sprite* sprite);
    void Draw();
    const platform::Mesh& UpdateMesh(int layer);

private:
    Sprite Find(std::string_view name) const;
    std::vector<Sprite*>& SpriteList(int layer);

    std::vector<platform::Ref<SpriteImport>> m_SpriteImportList_ByZdepth;
    std::vector<std::vector<Sprite*>> _spriteList; // One list for each sheet, in the mesh's order.
    std::deque<Sprite> _sprites;                   // All that were ever made.
    std::vector<Sprite*> _spritePool;
};
}
