/*
 * Joins the SetImage that sends an event with a sprite renderer.
 */
#pragma once

#include "assets/webimage/widgets/OnSpriteRenderer.h"
#include "assets/webimage/widgets/framework/BaseUrlImage.h"

namespace game::QelUrlImage
{
class UrlImageSprite final : public OnSpriteRenderer<BaseUrlImage>
{
};
}
