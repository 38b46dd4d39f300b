#pragma once

#include <functional>
#include <string_view>

namespace platform
{
class SpriteRenderer;
}

namespace game
{
// The pictures of players. None is loaded yet: every request fails, as that for a player without one does.
struct ProfileHelper
{
    using Callback = std::function<void(platform::SpriteRenderer&)>;

    static void OnLoadThumbnailImage(platform::SpriteRenderer& renderer, std::string_view imageUrl,
                                     const Callback& onSuccess, const Callback& onFail)
    {
        if (onFail)
            onFail(renderer);
    }
};
}
