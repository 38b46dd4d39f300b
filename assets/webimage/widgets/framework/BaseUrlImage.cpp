/*
 * Gives back the old picture, then loads or shows the new one and sends the outcome through
 * _finished.
 */
#include "assets/webimage/widgets/framework/BaseUrlImage.h"

namespace game::QelUrlImage
{
void BaseUrlImage::SetImage(const std::string& url)
{
    ClearTexture();
    if (url.empty())
        return Reset();
    if (url.starts_with("http"))
        return ShowFromLoader(url, [finished = _finished](bool hasPicture) { finished->Send(hasPicture); });
    ShowResource(url);
    _finished->Send(false);
}
}
