/*
 * Packs textures on one sheet by splitting its free area into a tree of rectangles. Add asks the
 * tree for a place, copies the pixels there and remembers the sprite by name. Places aren't given
 * back, so the sheet only fills up.
 */
#include "assets/textures/DynamicTexture.h"

#include "platform/draw/pictures/Image.h"

namespace game
{
using namespace platform;

namespace
{
constexpr Vec2 GAP{1, 1}; // Keeps neighbours from showing at the edges of a stretched sprite.
}

// The last ones need no gap behind them.
DynamicTexture::DynamicTexture(int width, int height)
    : _sheet(Image(width, height)), _root{{0, 0, width + GAP.x, height + GAP.y}}
{
}

Sprite DynamicTexture::Add(const std::string& name, const Texture& texture)
{
    if (const Sprite known = GetSprite(name))
        return known;
    const Vec2 size = texture.Size();
    const Node* place = texture ? _root.Take(size + GAP) : nullptr;
    if (!place)
        return {};
    _sheet.Write(static_cast<int>(place->area.x), static_cast<int>(place->area.y), texture.Read());
    return _sprites[name] = Sprite::Cut(_sheet, {place->area.x, place->area.y, size.x, size.y});
}

Sprite DynamicTexture::GetSprite(const std::string& name) const
{
    const auto found = _sprites.find(name);
    return found == _sprites.end() ? Sprite() : found->second;
}

const DynamicTexture::Node* DynamicTexture::Node::Take(Vec2 size)
{
    // Both parts are made together, so a node that has one has the other, and its own corner is
    // taken.
    if (beside)
    {
        const Node* place = beside->Take(size);
        return place ? place : below->Take(size);
    }
    const Vec2 rest = area.Size() - size;
    if (rest.x < 0 || rest.y < 0)
        return nullptr;

    // Taking 31 x 21 from 101 x 101 leaves 70 and 80: the part beside is 70 x 21, and the part
    // below keeps the full width, 101 x 80.
    const bool isWider = rest.x > rest.y; // The larger rest stays in one piece.
    beside = std::make_unique<Node>(Rect{area.x + size.x, area.y, rest.x, isWider ? area.height : size.y});
    below = std::make_unique<Node>(Rect{area.x, area.y + size.y, isWider ? size.x : area.width, rest.y});
    return this;
}
}
