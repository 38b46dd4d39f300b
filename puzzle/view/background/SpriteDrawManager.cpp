/*
 * Keeps sprite records in one sorted list per sheet and turns each list into one mesh. GetSprite
 * finds the sheet by the sprite's name, reuses or makes a record and sorts it in; the caller then
 * sets its position and looks, and ReturnToPool takes it out again. Neither touches a mesh, so
 * Draw or UpdateMesh has to follow before a change shows.
 */
#include "puzzle/view/background/SpriteDrawManager.h"

#include "platform/draw/MeshRenderer.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/view/background/SpriteImport.h"

#include <stdexcept>

namespace game
{
FIELDS(SpriteDrawManager, m_SpriteImportList_ByZdepth)

namespace
{
void AddQuad(platform::Mesh& mesh, const SpriteImport& sheet, const SpriteDrawManager::Sprite& record)
{
    // A disabled record still adds an empty quad, so the quads match the list in number and order.
    if (!record.enable)
        return mesh.AddQuad({}, {}, {}, {});
    const platform::Sprite& sprite = sheet.m_Sprites[record.resoucres_id];
    const platform::Vec2 scale =
        sheet.ScaleOf(sprite) * platform::Vec2{record.scale_factor_x, record.scale_factor_y};
    mesh.AddSprite(sprite, platform::Affine::Make(record.pos + record.offset, -record.rotation, scale),
                   record.color);

    // Narrows the texture coordinates just added while the quad keeps its size, so the part that
    // shows is stretched. With u from 0.2 to 0.6 and a progress_left of 0.5, the right edge gets
    // 0.2 + 0.4 * 0.5 = 0.4. Shares above 1 count as 1.
    const auto quad = std::span(mesh.vertices).last(4);
    const platform::Vec2 lowerLeft = quad[0].uv;
    const platform::Vec2 share{std::min(record.progress_left, 1.0f), std::min(record.progress_up, 1.0f)};
    for (platform::Vertex& corner : quad)
        corner.uv = lowerLeft + (corner.uv - lowerLeft) * share;
}
}

SpriteDrawManager::Sprite SpriteDrawManager::Find(std::string_view name) const
{
    Sprite found;
    for (const auto& sheet : m_SpriteImportList_ByZdepth)
    {
        const auto sprite = std::ranges::find(sheet->m_Sprites, name, &platform::Sprite::Name);
        found.resoucres_id = static_cast<int>(sprite - sheet->m_Sprites.begin());
        if (sprite != sheet->m_Sprites.end())
            return found;
        ++found.layer;
    }
    throw std::invalid_argument("no sheet has a sprite " + std::string(name));
}

std::vector<SpriteDrawManager::Sprite*>& SpriteDrawManager::SpriteList(int layer)
{
    _spriteList.resize(m_SpriteImportList_ByZdepth.size());
    return _spriteList.at(layer);
}

SpriteDrawManager::Sprite& SpriteDrawManager::GetSprite(std::string_view name, int depth)
{
    // A deque doesn't move its elements when it grows at the end, so pointers to older records
    // stay valid.
    if (_spritePool.empty())
        _spritePool.push_back(&_sprites.emplace_back());
    // The record leaves the pool only after Find has succeeded. If Find throws, the record is
    // still there for the next call.
    Sprite& sprite = *_spritePool.back() = Find(name);
    _spritePool.pop_back();
    sprite.z_depth = static_cast<float>(depth);

    std::vector<Sprite*>& list = SpriteList(sprite.layer);
    // Depths fall along the list, and a new record goes before its equals: with 3 and 1 in the
    // list, a new 1 lands between them. The place is chosen only here, so changing z_depth later
    // doesn't move the record.
    list.insert(
        std::ranges::find_if(list, [&](const Sprite* other) { return other->z_depth <= sprite.z_depth; }),
        &sprite);
    return sprite;
}

void SpriteDrawManager::ReturnToPool(Sprite* sprite)
{
    // A second return erases nothing and so adds nothing; otherwise the pool could give one record
    // to two callers. The record is sought by its layer, which must not change while it is in use.
    if (sprite && std::erase(SpriteList(sprite->layer), sprite) > 0)
        _spritePool.push_back(sprite);
}

void SpriteDrawManager::Draw()
{
    for (int layer = 0; layer < std::ssize(m_SpriteImportList_ByZdepth); ++layer)
        UpdateMesh(layer);
}

const platform::Mesh& SpriteDrawManager::UpdateMesh(int layer)
{
    const SpriteImport& sheet = *m_SpriteImportList_ByZdepth.at(layer);
    auto& renderer = *sheet.Get<platform::MeshRenderer>();
    // An empty sheet has no first sprite to take the texture from.
    if (!sheet.m_Sprites.empty())
        renderer.texture = sheet.m_Sprites.front().Texture();
    renderer.mesh = {}; // No board keeps the room of a larger one.
    for (const Sprite* sprite : SpriteList(layer))
        AddQuad(renderer.mesh, sheet, *sprite);
    return renderer.mesh;
}
}
