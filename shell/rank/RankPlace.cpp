/*
 * Shows a place as a ribbon or as a number: given three ribbons, place 3 takes ribbons[2], place 4
 * reads "4", and 0 reads "-".
 */
#include "shell/rank/RankPlace.h"

#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
void RankPlace::Show(int place, platform::Label& number, platform::Picture& ribbon,
                     const std::vector<platform::Sprite>& ribbons)
{
    const bool hasRibbon = place >= 1 && place <= std::ssize(ribbons);
    ribbon.GetObject().SetActive(hasRibbon);
    if (hasRibbon)
        ribbon.sprite = ribbons[place - 1];
    number.GetObject().SetActive(!hasRibbon);
    number.text = place > 0 ? std::to_string(place) : "-";
}
}
