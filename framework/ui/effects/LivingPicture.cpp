/*
 * Lays moving parts over a picture as soon as the object is created. PartsOf finds the sprites by
 * name, and DrawnSize tells how large the picture really appears. Each part then gets a parent
 * from PlaceAt, standing at its pivot, and an Animator that plays the clip named at the end of the
 * sprite's name.
 */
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
    // Numbers must run from 1 without a gap: with 1, 2 and 4 present, the search ends at 3 and the
    // fourth is left out.
    for (int number = 1;; ++number)
    {
        // The closing underscore keeps "pause_1_" from matching "pause_10_breathes".
        const std::string start = picture + "_" + std::to_string(number) + "_";
        const auto part = std::ranges::find_if(atlas->Sprites(), [&](const Sprite& sprite)
                                               { return sprite.Name().starts_with(start); });
        if (part == atlas->Sprites().end())
            return parts;
        parts.push_back(*part);
    }
}

// How large the picture is drawn in the middle of its rectangle.
Vec2 DrawnSize(const Picture& picture)
{
    const Vec2 room = picture.Size();
    const Vec2 native = picture.sprite->Size();
    if (picture.mode != Picture::Mode::FITTED || native.x <= 0 || native.y <= 0)
        return room;
    // The smaller ratio wins, so the whole picture fits: 100 x 100 in a room of 200 x 100 stays
    // 100 x 100.
    return native * std::min(room.x / native.x, room.y / native.y);
}

// Clips move a part away from (0, 0), so its own object stands at its pivot.
Object& PlaceAt(Vec2 pivot, Vec2 size, Object& picture)
{
    Object& place = Object::Create("Place", &picture);
    UiRect& rect = UiRect::On(place);
    rect.SetSize({});
    // Measured from the middle: pivot (0.25, 1) in 200 x 100 gives (-50, 50), and (0.5, 0.5) gives
    // (0, 0).
    rect.SetAnchoredPosition({(pivot.x - 0.5f) * size.x, (pivot.y - 0.5f) * size.y});
    return place;
}
}

void LivingPicture::OnCreated()
{
    // Needs a Picture with its sprite on this object by the time it is created.
    const Picture& picture = *GetObject().Get<Picture>();
    const Vec2 size = DrawnSize(picture);
    for (const Sprite& sprite : PartsOf(picture.sprite->Name()))
    {
        Object& part = Object::Create(sprite.Name(), &PlaceAt(sprite.Pivot(), size, GetObject()));
        auto& drawn = part.Add<Picture>();
        drawn.sprite = sprite;
        drawn.takesTouch = false;
        // The same pivot as in PlaceAt, so at (0, 0) the full-size part covers the picture
        // exactly.
        drawn.GetRect().SetPivot(sprite.Pivot());
        drawn.GetRect().SetSize(size);
        // Takes what follows the last underscore, "breathes" from "pause_1_breathes", so a clip's
        // name can't hold an underscore itself.
        part.Add<Animator>(ClipBook::Load(CLIPS)).Play(sprite.Name().substr(sprite.Name().rfind('_') + 1));
    }
}
}
