/*
 * Lays out the game's rewards on a fixed set of icons and stretches both backgrounds to fit.
 * SetDisplay hides all icons and shows just those it fills; the animation methods find them again
 * through VisibleIcons by that active flag, so they do nothing useful before SetDisplay has run.
 */
#include "puzzle/hud/clear/IGClearRewardContainerUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"
#include "puzzle/hud/clear/IGClearRewardIconUI.h"
#include "puzzle/model/state/IGDataResult.h"

namespace game
{
using platform::UiRect;
using platform::Vec2;

FIELDS(IGClearRewardContainerUI, _containerType, _items, _rtBg, _rtContentBg)

float IGClearRewardContainerUI::SetDisplay()
{
    constexpr float BG_HEIGHT = 324;
    constexpr float CONTENT_HEIGHT = 100;
    for (const auto& icon : _items)
        icon->Hide();

    const bool isSmall = _containerType == ContainerType::SMALL;
    const size_t columns = isSmall ? 1 : 2;
    const Vec2 origin = _rtContentBg->AnchoredPosition();
    Vec2 largest;
    float extra = 0;
    size_t place = 0;
    for (const auto& [type, count] : IGData::Result::Rewards)
    {
        // Rewards beyond the last icon are left out.
        if (place == _items.size())
            break;
        IGClearRewardIconUI& icon = *_items[place];
        UiRect& rect = UiRect::On(icon.GetObject());
        largest = {std::max(largest.x, rect.Width()), std::max(largest.y, rect.Height())};
        // Whole-number division gives the row: in two columns, places 0 to 4 fall in rows 0, 0, 1,
        // 1 and 2, so with icons 100 high the fifth stands 200 lower.
        extra = largest.y * static_cast<float>(place / columns);
        const float x =
            isSmall ? rect.AnchoredPosition().x : origin.x + largest.x * static_cast<float>(place % columns);
        rect.SetAnchoredPosition({x, origin.y - extra});
        icon.Show();
        icon.SetDisplay(std::to_string(type), count, 0);
        ++place;
    }
    // Here extra is the offset of the last row, and 0 for a single row or no rewards. An extra of
    // 200 makes the background 524 high.
    _rtBg->SetSize(1, extra + BG_HEIGHT);
    _rtContentBg->SetSize(1, extra + CONTENT_HEIGHT);
    return extra;
}

std::vector<IGClearRewardIconUI*> IGClearRewardContainerUI::VisibleIcons() const
{
    std::vector<IGClearRewardIconUI*> icons;
    for (const auto& icon : _items)
    {
        if (icon->GetObject().IsActiveSelf())
            icons.push_back(icon.Get());
    }
    return icons;
}

void IGClearRewardContainerUI::PlayAnimator(std::string_view clip)
{
    for (IGClearRewardIconUI* icon : VisibleIcons())
        icon->PlayAnimator(clip);
}

void IGClearRewardContainerUI::PlayBonusPercentAnimation()
{
    for (IGClearRewardIconUI* icon : VisibleIcons())
    {
        if (icon->BonusPercent() > 0)
            icon->PlayAnimator("Create");
    }
}
}
