#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/pictures/Texture.h"

#include <functional>
#include <string>

namespace game::CrossPromotion
{
// Shows a promotion's picture from the web in the Picture beside it. That is hidden until the picture has
// come, and stays so if it never does. The picture is given back as soon as it no longer shows.
class UrlPicture final : public QELBehaviour
{
public:
    // Calls when the picture shows, which may be at once. No address, or "null", only hides it.
    void SetImage(const std::string& url, std::function<void()> shown = {});
    void Dispose();

    void OnDestroyed() override { Dispose(); }

private:
    void Receive(const std::string& url, const platform::Texture& texture);

    std::string _url; // The address that is shown or awaited.
    std::function<void()> _shown;
    bool _holdsPicture = false;
    bool _isLate = false; // The player sees the picture come.
};
}
