#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace platform
{
class SpriteRenderer;
}

namespace game
{
// Shows one of several sprites, which clips choose by moving the index.
class AnimationSpriteHelper final : public QELBehaviour
{
public:
    std::vector<platform::Sprite> changeSpriteList;
    float index = 0;

    // The whole part counts. Outside of the list, the sprite stays as it is.
    void ChangeSprite(float place);

    void OnCreated() override;
    void OnEnabled() override { ChangeSprite(index); }
    void OnLateFrame() override { ChangeSprite(index); }

private:
    platform::Ref<platform::SpriteRenderer> spRenderer;
};
}
