// What tweens and clips can change about things that are seen.
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Property.h"
#include "platform/ui/Picture.h"

namespace platform
{
namespace
{
float AlphaOf(const Renderer& renderer)
{
    return renderer.GetColor().a;
}

// A group comes first: it stands for the whole tree.
const PropertyOf<CanvasGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha> GROUP_ALPHA("alpha");
const PropertyOf<Renderer, AlphaOf, &Renderer::SetAlpha> ALPHA("alpha");
const PropertyOf<CanvasGroup, &CanvasGroup::color,
                 [](CanvasGroup& group, const Color& color) { group.color = color; }>
    GROUP_COLOR("color");
const PropertyOf<Renderer, &Renderer::GetColor, &Renderer::SetColor> COLOR("color");
const PropertyOf<SpriteRenderer, &SpriteRenderer::GetSprite, &SpriteRenderer::SetSprite> SPRITE("sprite");
const PropertyOf<Picture, [](const Picture& picture) { return *picture.sprite; },
                 [](Picture& picture, const Sprite& sprite) { picture.sprite = sprite; }>
    PICTURE("sprite");
const PropertyOf<Picture, &Picture::FillAmount, &Picture::SetFillAmount> FILL("fill");
}
}
