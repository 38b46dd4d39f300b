/*
 * Passes the given alpha straight to one picture, without clamping it here.
 */
#include "puzzle/hud/overlays/IGBlindUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(IGBlindUI, IMG_Blind)

void IGBlindUI::SetBlindValue(float alpha)
{
    IMG_Blind->SetAlpha(alpha);
}
}
