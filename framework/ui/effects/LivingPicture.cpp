#include "framework/ui/effects/LivingPicture.h"

#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

#include <algorithm>

namespace game
{
using namespace platform;

FIELDS(LivingPicture)

namespace
{
constexpr std::string_view ATLAS = "Popups/Scenes";
constexpr std::string_view CLIPS = "Prefab/Popup/Living";

std::vector<Sprite> PartsOf(const std::string& picture)
{
    std::vector<Sprite> parts;
    const Atlas* atlas = Atlas::Load(ATLAS);
    if (!atlas || picture.empty())
        return parts;
    for (int number = 1;; ++number)
    {
        const std::string start = picture + "_" + std::to_string(number) + "_";
        const auto part = std::ranges::find_if(atlas->Sprites(), [&](const Sprite& sprite)
                                               { return sprite.Name().starts_with(start); });
        if (part == atlas->Sprites().end())
            return parts;
        parts.push_back(*part);
    }
}

// Clips move a part away from (0, 0), so its own object stands at its pivot.
Object& PlaceAt(Vec2 pivot, Object& picture)
{
    Object& place = Object::Create("Place", &picture);
    UiRect& rect = UiRect::On(place);
    rect.SetAnchors(pivot);
    rect.SetSize({});
    rect.SetAnchoredPosition({});
    return place;
}
}

void LivingPicture::OnCreated()
{
    const Picture& picture = *GetObject().Get<Picture>();
    const std::string name = picture.sprite->Name();
    for (const Sprite& sprite : PartsOf(name))
    {
        Object& part = Object::Create(sprite.Name(), &PlaceAt(sprite.Pivot(), GetObject()));
        auto& drawn = part.Add<Picture>();
        drawn.sprite = sprite;
        drawn.takesTouch = false;
        drawn.GetRect().SetPivot(sprite.Pivot());
        drawn.GetRect().SetSize(picture.Size());
        part.Add<Animator>(ClipBook::Load(CLIPS)).Play(sprite.Name().substr(sprite.Name().rfind('_') + 1));
    }
}
}
