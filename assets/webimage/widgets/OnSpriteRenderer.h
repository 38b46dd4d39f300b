#pragma once

#include "platform/draw/SpriteRenderer.h"

namespace game
{
// A web image widget that shows its picture on a sprite renderer. A template that names the default
// sprite names the renderer too; otherwise both are the object's.
template <class Widget>
class OnSpriteRenderer : public Widget
{
public:
    void Init() override
    {
        if (this->_defaultSprite)
            return;
        _spriteRenderer = this->template Get<platform::SpriteRenderer>();
        if (_spriteRenderer)
            this->_defaultSprite = _spriteRenderer->GetSprite();
    }

    void LinkSprite(const platform::Sprite& sprite) override
    {
        if (_spriteRenderer)
            _spriteRenderer->SetSprite(sprite);
    }

protected:
    platform::OptionalRef<platform::SpriteRenderer> _spriteRenderer;
};
}
