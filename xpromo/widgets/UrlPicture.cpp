/*
 * Loads a picture by its address, shows it on arrival and gives it back to the loader's pool.
 * SetImage lets go of the old picture before it asks for the new one, and Receive takes the
 * answer. _url tells a wanted answer from an outdated one, and _holdsPicture whether a picture is
 * owed back.
 */
#include "xpromo/widgets/UrlPicture.h"

#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/images/UrlImageLoader.h"

namespace game::CrossPromotion
{
FIELDS(UrlPicture)

namespace
{
constexpr float SMALL_AT_FIRST = 0.7f;
constexpr float GROWING_SECONDS = 0.25f;
}

void UrlPicture::SetImage(const std::string& url, std::function<void()> shown)
{
    Dispose();
    GetObject().SetActive(false);
    if (Util::IsNullOrEmpty(url))
        return;
    _url = url;
    _shown = std::move(shown);
    // Still false if the picture comes within GetImage, which then shows it at full size; later
    // ones grow from 0.7.
    _isLate = false;
    UrlImageLoader::it().GetImage(url,
                                  [self = platform::Ref(this)](const std::string& came, const auto& texture)
                                  {
                                      if (self)
                                          self->Receive(came, texture);
                                      else
                                          UrlImageLoader::it().ReturnToPool(came);
                                  });
    _isLate = true;
}

// Asked twice for the same picture, it gets it twice, and keeps one.
void UrlPicture::Receive(const std::string& url, const platform::Texture& texture)
{
    // After a change from A to B, a late answer for A goes straight back.
    if (url != _url || _holdsPicture)
        return UrlImageLoader::it().ReturnToPool(url);
    _holdsPicture = true;
    GetComponent<platform::Picture>()->sprite = platform::Sprite::Whole(texture, {0, 0});
    GetObject().SetActive(true);
    GetObject().SetScale(_isLate ? SMALL_AT_FIRST : 1);
    if (_isLate)
        platform::Tween::Scale(GetObject(), 1, GROWING_SECONDS).SetEase(platform::Ease::OUT_BACK);
    if (_shown)
        _shown();
}

void UrlPicture::Dispose()
{
    // The return needs _url, so that is cleared last.
    if (std::exchange(_holdsPicture, false))
        UrlImageLoader::it().ReturnToPool(_url);
    _url.clear();
}
}
