/*
 * Carries a widget from request to picture and back. ShowFromLoader notes the address and asks the
 * loader; the answer passes through OnCompleteCallback, and ClearTexture later gives up either the
 * open request or the held picture. With a mask, the pixels are copied into a new texture of the
 * mask's size.
 */
#include "assets/webimage/widgets/UrlImageWidget.h"

#include "assets/textures/SpritePixels.h"
#include "assets/webimage/UrlImageLoader.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using namespace platform;

FIELDS(UrlImageWidget, _defaultSprite, _maskingSprite)

void UrlImageWidget::OnFirstFrame()
{
    if (!_isDownloaded)
        _defaultSprite = Masked(_defaultSprite);
}

void UrlImageWidget::ClearTexture()
{
    // Emptied first, so that a further call, such as the one from OnDestroyed, hands nothing back
    // twice.
    const std::string url = std::exchange(_url, {});
    if (url.empty())
        return;
    // Without a picture there is nothing to return, so only the request is given up and the sprite
    // stays as it is.
    if (!std::exchange(_isDownloaded, false))
        return UrlImageLoader::Instance().Disclaim(url, GetObject());
    UrlImageLoader::Instance().ReturnToPool(url);
    Reset();
}

void UrlImageWidget::ShowFromLoader(const std::string& url, Finished finished)
{
    // Set before asking, or an answer given within GetImage would be dropped as an old one.
    _url = url;
    const auto answer =
        [self = Ref(this), finished = std::move(finished)](const std::string& outUrl, const Texture& outTex)
    {
        if (self)
            self->OnCompleteCallback(outUrl, outTex);
        if (finished)
            finished(static_cast<bool>(outTex));
    };
    UrlImageLoader::Instance().GetImage(url, &GetObject(), answer);
}

void UrlImageWidget::OnCompleteCallback(const std::string& inUrl, const Texture& inTex)
{
    // If A and then B were requested, A's late answer ends here and can't replace B's picture.
    if (inUrl != _url)
        return;
    _isDownloaded = static_cast<bool>(inTex);
    LinkSprite(GetSprite(inTex));
}

void UrlImageWidget::ShowResource(const std::string& path)
{
    const Sprite sprite = Sprite::Load(path);
    LinkSprite(sprite ? Masked(sprite) : _defaultSprite);
}

Sprite UrlImageWidget::GetSprite(const Texture& srcTexture) const
{
    if (!srcTexture)
        return _defaultSprite;
    return _maskingSprite ? CreateMaskedSprite(srcTexture.Read()) : Sprite::Whole(srcTexture);
}

Sprite UrlImageWidget::Masked(const Sprite& sprite) const
{
    return sprite && _maskingSprite ? CreateMaskedSprite(PixelsOf(sprite)) : sprite;
}

Sprite UrlImageWidget::CreateMaskedSprite(Image picture) const
{
    constexpr size_t ALPHA = 3;
    const Image& mask = PixelsOf(_maskingSprite);
    if (picture.width != mask.width || picture.height != mask.height)
        picture = Resized(picture, ImageFilterMode::Average, mask.width, mask.height);
    // Both images have the same size by now, so one index serves both. The mask's alpha replaces
    // the picture's own: 128 under a mask value of 255 becomes 255.
    for (size_t i = ALPHA; i < picture.pixels.size(); i += 4)
        picture.pixels[i] = mask.pixels[i];
    return Sprite::Whole(Texture(std::move(picture)));
}

Texture UrlImageWidget::ResizeTexture(const Texture& pSource, ImageFilterMode pFilterMode, float inWidth,
                                      float inHeight)
{
    return Texture(Resized(pSource.Read(), pFilterMode, inWidth, inHeight));
}
}
