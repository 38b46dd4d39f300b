/*
 * Joins the app's SetImage with display on a sprite renderer.
 */
#pragma once

#include "assets/webimage/widgets/OnSpriteRenderer.h"
#include "assets/webimage/widgets/app/BaseUrlImage.h"

namespace game
{
class UrlImageSprite final : public OnSpriteRenderer<BaseUrlImage>
{
};
}
