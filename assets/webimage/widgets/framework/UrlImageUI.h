#pragma once

#include "assets/webimage/widgets/OnPicture.h"
#include "assets/webimage/widgets/framework/BaseUrlImage.h"

namespace game::QelUrlImage
{
// Can't be seen while it waits for its picture.
class UrlImageUI final : public OnPicture<BaseUrlImage>
{
public:
    bool _setNativeSize = false; // Its rectangle takes the size of each picture.

    void SetImage(const std::string& url) override;
    void LinkSprite(const platform::Sprite& sprite) override;
};
}
