#pragma once

#include "assets/textures/ImageResize.h"
#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/pictures/Sprite.h"

#include <functional>

namespace game
{
// What the framework's and the app's web image widgets have in common: the default picture, the mask,
// and one request to the loader at a time, whose picture is handed back when it is no longer shown.
class UrlImageWidget : public QELBehaviour
{
public:
    using Finished = std::function<void(bool hasPicture)>;

    virtual void Init() = 0; // Finds the component that shows the sprite.
    virtual void LinkSprite(const platform::Sprite& sprite) = 0;
    // If it shows a picture of the loader, hands that back and shows the default.
    void ClearTexture();
    // Shows the default, and hands nothing back.
    void Reset() { LinkSprite(_defaultSprite); }

    // Masked if there is a mask; the default for none.
    platform::Sprite GetSprite(const platform::Texture& srcTexture) const;

    void OnFirstFrame() override;
    void OnDestroyed() override { ClearTexture(); }

    // ---- Given by the interface, not used by the game
    static platform::Texture ResizeTexture(const platform::Texture& pSource, ImageFilterMode pFilterMode,
                                           float inWidth, float inHeight);

protected:
    // `finished` hears every answer: also one for an earlier address, or after the widget's end.
    void ShowFromLoader(const std::string& url, Finished finished);
    void ShowResource(const std::string& path);

    platform::Sprite _defaultSprite;
    platform::Sprite _maskingSprite; // Gives every picture its size and alpha.

private:
    void OnCompleteCallback(const std::string& inUrl, const platform::Texture& inTex);
    platform::Sprite Masked(const platform::Sprite& sprite) const;
    platform::Sprite CreateMaskedSprite(platform::Image picture) const;

    std::string _url;           // The address of the picture that it waits for or shows.
    bool _isDownloaded = false; // The widget holds the picture of that address.
};
}
