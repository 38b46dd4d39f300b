/*
 * Ties one image to one request at a time. Each Load or Forget raises _request, which makes older
 * answers void, and gives the earlier photo or claim back to the loader.
 */
#include "account/profile/WantedPhoto.h"

#include "assets/webimage/UrlImageLoader.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using platform::Sprite;

FIELDS(WantedPhoto)

WantedPhoto& WantedPhoto::On(platform::Object& object)
{
    return QelExtensionMethod::GetOrAddComponent<WantedPhoto>(object);
}

void WantedPhoto::Load(const std::string& url, const std::function<void(const Sprite&)>& arrived)
{
    Forget();
    _url = url;
    const auto answered =
        [this, request = _request, arrived](const std::string&, const platform::Texture& texture)
    {
        // After a Load of A and then of B, A's answer still carries the older number and is
        // dropped here.
        if (_request != request)
            return;
        _photo = texture;
        arrived(texture ? Sprite::Whole(texture) : Sprite());
    };
    UrlImageLoader::Instance().GetImage(url, &GetObject(), platform::WhileAlive(this, answered));
}

void WantedPhoto::Forget()
{
    ++_request;
    const std::string url = std::exchange(_url, {});
    const platform::Texture photo = std::exchange(_photo, {});
    // A photo that has come is returned; one still awaited is only disclaimed.
    if (photo)
        UrlImageLoader::Instance().ReturnToPool(url);
    else if (!url.empty())
        UrlImageLoader::Instance().Disclaim(url, GetObject());
}
}
