/*
 * Walks an object tree, notes once each picture that its renderers report and that is still to be
 * preloaded, and hands the list to Texture::Preload.
 */
#include "platform/draw/PreloadPictures.h"

#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Texture.h"

namespace platform
{
namespace
{
void ForEachPictureIn(const Object& tree, const PictureCall& call)
{
    for (const Behaviour* behaviour : tree.Behaviours())
    {
        if (const auto* renderer = dynamic_cast<const Renderer*>(behaviour))
            renderer->ForEachPicture(call);
    }
    for (const Object* child : tree.Children())
    {
        // Only children are checked: the root's pictures count even if it is inactive itself.
        if (child->IsActiveSelf())
            ForEachPictureIn(*child, call);
    }
}
}

Task<> PreloadPictures(const Object& tree)
{
    std::vector<Texture> missing;
    const auto note = [&missing](const Texture& picture)
    {
        if (picture.IsToPreload() && std::ranges::find(missing, picture) == missing.end())
            missing.push_back(picture);
    };
    ForEachPictureIn(tree, note);
    return Texture::Preload(std::move(missing));
}
}
