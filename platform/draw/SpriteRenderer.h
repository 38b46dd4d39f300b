#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
// A sprite at its native size, its pivot on the object.
class SpriteRenderer final : public Renderer
{
public:
    SpriteRenderer() { SetOrder(0); }
    explicit SpriteRenderer(Sprite sprite) : SpriteRenderer() { _sprite = std::move(sprite); }

    const Sprite& GetSprite() const { return _sprite; }
    void SetSprite(Sprite sprite) { _sprite = std::move(sprite); }
    // Draws it over another size, nine-sliced where the sprite has borders; none is native.
    void SetSize(std::optional<Vec2> size) { _size = size; }

    void Draw(Painter& painter) override;
    void ForEachPicture(const PictureCall& call) const override { call(_sprite.Texture()); }
    void CopyState(const SpriteRenderer& source);

private:
    Sprite _sprite;
    std::optional<Vec2> _size;
};
}
