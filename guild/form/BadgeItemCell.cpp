/*
 * Draws one badge of the choice and reports a click on it to the popup. The selection lives in
 * PopupBadgeChange, and the cell compares its own number with it when drawn. ResetData must come
 * first, as the click and SetSelectedUI rely on the popup and number it stores.
 */
#include "guild/form/BadgeItemCell.h"

#include "guild/form/PopupBadgeChange.h"
#include "guild/model/FamilyHelper.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(BadgeItemCell, IMG_Badge, IMG_LockBG, IMG_UnLockBg, BTN_BG, _bgSprites)

void BadgeItemCell::OnCreated()
{
    QELVerticalTableViewCell::OnCreated();
    BTN_BG->Clicks().Subscribe(*this,
                               [this](platform::Button*)
                               {
                                   // Reads the number at the click, because ResetData may have
                                   // given the cell another badge since the subscription.
                                   if (FamilyHelper::IsEnableBadge(_badgeType))
                                       _popup->SetSelecetedBadgeNum(_badgeType);
                               });
}

void BadgeItemCell::ResetData(PopupBadgeChange& inPopup, int inIndex)
{
    _popup = &inPopup;
    const PopupBadgeChange::Badge& badge = inPopup.Badges().at(inIndex);
    _badgeType = badge.number;
    IMG_Badge->sprite = badge.sprite;
    IMG_LockBG->SetActive(!FamilyHelper::IsEnableBadge(badge.number));
    SetSelectedUI();
}

void BadgeItemCell::SetSelectedUI()
{
    // Needs two pictures in _bgSprites: 1 for the chosen badge, 0 for others.
    IMG_UnLockBg->sprite = _bgSprites.at(_badgeType == _popup->selectedBadgeNum() ? 1 : 0);
}
}
