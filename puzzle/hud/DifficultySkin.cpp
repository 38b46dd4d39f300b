#include "puzzle/hud/DifficultySkin.h"

#include "platform/ui/Picture.h"
#include "puzzle/model/state/IGDataResult.h"

namespace game
{
void ApplySkin(platform::Picture& picture, const DifficultySkin& skin)
{
    constexpr std::string_view KEY = "stage_difficulty";
    if (!IGData::NonClearInfo::Has<int>(KEY))
        return;
    const int difficulty = IGData::NonClearInfo::Get<int>(KEY);
    if (difficulty >= 0 && difficulty < std::ssize(skin))
        picture.sprite = skin[difficulty];
}
}
