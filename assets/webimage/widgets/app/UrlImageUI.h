#pragma once

#include "assets/webimage/widgets/OnPicture.h"
#include "assets/webimage/widgets/app/BaseUrlImage.h"

namespace game
{
// Shows the default while it waits for its picture.
class UrlImageUI final : public OnPicture<BaseUrlImage>
{
};
}
