/*
 * Loads the trophy from the league's bundle and shows the skeleton if its data is there, else the
 * picture.
 */
#include "events/league/LeagueTrophy.h"

#include "events/league/LeagueArt.h"
#include "platform/motion/Skeleton.h"
#include "platform/ui/Picture.h"

namespace game
{
void ShowLeagueTrophy(platform::Skeleton& moving, platform::Picture& still)
{
    using Figure = std::shared_ptr<const platform::SkeletonData>;
    const auto figure = LeagueArt::Load<Figure>("topstar_character_SkeletonData", "asset");
    // Both are set on each call, so just one shows. If neither asset loads, the picture keeps its
    // present sprite.
    moving.GetObject().SetActive(figure != nullptr);
    still.GetObject().SetActive(figure == nullptr);
    if (figure)
    {
        moving.SetData(figure);
        moving.Play("idle", true);
    }
    else if (const auto picture = LeagueArt::Load<platform::Texture>("topstar_character", "png"))
        still.sprite = platform::Sprite::Whole(picture);
}
}
