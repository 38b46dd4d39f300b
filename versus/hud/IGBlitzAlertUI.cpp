/*
 * Turns the player's seconds into a warning: it hides at 0 or in NORMAL, plays its start clip only
 * when coming up from hidden, and takes the second picture for DANGER.
 */
#include "versus/hud/IGBlitzAlertUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"
#include "versus/hud/bubbles/EnemyStatus.h"

namespace game
{
FIELDS(IGBlitzAlertUI, IMG_Alert, IMG_Alerts)

void IGBlitzAlertUI::Refresh(int seconds)
{
    const EnemyStatus status = StatusAt(seconds);
    if (seconds <= 0 || status == EnemyStatus::NORMAL)
        return Hide();
    if (!GetObject().IsActiveSelf())
    {
        Show();
        PlayAnimator("IGBlitzAlertUI_start");
    }
    IMG_Alert->sprite = IMG_Alerts[status == EnemyStatus::DANGER ? 1 : 0];
}
}
