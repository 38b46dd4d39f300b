/*
 * Makes the Picture transparent at each request; LinkSprite gives it the default colour again
 * together with the sprite, be it the picture or the default.
 */
#include "assets/webimage/widgets/framework/UrlImageUI.h"

namespace game::QelUrlImage
{
void UrlImageUI::SetImage(const std::string& url)
{
    ClearTexture(); // This comes first, for it may show the default.
    if (_image)
        _image->SetColor({.a = 0});
    BaseUrlImage::SetImage(url);
}

void UrlImageUI::LinkSprite(const platform::Sprite& sprite)
{
    if (!_image)
        return;
    _image->sprite = sprite;
    _image->SetColor({});
    if (_setNativeSize && sprite)
        _image->SetNativeSize();
}
}
