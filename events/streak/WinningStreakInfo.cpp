/*
 * Draws one step of the streak as reached or not, by comparing its number with the present count.
 */
#include "events/streak/WinningStreakInfo.h"

#include "events/streak/WinningHelper.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(WinningStreakInfo, _wincnt, IMG_BG, IMG_Arrow, IMG_SelectedLight, _arrowSprites, UpdateUI)

void WinningStreakInfo::UpdateUI()
{
    // With two wins only step 2 stands out, not step 1; with five, step 3 does.
    const bool isReached = _wincnt == std::min(WinningHelper::GetWinCnt(), WinningHelper::MAX_WIN_COUNT);
    IMG_BG->GetObject().SetActive(isReached);
    IMG_SelectedLight->GetObject().SetActive(isReached);
    IMG_Arrow->sprite = _arrowSprites.at(isReached ? 0 : 1);
    IMG_BG->SetNativeSize();
    // Comes after the new sprite is set, since the size is taken from it.
    IMG_Arrow->SetNativeSize();
}
}
