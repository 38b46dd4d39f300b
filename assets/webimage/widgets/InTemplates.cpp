/*
 * Names the fields that templates can set on the four web image widgets; the sprites they share
 * are listed with UrlImageWidget.
 */
#include "assets/webimage/widgets/app/UrlImageSprite.h"
#include "assets/webimage/widgets/app/UrlImageUI.h"
#include "assets/webimage/widgets/framework/UrlImageSprite.h"
#include "assets/webimage/widgets/framework/UrlImageUI.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(UrlImageSprite, _spriteRenderer)
FIELDS(UrlImageUI)
FIELDS(QelUrlImage::UrlImageSprite, _spriteRenderer)
FIELDS(QelUrlImage::UrlImageUI, _setNativeSize)
}
