/*
 * Sends the player's choice of target to BlitzManager and shows whether it is on. A click doesn't
 * touch the look or _isOn: these change only when UpdateView is called.
 */
#include "versus/hud/targets/QuickTargetButton.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "versus/match/BlitzManager.h"

namespace game
{
FIELDS(QuickTargetButton, QuickTargetType, TXT_AttackPoint, IMG_Icon, Background, iconEnabled, iconDisabled,
       bgEnabled, bgDisabled)

void QuickTargetButton::ListenToClicks()
{
    GetComponent<platform::Button>()->Clicks().Subscribe(
        *this,
        [this](platform::Button*)
        {
            // _isOn is read at the time of the click. A button that is on goes back to RANDOM, so
            // a second click undoes the first.
            BlitzManager::Instance().SetBlitzQuickTarget(_isOn ? EBlitzQuickTarget::RANDOM : QuickTargetType);
        });
}

void QuickTargetButton::UpdateView(bool isOn)
{
    _isOn = isOn;
    Background->sprite = isOn ? bgEnabled : bgDisabled;
    IMG_Icon->sprite = isOn ? iconEnabled : iconDisabled;
    UpdateAttackPointText();
}

void QuickTargetButton::UpdateAttackPointText()
{
    TXT_AttackPoint->text =
        platform::Format("{0:0}", BlitzManager::Instance().GetAttackPoint(QuickTargetType));
}
}
