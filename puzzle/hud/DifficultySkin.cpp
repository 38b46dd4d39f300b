/*
 * Picks a picture's sprite by using the kept stage difficulty as an index into the skin; scenery
 * that ends up with the normal sprite then gets the backdrop of its episode, if there is one.
 */
#include "puzzle/hud/DifficultySkin.h"

#include "platform/draw/pictures/Atlas.h"
#include "platform/ui/Picture.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/statics/story/Episode.h"

namespace game
{
void ApplySkin(platform::Picture& picture, const DifficultySkin& skin)
{
    constexpr std::string_view KEY = "stage_difficulty";
    if (!IGData::NonClearInfo::Has<int>(KEY))
        return;
    const int difficulty = IGData::NonClearInfo::Get<int>(KEY);
    // With three sprites, 0 to 2 choose one, while -1 or 3 leave the picture untouched.
    if (difficulty >= 0 && difficulty < std::ssize(skin))
        picture.sprite = skin[difficulty];
}

void ApplyScenery(platform::Picture& picture, const DifficultySkin& skin, int stage)
{
    ApplySkin(picture, skin);
    const auto episode = ServerStatics::Episode::GetEpisodeByStage(stage);
    const platform::Atlas* sceneries = platform::Atlas::Load("Popups/Backdrops");
    // The empty check must come first, for front() needs an element. Without a kept difficulty,
    // the sprite the picture already had is the one compared.
    if (skin.empty() || *picture.sprite != skin.front() || !episode || !sceneries)
        return;
    if (const platform::Sprite place = sceneries->Find("scenery_" + episode->GetPlaceName()))
        picture.sprite = place;
}
}
