/*
 * Opens in two steps: PrevOpen fills in the pictures, and LastOpen plays only the opening clip.
 * The base's own last step is held back for CO_Start, which also begins the idle clip and the
 * second skeleton.
 */
#include "events/league/PopupOpenTopLeague.h"

#include "events/league/LeagueArt.h"
#include "events/league/LeagueTrophy.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(PopupOpenTopLeague, IMG_BG, IMG_Trophy, ANI_Trophy, _skelTopLeague, CO_Start)
TEMPLATE(PopupOpenTopLeague, "Prefab/Popup/PopupOpenTopLeague")

void PopupOpenTopLeague::PrevOpen()
{
    QelPopup::PrevOpen();
    PlaySound("sfx_league_change");
    if (const auto sky = LeagueArt::Load<platform::Texture>("topstar_background", "png"))
        IMG_BG->sprite = platform::Sprite::Whole(sky);
    ShowLeagueTrophy(*ANI_Trophy, *IMG_Trophy);
}

// It takes input only once its own clip has said so.
void PopupOpenTopLeague::LastOpen()
{
    GetObject().Get<platform::Animator>()->Play("PopupOpenTopLeague_open");
}

void PopupOpenTopLeague::CO_Start()
{
    // The override above doesn't call this, so it has to happen here or the base's opening would
    // stay unfinished.
    QelPopup::LastOpen();
    GetObject().Get<platform::Animator>()->Play("PopupOpenTopLeague_idle");
    _skelTopLeague->GetObject().SetActive(true);
    _skelTopLeague->Play("start", false);
    // Queued behind the single run of "start", so the loop takes over when that ends.
    _skelTopLeague->Queue("idle", true);
}
}
