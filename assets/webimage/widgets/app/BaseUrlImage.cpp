/*
 * Calls Init from OnCreated or from the first SetImage, whichever comes first, then gives back the
 * old picture and chooses the source by the address.
 */
#include "assets/webimage/widgets/app/BaseUrlImage.h"

#include "framework/core/text/QELCommon.h"

namespace game
{
void BaseUrlImage::InitOnce()
{
    if (!std::exchange(_isInit, true))
        Init();
}

void BaseUrlImage::SetImage(const std::string& url, Finished finishedCallback)
{
    InitOnce();
    ClearTexture();
    if (url.empty())
        Reset();
    else if (url.starts_with("http") || url.find(QELCommon::streamingAssetPath()) != url.npos)
        ShowFromLoader(url, std::move(finishedCallback));
    else
        ShowResource(url);
}
}
