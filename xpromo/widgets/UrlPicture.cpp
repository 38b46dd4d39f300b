#include "xpromo/widgets/UrlPicture.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/images/UrlImageLoader.h"

namespace game::CrossPromotion
{
FIELDS(UrlPicture)

void UrlPicture::SetImage(const std::string& url, std::function<void()> shown)
{
    Dispose();
    GetObject().SetActive(false);
    if (Util::IsNullOrEmpty(url))
        return;
    _url = url;
    _shown = std::move(shown);
    UrlImageLoader::it().GetImage(url,
                                  [self = platform::Ref(this)](const std::string& came, const auto& texture)
                                  {
                                      if (self)
                                          self->Receive(came, texture);
                                      else
                                          UrlImageLoader::it().ReturnToPool(came);
                                  });
}

// Asked twice for the same picture, it gets it twice, and keeps one.
void UrlPicture::Receive(const std::string& url, const platform::Texture& texture)
{
    if (url != _url || _holdsPicture)
        return UrlImageLoader::it().ReturnToPool(url);
    _holdsPicture = true;
    GetComponent<platform::Picture>()->sprite = platform::Sprite::Whole(texture, {0, 0});
    GetObject().SetActive(true);
    if (_shown)
        _shown();
}

void UrlPicture::Dispose()
{
    if (std::exchange(_holdsPicture, false))
        UrlImageLoader::it().ReturnToPool(_url);
    _url.clear();
}
}
