/*
 * Lets the player choose among the badges in the atlas. PrevOpen takes over the badge in use and
 * builds the list before it resets the scroll view, whose cells read both. A click on a cell comes
 * back through SetSelecetedBadgeNum, and BTN_Close hands the selection to whoever opened the
 * popup.
 */
#include "guild/form/PopupBadgeChange.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "guild/form/BadgeScrollView.h"
#include "guild/model/FamilyHelper.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"

namespace game
{
FIELDS(PopupBadgeChange, BTN_Close, _scrollView)
TEMPLATE(PopupBadgeChange, "Prefab/Popup/DevFamily/PopupBadgeChange")

namespace
{
// "fam_badge_12" is the badge 12.
int BadgeNumber(const platform::Sprite& sprite)
{
    // The number is the third part of the name. A name with fewer parts counts as 0 and so sorts
    // toward the front.
    const auto parts = StringHelper::Split(sprite.Name(), '_');
    return parts.size() > 2 ? QelExtensionMethod::ToInt(parts[2]) : 0;
}

std::vector<PopupBadgeChange::Badge> AllBadges()
{
    std::vector<PopupBadgeChange::Badge> badges;
    if (const platform::Atlas* atlas = FamilyHelper::GetBadgeAtlas())
    {
        for (const platform::Sprite& sprite : atlas->Sprites())
            badges.push_back({BadgeNumber(sprite), sprite});
    }
    std::ranges::sort(badges, {}, &PopupBadgeChange::Badge::number);
    // Drops the lowest number, which the sort has put first: 0, 1, 2 becomes 1, 2. Erasing from an
    // empty vector would be undefined, hence the check.
    if (!badges.empty())
        badges.erase(badges.begin());
    return badges;
}
}

void PopupBadgeChange::PrevOpen()
{
    QelPopup::PrevOpen();
    _selectedBadgeNum = GetParam<int>(KEY_USED);
    _badges = AllBadges();
    _scrollView->Reset(*this);
}

void PopupBadgeChange::OnButtonEvent(platform::Button& button)
{
    if (&button != BTN_Close.Get())
        return;
    // Stored before Close, so that the result is complete when the popup ends.
    SetParam(KEY_SELECTED, _selectedBadgeNum);
    Close();
}

void PopupBadgeChange::SetSelecetedBadgeNum(int inBadgeNum)
{
    _selectedBadgeNum = inBadgeNum;
    // Redraws the cells, so that the old choice loses its mark as the new one gains it.
    _scrollView->Refresh();
}
}
