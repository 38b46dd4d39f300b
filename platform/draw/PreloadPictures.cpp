#include "platform/draw/PreloadPictures.h"

#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Texture.h"

namespace platform
{
Task<> PreloadPictures(const Object& tree)
{
    std::vector<Texture> missing;
    for (const Renderer* renderer : tree.GetAllInChildren<Renderer>())
    {
        renderer->ForEachPicture(
            [&missing](const Texture& picture)
            {
                if (picture.IsToPreload() && std::ranges::find(missing, picture) == missing.end())
                    missing.push_back(picture);
            });
    }
    return Texture::Preload(std::move(missing));
}
}
